namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>Binds one capture to a copy of the save, an account and a generation, so that all its sections come from the same source.</summary>
public sealed class BackupCaptureContext
{
    readonly GameData root;
    readonly string uid;
    readonly string generation;
    readonly long revision;
    int started;
    SnapshotSection? purchase;

    BackupCaptureContext(GameData root, string uid, string generation) =>
        (this.root, this.uid, this.generation, revision) = (root, uid, generation, root.SaveRevision);

    /// <summary>For a copy of the save that exists already.</summary>
    /// <exception cref="InvalidOperationException">A reward or a purchase is being paid, or it is no copy.</exception>
    public static BackupCaptureContext Prepare(GameData? root, string uid, string generation)
    {
        RequireQuiescentSources(uid, generation);
        var live = GlobalVariables.GameData;
        return root?.Player is not null && root != live && root.Player != live?.Player
            ? new(root, uid, generation)
            : throw new InvalidOperationException("Detached capture requires isolated sources.");
    }

    /// <summary>For a copy that is made later: the result takes it, and makes sure that the save hasn't changed until then.</summary>
    /// <inheritdoc cref="Prepare"/>
    public static Func<GameData?, BackupCaptureContext> PrepareDeferred(GameData? live, string uid, string generation)
    {
        RequireQuiescentSources(uid, generation);
        if (live?.Player is not { } player)
            throw new InvalidOperationException("Detached capture requires a campaign.");

        var revision = live.SaveRevision;
        return frozen => frozen?.Player is not null && frozen != live && frozen.Player != player && frozen.SaveRevision == revision
            ? new(frozen, uid, generation)
            : throw SourceChanged();
    }

    /// <exception cref="InvalidOperationException">A reward or a purchase is being paid.</exception>
    public static void RequireQuiescentSources(string uid, string generation)
    {
        var isPaying = IAPManager.IsRestoreInProgress || NativePurchasePersistence.DefersRootSave || GrantInProgress.Claim is not null;
        if (string.IsNullOrWhiteSpace(uid) || string.IsNullOrWhiteSpace(generation) || isPaying)
            throw new InvalidOperationException("Detached capture requires quiescent isolated sources.");
    }

    /// <summary>Called once, before the sections are written.</summary>
    public void Begin(GameData source, string owner, string capturedGeneration)
    {
        RequireSource(source, owner, capturedGeneration);
        if (Interlocked.Exchange(ref started, 1) != 0)
            throw new InvalidOperationException("Detached capture can only be composed once.");
    }

    public void RequireSource(GameData source, string owner, string capturedGeneration)
    {
        if (source != root || owner != uid || capturedGeneration != generation || source.SaveRevision != revision)
            throw SourceChanged();
    }

    /// <summary>The purchase section of this capture; null until it has been produced.</summary>
    public SnapshotSection? Purchase(GameData source, string owner, string capturedGeneration)
    {
        RequireSource(source, owner, capturedGeneration);
        return purchase;
    }

    public SnapshotSection RememberPurchase(SnapshotSection section) => purchase = section;

    static InvalidOperationException SourceChanged() => new("Detached capture source changed.");
}
