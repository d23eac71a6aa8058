/*
 * Guards and reports the account actions that the coordinator carries out, and records in the
 * binding store that the account was deleted elsewhere. Links and sign-ins pass through
 * ConnectAsync, which may refuse them; what it lets through, like sign-outs and refreshes, runs in
 * ObserveAccount, which reports the outcome. A remote deletion has a fixed order:
 * ObserveRemoteDeletion blocks the sync fence, PrepareRemoteDeletionCleanup needs it blocked and
 * idle, and CompleteRemoteDeletion also needs the user signed out. ResetAfterDeletion then drops
 * the recovery state shared with the rest of the class. All public methods belong on the main
 * thread.
 */
using Quenmarsh.Vellacor.Endless.CloudSave;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>What the player does with the account, and the steps of the restore and the deletion that follow.</summary>
partial class CloudAccountService
{
    /// <summary>Remembers that another device has deleted the account, and stops all cloud work.</summary>
    public static void ObserveRemoteDeletion(string userId)
    {
        RequireMainThread();
        // Also passes while there is no current service, as only a busy one is refused. If the
        // owner differs, this throws before the fence is touched.
        Require(Current is not { IsBusy: true } && LocalOwnerUserId == userId, "Local account ownership changed.");
        try
        {
            store!.ObserveRemoteDeletion(userId);
        }
        finally
        {
            // Blocks even if the store couldn't record the deletion, so syncing stops in this run
            // either way; the exception still reaches the caller.
            AccountSyncFence.Shared.Block();
        }
    }

    /// <inheritdoc cref="AccountBindingStore.WithdrawRemoteDeletion"/>
    public static void WithdrawRemoteDeletion(string userId)
    {
        RequireMainThread();
        Require(Current is not { IsBusy: true } && LocalOwnerUserId == userId, "Local account ownership changed.");
        store!.WithdrawRemoteDeletion(userId);
        // Comes after the store has withdrawn the deletion: if that throws, syncing stays as it
        // was.
        Current?.ResumeSyncWhenIdle();
    }

    /// <summary>To be called before the first file of a deleted player is removed.</summary>
    public static void PrepareDeletionCleanup()
    {
        RequireMainThread();
        // Does nothing if no deletion was pending at the start, so it can be called without
        // checking first.
        if (HasPendingDeletionOnStartup)
            store!.PrepareDeletionCleanup();
    }

    public static void PrepareRemoteDeletionCleanup(string userId)
    {
        RequireMainThread();
        // A blocked fence isn't enough: work that began before the block may still be running, so
        // it must be idle too.
        Require(Current is not { IsBusy: true } && LocalOwnerUserId == userId && IsFenceIsolated, "Local account ownership changed.");
        store!.PrepareRemoteDeletionCleanup(userId);
    }

    public static void CompleteRemoteDeletion(string userId)
    {
        RequireMainThread();
        // Unlike the preparation, this also requires that nobody is signed in, so the sign-out has
        // to come between the two.
        Require(Current is not { IsBusy: true } && IsFenceIsolated && !IsSignedIn, "Remote deletion cleanup is not isolated.");
        store!.CompleteRemoteDeletion(userId);
    }

    /// <summary>The device belongs to nobody after a deletion: what was left of a local recovery ends.</summary>
    public static void ResetAfterDeletion()
    {
        RequireMainThread();
        Require(!IsDeletionRestricted && store!.Binding.OwnerUserId is null && !IsSignedIn, "Account deletion has not completed.");
        // Only the state in memory is dropped. Unlike CompleteLocalRecovery, this neither clears
        // the recovery archive nor resumes syncing.
        recovery = null;
        // The recovery is static, but these fields belong to the service, which may not exist.
        // Clearing missingSession also lets BeginRecoveredCaptureAfterMissing permit another
        // capture in this run.
        if (Current is { } current)
            (current.missingSession, current.isCapturingMissing, current.capturedHash) = (null, false, null);
    }

    /// <summary>Adds the player's identity to the account in use.</summary>
    public Task<AccountActionResult> LinkAsync(string providerId, bool explicitConsent, CancellationToken cancellation) =>
        ConnectAsync(CloudOperation.Link, providerId, () => coordinator.Link(providerId, explicitConsent, cancellation));

    /// <summary>Changes to the account of an identity.</summary>
    public Task<AccountActionResult> SignInAsync(string providerId, bool explicitConsent, CancellationToken cancellation) =>
        ConnectAsync(CloudOperation.Auth, providerId, () => coordinator.SignIn(providerId, explicitConsent, cancellation));

