using Quenmarsh.Vellacor.Endless.CloudSave;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// The local recovery: the save was repaired, so it may have lost progress and must not replace the cloud copy. It ends with a restore, or,
/// for players without a linked account, as soon as the repaired save is written.
/// </summary>
partial class CloudAccountService
{
    /// <summary>Null unless one is under way.</summary>
    static volatile LocalRecovery? recovery;

    /// <summary>The session for which the repaired progress was captured, as the cloud had no copy; null if that wasn't tried in this run.</summary>
    AccountSession? missingSession;

    bool isCapturingMissing;
    string? capturedHash;

    /// <summary>The local save was repaired and must not be uploaded yet.</summary>
    public static bool IsLocalRecovery => recovery is not null;

    /// <summary>Null also while a change or the deletion of the account is under way.</summary>
    static string? CertainOwner =>
        store is { Available: true, Binding: { Phase: AccountBinding.Ready, RemoteDeletionObserved: false } } ? store.Binding.OwnerUserId : null;

    /// <summary>Keeps the save local until its cloud source is available again.</summary>
    /// <param name="lastsForRun">The save couldn't be read, but nothing was changed: the next start may find it whole.</param>
    public static void EnterLocalRecovery(bool ownerUncertain, bool lastsForRun = false)
    {
        var known = recovery;
        recovery = new(
            ownerUncertain ? null : known is null ? CertainOwner : known.Owner,
            IsNew: !ownerUncertain && known is null or { IsNew: true },
            IsOnlyRefused: lastsForRun && known is null or { IsOnlyRefused: true });
        AccountSyncFence.Shared.Block();
        CloudBackupRuntime.SuspendForRestore();
        if (!lastsForRun)
            SaveRecoveryArchive.MarkPending(DataFolder, ownerUncertain);
    }

    public static void CompleteLocalRecovery()
    {
        SaveRecoveryArchive.ClearAfterCloudRestore(DataFolder);
        recovery = null;
        if (Current is not null)
            Current.coordinator.ResumeSyncWhenIdle();
        else if (store is not null)
            ArmFence();
    }

    /// <summary>
    /// Ends a recovery that began as the disk refused the binding, if that can be read by now. A save that was refused waits for the next start.
    /// </summary>
    /// <returns>False if a sign-in would still cost progress.</returns>
    static bool TryEndRefusal()
    {
        if (recovery is not { IsOnlyRefused: true })
            return true;

        if (SaveLoadController.Instance is not { IsTemporaryRecovery: false })
            return false;

        // The next start ends what was interrupted, such as a change of account or a deletion. Until then the game must not know of it, or it would stop.
        var found = new AccountBindingStore(Path.Combine(DataFolder, FolderName));
        if (found is { Available: false, IsDamaged: false } or not { Binding: { Phase: AccountBinding.Ready, RemoteDeletionObserved: false } })
            return false;

        store!.Reload();
        if (store.IsDamaged)
            ReplaceDamagedBinding();

        if (store is not { Available: true, Binding.Phase: AccountBinding.Ready })
            return false;

        CompleteLocalRecovery();
        CloudBackupRuntime.ResumeAfterRestore();
        return true;
    }

    /// <summary>Ends the local recovery if the repaired save lacks nothing and still has the same owner.</summary>
    public static void CompleteValidatedLocalRepair()
    {
        if (recovery is not { IsNew: true, Owner: var owner } || HasObservedRemoteDeletion || CertainOwner != owner
            || store is not (null or { Available: true, Binding.Phase: AccountBinding.Ready }))
            return;

        CompleteLocalRecovery();
        CloudBackupRuntime.ResumeAfterRestore();
    }

    /// <summary>
    /// Ends the local recovery of a player who has no linked account, and so nothing to restore. To be called once the repaired save is on
    /// the disk. False if it goes on.
    /// </summary>
    public static bool EndRecoveryWithoutAccount()
    {
        if (!IsLocalRecovery || IsDeletionRestricted || HasAccountToRestore())
            return !IsLocalRecovery;

        try
        {
            CompleteLocalRecovery();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The local recovery could not be ended yet: {error.Message}");
            return false;
        }

        CloudBackupRuntime.ResumeAfterRestore();
        return true;
    }

    public static bool CanCaptureRecoveredProgressAfterMissing(string userId) =>
        Current is { isCapturingMissing: true, missingSession: { } session } && session.UserId == userId && Current.CanAcceptMissingRecovery(session);

