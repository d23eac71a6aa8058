namespace Engine;

/// <summary>The game's clocks.</summary>
public static class Time
{
    static Clock Clock => Runtime.Current.Clock;

    /// <summary>Game time in seconds.</summary>
    public static double Now => Clock.Now;

    /// <summary>Length of this frame in game time.</summary>
    public static float Delta => Clock.Delta;

    /// <summary>Game time without the time scale.</summary>
    public static double Unscaled => Clock.Unscaled;

    public static float UnscaledDelta => Clock.UnscaledDelta;

    /// <summary>Speed of game time: 1 is normal, 0 stops it.</summary>
    public static float Scale
    {
        get => Clock.Scale;
        set => Clock.Scale = Math.Max(0, value);
    }

    /// <summary>Number of this frame, from 1 on.</summary>
    public static int Frame => Clock.Frame;

    /// <summary>Real seconds since the program began, minimised ones included.</summary>
    public static double Real => Clock.Host.SecondsSinceStart;

    public static DateTime UtcNow => Clock.Host.UtcNow + Clock.WallClockOffset;

    /// <summary>Shifts the wall clock for the rest of the run. For developer tools.</summary>
    public static TimeSpan WallClockOffset
    {
        get => Clock.WallClockOffset;
        set => Clock.WallClockOffset = value;
    }

    /// <summary>The wall clock in the player's time zone.</summary>
    public static DateTime LocalNow => ToLocal(UtcNow);

    public static TimeZoneInfo Zone => Clock.Host.TimeZone;

    /// <summary>
    /// For time limits of awaited work, which run on real time: <c>await answer.WaitAsync(limit, Time.Provider)</c>,
    /// <c>await Task.Delay(pause, Time.Provider)</c>
    /// </summary>
    public static TimeProvider Provider => Runtime.Current.TaskClock;

    public static DateTime ToLocal(DateTime utc) =>
        DateTime.SpecifyKind(TimeZoneInfo.ConvertTimeFromUtc(DateTime.SpecifyKind(utc, DateTimeKind.Utc), Zone), DateTimeKind.Local);

    /// <summary>
    /// Reads a time of the player's time zone, whatever its kind. In an hour that comes twice it is the first one, as the clock shows it from then
    /// on. An hour that doesn't exist counts as standard time.
    /// </summary>
    public static DateTime ToUtc(DateTime local)
    {
        var time = DateTime.SpecifyKind(local, DateTimeKind.Unspecified);
        var offset = Zone.IsAmbiguousTime(time) ? Zone.GetAmbiguousTimeOffsets(time).Max() : Zone.GetUtcOffset(time);
        return new(Math.Clamp(time.Ticks - offset.Ticks, 0, DateTime.MaxValue.Ticks), DateTimeKind.Utc);
    }
}
