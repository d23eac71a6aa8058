/*
 * Carries the season pass's signals between its adapter, controller and debug tools.
 */
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.SeasonPass;

/// <summary>The season pass's bus.</summary>
[Order(ExecutionOrder.Buses)]
public sealed class SeasonPassEventManager : EventBus<SeasonPassEventTypes>
{
    public static SeasonPassEventManager? Instance => The<SeasonPassEventManager>();
}

/// <summary>
/// CollectKey is raised with an int, StateChanged with a SeasonPassState, LevelComplete and
/// RewardClaimed with nothing.
/// </summary>
public enum SeasonPassEventTypes : byte { LevelComplete, CollectKey, StepUp, RewardClaimed, OfferShow, StateChanged, NewlyKeyAdded }
