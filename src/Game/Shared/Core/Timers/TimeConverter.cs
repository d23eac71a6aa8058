using System.Globalization;

/// <summary>Formats and parses stored dates, and splits durations into units.</summary>
public static class TimeConverter
{
    const char NarrowSpace = '\u202f';

    public static string DateTimeToString(DateTime dateTime) => Dates.Write(dateTime);

    public static string NowEnUs => DateTimeToString(Time.LocalNow);

    public static string NowEnUsUTC => DateTimeToString(Time.UtcNow);

    /// <param name="addHours">An unreadable date gives the current time plus this many hours; -8760 is a year ago.</param>
    public static DateTime Parse(string? dateString, double addHours) => TryParse(dateString, out var date) ? date : Time.LocalNow.AddHours(addHours);

    /// <summary>Also accepts dates that older versions wrote in the device's culture.</summary>
    public static bool TryParse(string? dateString, out DateTime date)
    {
        var text = dateString?.Replace(NarrowSpace, ' ');
        return DateTime.TryParse(text, CultureInfo.InvariantCulture, DateTimeStyles.None, out date)
            || DateTime.TryParse(text, CultureInfo.CurrentCulture, DateTimeStyles.None, out date);
    }

    /// <summary>How long ago something was, in days.</summary>
    public static Phrase FormatTimeSpan(TimeSpan timeSpan) => timeSpan.Days switch
    {
        < 1 => Texts.Get("Common_Today"),
        1 => Texts.Get("Common_OneDay"),
        var days => Texts.Get("Common_Days", days),
    };

    public static (int Minutes, int Seconds) ConvertSecondsToMinutesAndSeconds(float seconds)
    {
        var whole = (int)MathF.Floor(seconds);
        return (whole / 60, whole % 60);
    }

    public static (int Hours, int Minutes, int Seconds) ConvertSecondsToHourAndMinutesAndSeconds(float seconds)
    {
        var (minutes, rest) = ConvertSecondsToMinutesAndSeconds(seconds);
        return (minutes / 60, minutes % 60, rest);
    }

    /// <summary>Months count as 30 days and years as 365.</summary>
    public static (int Years, int Months, int Weeks, int Days, int Hours, int Minutes, int Seconds) ConvertSecondsToTimeFormat(float seconds)
    {
        const int Day = 86_400;

        var rest = (int)MathF.Floor(seconds);
        return (Take(365 * Day), Take(30 * Day), Take(7 * Day), Take(Day), Take(3600), Take(60), rest);

        int Take(int unit)
        {
            (var count, rest) = Math.DivRem(rest, unit);
            return count;
        }
    }
}
