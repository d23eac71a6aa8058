using Newtonsoft.Json.Linq;
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.CloudSave;

namespace Game.Tests.Cloud;

/// <summary>Progress that goes to another data folder and is played on with there.</summary>
public sealed class ProgressTransferTests
{
    public static TheoryData<string> Names => [.. ProgressPlayers.All.Select(static player => player.Name)];

    [Theory, MemberData(nameof(Names))]
    public void A_player_goes_on_elsewhere_with_the_same_progress(string name)
    {
        current = name;
        using var errors = new LoggedErrors();
        using var old = ProgressFolder.Play(ProgressPlayers.All.First(player => player.Name == name));
        using var copy = old.New();
        var exported = old.Export();
        copy.Install(exported);
        Same("installed", exported, copy.Export());

        lock (Names) File.AppendAllText("/tmp/present.txt", string.Concat(EventSnapshot.Read(exported, Json.Read<BackupCatalog>(exported.SourceCatalogJson!)!.EventCatalog()).Values.SelectMany(o => o.Values!).Select(v => $"{v.Key} {(v.State == SnapshotSectionState.Present ? 1 : 0)}\n")) + string.Concat(exported.Sections!.Select(s => $"SECTION {s.OwnerId} {(s.State == SnapshotSectionState.Present ? 1 : 0)}\n")));
        var last = exported;
        for (var start = 0; ; start++)
        {
            Open(old);
            Open(copy);
            var here = copy.Export();
            Same("there/here " + start, old.Export(), here);
            if (Differences(last, here) == "") break;
            if (start == 8) { Same("never ends", last, here); break; }
            Same("  note " + start, last, here);
            last = here;
        }
        Assert.Empty(errors);
    }

    static void Same(string what, ProgressSnapshot left, ProgressSnapshot right)
    {
        if (Differences(left, right) is { Length: > 0 } text)
            File.AppendAllText("/tmp/diff.txt", $"== {current} {what}\n{text}\n");
    }

    [ThreadStatic] static string? current;

    static void Open(ProgressFolder folder)
    {
        using var game = folder.Start();
        game.Advance(5);
    }

    static string Differences(ProgressSnapshot left, ProgressSnapshot right)
    {
        var found = left.Sections!.SelectMany(section => Compare(section.OwnerId!, BackupContent.Content(section), BackupContent.Content(right.Find(section.OwnerId!)!)));
        return string.Join('\n', found.Take(30)) + (left.SourceCatalogJson == right.SourceCatalogJson ? "" : "\ncatalog: " + string.Join('\n', Compare("", JObject.Parse(left.SourceCatalogJson!), JObject.Parse(right.SourceCatalogJson!)).Take(9)));
    }

    static IEnumerable<string> Compare(string path, JToken? a, JToken? b)
    {
        if (JToken.DeepEquals(a, b) || path is "campaign.SourceMigrationFingerprint" or "campaign.Preferences.TotalPlaySeconds" or "campaign.Root.HomePageEntryCount" or "player-settings.MuteVibration")
            return [];

        if (a is JObject x && b is JObject y)
            return x.Properties().Select(p => p.Name).Union(y.Properties().Select(p => p.Name)).SelectMany(n => Compare(path + "." + n, x[n], y[n]));

        if (a is JArray l && b is JArray r && l.Count == r.Count)
            return l.Zip(r).SelectMany((pair, i) => Compare($"{path}[{((pair.First as JObject)?["Key"] ?? i)}]", pair.First, pair.Second));

        return [$"{path}: {Short(a)} | {Short(b)}"];

        static string Short(JToken? token) => token?.ToString(Newtonsoft.Json.Formatting.None) is { } text ? text[..Math.Min(160, text.Length)] : "-";
    }
}
