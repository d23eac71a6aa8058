using System.Globalization;

namespace Quenmarsh.Leaderboard;

/// <summary>One week of the contest in local time, from its start up to, but without, its end.</summary>
public sealed record ContestWeek(string Id, DateTime Start, DateTime End)
{
    public const int DaysInWeek = 7;
    const int YearDigits = 4;

    /// <summary>The last week that started at or before a moment.</summary>
    public static ContestWeek At(DateTime moment, WeeklyContestSettingsSO settings)
    {
        var day = moment.AddHours(-settings.WeeklyStartHourLocal).Date;
        return Starting(day.AddDays(-((day.DayOfWeek - settings.WeeklyStartDay + DaysInWeek) % DaysInWeek)), settings);
    }

    public static ContestWeek? FromId(string id, WeeklyContestSettingsSO settings) =>
        TryReadFirstDay(id, out var day) ? Starting(day, settings) with { Id = id } : null;

    /// <summary>An id ends with the year and the day of the year on which its week starts: "weekly_2026_355".</summary>
    public static bool TryReadFirstDay(string id, out DateTime firstDay)
    {
        firstDay = default;
        var separator = id.LastIndexOf('_');
        if (separator < YearDigits
            || !int.TryParse(id.AsSpan(separator + 1), CultureInfo.InvariantCulture, out var day) || day is < 1 or > 366
            || !int.TryParse(id.AsSpan(separator - YearDigits, YearDigits), CultureInfo.InvariantCulture, out var year) || year is < 2 or > 9998)
            return false;

        firstDay = new DateTime(year, 1, 1).AddDays(day - 1);
        return true;
    }

    static ContestWeek Starting(DateTime day, WeeklyContestSettingsSO settings)
    {
        var start = day.AddHours(settings.WeeklyStartHourLocal);
        return new($"{settings.WeeklyLeaderboardIdPrefix}{day.Year:D4}_{day.DayOfYear}", start, start.AddDays(settings.WeeklyDurationDays));
    }
}
