namespace Quenmarsh.Vellacor.Endless.Timer;

/// <summary>Formats remaining times for display, rounded up to whole seconds.</summary>
public static class TimeDisplayHelper
{
    /// <summary>The two largest units: 2d 5h, 5h 0m, 9m 5s.</summary>
    /// <param name="showMinutesWhenOnlySeconds">0m 45s rather than 45s.</param>
    /// <param name="completedText">Shown when nothing remains.</param>
    /// <param name="padWithZero">05h 09m rather than 5h 9m.</param>
    public static Phrase GetFormattedTime(TimeSpan time, bool showMinutesWhenOnlySeconds = true, Phrase completedText = default, bool padWithZero = false)
    {
        if (time <= TimeSpan.Zero)
            return completedText;

        time = WholeSeconds(time);
        return time switch
        {
            { TotalHours: >= 24 } => Join(Unit(time.Days, 'D'), Unit(time.Hours, 'H')),
            { Hours: >= 1 } => Join(Unit(time.Hours, 'H'), Unit(time.Minutes, 'M')),
            _ when time.Minutes >= 1 || showMinutesWhenOnlySeconds => Join(Unit(time.Minutes, 'M'), Unit(time.Seconds, 'S')),
            _ => Unit(time.Seconds, 'S'),
        };

        Phrase Unit(int count, char unit) => padWithZero ? Texts.Get("Common_Time_UnitFormat", $"{count:D2}", Suffix(unit)) : Duration(count, unit);
    }

    /// <summary>Until the next heart: 09:05, or 2h 5m.</summary>
    public static Phrase ToHeartTimerString(TimeSpan time, Phrase completedText = default)
    {
        if (time <= TimeSpan.Zero)
            return completedText;

        time = WholeSeconds(time);
        return time.TotalHours < 1
            ? $"{(int)time.TotalMinutes:D2}:{time.Seconds:D2}"
            : Join(Duration((int)time.TotalHours, 'H'), Duration(time.Minutes, 'M'));
    }

    /// <summary>A fixed length such as 15m, which follows changes of language.</summary>
    /// <param name="unit">D, H, M or S.</param>
    public static Phrase Duration(int count, char unit) => Texts.Get("Common_Time_UnitFormat", count, Suffix(unit));

    /// <summary>1h 30m, or 1h if the smaller count is 0.</summary>
    public static Phrase Duration(int count, char unit, int smallerCount, char smallerUnit) => smallerCount > 0
        ? Join(Duration(count, unit), Duration(smallerCount, smallerUnit))
        : Duration(count, unit);

    /// <param name="unit">D, H, M or S.</param>
    internal static Phrase Suffix(char unit) => Texts.Get($"Common_Time_{unit}_Suffix");

    static Phrase Join(Phrase larger, Phrase smaller) => Texts.Get("Common_Time_TwoUnitsFormat", larger, smaller);

    static TimeSpan WholeSeconds(TimeSpan time) => TimeSpan.FromSeconds(Math.Ceiling(time.TotalSeconds));
}
