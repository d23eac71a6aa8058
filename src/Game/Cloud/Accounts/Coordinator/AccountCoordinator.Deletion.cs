/*
 * Runs an account deletion from the player's consent, or from the record left in the binding, to
 * the demand for a restart. RunDeletion holds the coordinator's busy flag throughout and turns
 * exceptions into a status. Inside it, Delete blocks the fence, waits for cloud work to end,
 * pauses the game and then begins a new deletion or asks about the recorded one; FinishDeletion
 * cleans the device once the service answers Complete. A Deletion object carries the progress
 * between these steps, so that EndDeletion can tell what has to be given back.
 */
using Backend = Quenmarsh.Vellacor.Endless.CloudSave.AccountDeletionBackendStatus;
using Status = Quenmarsh.Vellacor.Endless.CloudSave.AccountDeletionStatus;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>
/// The deletion of the player's account by the service. It is recorded in the binding before the service hears of it, so it is continued
/// after an interruption and never begun twice.
/// </summary>
partial class AccountCoordinator
{
    public Task<Status> Delete(IAccountDeletionBackend backend, IAccountDeletionBoundary boundary, bool consent, CancellationToken cancellation) =>
        consent ? RunDeletion(backend, boundary, isInteractive: true, cancellation) : Task.FromResult(Status.ConsentRequired);

    /// <summary>Continues a recorded deletion. It can't ask the player for anything.</summary>
    public Task<Status> ResumeDeletion(IAccountDeletionBackend backend, IAccountDeletionBoundary boundary) =>
        RunDeletion(backend, boundary, isInteractive: false, CancellationToken.None);

    async Task<Status> RunDeletion(IAccountDeletionBackend backend, IAccountDeletionBoundary boundary, bool isInteractive, CancellationToken cancellation)
    {
        if (!TryEnter())
            return Status.Busy;

        var run = new Deletion(backend, boundary, isInteractive, cancellation);
        try
        {
            return RefuseDeletion(isInteractive) ?? await Delete(run);
        }
        catch (Exception error)
        {
            Log.Warning($"The account deletion was interrupted: {SaveSyncError.FromException(error)}");
            // The record outranks the cause: a cancellation after PrepareDeletion yields Pending,
            // since the deletion still has to be continued, while the same cancellation before it
            // yields Cancelled.
            return HasPendingDeletion ? Status.Pending
                : error is OperationCanceledException ? Status.Cancelled
                : store.Available ? Status.Unavailable
                : Status.Error;
        }
        finally
        {
            run.Authorization?.Dispose();
            // Resuming the game may throw; without the inner finally the busy flag would stay set
            // and later operations would be refused as Busy.
            try
            {
                EndDeletion(run);
            }
            finally
            {
                Leave();
            }
        }
    }

    Status? RefuseDeletion(bool isInteractive)
    {
        if (restore is { IsCurrent: true })
            return Status.Busy;

        if (!store.Available || !(HasPendingDeletion || isInteractive))
            return Status.Error;

        var userId = auth.Identity?.UserId;
        // A recorded deletion may go on with nobody signed in, because the user may already be
        // gone, but not under a user other than the owner. A new one needs a signed-in user whom
        // the store accepts.
        var isOwn = HasPendingDeletion ? userId is null || userId == Binding.OwnerUserId : userId is not null && store.CanUse(userId);
        return isOwn ? null : Status.SessionChanged;
    }

    async Task<Status> Delete(Deletion run)
    {
        run.Cancellation.ThrowIfCancellationRequested();
        // Blocking comes before the session is read, so that the session carries the epoch that
        // holds from here on. HasEntered then tells EndDeletion that there is a fence to release.
        fence.Block();
        run.HasEntered = true;
        if (Session is not { } session)
            return Status.Unavailable;

        run.Session = session;
        // The session may name the owner of the progress while nobody is signed in. FinishDeletion
        // needs the difference to recognise the loss of the deleted user.
        run.WasAuthenticated = auth.Identity?.UserId == session.UserId;
        await WaitForIdle(run.Cancellation);
        if (!IsCurrent(session))
            return Status.SessionChanged;

        // Set before the call, so that a pause that fails halfway is still taken back by
        // EndDeletion.
        run.IsPaused = true;
        await run.Boundary.PauseAsync(session, run.Cancellation);
        run.Cancellation.ThrowIfCancellationRequested();
        if (!IsCurrent(session))
            return Status.SessionChanged;

        var refusal = HasPendingDeletion ? await AskAgain(run, session) : await BeginDeletion(run, session);
        if (refusal is { } status)
            return status;

        return run.Answer switch
        {
            Backend.Complete => await FinishDeletion(run, session),
            Backend.AppleRequired => Status.ReauthenticationRequired,
            _ => Status.Pending,
        };
    }

    async Task<Status?> BeginDeletion(Deletion run, AccountSession session)
    {
        run.Authorization = await AuthenticateDeletion(session, run.Cancellation);
        run.Cancellation.ThrowIfCancellationRequested();
        if (FindFault(run, session, session.UserId, appleOnly: false) is { } fault)
            return fault;

        // Recording comes after the proof and before the service is told. A refusal above leaves
        // nothing to continue; an interruption below leaves a record that ResumeDeletion can take
        // up.
        run.Request = store.PrepareDeletion(session);
        run.Answer = await run.Backend.BeginAsync(run.Request, run.Authorization);
        return null;
    }

