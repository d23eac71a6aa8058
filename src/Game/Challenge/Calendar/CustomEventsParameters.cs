using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Calendar;

/// <summary>The payload of the calendar's custom event.</summary>
public sealed record CustomEventsParameters(CustomEventsParameters.EventTypes EventType)
{
    /// <summary>The milestone of a gift event.</summary>
    public int GiftLevel { get; init; }

    /// <summary>The level's order index, from 0.</summary>
    public int ChallengeLevelIndex { get; init; }

    /// <summary>The level's position within its day, from 0.</summary>
    public int DayLevelIndex { get; init; }

    public DateTime SelectedDay { get; init; }

    public PlayTypes PlayType { get; init; }

    /// <summary>The completion reached the last milestone of the gift cycle.</summary>
    public bool IsLastGiftLevel { get; init; }

    public ChallengeLevelFailReason FailReason { get; init; }

    public enum PlayTypes : byte { FREE, REWARDED, SKIPIT }

    public enum EventTypes : byte
    {
        NONE,
        CALENDAR_OPENED,
        CALENDAR_CLOSED,
        PLAY_BUTTON_CLICKED,
        LEVEL_FAILED,
        LEVEL_COMPLETED,
        UNLOCK_ALL_CHALLENGES,
        GIFT,
        LevelAbandoned,
    }

    public void Raise() => EventTypesCalendar.CUSTOM_EVENT.Raise(this);
}
