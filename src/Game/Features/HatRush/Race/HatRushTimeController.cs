using LiveOpCalendar;

namespace Quenmarsh.Vellacor.Endless.HatRush;

/// <summary>The times of the race and of the calendar cycle that it ends with.</summary>
public static class HatRushTimeController
{
    public static DateTime GetStartDateTime() => SaveLoadController.GetTimeData(SaveLoadController.DataTypes.HATRUSH_START_TIME);

    public static DateTime GetEndDateTime() => SaveLoadController.GetTimeData(SaveLoadController.DataTypes.HATRUSH_END_TIME);

    public static TimeSpan GetRaceDuration() => GetEndDateTime() - GetStartDateTime();

    /// <summary>Negative after the end. While the clock is behind, the whole race is left.</summary>
    public static TimeSpan RemainingTimeToFinish()
    {
        var (start, end) = (GetStartDateTime(), GetEndDateTime());
        var now = CloudEventClock.Now;
        return end - (now < start && start < end ? start : now);
    }

    /// <summary>How long a race started now would last: until the cycle's end, whatever its hour. Zero outside a cycle.</summary>
    public static TimeSpan GetRemainingTimeUntil1AM() => Cycle.Current(LiveOpKey.HatRush)?.TimeLeft ?? TimeSpan.Zero;
}
