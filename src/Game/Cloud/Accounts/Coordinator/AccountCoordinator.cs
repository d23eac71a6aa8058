namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>
/// Changes which account owns the progress on this device. One operation runs at a time; others are refused. An operation blocks the
/// <see cref="AccountSyncFence"/>, so that no cloud work goes on under the wrong account, and whatever happens, its end leaves the binding,
/// the paused game and the fence in agreement.
/// </summary>
public sealed partial class AccountCoordinator : IDisposable
{
    /// <summary>How long cloud work that already runs may take to end.</summary>
    static readonly TimeSpan drainLimit = TimeSpan.FromSeconds(15);

    readonly IAccountAuth auth;
    readonly AccountBindingStore store;
    readonly AccountSyncFence fence;
    readonly IAccountProgressBoundary? progress;
    readonly string launchId;
    readonly Func<bool> isLocalRecovery;
    readonly Lock identityGate = new();
    AccountIdentity? identity;
    int busy;
    bool isGameplayPaused;
    AccountRestoreToken? restore;

    /// <param name="progress">Null if progress can't be moved between accounts.</param>
    /// <param name="launchId">That of this run of the program.</param>
    public AccountCoordinator(
        IAccountAuth auth, AccountBindingStore store, AccountSyncFence fence, IAccountProgressBoundary? progress, string launchId, Func<bool> isLocalRecovery)
    {
        (this.auth, this.store, this.fence, this.progress, this.launchId, this.isLocalRecovery) = (auth, store, fence, progress, launchId, isLocalRecovery);
        identity = auth.Identity;
        auth.IdentityChanged += ObserveIdentity;
        fence.SetOwnerCheck(userId => !isLocalRecovery() && !HasPendingCloudRestore && store.CanUse(userId));
        if (isLocalRecovery() || HasPendingCloudRestore || !store.Available || Binding is not { RemoteDeletionObserved: false, Phase: AccountBinding.Ready })
            fence.Block();
    }

    /// <summary>The account in use: the one signed in, or else the owner of the progress. Null without both.</summary>
    public AccountSession? Session
    {
        get
        {
            lock (identityGate)
                return CurrentUserId is { } userId ? new(userId, fence.Epoch, identity?.Providers) : null;
        }
    }

    public bool IsBusy => Volatile.Read(ref busy) != 0 || restore is { IsCurrent: true };

    public bool BlocksGameplay => isGameplayPaused || restore is { IsCurrent: true };

    public bool IsAuthenticated => Identity is not null;

    public bool IsSignedOut => store.Available && Binding.Phase == AccountBinding.SignedOut;

    public bool HasPendingCloudRestore =>
        store.Available && Binding is { RemoteDeletionObserved: false, CloudRestorePending: true, Phase: AccountBinding.Ready or AccountBinding.Pending };

    public bool HasPendingDeletion => Binding.Phase == AccountBinding.Deleting;

    public bool CanPlayLocal => store.Available && Binding is { RemoteDeletionObserved: false, Phase: AccountBinding.Ready or AccountBinding.SignedOut };

    public bool RequiresSignIn => HasPendingCloudRestore || Identity is null || IsSignedOut || IsOwnedByAnother;

    public bool NeedsRestore =>
        HasPendingCloudRestore || !store.Available || Binding is { RemoteDeletionObserved: true } or { Phase: AccountBinding.Pending }
        || (Binding.Phase == AccountBinding.Ready && IsOwnedByAnother);

    AccountBinding Binding => store.Binding;

    AccountIdentity? Identity
    {
        get
        {
            lock (identityGate)
                return identity;
        }
    }

    bool IsOwnedByAnother => Binding.OwnerUserId is { } owner && owner != Identity?.UserId;

    /// <summary>To be read inside <see cref="identityGate"/>.</summary>
    string? CurrentUserId
    {
        get
        {
            var userId = identity?.UserId ?? Binding.OwnerUserId;
            return string.IsNullOrWhiteSpace(userId) ? null : userId;
        }
    }

    public void Dispose() => auth.IdentityChanged -= ObserveIdentity;

    /// <summary>True while neither the user nor the epoch has changed since.</summary>
    public bool IsCurrent(AccountSession? session)
    {
        lock (identityGate)
            return session?.Matches(CurrentUserId, fence.Epoch) == true;
    }

    /// <summary>True if the session's user is signed in with an identity of a provider.</summary>
    public bool HasLinkedIdentity(AccountSession? session)
    {
        lock (identityGate)
            return session?.Matches(identity?.UserId, fence.Epoch) == true && new AccountSession(session.UserId, 0, identity!.Providers).IsLinked;
    }

    /// <summary>True if cloud work for the session may run now.</summary>
    public bool CanSync(AccountSession? session)
    {
        lock (identityGate)
        {
            return session is not null && !HasPendingCloudRestore && identity?.UserId == session.UserId && store.CanUse(session.UserId)
                && fence.IsCurrent(session.UserId, session.OperationEpoch);
        }
    }

    public bool CanCaptureLocalProgress(AccountSession? session)
    {
        var owner = Binding.OwnerUserId ?? (fence.IsBlocked && HasLinkedIdentity(session) ? session?.UserId : null);
        return owner is not null && CanPlayLocal && session?.Matches(owner, fence.Epoch) == true;
    }

    public bool CanRequestLocalRestore(AccountSession? session)
    {
        if (IsBusy || Binding is { RemoteDeletionObserved: true } or { Phase: AccountBinding.Deleting } || !HasLinkedIdentity(session))
            return false;

        return isLocalRecovery() ? IsCurrent(session) : store.CanUse(session!.UserId) && CanSync(session);
    }

    /// <summary>Lets cloud work run again as soon as the old one has ended, if the progress belongs to the user.</summary>
    public void ResumeSyncWhenIdle()
    {
        if (isLocalRecovery() || HasPendingCloudRestore)
            return;

        var (session, captured) = (Session, Binding);
        if (store.CanUse(session?.UserId))
            _ = ResumeAfterDrain(session, captured, fence.Epoch);
    }

    async Task ResumeAfterDrain(AccountSession? session, AccountBinding captured, long epoch)
    {
        await fence.WhenIdle();
        lock (identityGate)
        {
            if (identity?.UserId is not { } userId || Binding != captured || !store.CanUse(userId))
                return;

            // Without a session, the first guest has signed in meanwhile, which moves the epoch once.
            if (session is null && captured.OwnerUserId is null)
                fence.TryResumeWhenIdle(userId, epoch + 1);
            else if (session?.UserId == userId)
                fence.TryResumeWhenIdle(userId, session.OperationEpoch);
        }
    }

    void ObserveIdentity()
    {
        var now = auth.Identity;
        lock (identityGate)
        {
            if (now?.UserId != identity?.UserId)
                fence.Invalidate();

            identity = now;
        }
    }

    Task WaitForIdle(CancellationToken cancellation) => fence.WhenIdle(drainLimit, cancellation);

    bool TryEnter() => Interlocked.CompareExchange(ref busy, 1, 0) == 0;

    void Leave() => Volatile.Write(ref busy, 0);

    AccountActionResult Result(AccountActionStatus status, string? errorCode = null, bool restorePending = false) =>
        new(status, Session, Binding.ArchiveId, errorCode, restorePending);

    void ResumeGame()
    {
        progress?.ResumeLocalProgress();
        isGameplayPaused = false;
    }
}
