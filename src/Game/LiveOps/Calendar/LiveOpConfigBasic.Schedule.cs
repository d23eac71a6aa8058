/*
 * Works out whether and when an entry runs. TryGetActiveCycleBounds and IsActiveOnDate rule out
 * unusable schedules, then hand FindWindow a span of one tick or of 24 hours. FindWindow walks day
 * by day, lets StartsWindow test the cycle and pause rules, and returns the first start whose
 * EndOf reaches into the span. With an hourly pause, FindHourlyWindow counts in hours instead.
 * ScheduleStart throws on an impossible date, so ScheduleFault must be ruled out before it is
 * read.
 */
namespace LiveOpCalendar;

/// <summary>The schedule rules. Windows are half-open: the end itself is outside.</summary>
partial class LiveOpConfigBasic
{
    const int LongestMonth = 31;
    const double HourTolerance = 0.001;

    DateTime ScheduleStart
    {
        get
        {
            ParseStartTime(out var hour, out var minute);
            return new DateTime(startYear, startMonth, startDay, hour, minute, 0);
        }
    }

    bool Repeats => repeatMode == LiveOpRepeatMode.Repeatable;

    long HourlyPeriod => ActiveDurationInHours + offTimeValue;

    /// <summary>
    /// How many days ago a window may have begun and still be running; months count as 31 days so
    /// that none is missed.
    /// </summary>
    int LookBackDays => cycleType == LiveOpCycleType.Monthly ? LongestMonth * Months : DaysOf(ActiveDurationInHours);

    int PauseDays => offTimeCycle switch
    {
        OffTimeCycle.Daily => offTimeValue,
        OffTimeCycle.Weekly => offTimeValue * DaysPerWeek,
        OffTimeCycle.Monthly => offTimeValue * DaysPerMonth,
        _ => 0,
    };

    public bool IsActiveAt(DateTime moment) => TryGetActiveCycleBounds(moment, out _, out _);

    /// <summary>The window that contains the moment; of overlapping windows, the earliest.</summary>
    public bool TryGetActiveCycleBounds(DateTime moment, out DateTime start, out DateTime end)
    {
        (start, end) = (DateTime.MinValue, DateTime.MinValue);
        // The one-tick span makes the overlap test mean "contains the moment". CanEvaluate must
        // come first, as AddTicks would throw at the very end of the date range.
        if (!enabled || !CanEvaluate(moment) || FindWindow(moment, moment.AddTicks(1)) is not { } found)
            return false;

        (start, end) = (found, EndOf(found));
        return true;
    }

    /// <summary>True if a window overlaps the 24 hours from the date's start time. Ignores <see cref="enabled"/>.</summary>
    public bool IsActiveOnDate(DateTime date)
    {
        if (ScheduleFault is not null)
            return false;

        var from = date.Date + ScheduleStart.TimeOfDay;
        return CanEvaluate(from) && FindWindow(from, from.AddDays(1)) is not null;
    }

    /// <summary>A weekday-level answer without dates. Ignores <see cref="enabled"/>.</summary>
    public bool IsActiveOnDay(DayOfWeek day) => cycleType switch
    {
        LiveOpCycleType.Daily or LiveOpCycleType.Monthly => true,
        _ => DaysSinceStartDay(day) < Math.Max(1, activeDuration),
    };

    public bool IsStartDay(DayOfWeek day) =>
        cycleType == LiveOpCycleType.Weekly && day is >= DayOfWeek.Sunday and <= DayOfWeek.Saturday && (startDayOfWeek & day.ToFlag()) != 0;

    /// <summary>True if a window starts on this date.</summary>
    public bool IsStartDay(DateTime date) => ScheduleFault is null && StartsWindow(date.Date, ScheduleStart);

    /// <summary>The pause rule: false if a window starting at <paramref name="start"/> falls into a pause.</summary>
    public bool IsTimeActiveWithOffTime(DateTime start, DateTime baseStart, long activeHours)
    {
        var days = (start.Date - baseStart.Date).Days;
        switch (offTimeCycle)
        {
            case OffTimeCycle.None:
                return true;
            case OffTimeCycle.Weekly when cycleType == LiveOpCycleType.Weekly:
                // Weeks are counted in sevens from the base date, not by the calendar. With a
                // pause of 1, weeks 0, 2 and 4 run.
                return days >= 0 && IsMultiple(days / DaysPerWeek, offTimeValue + 1);
            case OffTimeCycle.Hourly:
                var (hours, cycle) = ((start - baseStart).TotalHours, offTimeValue + activeHours);
                return hours >= 0 && (cycle <= 0 || hours % cycle < activeHours - HourTolerance);
            default:
                var activeDays = Math.Max(1, cycleType == LiveOpCycleType.Monthly ? DaysOfMonths(baseStart) : DaysOf(activeHours));
                var period = activeDays + PauseDays;
                // A 24-hour daily entry with a pause of 2 days has a period of 3, so days 0, 3 and
                // 6 run. A negative pause that uses up the period lifts the rule.
                return days >= 0 && (period < 1 || days % period < activeDays);
        }
    }

