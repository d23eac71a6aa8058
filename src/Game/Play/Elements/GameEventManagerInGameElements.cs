namespace Quenmarsh.Vellacor.Endless;

/// <summary>The event bus of the elements. Its events carry no payload.</summary>
[Order(ExecutionOrder.Buses)]
public sealed class GameEventManagerInGameElements : EventBus<GameEventManagerInGameElements.EventTypes>
{
    public enum EventTypes
    {
        HiddenVudoUnlocked,
        RainbowVudoUnlocked,
        IcedVudoUnlocked,
        StickedVudoUnlocked,
        IcedCoinsConverted,
        StickedCoinsConverted,
        RainbowCoinsConverted,
    }

    public static GameEventManagerInGameElements? Instance => The<GameEventManagerInGameElements>();
}
