using System.IO.Compression;
using System.Runtime.CompilerServices;
using Quenmarsh.Vellacor.Endless.CloudSave;

namespace Game.Tests.Cloud;

/// <summary>A player's progress as each release has archived it, with most events under way.</summary>
public sealed class ReleasedProgressTests
{
    /// <summary>For a release, run this test with UPDATE_RELEASED_CONTENT=1 to add an archive of it.</summary>
    [Fact]
    public void Archives_of_all_releases_are_installed_whole()
    {
        var folder = FolderOfThisFile();
        if (Environment.GetEnvironmentVariable("UPDATE_RELEASED_CONTENT") == "1")
            Write(Path.Combine(folder, $"released-progress-{ReleasedContent.Build}.br"));

        var files = Directory.GetFiles(folder, "released-progress-*.br");
        Assert.NotEmpty(files);
        Assert.All(files, static file => InstallWhole(Read(file)));
    }

    static void InstallWhole(ProgressSnapshot released)
    {
        using var folder = new ProgressFolder(PreparedSave.NewPlayer, new(released.CapturedAtUtcTicks, DateTimeKind.Utc));
        folder.Install(released);

        // What has been added since is missing there, and still is. An adventure with other stages starts from the beginning. The archive may
        // come from another time zone.
        var installed = folder.Export();
        var added = ProgressDifferences.Between(released, installed).Split('\n', StringSplitOptions.RemoveEmptyEntries);
        Assert.All(added, static line => Assert.Matches(@"^(catalogue|ancient-adventure)\b|\.(CatalogHash|Values|SourceBuild|SourceUtcOffsetMinutes): ", line));
        Assert.Equal(PresentKeys(released), PresentKeys(installed));
    }

    static ProgressSnapshot Read(string file)
    {
        using var stream = new BrotliStream(File.OpenRead(file), CompressionMode.Decompress);
        using var reader = new StreamReader(stream);
        return ProgressSnapshot.Read(reader.ReadToEnd())!;
    }

    static void Write(string file)
    {
        using var player = ProgressFolder.Play(ProgressPlayers.All.First(static player => player.Name == "everything"));
        using var stream = new BrotliStream(File.Create(file), CompressionLevel.SmallestSize);
        using var writer = new StreamWriter(stream);
        writer.Write(player.Export().Write());
    }

    static List<string> PresentKeys(ProgressSnapshot snapshot) =>
    [
        .. from owner in EventSnapshotCatalog.Owners
           from value in BackupContent.Content(snapshot.Find(owner)!)?["Values"] ?? new Newtonsoft.Json.Linq.JArray()
           where (int)value["State"]! == (int)SnapshotSectionState.Present
           orderby (string?)value["Key"]
           select (string)value["Key"]!,
    ];

    static string FolderOfThisFile([CallerFilePath] string path = "") => Path.GetDirectoryName(path)!;
}
