using Quenmarsh.Vellacor.Endless;

namespace Player;

/// <summary>Captures the whole progress on every visit home, as signing in would. Only a reward that is being paid may put it off.</summary>
sealed class HomeCapture(WatchedGame game)
{
    /// <summary>Steps of the player, each of which takes a second or more.</summary>
    const int LongestPayment = 10;

    readonly AccountSession session = new("player", operationEpoch: 0);
    bool isDue;
    int refusals;

    public int Count { get; private set; }

    public void Step(bool isHome)
    {
        if (!isHome)
        {
            (isDue, refusals) = (true, 0);
            return;
        }

        if (!isDue)
            return;

        var diagnostics = new CloudCaptureDiagnostics();
        try
        {
            var snapshot = new CloudBackupCapture(CloudBackupRuntime.Catalog).Capture(session, static _ => true, diagnostics);
            CloudSnapshotScope.ForUpload(snapshot, CloudSaveMode.LevelCoinsAndPurchases);
            (isDue, Count) = (false, Count + 1);
        }
        catch (Exception error) when (error is InvalidDataException or InvalidOperationException or IOException)
        {
            if (++refusals > LongestPayment)
                game.Fail($"the progress can't be captured: {diagnostics.Format(error)}: {error.Message}");
            else
                game.Trace($"capture refused: {error.Message}");
        }
    }
}
