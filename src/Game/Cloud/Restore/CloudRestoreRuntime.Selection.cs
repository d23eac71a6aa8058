using Quenmarsh.Vellacor.Endless.CloudSave;
using static Quenmarsh.Vellacor.Endless.CloudSave.SnapshotRules;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Reads the candidates, installs the chosen one, and has the account confirm it.</summary>
public sealed partial class CloudRestoreRuntime
{
    const int ScaledEconomy = 4;

    static RemoteConfigData Config => GlobalVariables.RemoteConfigRecord ?? throw new InvalidOperationException("The configuration is missing.");

    static DateTimeOffset Now => TimeZoneInfo.ConvertTime(new DateTimeOffset(Time.UtcNow.Ticks, TimeSpan.Zero), Time.Zone);

    /// <summary>Returns which progress was installed: "Local", "Cloud", or "NoCloud" if the cloud had none.</summary>
    async Task<string> SelectAndInstall(RestoreRequest request)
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
        var head = HeadOf(read);
        if (!IsSameHead(request.Cloud, head))
            request.SelectedCloud = null;

        request.Cloud = BackupJournal.Copy(head);
        if (head is not null)
        {
            Require(head.OwnerUserId == session.UserId, "Cloud save belongs to another account.");
            RestoredCatalog.Approve(head, catalog);
        }

        if (request.AutomaticRefresh)
            await RequireReconciliation(request, catalog);

        var acceptsRecovered = isRecovery && request.Recovery && service.CanAcceptRecoveredSnapshot(request.Local, session);
        if (isRecovery && head is null && !acceptsRecovered && service.CanAcceptMissingRecovery(session))
        {
            SaveRecoveryFeatures.IsolateAfterConfirmedMissing(DataFolder, session.UserId);
            missingRecoveryUser = session.UserId;
        }

        var beginsAnew = isRecovery && head is null && CloudAccountService.IsRecoveryOfAnother(session.UserId);
        var archive = isRecovery && !beginsAnew ? null : ReadTargetArchive(session.UserId, catalog, hasCloud: head is not null);
        var accountSource = (isRecovery && !beginsAnew) || canAdoptLocal || archive is not null || head is not null ? archive : CreateFreshProgress(session, catalog);
        var record = TryReadBackupRecord(session.UserId);
        var selection = await Runtime.Current.Host.Work(() =>
        {
            var choice = beginsAnew ? new() { TargetUid = session.UserId, Selected = accountSource }
                : isRecovery
                ? SelectRecovery(head, read.Status, request.Local, acceptsRecovered, session.UserId)
                : SelectForAccountLogin(request.Local, head, canAdoptLocal, session.UserId, accountSource, record);
            return ApplyCloudScope(choice, CloudBuildEnvironment.SaveMode, isRecovery ? null : AlternateForSelection(choice, request.Local, archive));
        });
        RequireCurrent();
        request.SelectedCloud = selection.SelectedCloud;
        files.Write(request);

        var selected = selection.Selected!;
        RestoredCatalog.RequireSupportedMigration(selected, Config.DDAVersion, Config.CheckPointBucket);
        if (beginsAnew)
            CloudAccountService.KeepRecoveredProgress(catalog);

        if (isRecovery)
            service.PrepareRecoveryRestore(selected, startupId!);

        var token = service.BeginRestoreOnStartup(selected, selected.GenerationId!, startupId!)
            ?? throw new InvalidOperationException("Restore source is not authorized for this startup.");
        var isOwnProgress = canAdoptLocal && !selection.SelectedCloud && selected.OwnerUserId == request.Local!.OwnerUserId && selected.GenerationId == request.Local.GenerationId;
        var target = CreateTarget(catalog, isRecovery, canAdoptLocal) with { IsOwnProgress = isOwnProgress };
        var projection = await Runtime.Current.Host.Work(() => selection.LoginSources is not null
            ? RestoreProjection.CreateForAccountLogin(target, selection, token)
            : RestoreProjection.CreateFromSnapshot(
                target, selected, isRecovery ? null : AlternateForSelection(selection, request.Local, archive), session.UserId,
                canAdoptLocal ? request.Local!.OwnerUserId : null));
        RequireCurrent();

