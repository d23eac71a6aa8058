/*
 * Merges three groups of game events into one signal without a payload: a single handler receives
 * them all, ignores the parameter and calls NotifyBoardChanged, whose subscribers then look at the
 * board themselves.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Forwards board events to <see cref="BoardVudoCounter"/> while objectives are shown.</summary>
public sealed class BoardVudoCounterEventListener : Component
{
    static readonly EventTypes[] boardChangingEvents =
    [
        EventTypes.MERGE, EventTypes.MERGE_ENDED, EventTypes.LEVEL_UP, EventTypes.CHECKPOINT_REACHED, EventTypes.DEAL, EventTypes.NEW_VUDO_OPENED,
        EventTypes.VUDO_REMOVED_FROM_GAME, EventTypes.EXTRA_VUDO_ADDED, EventTypes.TRANSFER_COMPLETE, EventTypes.TABLE_CHANGED,
        EventTypes.LEVEL_INITIALIZATION_COMPLETE, EventTypes.LEVEL_START, EventTypes.RESTART,
    ];

    /// <summary>
    /// Takes all values of the enum, so a newly added hack event is included without a change here.
    /// </summary>
    static readonly GameEventManagerHack.GameHackEventTypes[] boardChangingHackEvents = Enum.GetValues<GameEventManagerHack.GameHackEventTypes>();

    protected override void WhenActive()
    {
        this.Listen(boardChangingEvents, OnBoardChangingEvent);
        this.Listen(boardChangingHackEvents, OnBoardChangingEvent);
        this.Listen(EventTypesBooster.BOOSTER_HAMMER_HIT_ENDED, OnBoardChangingEvent);
    }

    static void OnBoardChangingEvent(object? parameter)
    {
        // Checked at each event, not when subscribing, so switching the display mode takes effect
        // at once.
        if (TargetDisplayModeHelper.ShowObjectiveUI)
            BoardVudoCounter.NotifyBoardChanged();
    }
}
