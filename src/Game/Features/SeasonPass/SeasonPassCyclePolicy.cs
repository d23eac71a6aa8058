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
        _ => Time.ToUtc(time),
    };

    static bool TryParse(string? text, out DateTime utc)
    {
        var isTime = DateTime.TryParse(text, CultureInfo.InvariantCulture, DateTimeStyles.RoundtripKind, out var time);
        utc = isTime ? ToUtc(time) : default;
        return isTime;
    }
}