    public Task<AccountActionResult> SignOutAsync(bool explicitConsent, CancellationToken cancellation)
    {
        RequireMainThread();
        // Skips ConnectAsync, so a player can sign out while account changes are disabled or a
        // local recovery is pending. The same goes for RefreshAsync.
        return ObserveAccount(() => coordinator.SignOut(explicitConsent, cancellation), Begin(CloudOperation.SignOut, CloudProvider.None));
    }

    public Task<AccountActionResult> RefreshAsync()
    {
        RequireMainThread();
        return ObserveAccount(coordinator.Refresh, Begin(CloudOperation.Auth, CloudProvider.None));
    }

    /// <summary>
    /// Goes straight to the coordinator, as does ResumeDeletionAsync: no diagnostic span or sign-in
    /// analytics is written here, and exceptions pass through unreported.
    /// </summary>
    public Task<AccountDeletionStatus> DeleteAsync(
        IAccountDeletionBackend backend, IAccountDeletionBoundary deletionBoundary, bool explicitConsent, CancellationToken cancellation)
    {
        RequireMainThread();
        return coordinator.Delete(backend, deletionBoundary, explicitConsent, cancellation);
    }

    public Task<AccountDeletionStatus> ResumeDeletionAsync(IAccountDeletionBackend backend, IAccountDeletionBoundary deletionBoundary)
    {
        RequireMainThread();
        return coordinator.ResumeDeletion(backend, deletionBoundary);
    }

    /// <inheritdoc cref="AccountCoordinator.PrepareRecoveryRestore"/>
    public void PrepareRecoveryRestore(ProgressSnapshot selected, string startupId) => Coordinator.PrepareRecoveryRestore(selected, startupId);

    /// <summary>Null if the restore isn't permitted.</summary>
    public AccountRestoreToken? BeginRestoreOnStartup(ProgressSnapshot selected, string generationId, string startupId) =>
        Coordinator.BeginRestoreOnStartup(selected, generationId, startupId);

    /// <inheritdoc cref="AccountCoordinator.AcceptedBindingImage"/>
    public byte[] AcceptedBindingImage(AccountRestoreToken token) => Coordinator.AcceptedBindingImage(token);

    /// <summary>Ends the restore of a change of account.</summary>
    public bool ConfirmSelectedOnStartup(AccountRestoreToken token) => Coordinator.ConfirmStartup(token, isSwitch: true);

    /// <summary>Ends a restore that kept the account.</summary>
    public bool ConfirmSameAccountRestoreOnStartup(AccountRestoreToken token) => Coordinator.ConfirmStartup(token, isSwitch: false);

    /// <inheritdoc cref="AccountCoordinator.ConfirmRestored"/>
    public bool ConfirmRestoredOnStartup(ProgressSnapshot snapshot) => Coordinator.ConfirmRestored(snapshot);

    /// <inheritdoc cref="AccountCoordinator.ReloadBindingOnStartup"/>
    public void ReloadBindingOnStartup(string startupId, AccountSession session) => Coordinator.ReloadBindingOnStartup(startupId, session);

    /// <inheritdoc cref="AccountCoordinator.ReloadLocalBindingOnStartup"/>
    public bool ReloadLocalBindingOnStartup() => Coordinator.ReloadLocalBindingOnStartup();

    /// <inheritdoc cref="AccountCoordinator.CancelRestoreOnStartup"/>
    public bool CancelRestoreOnStartup() => Coordinator.CancelRestoreOnStartup();

    /// <inheritdoc cref="AccountCoordinator.ResumeSyncWhenIdle"/>
    public void ResumeSyncWhenIdle() => Coordinator.ResumeSyncWhenIdle();

    /// <summary>
    /// Looks without waiting. Idle work that is still pending, has failed or was cancelled counts
    /// as not isolated, so a caller gets an exception and has to try again later.
    /// </summary>
    static bool IsFenceIsolated => AccountSyncFence.Shared.IsBlocked && AccountSyncFence.Shared.WhenIdle().IsCompletedSuccessfully;

    static bool IsSignedIn => ICloudAuthentication.Current.CurrentUser is not null;

    /// <summary>
    /// Adds the thread check for the members that only forward a call. Those that use the field
    /// directly make the check themselves first.
    /// </summary>
    AccountCoordinator Coordinator
    {
        get
        {
            RequireMainThread();
            return coordinator;
        }
    }

    static void Require(bool condition, string message)
    {
        if (!condition)
            throw new InvalidOperationException(message);
    }

    static CloudDiagnosticSpan Begin(CloudOperation operation, CloudProvider provider) => CloudDiagnostics.Begin(operation, provider, CloudPhase.Action);

