using Quenmarsh.Vellacor.Endless.CloudSave;
using static Quenmarsh.Vellacor.Endless.CloudSave.SnapshotRules;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Reads all progress that a restore may choose from, and refuses what is damaged or belongs to somebody else.</summary>
public sealed partial class CloudRestoreRuntime
{
    const int ScaledEconomy = 4;

    /// <summary>
    /// Reads the candidates. The request is brought up to date with the cloud copy, but its file isn't written yet. Only the feature files of
    /// a repaired save can change here, see <see cref="IsolateRepairedSave"/>.
    /// </summary>
    async Task<Candidates> ReadCandidates(RestoreRequest request)
    {
        RequireCurrent();
        var (service, session, isRecovery) = (accounts!, startupSession!, CloudAccountService.IsLocalRecovery);
        Require(
            request.Version == 1 && request.TargetUid == session.UserId && (isRecovery || request.Local is not null)
                && (request.ExplicitLogin || (!isRecovery && IsAccountImport(request, session))),
            "Local restore candidate is unavailable.");
        var catalog = await Runtime.Current.Host.Work(static () => CloudBackupRuntime.Catalog);
        var canAdoptLocal = !isRecovery && service.CanAdoptLocalProgress(request.Local, session.UserId);
        if (canAdoptLocal)
            RequireReadable(request.Local!, catalog);

        var store = CloudProgressStore.ForRestore(session, started => IsStartupReady(startupId!, started));
        var read = await ReadHead(store, CloudReason.Incompatible);
        var cloud = HeadOf(read);
        TakeCloudCopy(request, cloud, catalog);
        if (request.AutomaticRefresh)
            await RequireReconciliation(request, catalog);

        var acceptsRecovered = isRecovery && request.Recovery && service.CanAcceptRecoveredSnapshot(request.Local, session);
        if (isRecovery && cloud is null && !acceptsRecovered && service.CanAcceptMissingRecovery(session))
            IsolateRepairedSave(session.UserId);

        var beginsAnew = isRecovery && cloud is null && CloudAccountService.IsRecoveryOfAnother(session.UserId);
        var usesArchive = !isRecovery || beginsAnew;
        var archive = usesArchive ? ReadTargetArchive(session.UserId, catalog, hasCloud: cloud is not null) : null;
        var needsFreshProgress = usesArchive && !canAdoptLocal && archive is null && cloud is null;
        return new(request, session, catalog, store)
        {
            IsRecovery = isRecovery,
            CanAdoptLocal = canAdoptLocal,
            Cloud = cloud,
            CloudStatus = read.Status,
            AcceptsRecovered = acceptsRecovered,
            BeginsAnew = beginsAnew,
            Archive = archive,
            AccountSource = needsFreshProgress ? CreateFreshProgress(session, catalog) : archive,
            Record = TryReadBackupRecord(session.UserId),
        };
    }

    /// <summary>A choice that was made with another cloud copy no longer counts.</summary>
    static void TakeCloudCopy(RestoreRequest request, ProgressSnapshot? cloud, BackupCatalog catalog)
    {
        if (!IsSameHead(request.Cloud, cloud))
            request.SelectedCloud = null;

        request.Cloud = BackupJournal.Copy(cloud);
        if (cloud is null)
            return;

        Require(cloud.OwnerUserId == request.TargetUid, "Cloud save belongs to another account.");
        RestoredCatalog.Approve(cloud, catalog);
    }

    /// <summary>
    /// The cloud has nothing to put in a repaired save's place, so that becomes the account's, without the features' files that don't fit it.
    /// They are replaced in a journal of their own. The home page captures the result later.
    /// </summary>
    void IsolateRepairedSave(string userId)
    {
        SaveRecoveryFeatures.IsolateAfterConfirmedMissing(DataFolder, userId);
        missingRecoveryUser = userId;
    }

    /// <summary>Makes sure that a cloud copy may still replace what is on the disk now.</summary>
    async Task RequireReconciliation(RestoreRequest request, BackupCatalog catalog)
    {
        RequireCurrent();
        if (CloudAccountService.IsLocalRecovery || request.Local?.OwnerUserId != startupSession!.UserId || request.Cloud is null)
            throw new InvalidOperationException("Automatic refresh requires the current local owner.");

        var record = ReadBackupRecord(startupSession.UserId);
        var local = new CloudBackupCapture(catalog).CaptureCommittedAtStartup(startupSession, accounts!.IsCurrentSession);
        var isPossible = await Runtime.Current.Host.Work(() => request.AccountImport
            ? CanRetryAccountImport(record, local, request.Cloud)
            : CloudReconciliationPolicy.CanReconcile(record, local, request.Cloud));
        RequireCurrent();
        if (!isPossible)
            throw new InvalidOperationException("The local and cloud candidates cannot be safely reconciled.");
    }