    /// <summary>The days back to the latest start weekday; null if the entry has none.</summary>
    internal int? DaysSinceStartDay(DayOfWeek day)
    {
        // For a Monday entry asked about Wednesday, this returns 2, so IsActiveOnDay needs a
        // duration of at least 3. Without start weekdays the null compares as false there.
        for (var back = 0; back < DaysPerWeek; back++)
        {
            if (IsStartDay((DayOfWeek)(((int)day - back + DaysPerWeek) % DaysPerWeek)))
                return back;
        }

        return null;
    }

    static int DaysOf(long hours) => (int)MathF.Ceiling(hours / (float)HoursPerDay);

    /// <summary>
    /// A divisor of 0, as from a weekly pause of -1, lets only 0 through instead of throwing.
    /// </summary>
    static bool IsMultiple(int value, int divisor) => (divisor == 0 ? value : value % divisor) == 0;

    int DaysOfMonths(DateTime from) => (from.AddMonths(Months).Date - from.Date).Days;

    bool CanEvaluate(DateTime moment) => ScheduleFault is null && moment >= ScheduleStart && moment.Year <= MaxYear;

    /// <summary>
    /// Calendar months here, so a window from 1 January ends on 1 February. With an hourly pause
    /// the 30-day hours apply, to agree with HourlyPeriod.
    /// </summary>
    DateTime EndOf(DateTime start) => cycleType == LiveOpCycleType.Monthly && offTimeCycle != OffTimeCycle.Hourly
        ? start.AddMonths(Months)
        : start.AddHours(ActiveDurationInHours);

    /// <summary>The start of the earliest window that overlaps the span.</summary>
    DateTime? FindWindow(DateTime from, DateTime to)
    {
        var first = ScheduleStart;
        if (offTimeCycle == OffTimeCycle.Hourly)
            return FindHourlyWindow(first, from, to);

        // The extra day catches windows that cross midnight, and the cap stops the search at the
        // schedule's first date.
        var earliest = from.Date.AddDays(-Math.Min(LookBackDays + 1, (from.Date - first.Date).Days));
        for (var day = earliest; day <= from.Date; day = day.AddDays(1))
        {
            var start = day + first.TimeOfDay;
            if (start < to && StartsWindow(day, first) && EndOf(start) > from)
                return start;
        }

        return null;
    }

    /// <summary>With an hourly pause, windows follow each other from the schedule start, whatever the weekdays and the repeat mode.</summary>
    DateTime? FindHourlyWindow(DateTime first, DateTime from, DateTime to)
    {
        if (HourlyPeriod <= 0)
            return null;

        var period = TimeSpan.FromHours(HourlyPeriod).Ticks;
        // Jumps to the last start at or before the span: with a period of 8 hours and a span 20
        // hours in, it begins at hour 16.
        for (var start = first.AddTicks((from - first).Ticks / period * period); start < to; start = start.AddTicks(period))
        {
            if (EndOf(start) > from)
                return start;
        }

        return null;
    }

    bool StartsWindow(DateTime date, DateTime first) => MatchesCycle(date, first) && MatchesPause(date, first);

    bool MatchesCycle(DateTime date, DateTime first)
    {
        var days = (date - first.Date).Days;
        if (cycleType == LiveOpCycleType.Daily)
            return Repeats || days == 0;

        if (cycleType == LiveOpCycleType.Weekly)
            return IsStartDay(date.DayOfWeek) && (Repeats || days is >= 0 and < DaysPerWeek);

        if (offTimeCycle is OffTimeCycle.None or OffTimeCycle.Monthly)
            return MatchesCalendarMonth(date);

        // One month from 1 January with a pause of 2 weeks gives 31 + 14 = 45 days, so the next
        // window starts on 15 February.
        var period = Math.Max(1, DaysOfMonths(first)) + PauseDays;
        return days == 0 || (days > 0 && Repeats && period >= 1 && days % period == 0);
    }

    bool MatchesCalendarMonth(DateTime date)
    {
        // A start day of 31 falls on the last day of shorter months.
        if (date.Day != Math.Clamp(startDay, 1, DateTime.DaysInMonth(date.Year, date.Month)))
            return false;

        if (repeatMode == LiveOpRepeatMode.Yearly)
            return date.Year >= startYear && date.Month == startMonth;

        var months = (date.Year - startYear) * 12 + date.Month - startMonth;
        // One month with a pause of two gives a period of 3: January, April, July.
        var period = Months + (offTimeCycle == OffTimeCycle.Monthly ? offTimeValue : 0);
        return months == 0 || (months > 0 && Repeats && IsMultiple(months, period));
    }

    bool MatchesPause(DateTime date, DateTime first)
    {
        if (offTimeCycle == OffTimeCycle.Hourly)
            return HourlyPeriod <= 0 || StartsHourlyCycle(date, first);

        var start = date + first.TimeOfDay;
        return start >= first
            && (offTimeCycle is not (OffTimeCycle.Daily or OffTimeCycle.Weekly) || IsTimeActiveWithOffTime(start, first, ActiveDurationInHours));
    }

    bool StartsHourlyCycle(DateTime date, DateTime first)
    {
        // Finds the first cycle start at or after midnight. With a period of 30 hours from 01:00,
        // the next midnight is 23 hours in, so one cycle leads to 07:00 that day.
        var cycles = Math.Max(0, Math.Ceiling((date - first).TotalHours / HourlyPeriod));
        return (first - date).TotalHours + cycles * HourlyPeriod < HoursPerDay;
    }
}
