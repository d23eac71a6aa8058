namespace Quenmarsh.Calendar;

/// <summary>The payload of the calendar's custom event.</summary>
public sealed record CustomEventsParameters(CustomEventsParameters.EventTypes EventType)
{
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
}
