/*
 * Measures how much a cloud backup disturbs a running game. Run fills a large save, then reports
 * the longest frame of a first backup and the median over later ones, each against a bare frame.
 * LongestFrame starts BackUp within a played frame and keeps playing until its task ends. One
 * capture and one journal serve all the backups, so the first is reported apart from those that
 * follow it.
 */
using Composition;
using Quenmarsh.Vellacor.Endless.CloudSave;

namespace Bench;

/// <summary>Backs up the fullest save on the home page, and measures the longest frame until the journal has the snapshot.</summary>
static class CaptureBenchmark
{
    const int StartFrames = 150;
    const int Captures = 5;
    const int BareFramesAtMost = 3;

    public static void Run(MeasuredGame game, double bareFrame)
    {
        // The game starts in a level because FullSave.Fill needs the board; it leaves the game on
        // the home page.
        game.StartAnew(new PreparedSave(200, "2026-12-10T14:00", Gold: 5000) { InLevel = true });
        game.Skip(StartFrames);
        FullSave.Fill(game, StartFrames);
        // Art is painted beforehand, so that this work does not count towards the backup's frames.
        game.DrawUntilPainted();
        CloudBackupRuntime.FreezeCatalog();
        // The catalog is read on a pool thread while the game goes on playing frames.
        var content = Task.Run(static () => CloudBackupRuntime.Catalog);
        while (!content.IsCompleted)
            game.Play();

        var capture = new CloudBackupCapture(content.Result);
        var journal = new BackupJournal(Path.Combine(game.Runtime.Host.DataFolder, BackupJournal.FolderName), "player");
        Report.Compare("first backup", LongestFrame(game, () => BackUp(capture, journal)), bareFrame, "ms", BareFramesAtMost);
        Report.Compare($"later backups, median of {Captures}",
            Report.Median([.. Enumerable.Range(0, Captures).Select(_ => LongestFrame(game, () => BackUp(capture, journal)))]), bareFrame, "ms", BareFramesAtMost);
    }

    /// <summary>What the running game does for an upload.</summary>
    static async Task BackUp(CloudBackupCapture capture, BackupJournal journal)
    {
        var full = await capture.CaptureForUploadAsync(new("player", operationEpoch: 0), static _ => true, new());
        // Reducing and hashing run on a pool thread; the hash is that of the reduced snapshot,
        // which is also what the journal records.
        var (snapshot, hash) = await Task.Run(() =>
        {
            var reduced = CloudSnapshotScope.ForUpload(full, CloudSaveMode.LevelCoinsAndPurchases);
            return (reduced, BackupContent.Hash(reduced));
        });
        await journal.ChangeAsync(record => record.Pending = new() { Snapshot = snapshot, ContentHash = hash }, static () => true);
    }

    static double LongestFrame(MeasuredGame game, Func<Task> backUp)
    {
        Task? running = null;
        // Play waits for its input to finish, so the task is set once it returns, and the starting
        // frame counts, too.
        var longest = game.Play(() => running = backUp());
        while (!running!.IsCompleted)
            longest = Math.Max(longest, game.Play());

        return running.IsCompletedSuccessfully ? longest : throw new InvalidOperationException("The backup failed.", running.Exception);
    }
}