    /// <summary>
    /// Serves the diagnostics only: an unknown ID is reported as None, but the action still
    /// receives the string as it was given.
    /// </summary>
    static CloudProvider ProviderOf(string providerId) => providerId switch
    {
        CloudProviders.Google => CloudProvider.Google,
        CloudProviders.Apple => CloudProvider.Apple,
        _ => CloudProvider.None,
    };

    /// <summary>
    /// Being async, it delivers a call from the wrong thread as a failed task, whereas SignOutAsync
    /// throws at once.
    /// </summary>
    static async Task<AccountActionResult> ConnectAsync(CloudOperation operation, string providerId, Func<Task<AccountActionResult>> action)
    {
        RequireMainThread();
        var span = Begin(operation, ProviderOf(providerId));
        // TryEndRefusal does more than test: it may end a recovery that began with an unreadable
        // file. If it can't, Refuse replaces the action, so a sign-in can't bring in a cloud copy
        // older than the progress on the disk.
        if (CloudRollout.CanChangeAccount)
            return await ObserveAccount(TryEndRefusal() ? action : Refuse, span, providerId);

        // ObserveAccount isn't reached on this path, so the span and the analytics are completed
        // here.
        span.Complete(CloudOutcome.Skipped, CloudReason.Disabled);
        var refused = new AccountActionResult(AccountActionStatus.Error, ErrorCode: "Disabled");
        SaveSyncAnalytics.SignIn(providerId, refused);
        return refused;
    }

    /// <summary>
    /// Has the shape of an action, so that a refusal is reported by ObserveAccount like any other
    /// result.
    /// </summary>
    static Task<AccountActionResult> Refuse()
    {
        UnsavedNotice.Explain();
        return Task.FromResult(new AccountActionResult(AccountActionStatus.Error));
    }

    /// <summary>Reports the end of an action, whatever it is.</summary>
    /// <param name="providerId">Set for a sign-in or link.</param>
    static async Task<AccountActionResult> ObserveAccount(Func<Task<AccountActionResult>> action, CloudDiagnosticSpan span, string? providerId = null)
    {
        try
        {
            var result = await action();
            var (outcome, reason) = Describe(result.Status);
            span.Complete(outcome, reason);
            SaveSyncAnalytics.SignIn(providerId, result);
            return result;
        }
        catch (Exception error)
        {
            // A cancellation is reported as Cancelled, not as a failure. Either way the exception
            // is thrown on, so callers must handle it besides the returned statuses.
            var isCancelled = error is OperationCanceledException;
            span.Complete(isCancelled ? CloudOutcome.Cancelled : CloudOutcome.Failure, isCancelled ? CloudReason.None : CloudReason.Error);
            var status = isCancelled ? AccountActionStatus.Cancelled : AccountActionStatus.Error;
            SaveSyncAnalytics.SignIn(providerId, new(status, ErrorCode: SaveSyncError.FromException(error)));
            throw;
        }
    }

    /// <summary>
    /// Deferred covers what can go on after a further step or once online, Skipped what wasn't
    /// carried out. Offline, for example, gives Deferred with the reason Offline. A status added to
    /// the enum counts as a Failure until it gets a case here.
    /// </summary>
    static (CloudOutcome Outcome, CloudReason Reason) Describe(AccountActionStatus status) => status switch
    {
        AccountActionStatus.Linked or AccountActionStatus.SignedIn or AccountActionStatus.SignedOut or AccountActionStatus.Refreshed => (CloudOutcome.Success, CloudReason.None),
        AccountActionStatus.AlreadyLinked => (CloudOutcome.Success, CloudReason.AlreadyLinked),
        AccountActionStatus.RestoreRequired => (CloudOutcome.Deferred, CloudReason.RestoreRequired),
        AccountActionStatus.ConsentRequired => (CloudOutcome.Skipped, CloudReason.ConsentRequired),
        AccountActionStatus.TransitionSupportRequired => (CloudOutcome.Deferred, CloudReason.TransitionSupportRequired),
        AccountActionStatus.NeedsReauthentication => (CloudOutcome.Deferred, CloudReason.NeedsReauthentication),
        AccountActionStatus.NeedsVerifiedSignIn => (CloudOutcome.Deferred, CloudReason.NeedsVerifiedSignIn),
        AccountActionStatus.Busy => (CloudOutcome.Skipped, CloudReason.Busy),
        AccountActionStatus.Cancelled => (CloudOutcome.Cancelled, CloudReason.None),
        AccountActionStatus.Offline => (CloudOutcome.Deferred, CloudReason.Offline),
        AccountActionStatus.SessionChanged => (CloudOutcome.Cancelled, CloudReason.SessionChanged),
        AccountActionStatus.SwitchConfirmationRequired => (CloudOutcome.Conflict, CloudReason.ServerConflict),
        _ => (CloudOutcome.Failure, CloudReason.Error),
    };
}
