namespace Quenmarsh.RollingOffer;

/// <summary>An optional weekly window outside which the offer is closed. Weekdays count from Sunday, 0.</summary>
public readonly record struct RollingOfferSchedule(bool UseSchedule, int StartDay, int StartHour, int EndDay, int EndHour)
{
    const int DaysPerWeek = 7;

    public static RollingOfferSchedule Of(RollingOfferSetup setup) => new(
        setup.schedule_use,
        Math.Clamp(setup.schedule_start_day, 0, DaysPerWeek - 1), Math.Clamp(setup.schedule_start_hour, 0, 23),
        Math.Clamp(setup.schedule_end_day, 0, DaysPerWeek - 1), Math.Clamp(setup.schedule_end_hour, 0, 23));

    /// <summary>The window that holds the moment. False outside of it; without a schedule the window has no bounds.</summary>
    public bool TryGetWindow(DateTime localNow, out DateTime start, out DateTime end)
    {
        (start, end) = (DateTime.MinValue, DateTime.MaxValue);
        if (!UseSchedule)
            return true;

        var sunday = localNow.Date.AddDays(-(int)localNow.DayOfWeek);
        (start, end) = (sunday.AddDays(StartDay).AddHours(StartHour), sunday.AddDays(EndDay).AddHours(EndHour));
        if (end < start)
            end = end.AddDays(DaysPerWeek);
        if (localNow < start)
            (start, end) = (start.AddDays(-DaysPerWeek), end.AddDays(-DaysPerWeek));

        return start <= localNow && localNow < end;
    }
}
