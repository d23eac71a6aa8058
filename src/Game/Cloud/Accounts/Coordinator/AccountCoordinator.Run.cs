/*
 * Puts the same frame around each account action passed to it: Run checks consent, takes the busy
 * flag, lets Perform call the action and hands the outcome to Recover. The action receives an
 * Operation, in which Begin records the state before the change. Recover compares that record with
 * the binding and the signed-in user, and then undoes the change, resumes the game or demands a
 * restart. Perform turns exceptions into a status and an error code, so Recover runs after a
 * failed action too.
 */
using Status = Quenmarsh.Vellacor.Endless.CloudSave.AccountActionStatus;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>What all account actions have in common: their beginning, and the recovery at their end.</summary>
partial class AccountCoordinator
{
    /// <summary>How far a sign-out has come; the names appear in the log.</summary>
    enum SignOutStage { None, Begin, LocalCapture, ArchivePersist, BindingSignOut, ProviderSignOut, Recovery }

    async Task<AccountActionResult> Run(bool consent, Func<Operation, Task<Status>> action)
    {
        if (!consent)
            return Result(Status.ConsentRequired);

        if (!TryEnter())
            return Result(Status.Busy);

        try
        {
            var operation = new Operation();
            var status = await Perform(operation, action);
            status = Recover(operation, status);
            return Result(status, operation.ErrorCode, operation.IsRestorePending);
        }
        finally
        {
            Leave();
        }
    }

    async Task<Status> Perform(Operation operation, Func<Operation, Task<Status>> action)
    {
        if (restore is { IsCurrent: true })
            return Status.Busy;

        // A token that isn't current is dropped for good: IsCurrentRestore compares it with this
        // field, so it can't become current again during or after the action.
        restore = null;
        try
        {
            return await action(operation);
        }
        catch (Exception error)
        {
            Log.Warning($"An account action has failed: {error}");
            operation.ErrorCode = SaveSyncError.FromException(error);
            // Reported here because Recover moves the stage to Recovery, and the log would then
            // lose the stage that failed.
            ReportSignOut(operation, error);
            return error is OperationCanceledException ? Status.Cancelled : Status.Error;
        }
    }

    /// <summary>The first steps of every change of account. Null if the action may go on; the fence is blocked then, and no cloud work runs.</summary>
    async Task<Status?> Begin(Operation operation, CancellationToken cancellation, bool signingIn = false, bool makesGuest = false, bool signingOut = false)
    {
        cancellation.ThrowIfCancellationRequested();
        if (isLocalRecovery())
            return Status.RestoreRequired;

        if (!store.Available)
            return Status.Error;

        if (Binding is { RemoteDeletionObserved: true } or { Phase: AccountBinding.Pending or AccountBinding.Deleting })
            return Status.RestoreRequired;

        operation.WasUnbound = Binding.OwnerUserId is null;
        if (auth.Identity is null && operation.WasUnbound)
        {
            if (!makesGuest)
                return Status.Offline;

            if (await MakeGuest(operation, cancellation) is { } failure)
                return failure;
        }

        var current = auth.Identity;
        // A sign-in may start with nobody signed in, and so may a sign-out if the progress has an
        // owner. Both then skip the ownership check below, so a sign-in isn't refused because the
        // current user can't use the progress.
        var mayLackUser = signingIn || (signingOut && Binding.OwnerUserId is not null && current is null);
        if (current is null && !mayLackUser)
            return Status.Offline;

        if (!mayLackUser && !store.CanUse(current!.UserId))
            return Status.RestoreRequired;

        (operation.SourceUserId, operation.PreviousPhase, operation.NeededRestore) = (current?.UserId, Binding.Phase, Binding.CloudRestorePending == true);
        // After MakeGuest this is the second call: the guest's sign-in has moved the epoch, so the
        // session must be read again.
        Enter(operation);
        if (operation.Session is not { } session)
            return Status.Offline;

        // The owner comes first: if A owns the progress and B is signed in, Session is B's and
        // LocalSession is A's, both with the same epoch.
        operation.LocalSession = new(Binding.OwnerUserId ?? operation.SourceUserId ?? session.UserId, session.OperationEpoch);
        await WaitForIdle(cancellation);
        return IsCurrent(session) ? null : Status.SessionChanged;
    }

