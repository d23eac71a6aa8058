using System.IO.Compression;
using System.Runtime.CompilerServices;
using Quenmarsh.Vellacor.Endless.CloudSave;

namespace Game.Tests.Cloud;

/// <summary>A player's progress as the last release has archived it, with all events under way.</summary>
public sealed class ReleasedProgressTests
{
    [Fact]
    public void An_archive_of_the_last_release_is_installed_whole()
    {
        using var stream = new BrotliStream(File.OpenRead(PathOf("released-progress.br")), CompressionMode.Decompress);
        using var reader = new StreamReader(stream);
        var released = ProgressSnapshot.Read(reader.ReadToEnd())!;
        using var folder = new ProgressFolder(PreparedSave.NewPlayer, new(released.CapturedAtUtcTicks, DateTimeKind.Utc)) { Zone = TimeZoneInfo.Utc };
        folder.Install(released);

        // What has been added since is missing there, and still is. An adventure with other stages starts from the beginning.
        var installed = folder.Export();
        var added = ProgressDifferences.Between(released, installed).Split('\n', StringSplitOptions.RemoveEmptyEntries);
        Assert.All(added, static line => Assert.Matches(@"^(catalogue|ancient-adventure)\b|\.(CatalogHash|Values): ", line));
        Assert.Equal(PresentKeys(released), PresentKeys(installed));
    }

    static List<string> PresentKeys(ProgressSnapshot snapshot) =>
    [
        .. from owner in EventSnapshotCatalog.Owners
           from value in BackupContent.Content(snapshot.Find(owner)!)?["Values"] ?? new Newtonsoft.Json.Linq.JArray()
           where (int)value["State"]! == (int)SnapshotSectionState.Present
           orderby (string?)value["Key"]
           select (string)value["Key"]!,
    ];

    static string PathOf(string name, [CallerFilePath] string file = "") => Path.Combine(Path.GetDirectoryName(file)!, name);
}
