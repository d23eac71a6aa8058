/*
 * Carries out one deletion run and turns its outcome into a status. Run wraps Dispatch, which gets
 * the cloud services ready and then finishes a deletion from another device, resumes a recorded
 * one or starts a new one. The last two go to the account service, which calls back into this
 * object as its boundary, while RecoverRemote does the pause, the sign-out and the wipe itself.
 * Owner and session are compared again after waits, because the player may have changed accounts
 * meanwhile.
 */
using Quenmarsh.Vellacor.Endless.CloudSave;
using Status = Quenmarsh.Vellacor.Endless.CloudSave.AccountDeletionStatus;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The course of a deletion. Whatever fails becomes a status.</summary>
partial class CloudDeletionRuntime
{
    async Task<Status> Run(bool resume, CancellationToken cancellation)
    {
        // Set before the first await, so a second call of DeleteAsync gets Busy.
        isWorking = true;
        var span = CloudDiagnostics.Begin(CloudOperation.Delete, CloudProvider.None, CloudPhase.Action);
        var result = Status.Unavailable;
        try
        {
            result = await Dispatch(resume, cancellation);
        }
        catch (Exception error)
        {
            Log.Warning($"The account deletion has stopped: {error}");
            // A recorded deletion outweighs the kind of error: a cancelled run is still Pending if
            // the record exists, and Cancelled only without one.
            result = CloudAccountService.HasPendingDeletionOnStartup ? Status.Pending
                : error is OperationCanceledException ? Status.Cancelled
                : Status.Unavailable;
        }
        finally
        {
            isWorking = false;
            span.Complete(result == Status.Completed ? CloudOutcome.Success : CloudOutcome.Deferred, ReasonOf(result));
        }

        return result;
    }

    static CloudReason ReasonOf(Status status) => status switch
    {
        Status.Completed or Status.Cancelled => CloudReason.None,
        Status.Pending => CloudReason.Pending,
        Status.ConsentRequired => CloudReason.ConsentRequired,
        Status.Busy => CloudReason.Busy,
        Status.SessionChanged => CloudReason.SessionChanged,
        Status.ReauthenticationRequired => CloudReason.NeedsReauthentication,
        Status.Unavailable => CloudReason.Unavailable,
        _ => CloudReason.Error,
    };

    async Task<Status> Dispatch(bool resume, CancellationToken cancellation)
    {
        if (CloudAccountService.Current is null && await StartCloud(cancellation) is { } failure)
            return failure;

        // Takes precedence over both resuming and starting; null makes RecoverRemote ask the
        // service afresh.
        if (CloudAccountService.HasObservedRemoteDeletion)
            return await RecoverRemote(null);

        var service = CloudAccountService.Current!;
        var cloud = new CloudAccountDeletion();
        // Before a new deletion starts, the service is asked whether it already knows of one. Any
        // answer but None is finished through RecoverRemote instead of beginning a second
        // deletion.
        if (!resume && !service.HasPendingDeletion)
        {
            if (service.Session is not { } session)
                return Status.Unavailable;

            var known = await cloud.ProbeAsync(session.UserId);
            cancellation.ThrowIfCancellationRequested();
            if (!service.IsCurrentSession(session))
                return Status.SessionChanged;

            if (known != CloudAccountDeletion.None)
                return await RecoverRemote(known);
        }

        // Once the clean-up has started, the account service gets a backend that answers at once,
        // so the rest doesn't depend on a reply from outside.
        IAccountDeletionBackend backend = CloudAccountService.HasStartedDeletionCleanup ? new FinishedDeletion() : cloud;
        // The token only reaches a new deletion; a resumed one isn't cancelled through this call.
        return resume
            ? await service.ResumeDeletionAsync(backend, this)
            : await service.DeleteAsync(backend, this, explicitConsent: true, cancellation);
    }

    /// <summary>Null if the cloud services can be used now.</summary>
    static async Task<Status?> StartCloud(CancellationToken cancellation)
    {
        var (owner, epoch) = (Owner, AccountSyncFence.Shared.Epoch);
        DependencyStatus found;
        try
        {
            // After 15 seconds only the waiting ends, with Unavailable; the check itself may still
            // be running. A cancellation isn't caught here and goes up to Run.
            found = await ICloudPlatform.Current.CheckAndFixDependenciesAsync().WaitAsync(waitLimit, Time.Provider, cancellation);
        }
        catch (TimeoutException)
        {
            return Status.Unavailable;
        }

        if (found != DependencyStatus.Available)
            return Status.Unavailable;

        if (Owner != owner || AccountSyncFence.Shared.Epoch != epoch)
            return Status.SessionChanged;

        CloudRestoreRuntime.CloudReady();
        return null;
    }

