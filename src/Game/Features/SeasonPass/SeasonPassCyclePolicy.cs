using System.Globalization;

namespace Quenmarsh.SeasonPass;

/// <summary>Identifies a season by the texts of its start and end.</summary>
public static class SeasonPassCyclePolicy
{
    /// <summary>Writes a time of the player's time zone, without the zone.</summary>
    public static string Write(DateTime localTime) => DateTime.SpecifyKind(localTime, DateTimeKind.Unspecified).ToString("O", CultureInfo.InvariantCulture);

    /// <summary>False if a text is no date or the end lies before the start. The times are UTC.</summary>
    public static bool TryParseCycle(string? startText, string? endText, out DateTime start, out DateTime end, out string? cycleId)
    {
        cycleId = TryParse(startText, out start) & TryParse(endText, out end) && end >= start ? $"{startText}|{endText}" : null;
        if (cycleId is null)
            (start, end) = (default, default);

        return cycleId is not null;
    }

    public static bool TryGetCycleId(string? startText, string? endText, out string? cycleId) => TryParseCycle(startText, endText, out _, out _, out cycleId);

    public static DateTime ToUtc(DateTime time) => time.Kind switch
    {
        DateTimeKind.Utc => time,

        // A text with an offset is parsed to the time zone of this process, whatever the game's own zone is.
        DateTimeKind.Local => time.ToUniversalTime(),
        _ => new DateTime(Math.Clamp(time.Ticks - Time.Zone.GetUtcOffset(time).Ticks, 0, DateTime.MaxValue.Ticks), DateTimeKind.Utc),
    };

    static bool TryParse(string? text, out DateTime utc)
    {
        var isTime = DateTime.TryParse(text, CultureInfo.InvariantCulture, DateTimeStyles.RoundtripKind, out var time);
        utc = isTime ? ToUtc(time) : default;
        return isTime;
    }
}

/// <summary>The season's start and end in UTC, so that a journey to another time zone doesn't move them.</summary>
public static class SeasonPassCycleTime
{
    /// <summary>False if the season has none, or its texts have changed since they were set.</summary>
    public static bool TryGetUtcBounds(SeasonPassSaveData? season, out DateTime start, out DateTime end)
    {
        (start, end) = (default, default);
        if (season is null)
            return false;

        if (string.IsNullOrEmpty(season.UtcBoundsCycleId) && season is { EventStartUtcTicks: 0, EventEndUtcTicks: 0 })
            return SeasonPassCyclePolicy.TryParseCycle(season.EventStartTime, season.EventEndTime, out start, out end, out _);

        if (!BelongsTo(season) || season.EventStartUtcTicks <= 0 || season.EventEndUtcTicks < season.EventStartUtcTicks
            || season.EventEndUtcTicks > DateTime.MaxValue.Ticks)
            return false;

        (start, end) = (new(season.EventStartUtcTicks, DateTimeKind.Utc), new(season.EventEndUtcTicks, DateTimeKind.Utc));
        return true;
    }

    /// <summary>Compares in place, as the heart display asks often.</summary>
    static bool BelongsTo(SeasonPassSaveData season)
    {
        var id = season.UtcBoundsCycleId.AsSpan();
        var start = season.EventStartTime.AsSpan();
        var end = season.EventEndTime.AsSpan();
        return id.Length == start.Length + 1 + end.Length && id[start.Length] == '|' && id.StartsWith(start) && id.EndsWith(end);
    }
}
