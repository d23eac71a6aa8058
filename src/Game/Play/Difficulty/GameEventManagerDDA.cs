/*
 * Gives the difficulty engine an event bus of its own, keyed by the nested enum; Instance may be
 * null.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The difficulty engine's event bus.</summary>
[Order(ExecutionOrder.Buses)]
public sealed class GameEventManagerDDA : EventBus<GameEventManagerDDA.EventTypes>
{
    public enum EventTypes { InitializeDDA, DDAInitialized, NewChapterReached, DDAEvaluation, LowestDealVudoTypeTrimChanged }

    public static GameEventManagerDDA? Instance => The<GameEventManagerDDA>();
}