    /// <summary>Finishes on this device what another one began.</summary>
    /// <param name="known">What the service has just said; null to ask it.</param>
    async Task<Status> RecoverRemote(string? known)
    {
        // Set here too, because ApplyProbe has the panel call this method directly, without Run.
        isWorking = true;
        try
        {
            if (Owner is not { } owner || CloudAccountService.Current is not { Session: { } session } service)
                return Status.SessionChanged;

            // A clean-up that has begun must end, even if the service has forgotten the deletion.
            var status = CloudAccountService.HasStartedDeletionCleanup ? CloudAccountDeletion.Complete : known ?? await new CloudAccountDeletion().ProbeAsync(owner);
            if (Owner != owner || !service.IsCurrentSession(session))
                return Status.SessionChanged;

            // The service knows of no deletion, so the observation is withdrawn and play goes on.
            // If nothing restricts the account any more, the panel closes without showing this
            // result.
            if (status == CloudAccountDeletion.None)
            {
                CloudAccountService.WithdrawRemoteDeletion(owner);

                // An earlier answer may have stopped the game.
                if (isPaused)
                    ResumeGame();

                return Status.Cancelled;
            }

            // An answer other than None and Complete means a deletion under way: the game is
            // stopped, but nothing is wiped yet.
            return await RecoverRemote(service, owner, status == CloudAccountDeletion.Complete);
        }
        finally
        {
            isWorking = false;
        }
    }

    async Task<Status> RecoverRemote(CloudAccountService service, string owner, bool isComplete)
    {
        if (IsOtherSignedIn(owner))
            return Status.SessionChanged;

        CloudAccountService.ObserveRemoteDeletion(owner);
        CloudBackupRuntime.SuspendForRestore();
        if (service.Session is not { } session)
            return Status.SessionChanged;

        // Gives work under the fence up to 15 seconds to end before the game is paused. Closing
        // the panel doesn't cut this short, as its token isn't used from here on.
        await AccountSyncFence.Shared.WhenIdle(waitLimit, CancellationToken.None);
        if (!service.IsCurrentSession(session))
            return Status.SessionChanged;

        await PauseAsync(session, CancellationToken.None);
        if (!service.IsCurrentSession(session) || Owner != owner)
            return Status.SessionChanged;

        // The game stays stopped. PutOff, or a later answer of None, lets it go on.
        if (!isComplete)
            return Status.Pending;

        // Somebody may have signed in during the waits above, and from here on the session is
        // ended and data is lost.
        if (IsOtherSignedIn(owner))
            return Status.SessionChanged;

        if (!CloudAccountService.HasStartedDeletionCleanup)
            CloudAccountService.PrepareRemoteDeletionCleanup(owner);

        // Must come before CleanLocalAsync, which refuses to work while anybody is signed in.
        if (ICloudAuthentication.Current.CurrentUser is not null)
            ICloudAuthentication.Current.SignOut();

        await CleanLocalAsync(owner);
        // Reached only when the wipe has ended without an exception, so a failed one isn't marked
        // as complete.
        CloudAccountService.CompleteRemoteDeletion(owner);
        // RestartAfterDeletion needs this flag, and also isWorking to be false, which the caller's
        // finally block sees to.
        isRestartReady = true;
        return Status.Completed;
    }

    /// <summary>
    /// Nobody signed in counts as no other user, so a deletion can be finished after a sign-out.
    /// </summary>
    static bool IsOtherSignedIn(string owner) => ICloudAuthentication.Current.CurrentUser is { } user && user.Id != owner;

    /// <summary>The service has confirmed the deletion in an earlier run, so it needn't be asked again.</summary>
    sealed class FinishedDeletion : IAccountDeletionBackend
    {
        /// <summary>
        /// Neither method looks at the request or the authorization, so this backend never asks for
        /// a new proof of identity.
        /// </summary>
        public Task<AccountDeletionBackendStatus> BeginAsync(AccountDeletionRequest request, AccountDeletionAuthorization? authorization) => ResumeAsync(request, null);

        public Task<AccountDeletionBackendStatus> ResumeAsync(AccountDeletionRequest request, AccountDeletionAuthorization? authorization) =>
            Task.FromResult(AccountDeletionBackendStatus.Complete);
    }
}