    async Task<Status?> MakeGuest(Operation operation, CancellationToken cancellation)
    {
        Enter(operation);
        await WaitForIdle(cancellation);
        if (auth.Identity is null)
        {
            var guest = await auth.EnsureGuest();
            // Takes over the new user, which moves the epoch, before Begin reads the session.
            // EnsureGuest gets no token, so cancellation is checked after it.
            ObserveIdentity();
            cancellation.ThrowIfCancellationRequested();
            if (guest.Status != AccountAuthStatus.Success || auth.Identity is null)
                return Map(guest, operation);

            if (guest.UserId != auth.Identity.UserId)
                return Status.SessionChanged;
        }

        operation.HasNewGuest = true;
        return null;
    }

    void Enter(Operation operation)
    {
        fence.Block();
        operation.HasEntered = true;
        operation.Session = Session;
    }

    /// <summary>Runs after every action. If it fails, the fence stays blocked.</summary>
    Status Recover(Operation operation, Status status)
    {
        try
        {
            operation.SetSignOutStage(SignOutStage.Recovery);
            ObserveIdentity();
            // Nobody before and nobody now counts as the same user, since both are null.
            var isSameUser = auth.Identity?.UserId == operation.SourceUserId;
            if (operation.HasEntered && !operation.IsRestorePending && isSameUser && !isLocalRecovery() && store.Available)
                UndoUnfinished(operation);

            // The comparison uses the numeric order of the statuses, so moving one across
            // SignedOut in the enum changes which outcomes release the guest's ownership.
            if (IsUnconnectedGuest(operation, isSameUser) && status > Status.SignedOut)
                store.ReleaseUnlinked(operation.SourceUserId);

            if (operation.IsPaused && !operation.IsRestorePending)
            {
                if (MayResume(isSameUser))
                    ResumeGame();
                else
                    RestartPausedGame(operation);
            }

            // Comes after the undoing and releasing, because it captures the binding and gives up
            // if that has changed by the time the old work has ended.
            if (operation.HasEntered)
                ResumeSyncWhenIdle();

            return status;
        }
        catch (Exception error)
        {
            Log.Warning($"The end of an account action failed: {SaveSyncError.FromException(error)}");
            operation.ErrorCode = SaveSyncError.FromException(error);
            ReportSignOut(operation, error);
            fence.Block();
            if (operation.IsPaused && !operation.IsRestorePending)
                ResumeAfterFailedRecovery(operation);

            return Status.Error;
        }
    }

    /// <summary>The user is still signed in, so a change of account that has begun didn't happen.</summary>
    void UndoUnfinished(Operation operation)
    {
        // Besides a pending change, a binding that says signed out is undone if the user who was
        // there before still is.
        if (Binding.Phase != AccountBinding.Pending && !(IsSignedOut && operation.SourceUserId is not null))
            return;

        // A change that started from a signed-out binding returns there; others are rolled back,
        // with the earlier wish for a restore passed on.
        if (operation.PreviousPhase == AccountBinding.SignedOut)
            store.SignedOut();
        else
            store.Rollback(operation.NeededRestore);
    }

    /// <summary>
    /// Example: the progress has no owner, MakeGuest signs in g1, and Begin records g1 as the
    /// source. If the binding then names g1 as owner but the action fails before IsConnected is
    /// set, Recover calls ReleaseUnlinked for g1.
    /// </summary>
    bool IsUnconnectedGuest(Operation operation, bool isSameUser) =>
        operation is { WasUnbound: true, IsConnected: false, SourceUserId: not null, IsRestorePending: false } && isSameUser
        && store.Available && Binding.Phase == AccountBinding.Ready && Binding.OwnerUserId == operation.SourceUserId;

