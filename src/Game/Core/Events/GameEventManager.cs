namespace Quenmarsh.Vellacor.Endless;

/// <summary>The main bus: nearly every part of the game raises or hears events here.</summary>
[Order(ExecutionOrder.Buses)]
public sealed class GameEventManager : EventBus<EventTypes>
{
    public static GameEventManager? Instance => The<GameEventManager>();
}
