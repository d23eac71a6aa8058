namespace LiveOpCalendar;

/// <summary>Queries that go by weekdays only, without dates, start times or the enabled flag.</summary>
partial class LiveOpsCalendarBasicRegistry
{
    const int DaysPerWeek = 7;

    public static LiveOpConfigBasic? GetConfigForDay(LiveOpKey key, DayOfWeek day) =>
        EntriesOf(key).Select(GetRuntimeConfigFromDTO).FirstOrDefault(config => config.IsActiveOnDay(day));

    public static LiveOpConfigBasic? GetEffectiveConfigForDay(LiveOpKey key, DayOfWeek day) => GetConfigForDay(key, day) ?? GetLiveOpDays(key);

    /// <summary>The weekday on which the current weekly cycle began; Monday for other entries.</summary>
    public static DayOfWeek GetLiveOpStartDay(LiveOpKey key)
    {
        var now = LocalNow(key);
        return GetEffectiveConfigForDay(key, now.DayOfWeek)?.DaysSinceStartDay(now.DayOfWeek) is { } back
            ? now.AddDays(-back).DayOfWeek
            : DayOfWeek.Monday;
    }

    public static int GetLiveOpActiveDayCount(LiveOpKey key) => GetEffectiveConfigForDay(key, LocalNow(key).DayOfWeek) switch
    {
        null => 0,
        { cycleType: LiveOpCycleType.Weekly } weekly => weekly.activeDuration,
        _ => DaysPerWeek,
    };

    /// <summary>The day within the current weekly cycle, from 1; the day of the month for other entries.</summary>
    public static int GetLiveOpDayNumber(LiveOpKey key)
    {
        var now = LocalNow(key);
        return GetEffectiveConfigForDay(key, now.DayOfWeek) switch
        {
            null => 0,
            { cycleType: LiveOpCycleType.Weekly } weekly => (weekly.DaysSinceStartDay(now.DayOfWeek) ?? 0) + 1,
            _ => now.Day,
        };
    }
}