    /// <summary>Whether the progress on this device still belongs to whoever plays.</summary>
    bool MayResume(bool isSameUser) =>
        isLocalRecovery()
        || store.CanUse(auth.Identity?.UserId)
        || (store.Available && Binding.Phase switch
        {
            AccountBinding.Ready => isSameUser,
            AccountBinding.SignedOut => auth.Identity is null,
            _ => false,
        });

    /// <summary>The user has vanished in the middle of a change. The next start settles whose the progress is.</summary>
    void RestartPausedGame(Operation operation)
    {
        // The boundary must not be null here. IsRestorePending is set after the call, so if the
        // call throws, Recover still tries ResumeAfterFailedRecovery.
        progress!.RequireRestart();
        operation.IsRestorePending = true;
    }

    void ResumeAfterFailedRecovery(Operation operation)
    {
        // Runs inside Recover's catch, so an exception must not leave it: it would escape Run in
        // place of a status.
        try
        {
            // Goes by the stored owner, not by the signed-in user: the game resumes if the binding
            // still names the owner kept in LocalSession.
            if (CanPlayLocal && operation.LocalSession is { } local && Binding.OwnerUserId == local.UserId)
                ResumeGame();
            else
                RestartPausedGame(operation);
        }
        catch (Exception error)
        {
            Log.Error("The game can't go on yet after an account action", error);
            progress!.RestartWhenPossible();
            operation.IsRestorePending = true;
        }
    }

    static Status Map(AccountAuthResult result, Operation operation)
    {
        operation.ErrorCode = result.ErrorCode;
        return result.Status switch
        {
            AccountAuthStatus.RequiresRecentLogin => Status.NeedsReauthentication,
            AccountAuthStatus.OwnershipProofRequired => Status.NeedsVerifiedSignIn,
            AccountAuthStatus.Cancelled => Status.Cancelled,
            AccountAuthStatus.Unavailable => Status.Offline,
            _ => Status.Error,
        };
    }

    static void ReportSignOut(Operation operation, Exception error)
    {
        if (operation.Stage != SignOutStage.None)
        {
            CustomLogger.Log(
                $"Cloud sign-out deferred: stage={operation.Stage} reason={(error is OperationCanceledException ? "Cancelled" : "Error")}",
                CustomLogger.Color.Yellow);
        }
    }

    /// <summary>What one action has done so far.</summary>
    sealed class Operation
    {
        /// <summary>Who was signed in before.</summary>
        public string? SourceUserId { get; set; }

        /// <summary>
        /// Null until Begin has passed its checks, so an action refused earlier has no state to go
        /// back to.
        /// </summary>
        public string? PreviousPhase { get; set; }

        public string? ErrorCode { get; set; }

        /// <summary>The action may go on only while this session is current.</summary>
        public AccountSession? Session { get; set; }

        /// <summary>The owner of the progress.</summary>
        public AccountSession? LocalSession { get; set; }

        /// <summary>The fence was blocked.</summary>
        public bool HasEntered { get; set; }

        public bool IsPaused { get; set; }

        /// <summary>The game restarts, so nothing may be undone or resumed.</summary>
        public bool IsRestorePending { get; set; }

        public bool HasNewGuest { get; set; }

        /// <summary>The progress had no owner before.</summary>
        public bool WasUnbound { get; set; }

        /// <summary>A restore was already wanted before.</summary>
        public bool NeededRestore { get; set; }

        /// <summary>The player's identity is attached to an account.</summary>
        public bool IsConnected { get; set; }

        /// <summary>
        /// BeginSignOut is the one way out of None, so Recover can set its stage without asking
        /// which action ran.
        /// </summary>
        public SignOutStage Stage { get; private set; }

        public void BeginSignOut() => Stage = SignOutStage.Begin;

        /// <summary>Does nothing for other actions.</summary>
        public void SetSignOutStage(SignOutStage stage)
        {
            if (Stage != SignOutStage.None)
                Stage = stage;
        }
    }
}
