namespace Quenmarsh.Vellacor.Endless;

/// <summary>The spin wheel's bus.</summary>
[Order(ExecutionOrder.Buses)]
public sealed class GameEventManagerSpin : EventBus<GameEventManagerSpin.EventTypes>
{
    public enum EventTypes { SpinStarted, SpinOpened, SpinClosed, SpinAbandoned, SpinCompleted, SpinFilled, SpinContinueButtonClicked }

    public static GameEventManagerSpin? Instance => The<GameEventManagerSpin>();
}

/// <summary>Payload of <c>SpinCompleted</c> and <c>SpinFilled</c>: the granted prize.</summary>
public sealed record SpinEventParamaters(SpinItemInject SpinItemData);
