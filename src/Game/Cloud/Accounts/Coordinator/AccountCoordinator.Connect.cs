/*
 * Takes a player from a chosen provider to a linked or changed account. Connect acquires a
 * credential, then hands it to LinkIdentity, which keeps the user, or to Switch, which replaces
 * the user; during a local recovery ConnectRecovery does the whole job instead. A link that finds
 * its identity in use can still pass to Switch. The session may change during any await, so
 * identity and session are checked again before a result is used. An archive must exist before the
 * store gets its target, and the restart is required last.
 */
using Status = Quenmarsh.Vellacor.Endless.CloudSave.AccountActionStatus;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>Linking an identity to the account, and signing in to another one. Both end in a restart, whose restore chooses the progress.</summary>
partial class AccountCoordinator
{
    /// <summary>After this time the player gets the game back, while the sign-in goes on.</summary>
    static readonly TimeSpan signInLimit = TimeSpan.FromSeconds(15);

    /// <summary>Adds an identity to the player's account. If the identity has an account already, a guest changes to that one.</summary>
    public Task<AccountActionResult> Link(string providerId, bool consent, CancellationToken cancellation) =>
        Run(consent, operation => Connect(operation, providerId, signingIn: false, cancellation));

    /// <summary>Changes to the account of an identity.</summary>
    public Task<AccountActionResult> SignIn(string providerId, bool consent, CancellationToken cancellation) =>
        Run(consent, operation => Connect(operation, providerId, signingIn: true, cancellation));

    /// <summary>
    /// A sign-in with a guest made just now tries to link first. If the identity turns out to have
    /// an account, LinkIdentity gets CredentialInUse and goes on to Switch, so the player reaches
    /// that account either way.
    /// </summary>
    async Task<Status> Connect(Operation operation, string providerId, bool signingIn, CancellationToken cancellation)
    {
        if (providerId is not (CloudProviders.Google or CloudProviders.Apple))
            return Status.Error;

        if (isLocalRecovery())
            return await ConnectRecovery(operation, providerId, cancellation);

        if (await Begin(operation, cancellation, signingIn, makesGuest: true) is { } refusal)
            return refusal;

        // Nobody was signed in before, so there is no account to leave.
        var links = !signingIn || operation.HasNewGuest;
        // The identity is there already, so binding the owner is enough: no archive, restore or
        // restart follows.
        if (links && auth.Identity?.Providers.Contains(providerId) == true)
        {
            store.Bind(auth.Identity.UserId, needsRestore: false);
            return Status.AlreadyLinked;
        }

        var acquired = await auth.Acquire(providerId, operation.Session!, cancellation);
        using var credential = acquired.Credential;
        if (cancellation.IsCancellationRequested)
            return Status.Cancelled;

        if (!IsCurrent(operation.Session))
            return Status.SessionChanged;

        if (acquired.Status != AccountAuthStatus.Success || credential is null)
            return Map(acquired, operation);

        // The credential is disposed when this method ends, so the chosen step must be awaited
        // here and mustn't keep it.
        return links
            ? await LinkIdentity(operation, credential, cancellation)
            : await Switch(operation, credential, guestOnly: false, cancellation);
    }

    async Task<Status> LinkIdentity(Operation operation, IAccountCredential credential, CancellationToken cancellation)
    {
        // Noted before the service is called, so the owner's progress already counts as waiting
        // for a restore if the link succeeds but the steps after it don't run. With another owner
        // or none, the later Bind notes it.
        if (progress is not null && Binding.OwnerUserId == operation.LocalSession!.UserId)
            store.RequestCloudRestore(Binding.OwnerUserId);

        var result = await auth.Link(credential);
        using var existing = result.Credential;
        ObserveIdentity();
        if (!IsCurrent(operation.Session))
            return Status.SessionChanged;

        if (result.Status == AccountAuthStatus.CredentialInUse)
        {
            // The service may hand back a credential for the existing account. Without one, only a
            // Google credential is used a second time; for Apple the player gets
            // SwitchConfirmationRequired.
            var known = existing ?? (credential.ProviderId == CloudProviders.Google ? credential : null);
            return known is null || auth.Identity is { Providers.Count: > 0 }
                ? Status.SwitchConfirmationRequired
                : await Switch(operation, known, guestOnly: true, cancellation);
        }

        if (result.Status != AccountAuthStatus.Success)
            return Map(result, operation);

        // A success for another user than the one this operation began with must not be bound.
        if (result.UserId != operation.Session!.UserId)
            return Status.SessionChanged;

        operation.IsConnected = true;
        store.Bind(result.UserId, needsRestore: progress is not null);
        // The link is done at the service and can't be cancelled any more, so a cancellation only
        // skips the archive and restart. The binding above keeps the need for a restore.
        if (progress is null || cancellation.IsCancellationRequested)
            return Status.Linked;

        await Archive(operation, needsRestore: true, cancellation);
        store.SetTarget(result.UserId);
        progress.RequireRestart();
        operation.IsRestorePending = true;
        return Status.RestoreRequired;
    }

