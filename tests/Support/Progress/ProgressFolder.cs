using Quenmarsh.Vellacor.Endless.CloudSave;

namespace Game.Tests;

/// <summary>A data folder whose progress can be exported, replaced and played on with. Its clock stands.</summary>
public sealed class ProgressFolder : IDisposable
{
    readonly PreparedSave save;
    readonly DateTime now;

    /// <param name="save">Its configuration is served again.</param>
    public ProgressFolder(PreparedSave save, DateTime now) => (this.save, this.now) = (new PreparedSave
    {
        // Without a level, as it would be written into the save again.
        SkipsTutorial = false,
        Config = save.Config.ContainsKey(StagedUnlocks) ? save.Config : save.Config.Add(StagedUnlocks, """{ "enabled": false }"""),
    }, now);

    const string StagedUnlocks = "LiveOpsStagedUnlockSetup";

    public string Path { get; } = Directory.CreateTempSubdirectory("vellacor-progress").FullName;

    /// <summary>Plays a new player, closes the program and keeps its data.</summary>
    public static ProgressFolder Play(ProgressPlayer player)
    {
        using var level = new PlayedLevel(player.Save);
        level.Advance(1);
        player.Play(level);
        level.Advance(1);
        level.Game.Runtime.Quit();
        level.Host.FinishJobs();

        // Some times are stored in whole seconds.
        var now = level.Host.Utc.AddSeconds(1);
        var folder = new ProgressFolder(player.Save, now.AddTicks(-(now.Ticks % TimeSpan.TicksPerSecond)));
        Copy(level.Host.Folder, folder.Path);
        return folder;
    }

    public ProgressFolder New() => new(save, now);

    public ProgressSnapshot Export() => Without(static () => PortableProgress.Export());

    public void Install(ProgressSnapshot snapshot) => Without(() =>
    {
        PortableProgress.Install(snapshot);
        return true;
    });

    /// <summary>Runs what needs the configuration, but no game.</summary>
    public T Without<T>(Func<T> action)
    {
        using var game = save.Start(PortableProgress.OnlyConfiguration, NewHost());
        return action();
    }

    /// <summary>Opens the game; the caller closes it.</summary>
    public HeadlessGame Start() => Stage.PlayLevel(save, NewHost());

    public void Dispose() => Directory.Delete(Path, recursive: true);

    static void Copy(string from, string to)
    {
        foreach (var file in Directory.GetFiles(from, "*", SearchOption.AllDirectories))
        {
            var copy = System.IO.Path.Combine(to, System.IO.Path.GetRelativePath(from, file));
            Directory.CreateDirectory(System.IO.Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }
    }

    HeadlessHost NewHost() => new() { Folder = Path, Utc = now, HasStandingClock = true };
}