        // Another device may have written meanwhile.
        var isUnchanged = false;
        try
        {
            isUnchanged = IsSameHead(HeadOf(await ReadHead(store, CloudReason.Unavailable)), selection.CloudHead);
        }
        finally
        {
            if (!isUnchanged)
            {
                request.SelectedCloud = null;
                files.Write(request);
            }
        }

        if (!isUnchanged)
            throw new InvalidOperationException("Cloud save changed during selection.");

        if (request.AutomaticRefresh)
            await RequireReconciliation(request, catalog);

        if (!isRecovery)
            IAPManager.FinishDelivered(ReadLocalRoot());

        (projection.Root.OwnerId, projection.Root.VerifiedOwnerId) = (session.UserId, session.UserId);
        Install(RestoreLocalPlan.Create(
            DataFolder, projection, selection, request.Local?.OwnerUserId, BackupPreferences.Inventory(), service.AcceptedBindingImage(token)), token);
        if (isRecovery && (selection.SelectedCloud || acceptsRecovered || beginsAnew))
            CloudAccountService.CompleteLocalRecovery();

        homeMessage = !isOwnProgress ? "CloudAccount_PlaysAccount" : head is not null ? "CloudAccount_PlaysDevice" : "CloudAccount_NowSaved";
        CloudEventClock.LoadAtStart();
        FinishBoundary();
        return read.Status == CloudReadStatus.Missing ? "NoCloud" : selection.SelectedCloud ? "Cloud" : "Local";
    }

    void Install(RestoreLocalPlan plan, AccountRestoreToken token)
    {
        RequireCurrent();
        var userId = token.TargetSession.UserId;
        var transaction = new RestoreTransaction(files.JournalPath, plan.Storage);
        transaction.Stage(plan.Before, plan.After);
        files.Delete();
        var installed = transaction.Recover(userId);
        Require(
            installed is { Outcome: RestoreOutcome.Applied, Image: { } image } && image.UserId == userId && image.GenerationId == token.GenerationId && token.IsCurrent,
            "Installed generation differs from its authorization.");
        restored = (userId, token.GenerationId);
        var isConfirmed = token.IsAccountSwitch ? accounts!.ConfirmSelectedOnStartup(token) : accounts!.ConfirmSameAccountRestoreOnStartup(token);
        if (!isConfirmed)
            throw new InvalidOperationException("Account acceptance is incomplete.");

        transaction.Complete(installed.TransactionId!, userId);
        Runtime.Current.Part<UnwrittenSave>().Forget();
    }

    void RequireCurrent()
    {
        if (startupSession is null || !IsStartupReady(startupId!, startupSession))
            throw new OperationCanceledException("Restore account changed.");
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

    /// <summary>Progress of another account starts from an empty save, so that nothing of the old one is left in it.</summary>
    static RestoreTarget CreateTarget(BackupCatalog catalog, bool isRecovery, bool canAdoptLocal)
    {
        var root = isRecovery ? FreshAccountProgress.CreateTarget(null) : ReadLocalRoot();
        return CreateTarget(catalog, isRecovery || canAdoptLocal ? root : FreshAccountProgress.CreateTarget(root));
    }

    /// <param name="root">The save to start from.</param>
    internal static RestoreTarget CreateTarget(BackupCatalog catalog, GameData root)
    {
        var session = checked(Math.Max(0, BackupPreferences.Integer("PlayerSessionCount", 0)) + 1);
        return new(root, catalog, Config.DDAVersion, Config.CheckPointBucket, session, Config.ChallengeModeHeartSetup.CModeHeartCount, Now);
    }

    internal static GameData ReadLocalRoot()
    {
        var saves = new DataManagerFacadeAdapter(DataFolder) { CaptureDiagnostics = true };
        var root = saves.Load<GameData>(SaveLoadController.MainFile, GameDataValidation.PrepareForLoad);
        Require(saves.LastReport is { Source: "Main", CandidateFailures: 0 }, "Local root requires recovery.");
        return root;
    }
}
