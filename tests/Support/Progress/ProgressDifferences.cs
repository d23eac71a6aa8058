using System.Text.RegularExpressions;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Quenmarsh.Vellacor.Endless.CloudSave;

namespace Game.Tests;

/// <summary>Compares snapshots by the content that the cloud save compares, and names what differs.</summary>
public static partial class ProgressDifferences
{
    /// <summary>They change by installing progress, or by the frames that a start takes.</summary>
    static readonly string[] passing =
    [
        "campaign.SourceMigrationFingerprint", "campaign.Preferences.TotalPlaySeconds", "campaign.Root.HomePageEntryCount", "campaign.Dda.LastAttemptUtcTicks",
        "hearts.Data.RefillRemainingSeconds", "player-settings.MuteVibration",
    ];

    [GeneratedRegex("[0-9a-f]{32}")]
    private static partial Regex RandomName { get; }

    /// <returns>A line for each difference; empty if there is none.</returns>
    public static string Between(ProgressSnapshot left, ProgressSnapshot right) => string.Join('\n', left.Sections!
        .SelectMany(section => Compare(section.OwnerId!, BackupContent.Content(section), BackupContent.Content(right.Find(section.OwnerId!)!)))
        .Concat(Compare("catalogue", left.SourceCatalogJson, right.SourceCatalogJson)));

    static IEnumerable<string> Compare(string path, JToken? left, JToken? right) => (left, right) switch
    {
        _ when passing.Contains(path) || JToken.DeepEquals(left, right) => [],
        (JObject a, JObject b) when (string?)a["Key"] == PaidOnDevice.Key && (string?)a["Text"] is { } first && (string?)b["Text"] is { } second =>
            Compare($"{path}.Text", ReadNote(first), ReadNote(second)),
        (JObject a, JObject b) => a.Properties().Concat(b.Properties()).Select(static member => member.Name).Distinct().SelectMany(name => Compare($"{path}.{name}", a[name], b[name])),
        (JArray a, JArray b) when a.Count == b.Count => a.Zip(b).SelectMany((pair, index) => Compare($"{path}[{index}]", pair.First, pair.Second)),
        _ => [$"{path}: {left?.ToString(Formatting.None)} -> {right?.ToString(Formatting.None)}"],
    };

    /// <summary>What a device has paid, without the random names of the device and of these payments.</summary>
    static JToken ReadNote(string text) => JToken.Parse(RandomName.Replace(text, ""));
}
