/*
 * Sorts what is wrong with an entry into two degrees. A ScheduleFault stops it: the schedule code
 * asks for it before computing any window, because an impossible date would throw. The other
 * checks only feed Warnings and leave the evaluation as it is.
 */
namespace LiveOpCalendar;

/// <summary>What makes an entry unusable, and what designers are warned of.</summary>
partial class LiveOpConfigBasic
{
    /// <summary>The limits keep every window inside the range of dates and every search short.</summary>
    const int MaxActiveHours = 20 * 366 * HoursPerDay;

    /// <summary>
    /// Applies to the bare number, whatever its unit. Even 100,000 months of 30 days make 3,000,000
    /// days, which fits an int in PauseDays.
    /// </summary>
    const int MaxOffTimeValue = 100_000;
    const int MinYear = 100;
    const int MaxYear = 9000;

    /// <summary>Why the entry is never active; null if its schedule is usable.</summary>
    public string? ScheduleFault =>
        !Enum.IsDefined(cycleType) ? "unknown cycle type"
        : !HasValidStartDate ? "impossible start date"
        : !HasStartTimeInRange ? "impossible start time"
        : Math.Abs(ActiveDurationInHours) > MaxActiveHours ? "duration out of range"
        : offTimeValue is < -MaxOffTimeValue or > MaxOffTimeValue ? "pause out of range"
        : null;

    public bool IsStartTimeInvalid => !IsValidTimeFormat(startTime);

    public bool IsEndTimeInvalid => !IsValidTimeFormat(endTime);

    public bool IsWeeklyDaysEmpty => cycleType == LiveOpCycleType.Weekly && startDayOfWeek == LiveOpDayOfWeek.None;

    public bool IsWeeklyDurationOverlapping
    {
        get
        {
            // Start weekdays in order, empty unless the entry is weekly. Monday and Thursday give
            // 1 and 4; the first day is added again a week later as 8, so the gaps are 3 and 4. A
            // duration of 4 overlaps, while 3 only touches.
            var days = Enumerable.Range(0, DaysPerWeek).Where(day => IsStartDay((DayOfWeek)day)).ToList();
            return days.Count >= 2 && days.Zip([.. days[1..], days[0] + DaysPerWeek], static (from, to) => to - from).Min() < activeDuration;
        }
    }

    public bool IsDailyDurationInvalid => cycleType == LiveOpCycleType.Daily && activeDuration is < 1 or > HoursPerDay;

    public bool IsWeeklyDurationInvalid => cycleType == LiveOpCycleType.Weekly && activeDuration is < 1 or > DaysPerWeek;

    public bool IsWeeklyCycleWithDailyHourlyOffTimeInvalid =>
        cycleType == LiveOpCycleType.Weekly && offTimeCycle is OffTimeCycle.Hourly or OffTimeCycle.Daily;

    public bool IsMonthlyCycleWithDailyHourlyWeeklyOffTimeInvalid =>
        cycleType == LiveOpCycleType.Monthly && offTimeCycle is OffTimeCycle.Hourly or OffTimeCycle.Daily or OffTimeCycle.Weekly;

    /// <summary>Everything that looks wrong to a designer, in words.</summary>
    public IEnumerable<string> Warnings => new (bool Applies, string Text)[]
    {
        (ScheduleFault is not null, $"never active: {ScheduleFault}"),
        (IsStartTimeInvalid || IsEndTimeInvalid, "a time is not HH:mm"),
        (IsWeeklyDaysEmpty, "no start weekday"),
        (IsWeeklyDurationOverlapping, "windows overlap"),
        (IsDailyDurationInvalid || IsWeeklyDurationInvalid, "duration doesn't fit the cycle"),
        (IsWeeklyCycleWithDailyHourlyOffTimeInvalid || IsMonthlyCycleWithDailyHourlyWeeklyOffTimeInvalid, "pause is finer than the cycle"),
    }.Where(static check => check.Applies).Select(static check => check.Text);

    /// <summary>
    /// Year and month are tested first because DaysInMonth throws when either is out of range.
    /// </summary>
    bool HasValidStartDate =>
        startYear is >= MinYear and <= MaxYear && startMonth is >= 1 and <= 12
        && startDay >= 1 && startDay <= DateTime.DaysInMonth(startYear, startMonth);

    bool HasStartTimeInRange
    {
        get
        {
            // Unreadable text comes back as 0:00 and passes, so it is only a warning; "24:00" can
            // be read but is out of range, so it is a fault.
            ParseStartTime(out var hour, out var minute);
            return IsTimeOfDay(hour, minute);
        }
    }

    /// <summary>
    /// Stricter than reading the start time: "07:30:00" still starts at 7:30, but its third part
    /// fails here.
    /// </summary>
    public static bool IsValidTimeFormat(string? text) =>
        TryReadTime(text, out var hour, out var minute, out var parts) && parts == 2 && IsTimeOfDay(hour, minute);

    static bool IsTimeOfDay(int hour, int minute) => hour is >= 0 and < HoursPerDay && minute is >= 0 and < 60;
}
