using Quenmarsh.Vellacor.Endless;

namespace Player;

/// <summary>Captures the whole progress on every visit home, as signing in would. Only a reward that is being paid may put it off.</summary>
sealed class HomeCapture(WatchedGame game)
{
    /// <summary>In seconds. Pages can come first, as before a card pack that is still to be opened.</summary>
    const double LongestPayment = 20;

    readonly AccountSession session = new("player", operationEpoch: 0);
    bool isDue;
    double? refusedSince;

    public int Count { get; private set; }

    public void Step(bool isHome)
    {
        if (!isHome)
        {
            (isDue, refusedSince) = (true, null);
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
            refusedSince ??= game.PlayedSeconds;
            if (game.PlayedSeconds - refusedSince > LongestPayment)
                game.Fail($"the progress can't be captured: {diagnostics.Format(error)}: {error.Message}");
            else
                game.Trace($"capture refused: {error.Message}");
        }
    }
}
