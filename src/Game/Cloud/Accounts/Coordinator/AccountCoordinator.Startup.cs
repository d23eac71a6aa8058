namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>Permits and records what the restore at start-up installs. Which progress that is, the restore decides.</summary>
partial class AccountCoordinator
{
    IAccountStartupBoundary? Startup => progress as IAccountStartupBoundary;

    /// <summary>No cloud work runs or can begin.</summary>
    bool IsIsolated => fence.IsBlocked && fence.WhenIdle().IsCompletedSuccessfully;

    /// <summary>Permits one restore; null if the account, the snapshot or the moment isn't right.</summary>
    public AccountRestoreToken? BeginRestoreOnStartup(ProgressSnapshot selected, string generationId, string startupId) => WhileBusy<AccountRestoreToken?>(null, () =>
    {
        if (Startup is not { } startup || string.IsNullOrWhiteSpace(generationId) || string.IsNullOrWhiteSpace(startupId) || !IsIsolated
            || Session is not { } session || Identity?.UserId != session.UserId || !startup.IsStartupReady(startupId, session) || !IsCurrent(session))
            return null;

        var captured = Binding;
        var isSwitch = captured.Phase == AccountBinding.Pending;
        if (isSwitch && startupId == captured.LaunchId)
            return null;

        store.ValidateRestoreSource(selected, session.UserId, isSwitch, generationId);
        return restore = new(
            token => IsCurrentRestore(token, captured, startup), session, selected, generationId, startupId, captured.OwnerUserId, isSwitch,
            isSwitch ? FindAdoptableArchive(session.UserId) : null);
    });

    /// <summary>Makes the signed-in account the owner, so that it can restore during a local recovery.</summary>
    public void PrepareRecoveryRestore(ProgressSnapshot selected, string startupId)
    {
        if (!isLocalRecovery() || IsBusy || Startup is not { } startup || !IsIsolated || Session is not { } session || !HasLinkedIdentity(session)
            || !startup.IsStartupReady(startupId, session) || selected?.OwnerUserId != session.UserId)
            throw new InvalidOperationException("Cloud recovery requires the authenticated startup account.");

        store.PrepareRecoveryRestore(selected, session.UserId);
    }

    /// <summary>What the file of the binding holds once the restore is installed.</summary>
    public byte[] AcceptedBindingImage(AccountRestoreToken? token) =>
        token is { IsCurrent: true }
            ? store.AcceptedImage(token.SelectedSnapshot, token.TargetSession.UserId, token.IsAccountSwitch, token.GenerationId)
            : throw new InvalidOperationException("Restore authorization changed.");

    /// <summary>Ends a restore that was installed: the game and the cloud work go on under its account. False if it can't be confirmed.</summary>
    /// <param name="isSwitch">The kind of restore that the caller has run.</param>
    public bool ConfirmStartup(AccountRestoreToken? token, bool isSwitch) => WhileBusy(false, () =>
    {
        if (token is null || token != restore || token.IsAccountSwitch != isSwitch || !token.IsCurrent
            || progress?.IsRestoredOnStartup(token.TargetSession.UserId, token.GenerationId) != true || !token.IsCurrent)
            return false;

        store.AcceptSelected(token.SelectedSnapshot, token.StartupId, token.TargetSession.UserId, isSwitch, token.GenerationId);
        EndRestore();
        return true;
    });

    /// <summary>Ends a change of account whose progress an earlier run has installed.</summary>
    public bool ConfirmRestored(ProgressSnapshot? snapshot) => WhileBusy(false, () =>
    {
        if (snapshot is not { OwnerUserId: { } owner, GenerationId: { } generation } || restore is not null || auth.Identity?.UserId != owner
            || progress?.IsRestoredOnStartup(owner, generation) != true)
            return false;

        store.AcceptRestored(snapshot, launchId, owner);
        EndRestore();
        return true;
    });

    /// <summary>Reads the binding again after the restore has replaced its file.</summary>
    public void ReloadBindingOnStartup(string startupId, AccountSession session)
    {
        if (Startup is not { } startup || !IsIsolated || !IsCurrent(session) || !startup.IsStartupReady(startupId, session))
            throw new InvalidOperationException("Startup restore is not isolated.");

        ReloadBinding();
        fence.Block();
        if (!store.Available)
            throw new InvalidOperationException("Restored account binding is invalid.");
    }

    /// <summary>Reads the binding again after an interrupted restore was rolled back. False if it can't be used.</summary>
    public bool ReloadLocalBindingOnStartup() => WhileBusy(false, () =>
    {
        if (!fence.IsBlocked)
            return false;

        ReloadBinding();
        return store.Available;
    });

    /// <summary>Gives a restore up, and with it an unfinished change of account. True if the player can go on with the progress on this device.</summary>
    public bool CancelRestoreOnStartup() => WhileBusy(false, () =>
    {
        if (isLocalRecovery())
        {
            fence.Block();
            ReloadBinding();
            isGameplayPaused = false;
            return true;
        }

        if (!store.Available || Binding is { RemoteDeletionObserved: true } or { Phase: AccountBinding.Deleting })
            return false;

        fence.Block();
        if (Binding.Phase == AccountBinding.Pending)
        {
            store.ReadArchive();
            store.Rollback(needsRestore: false);
        }

        restore = null;
        ResumeSyncWhenIdle();
        isGameplayPaused &= !CanPlayLocal;
        return CanPlayLocal;
    });

    /// <summary>Runs a step of the start-up unless an operation runs. A failed step counts as refused.</summary>
    T WhileBusy<T>(T refused, Func<T> step)
    {
        if (!TryEnter())
            return refused;

        try
        {
            return step();
        }
        catch (Exception error)
        {
            Log.Warning($"A step of the account restore was refused: {error.Message}");
            return refused;
        }
        finally
        {
            Leave();
        }
    }

    void ReloadBinding()
    {
        store.Reload();
        restore = null;
    }

    void EndRestore()
    {
        restore = null;
        isGameplayPaused = false;
        fence.Resume();
    }

    bool IsCurrentRestore(AccountRestoreToken token, AccountBinding captured, IAccountStartupBoundary startup) =>
        token == restore && Binding == captured && store.Available && fence.IsBlocked && Identity?.UserId == token.TargetSession.UserId
        && IsCurrent(token.TargetSession) && startup.IsStartupReady(token.StartupId, token.TargetSession);

    /// <summary>What the account may take over from the old owner. An unreadable archive only means that there is nothing.</summary>
    ProgressSnapshot? FindAdoptableArchive(string userId)
    {
        try
        {
            var archive = store.ReadArchive();
            return store.CanAdoptLocalProgress(archive, userId) ? archive : null;
        }
        catch (Exception error) when (error is InvalidDataException or IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The archived progress can't be offered to the account: {SaveSyncError.FromException(error)}");
            return null;
        }
    }
}