    /// <summary>
    /// The archive comes before the sign-in, because afterwards the session of the old owner is
    /// gone. With guestOnly, a user who has any linked provider is never replaced.
    /// </summary>
    async Task<Status> Switch(Operation operation, IAccountCredential credential, bool guestOnly, CancellationToken cancellation)
    {
        if (progress is null)
            return Status.TransitionSupportRequired;

        await Archive(operation, needsRestore: true, cancellation);
        // Checked again, as the guest may have gained an identity while the archive was awaited.
        if (guestOnly && auth.Identity is { Providers.Count: > 0 })
            return Status.SwitchConfirmationRequired;

        var signIn = auth.SignIn(credential);
        var isInTime = await EndsInTime(signIn, cancellation);
        // Too late or cancelled: the old owner gets the game back at once, but the operation still
        // waits for the sign-in below. If that takes 40 seconds, play resumes after 15, and even a
        // success then causes no restart: the result is Offline if the user is unchanged,
        // SessionChanged if not.
        if (!isInTime)
            KeepOwner(operation, verifiesArchive: false);

        var result = await signIn;
        ObserveIdentity();
        var userId = auth.Identity?.UserId;
        var isOwnerStill = userId == operation.LocalSession!.UserId;
        // The service's answer must name the user who is now observed; a success alone isn't
        // enough.
        operation.IsConnected = result.Status == AccountAuthStatus.Success && !string.IsNullOrWhiteSpace(userId) && result.UserId == userId;
        if (!isInTime)
        {
            return !isOwnerStill ? Status.SessionChanged
                : cancellation.IsCancellationRequested ? Status.Cancelled
                : Status.Offline;
        }

        if (operation.IsConnected)
        {
            RestartFor(operation, userId!);
            return Status.RestoreRequired;
        }

        if (!isOwnerStill)
            KeepOwner(operation, verifiesArchive: true);

        // A success gets here only if its user isn't the observed one, so it counts as a changed
        // session.
        return result.Status == AccountAuthStatus.Success ? Status.SessionChanged : Map(result, operation);
    }

    /// <summary>
    /// The wait ends by completion, timeout or cancellation, and none of them throws here. A
    /// sign-in that failed has completed too, so this returns true and the caller's own await
    /// brings up its exception. The captured context is kept, so that the caller's account work
    /// stays on its thread.
    /// </summary>
    static async Task<bool> EndsInTime(Task signIn, CancellationToken cancellation)
    {
        await signIn.WaitAsync(signInLimit, Time.Provider, cancellation)
            .ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing | ConfigureAwaitOptions.ContinueOnCapturedContext);
        return signIn.IsCompleted;
    }

    /// <summary>
    /// If the target can't be stored or the restart can't be required, the old owner is put back
    /// before the error goes on. The restore counts as pending only when both have worked.
    /// </summary>
    void RestartFor(Operation operation, string userId)
    {
        try
        {
            store.SetTarget(userId);
            progress!.RequireRestart();
        }
        catch
        {
            KeepOwner(operation, verifiesArchive: true);
            throw;
        }

        operation.IsRestorePending = true;
    }

    /// <summary>The change of account doesn't happen now: the player goes on with the progress of before.</summary>
    void KeepOwner(Operation operation, bool verifiesArchive)
    {
        // Only the reading matters, not the result: if it throws, the binding isn't rolled back
        // and the game isn't resumed.
        if (verifiesArchive)
            store.ReadArchive();

        // A player who was signed out before the change returns to that state instead of becoming
        // a ready owner.
        if (operation.PreviousPhase == AccountBinding.SignedOut)
            store.SignedOut();
        else
            store.Rollback(needsRestore: false);

        ResumeGame();
        operation.IsPaused = false;
    }

    /// <summary>During a local recovery there is nothing sound to archive: the restore of the next start replaces the repaired progress.</summary>
    async Task<Status> ConnectRecovery(Operation operation, string providerId, CancellationToken cancellation)
    {
        if (progress is null || Binding is { RemoteDeletionObserved: true } or { Phase: AccountBinding.Deleting })
            return Status.RestoreRequired;

        // Begin is skipped on this path, so entering and waiting for idle are done here.
        Enter(operation);
        await WaitForIdle(cancellation);
        // Acquire needs a session, so a guest is signed in if nobody is.
        if (auth.Identity is null)
        {
            var guest = await auth.EnsureGuest();
            ObserveIdentity();
            cancellation.ThrowIfCancellationRequested();
            if (!IsSignedInAs(guest))
                return Map(guest, operation);
        }

        operation.SourceUserId = auth.Identity?.UserId;
        operation.Session = Session;
        if (operation.Session is not { } session)
            return Status.Offline;

        var acquired = await auth.Acquire(providerId, session, cancellation);
        using var credential = acquired.Credential;
        cancellation.ThrowIfCancellationRequested();
        if (!IsCurrent(session))
            return Status.SessionChanged;

        if (acquired.Status != AccountAuthStatus.Success || credential is null)
            return Map(acquired, operation);

        // Signs in directly, without trying to link first, even if the current user is a guest.
        var result = await auth.SignIn(credential);
        ObserveIdentity();
        cancellation.ThrowIfCancellationRequested();
        if (!IsSignedInAs(result))
            return Map(result, operation);

        operation.IsPaused = isGameplayPaused = true;
        // Called for the pause; the snapshot is dropped, and neither an archive nor a target is
        // stored.
        await progress.PauseAndCaptureAsync(Session!, cancellation);
        progress.RequireRestart();
        operation.IsRestorePending = true;
        return Status.RestoreRequired;
    }

    /// <summary>
    /// Guards against a success that was overtaken by another change of user; false if nobody is
    /// signed in.
    /// </summary>
    bool IsSignedInAs(AccountAuthResult result) =>
        result.Status == AccountAuthStatus.Success && auth.Identity is { } current && result.UserId == current.UserId;
}
