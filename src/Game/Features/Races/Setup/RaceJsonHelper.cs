using System.Globalization;
using System.Text.RegularExpressions;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Races.RaceCommon.Scripts.Core;

/// <summary>Rewrites the JSON text of race setups.</summary>
public static partial class RaceJsonHelper
{
    static readonly string[] oldStreakKeys = ["streakEnabled", "enableBotStreakFails"];

    [GeneratedRegex(@"(?<=[,\:\[]\s*)(-?\d+\.\d{3,})(?=[,\s\]\}])")]
    private static partial Regex LongFloat { get; }

    /// <summary>Renames the two older names of the streak switch, at any depth.</summary>
    public static string NormalizeSetupModeFields(string json)
    {
        if (string.IsNullOrEmpty(json))
            return json;

        var document = Json.ReadDocument(json);
        foreach (var record in document.DescendantsAndSelf().OfType<JObject>().ToList())
        {
            foreach (var key in oldStreakKeys)
            {
                if (record[key] is { } value)
                    record.TryAdd("resetScoreOnLose", value);
                record.Remove(key);
            }
        }

        return document.ToString(Formatting.None);
    }

    /// <summary>Rounds long decimals to two places, for the log.</summary>
    public static string CleanJsonFloats(string json) => string.IsNullOrEmpty(json) ? json : LongFloat.Replace(json, static match =>
        decimal.TryParse(match.Value, CultureInfo.InvariantCulture, out var number)
            ? Math.Round(number, 2).ToString("0.##", CultureInfo.InvariantCulture)
            : match.Value);
}
