using Composition;
using Quenmarsh.Vellacor.Endless.CloudSave;

namespace Bench;

/// <summary>Backs up a late save on the home page, and measures the longest frame until the snapshot is ready.</summary>
static class CaptureBenchmark
{
    const int StartFrames = 150;
    const int Captures = 5;
    const int BareFramesAtMost = 3;

    public static void Run(MeasuredGame game, double bareFrame)
    {
        game.StartAnew(new PreparedSave(200, "Monday 14:00", Gold: 5000));
        game.Skip(StartFrames);
        game.DrawUntilPainted();
        CloudBackupRuntime.FreezeCatalog();
        var content = Task.Run(static () => CloudBackupRuntime.Catalog);
        while (!content.IsCompleted)
            game.Play();

        var capture = new CloudBackupCapture(content.Result);
        Report.Compare("first backup", LongestFrame(game, capture), bareFrame, "ms", BareFramesAtMost);
        Report.Compare("later backups", Enumerable.Range(0, Captures).Max(_ => LongestFrame(game, capture)), bareFrame, "ms", BareFramesAtMost);
    }

    static double LongestFrame(MeasuredGame game, CloudBackupCapture capture)
    {
        Task<ProgressSnapshot>? snapshot = null;
        var longest = game.Play(() => snapshot = capture.CaptureForUploadAsync(new("player", operationEpoch: 0), static _ => true, new()));
        while (!snapshot!.IsCompleted)
            longest = Math.Max(longest, game.Play());

        return snapshot.IsCompletedSuccessfully ? longest : throw new InvalidOperationException("The backup failed.", snapshot.Exception);
    }
}