    /// <summary>The account's cloud copy can be missing, but it must be known whether it is.</summary>
    async Task<CloudReadResult> ReadHead(CloudProgressStore store, CloudReason failure)
    {
        var read = await store.ReadAsync(startupSession!, Config.DDAVersion, Config.CheckPointBucket);
        RequireCurrent();
        return HeadOf(read) is not null || read.Status == CloudReadStatus.Missing ? read : throw new CloudReadFailure(read, failure);
    }

    static ProgressSnapshot? HeadOf(CloudReadResult read) => read.Snapshot ?? read.MigrationSource;

    static bool IsSameHead(ProgressSnapshot? left, ProgressSnapshot? right) => left is null || right is null
        ? left == right
        : left.OwnerUserId == right.OwnerUserId && left.GenerationId == right.GenerationId && left.CloudRevision == right.CloudRevision
            && BackupContent.Hash(left) == BackupContent.Hash(right);

    static void RequireReadable(ProgressSnapshot snapshot, BackupCatalog catalog)
    {
        RestoredCatalog.Approve(snapshot, catalog);
        CampaignSnapshot.Read(snapshot);
        FindCompanion(snapshot, PurchaseDeliverySnapshot.OwnerId, "Required restore owner is missing: ");
    }

    /// <summary>Null for a damaged journal, which can't tell who has written the cloud copy.</summary>
    static BackupRecord? TryReadBackupRecord(string userId)
    {
        try
        {
            return ReadBackupRecord(userId);
        }
        catch (Exception error) when (IsStorageError(error) || error is InvalidDataException)
        {
            LogDeferral($"The backup journal can't be read: {error.GetType().Name}");
            return null;
        }
    }

    /// <summary>What the account has left on this device earlier. A damaged archive is passed over if there is a cloud copy.</summary>
    ProgressSnapshot? ReadTargetArchive(string userId, BackupCatalog catalog, bool hasCloud)
    {
        try
        {
            var archive = accounts!.ReadArchivedProgressForOwner(userId);
            if (archive is not null)
                RequireReadable(archive, catalog);

            return archive;
        }
        catch (Exception error) when (hasCloud && (IsStorageError(error) || error is InvalidDataException))
        {
            LogDeferral("Local account archive was not usable; loading its validated cloud save.");
            return null;
        }
    }

    static ProgressSnapshot CreateFreshProgress(AccountSession session, BackupCatalog catalog) => FreshAccountProgress.Create(
        session, catalog, Config.DDAVersion, Config.CheckPointBucket, Config.HomePageActive, Config.OverrideEconomy1 == ScaledEconomy, Config.RentBoosterStartAmount, Now);

    /// <summary>What one restore may choose from.</summary>
    sealed record Candidates(RestoreRequest Request, AccountSession Session, BackupCatalog Catalog, CloudProgressStore Store)
    {
        /// <summary>The save on this device was damaged and repaired, so the cloud copy is the better one.</summary>
        public required bool IsRecovery { get; init; }

        /// <summary>The account may take over the progress on this device.</summary>
        public required bool CanAdoptLocal { get; init; }

        /// <summary>Null if the account has none.</summary>
        public required ProgressSnapshot? Cloud { get; init; }

        public required CloudReadStatus CloudStatus { get; init; }

        /// <summary>The repaired progress was captured on the home page, and is the account's own.</summary>
        public required bool AcceptsRecovered { get; init; }

        /// <summary>The repaired progress is somebody else's, and this account has nothing in the cloud.</summary>
        public required bool BeginsAnew { get; init; }

        /// <summary>What the account has left on this device earlier; null for nothing.</summary>
        public required ProgressSnapshot? Archive { get; init; }

        /// <summary>The archive, or new progress for an account that has nothing anywhere.</summary>
        public required ProgressSnapshot? AccountSource { get; init; }

        /// <summary>The account's backup journal on this device; null if it is damaged.</summary>
        public required BackupRecord? Record { get; init; }

        public bool IsMissingInCloud => CloudStatus == CloudReadStatus.Missing;

        /// <inheritdoc cref="AlternateForSelection"/>
        public ProgressSnapshot? AlternateFor(RestoreSelection selection) => IsRecovery ? null : AlternateForSelection(selection, Request.Local, Archive);

        /// <summary>True if the progress on this device was chosen.</summary>
        public bool IsLocal(RestoreSelection selection) =>
            CanAdoptLocal && !selection.SelectedCloud && selection.Selected!.OwnerUserId == Request.Local!.OwnerUserId
            && selection.Selected.GenerationId == Request.Local.GenerationId;
    }
}
