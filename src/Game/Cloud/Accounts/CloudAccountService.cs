using Quenmarsh.Vellacor.Endless.CloudSave;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The player's cloud account, as the rest of the game sees it. Nobody can sign in yet.</summary>
[StandIn("cloud")]
public abstract class CloudAccountService
{
    /// <summary>Null until the cloud services are ready.</summary>
    public static CloudAccountService? Current => null;

    /// <summary>The local save was repaired and must not be uploaded yet.</summary>
    public static bool IsLocalRecovery => false;

    /// <summary>The account that this installation belongs to; null without one.</summary>
    public static string? LocalOwnerUserId => null;

    public static bool HasPendingDeletionOnStartup => false;

    /// <summary>Another device has deleted the account.</summary>
    public static bool HasObservedRemoteDeletion => false;

    public static bool HasStartedRemoteDeletionCleanup => false;

    public static bool IsDeletionRestricted => HasPendingDeletionOnStartup || HasObservedRemoteDeletion;

    /// <summary>False if a change of account was interrupted and must be settled first.</summary>
    public static bool CanPlayLocalOnStartup => true;

    public abstract AccountSession? Session { get; }

    public abstract bool IsBusy { get; }

    public abstract bool BlocksGameplay { get; }

    public abstract bool HasPendingDeletion { get; }

    public abstract bool IsAuthenticated { get; }

    public abstract bool IsSignedOut { get; }

    public abstract bool HasPendingCloudRestore { get; }

    public abstract bool CanPlayLocal { get; }

    public abstract bool RequiresSignIn { get; }

    public abstract bool NeedsRestore { get; }

    /// <exception cref="InvalidOperationException">It was already called with another boundary.</exception>
    public static CloudAccountService Initialize(IAccountProgressBoundary boundary) =>
        throw new InvalidOperationException($"There are no cloud accounts yet for {boundary}.");

    /// <summary>Decides whether the game can be played if the cloud services didn't start.</summary>
    public static bool ContinueLocalWithoutCloudOnStartup(bool reload) => !reload || CanPlayLocalOnStartup;

    /// <summary>Keeps the save local until its cloud source is available again.</summary>
    public static void EnterLocalRecovery(bool ownerUncertain) { }

    public static void CompleteLocalRecovery() { }

    /// <summary>Ends the local recovery if the repaired save still has the same owner.</summary>
    public static void CompleteValidatedLocalRepair() { }

    public static bool CanCaptureRecoveredProgressAfterMissing(string userId) => false;

    /// <summary>Remembers that another device has deleted the account, and stops all cloud work.</summary>
    public static void ObserveRemoteDeletion(string userId) { }

    public static void PrepareRemoteDeletionCleanup(string userId) { }

    public static void CompleteRemoteDeletion(string userId) { }

    public static void ResetAfterDeletion() { }

    public abstract bool IsCurrentSession(AccountSession? session);

    public abstract bool CanSync(AccountSession? session);

    /// <summary>True if this session may upload the progress on this device.</summary>
    public abstract bool OwnsLocalProgress(AccountSession? session);

    public abstract bool CanCaptureLocalProgress(AccountSession? session);

    public abstract bool CanRequestLocalRestore(AccountSession? session);

    public abstract bool CanPauseForLocalRecovery(AccountSession? session);

    /// <summary>True if the target account may take over this progress.</summary>
    public abstract bool CanAdoptLocalProgress(ProgressSnapshot? snapshot, string? targetUserId);

    public abstract ProgressSnapshot ReadArchivedLocalProgress();

    /// <summary>Null if none was archived for that account.</summary>
    public abstract ProgressSnapshot? ReadArchivedProgressForOwner(string userId);

    public abstract bool CanAcceptMissingRecovery(AccountSession? session);

    public abstract bool BeginRecoveredCaptureAfterMissing(AccountSession? session);

    public abstract void FinishRecoveredCaptureAfterMissing(ProgressSnapshot snapshot);

    public abstract void CancelRecoveredCapture();

    public abstract bool CanAcceptRecoveredSnapshot(ProgressSnapshot? snapshot, AccountSession? session);

    public abstract Task<AccountActionResult> LinkAsync(string providerId, bool explicitConsent, CancellationToken cancellation);

    public abstract Task<AccountActionResult> SignInAsync(string providerId, bool explicitConsent, CancellationToken cancellation);

    public abstract Task<AccountActionResult> SignOutAsync(bool explicitConsent, CancellationToken cancellation);

    public abstract Task<AccountActionResult> RefreshAsync();

    public abstract Task<AccountDeletionStatus> DeleteAsync(
        IAccountDeletionBackend backend, IAccountDeletionBoundary boundary, bool explicitConsent, CancellationToken cancellation);

    public abstract Task<AccountDeletionStatus> ResumeDeletionAsync(IAccountDeletionBackend backend, IAccountDeletionBoundary boundary);

    public abstract void PrepareRecoveryRestore(ProgressSnapshot selected, string startupId);

    /// <summary>Null if the restore isn't permitted.</summary>
    public abstract AccountRestoreToken? BeginRestoreOnStartup(ProgressSnapshot selected, string generationId, string startupId);

    /// <summary>What the file of the account binding holds once the restore is installed.</summary>
    public abstract byte[] AcceptedBindingImage(AccountRestoreToken token);

    public abstract bool ConfirmSelectedOnStartup(AccountRestoreToken token);

    public abstract bool ConfirmSameAccountRestoreOnStartup(AccountRestoreToken token);

    public abstract void ReloadBindingOnStartup(string startupId, AccountSession session);

    public abstract bool ReloadLocalBindingOnStartup();

    public abstract bool CancelRestoreOnStartup();

    public abstract void ResumeSyncWhenIdle();
}
