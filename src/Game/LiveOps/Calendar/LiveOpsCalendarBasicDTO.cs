namespace LiveOpCalendar;

/// <summary>The schedule of all timed events.</summary>
public sealed class LiveOpsCalendarBasicDTO;
