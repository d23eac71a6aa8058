/*
 * Binds the generic bus to EventTypes, whose raises look it up by that type.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The main event bus.</summary>
[Order(ExecutionOrder.Buses)]
public sealed class GameEventManager : EventBus<EventTypes>
{
    public static GameEventManager? Instance => The<GameEventManager>();
}
