using System.Globalization;

namespace Quenmarsh.SeasonPass;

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