    /// <summary>Asks for the state of a recorded deletion. The service may want a proof for it, or may never have heard of it.</summary>
    async Task<Status?> AskAgain(Deletion run, AccountSession session)
    {
        var request = run.Request = store.DeletionRequest();
        run.Answer = await run.Backend.ResumeAsync(request, null);
        if (run.Answer is not (Backend.AppleRequired or Backend.NotFound))
            return null;

        if (!run.IsInteractive || auth is not IAccountDeletionAuth proofs)
            return Status.ReauthenticationRequired;

        if (session.UserId != request.UserId || !IsCurrent(session))
            return Status.SessionChanged;

        // AppleRequired lacks just the Apple proof and is resumed with it. NotFound means that the
        // service doesn't know the recorded request, so the same request is begun with a full
        // proof.
        var appleOnly = run.Answer == Backend.AppleRequired;
        run.Authorization = appleOnly
            ? await proofs.AcquireAppleDeletionAsync(session, run.Cancellation)
            : await AuthenticateDeletion(session, run.Cancellation);
        if (FindFault(run, session, request.UserId, appleOnly) is { } fault)
            return fault;

        run.Cancellation.ThrowIfCancellationRequested();
        run.Answer = appleOnly ? await run.Backend.ResumeAsync(request, run.Authorization) : await run.Backend.BeginAsync(request, run.Authorization);
        return null;
    }

    Task<AccountDeletionAuthorization?> AuthenticateDeletion(AccountSession session, CancellationToken cancellation)
    {
        if (auth is not IAccountDeletionAuth proofs || auth.Identity?.UserId != session.UserId)
            return Task.FromResult<AccountDeletionAuthorization?>(null);

        // Apple comes first because FindFault demands the Apple code if the session has that
        // provider. With Google and Apple linked, Apple is asked; with no provider at all, the
        // guest path is taken.
        var provider = new[] { CloudProviders.Apple, CloudProviders.Google }.FirstOrDefault(session.ProviderIds.Contains);
        return provider is not null ? proofs.ReauthenticateDeletionAsync(provider, session, cancellation)
            : session.ProviderIds.Count == 0 ? proofs.AuthorizeGuestDeletionAsync(session, cancellation)
            : Task.FromResult<AccountDeletionAuthorization?>(null);
    }

    Status? FindFault(Deletion run, AccountSession session, string userId, bool appleOnly)
    {
        var proof = run.Authorization;
        if (!IsCurrent(session) || (proof is not null && proof.UserId != userId))
            return Status.SessionChanged;

        var needsApple = appleOnly || session.ProviderIds.Contains(CloudProviders.Apple);
        // An Apple-only proof needs the authorization code and the client ID but no cloud token. A
        // full proof needs the token, and the two Apple values as well if the session has Apple.
        var isValid = proof is not null
            && (appleOnly || !string.IsNullOrWhiteSpace(proof.CloudIdToken))
            && (!needsApple || !(string.IsNullOrWhiteSpace(proof.AppleAuthorizationCode) || string.IsNullOrWhiteSpace(proof.AppleClientId)));
        return isValid ? null : Status.ReauthenticationRequired;
    }

    /// <summary>The service has deleted the account; now the device forgets it.</summary>
    async Task<Status> FinishDeletion(Deletion run, AccountSession session)
    {
        var request = run.Request!;
        ObserveIdentity();

        // Losing the deleted user moves the epoch once; anything more is another change.
        var hasLostUser = run.WasAuthenticated && auth.Identity is null && fence.Epoch == session.OperationEpoch + 1;
        // With a session of epoch 7, a vanished user and epoch 8 count as the deletion's own
        // effect; epoch 9 gives SessionChanged.
        if (!(IsCurrent(session) || hasLostUser) || (auth.Identity is { } other && other.UserId != request.UserId))
            return Status.SessionChanged;

        if (auth.Identity is not null)
        {
            auth.SignOut();
            ObserveIdentity();
            if (auth.Identity is not null)
                return Status.Pending;
        }

        // Cleaning comes before CompleteDeletion: if it throws, the binding still holds the
        // deletion, so the result is Pending and a later run can repeat the cleaning.
        await run.Boundary.CleanLocalAsync(request.UserId);
        if (auth.Identity is not null)
            return Status.SessionChanged;

        store.CompleteDeletion(request);
        run.Boundary.RequireRestart();
        return Status.Completed;
    }

    /// <summary>A deletion that ended before it was recorded gives the game and the cloud work back.</summary>
    void EndDeletion(Deletion run)
    {
        // After a completed deletion the user is signed out, so neither the game nor the fence is
        // released here. IsCurrent is false for null, which is why Session can be used without a
        // check afterwards.
        if (!run.HasEntered || !store.Available || HasPendingDeletion || !IsCurrent(run.Session) || auth.Identity?.UserId != run.Session!.UserId
            || !store.CanUse(run.Session.UserId))
            return;

        try
        {
            if (run.IsPaused)
                run.Boundary.ResumeLocalProgress();
        }
        finally
        {
            fence.Resume();
        }
    }

    sealed class Deletion(IAccountDeletionBackend backend, IAccountDeletionBoundary boundary, bool isInteractive, CancellationToken cancellation)
    {
        public IAccountDeletionBackend Backend { get; } = backend;

        public IAccountDeletionBoundary Boundary { get; } = boundary;

        public bool IsInteractive { get; } = isInteractive;

        public CancellationToken Cancellation { get; } = cancellation;

        public bool HasEntered { get; set; }

        public bool IsPaused { get; set; }

        public bool WasAuthenticated { get; set; }

        public AccountSession? Session { get; set; }

        /// <summary>
        /// Set before Answer on both paths, so FinishDeletion can rely on it.
        /// </summary>
        public AccountDeletionRequest? Request { get; set; }

        public AccountDeletionAuthorization? Authorization { get; set; }

        /// <summary>The service's last one.</summary>
        public Backend Answer { get; set; }
    }
}
