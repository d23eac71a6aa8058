using Quenmarsh.Leaderboard;
using static Quenmarsh.Vellacor.Endless.CloudSave.SnapshotRules;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>
/// Carries the progress in a data folder to another one as a text, with no account in between. It captures and installs as the cloud
/// save does. The configuration must be loaded, but no game.
/// </summary>
public static class PortableProgress
{
    /// <summary>Whose progress the text is, as it doesn't say to which account it belonged.</summary>
    const string Owner = "player";

    /// <summary>A game that does nothing but read its configuration.</summary>
    public static GameDefinition OnlyConfiguration { get; } = new(
        "Vellacor", [new("Configuration", static _ => GlobalVariables.RemoteConfigRecord = RemoteConfigController.Load())], typeof(PortableProgress).Assembly);

    static string DataFolder => Runtime.Current.Host.DataFolder;

    static string JournalPath => new RestoreRequestFiles(DataFolder).JournalPath;

    /// <exception cref="InvalidDataException">There is no sound progress, or it waits for a conversion, which starting the game does.</exception>
    public static ProgressSnapshot Export()
    {
        Prepare();
        Require(HasSave, "There is no progress in this folder.");
        return new CloudBackupCapture(CloudBackupRuntime.Catalog).CaptureCommittedAtStartup(new(Owner, operationEpoch: 0), static _ => true);
    }

    /// <summary>
    /// Replaces the progress of this folder. After an exception it has the progress that it had before, at the latest when the game starts.
    /// </summary>
    /// <exception cref="InvalidDataException">The progress is damaged, or doesn't fit this release.</exception>
    /// <exception cref="IOException">The disk refuses it.</exception>
    public static void Install(ProgressSnapshot snapshot)
    {
        Prepare();
        var owner = CloudAccountService.LocalOwnerUserId;
        var plan = Plan(CreateProjection(CreateTarget(), snapshot), owner);
        if (HasSave)
            IAPManager.FinishDelivered(CloudRestoreRuntime.ReadLocalRoot());

        var transaction = new RestoreTransaction(JournalPath, plan.Storage);
        var id = transaction.Stage(plan.Before, plan.After);
        try
        {
            transaction.Recover(owner ?? Owner);
            transaction.Complete(id, owner ?? Owner);
        }
        catch
        {
            RollBack();
            throw;
        }

        Runtime.Current.Part<UnwrittenSave>().Forget();
        CloudEventClock.LoadAtStart();
    }

    /// <summary>This folder as the place of an installation.</summary>
    public static RestoreTarget CreateTarget()
    {
        var root = FreshAccountProgress.CreateTarget(HasSave ? CloudRestoreRuntime.ReadLocalRoot() : null);
        return CloudRestoreRuntime.CreateTarget(CloudBackupRuntime.Catalog, root) with { TakesOverRewards = true };
    }

    /// <summary>Applies the progress to a copy of the target's save, and writes nothing.</summary>
    /// <inheritdoc cref="Install"/>
    public static RestoreProjection CreateProjection(RestoreTarget target, ProgressSnapshot snapshot)
    {
        Require(snapshot.SchemaVersion == ProgressSnapshot.CurrentSchemaVersion, "This is only a part of a progress.");
        return RestoreProjection.CreateFromSnapshot(
            target, snapshot, other: null, CloudAccountService.LocalOwnerUserId ?? Owner, allowedLocalOwnerId: snapshot.OwnerUserId);
    }

    static bool HasSave => new DataManagerFacadeAdapter(DataFolder).FilesExistWithPrefix(SaveLoadController.MainFile);

    static RestoreLocalPlan Plan(RestoreProjection projection, string? owner)
    {
        projection.Root.OwnerId = owner;
        return RestoreLocalPlan.Create(
            DataFolder, projection, new() { TargetUid = owner ?? Owner, Selected = projection.Selected }, owner, BackupPreferences.Inventory(), acceptedBinding: null);
    }

    /// <summary>An interrupted installation is undone first, as at each start of the game.</summary>
    static void Prepare()
    {
        Require(
            SaveLoadController.Instance is null && !CloudAccountService.IsLocalRecovery && !CloudAccountService.IsDeletionRestricted,
            "The progress in this folder waits for a recovery or a deletion.");
        RollBack();
        SaveRecoveryFeatures.RollbackInterrupted(DataFolder);
        CloudBackupRuntime.FreezeCatalog();
    }

    static void RollBack()
    {
        if (RestoreTransaction.ReadPendingKeys(JournalPath) is { } keys)
            new RestoreTransaction(JournalPath, new RestoreLocalStorage(DataFolder, keys)).RollbackLocal();
    }
}