    public bool CanPauseForLocalRecovery(AccountSession? session) =>
        IsLocalRecovery && !IsDeletionRestricted && session is { IsLinked: true } && coordinator.IsCurrent(session);

    /// <summary>True if the cloud has no copy to restore, and the repaired progress is known to be this account's.</summary>
    public bool CanAcceptMissingRecovery(AccountSession? session) =>
        CanPauseForLocalRecovery(session) && recovery is { Owner: { Length: > 0 } owner } && owner == session!.UserId;

    /// <summary>The repaired progress is known to belong to another account than this one, which therefore begins without it.</summary>
    public static bool IsRecoveryOfAnother(string userId) => recovery is { Owner: { Length: > 0 } owner } && owner != userId;

    /// <summary>
    /// Archives the repaired progress for its owner, before another account begins here. If the owner has a cloud copy, that is better, as
    /// the repair may have lost something.
    /// </summary>
    public static void KeepRecoveredProgress(BackupCatalog catalog)
    {
        try
        {
            var owner = new AccountSession(recovery!.Owner, operationEpoch: 0);
            if (new BackupJournal(Path.Combine(DataFolder, BackupJournal.FolderName), owner.UserId).Record.AcknowledgedRevision == 0)
                store!.KeepForOwner(new CloudBackupCapture(catalog).CaptureCommittedAtStartup(owner, static _ => true), owner.UserId);
        }
        catch (InvalidDataException error)
        {
            Log.Warning($"The repaired progress could not be archived; its files stay among those of the recovery: {error.Message}");
        }
    }

    /// <summary>Permits one capture of the repaired progress in each run.</summary>
    public bool BeginRecoveredCaptureAfterMissing(AccountSession? session)
    {
        RequireMainThread();
        if (missingSession is not null || !CanAcceptMissingRecovery(session))
            return false;

        (missingSession, isCapturingMissing) = (session, true);
        return true;
    }

    public void FinishRecoveredCaptureAfterMissing(ProgressSnapshot? snapshot)
    {
        RequireMainThread();
        if (snapshot?.OwnerUserId is not { } owner || !CanCaptureRecoveredProgressAfterMissing(owner))
            throw new InvalidOperationException("Recovered progress is not authorized by a missing cloud read.");

        (capturedHash, isCapturingMissing) = (BackupJournal.Hash(snapshot.Write()), false);
    }

    public void CancelRecoveredCapture() => isCapturingMissing = false;

    /// <summary>True for exactly the captured progress.</summary>
    public bool CanAcceptRecoveredSnapshot(ProgressSnapshot? snapshot, AccountSession? session) =>
        CanAcceptMissingRecovery(session) && missingSession?.UserId == session!.UserId && snapshot is not null && capturedHash is not null
        && snapshot.OwnerUserId == session.UserId && BackupJournal.Hash(snapshot.Write()) == capturedHash;

    /// <summary>A linked account is signed in, or its progress is on this device and it hasn't signed out.</summary>
    static bool HasAccountToRestore()
    {
        if (IsLinkedUserSignedIn())
            return true;

        var isOwned = store is { Binding: { OwnerUserId: not null, Phase: not AccountBinding.SignedOut } };
        return isOwned && ICloudAuthentication.Current.CurrentUser?.Id != store!.Binding.OwnerUserId;
    }

    static bool IsRecoveryPending() => Check(SaveRecoveryArchive.IsPending);

    static bool IsRecoveryOwnerUncertain() => Check(SaveRecoveryArchive.IsOwnerUncertain);

    /// <summary>A folder that can't be read counts as one with the marker.</summary>
    static bool Check(Func<string, bool> hasMarker)
    {
        try
        {
            return hasMarker(DataFolder);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return true;
        }
    }

    /// <param name="Owner">Who owned the progress when the recovery began; null if nobody knows.</param>
    /// <param name="IsNew">It began in this run under a known owner, so a repair that kept everything can end it.</param>
    /// <param name="IsOnlyRefused">
    /// The disk only refused a file at the start. What it holds is whole, so the restore of a sign-in must not replace it with the cloud's older copy.
    /// </param>
    sealed record LocalRecovery(string? Owner, bool IsNew = false, bool IsOnlyRefused = false);
}
