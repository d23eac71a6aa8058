namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>Binds one capture to its save, account and generation. Preparing and beginning a capture are not built yet.</summary>
[StandIn("cloud")]
public sealed class BackupCaptureContext(GameData root, string uid, string generation)
{
    readonly long revision = root.SaveRevision;
    SnapshotSection? purchase;

    public void RequireSource(GameData source, string owner, string capturedGeneration)
    {
        if (!ReferenceEquals(source, root) || owner != uid || capturedGeneration != generation || source.SaveRevision != revision)
            throw new InvalidOperationException("Detached capture source changed.");
    }

    /// <summary>The purchase section of this capture; null until it has been produced.</summary>
    public SnapshotSection? Purchase(GameData source, string owner, string capturedGeneration)
    {
        RequireSource(source, owner, capturedGeneration);
        return purchase;
    }

    public SnapshotSection RememberPurchase(SnapshotSection section) => purchase = section;
}
