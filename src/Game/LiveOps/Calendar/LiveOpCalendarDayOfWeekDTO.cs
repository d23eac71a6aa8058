namespace LiveOpCalendar;

/// <summary>One entry of the calendar document. Enumerations are written as their value names.</summary>
public sealed class LiveOpCalendarDayOfWeekDTO
{
    public string? id;
    public bool enabled = true;
    public string? variant = "Default";
    public string? variantName;
    public string? cycleType = "Daily";

    /// <summary><see cref="LiveOpDayOfWeek"/> flags.</summary>
    public int startDayOfWeek = 1;

    /// <summary>Hours for a daily entry, days for a weekly one, months for a monthly one.</summary>
    public int activeDuration = 24;

    public string? startTime = "01:00";
    public string? endTime = "01:00";
    public int startDay = 1;
    public int startMonth = 1;
    public int startYear = 2026;
    public string? repeatMode = "Repeatable";
    public bool useUtcTime;
    public string? offTimeCycle = "None";
    public int offTimeValue;
    public string? playerSegment = "All";
    public List<string>? blockedBy = [];
    public string? blockType = "Any";
}
