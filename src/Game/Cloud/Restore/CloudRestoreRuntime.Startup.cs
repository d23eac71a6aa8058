using Quenmarsh.Vellacor.Endless.CloudSave;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The restore in the splash: undoes an interrupted one, carries out a request, or lets the game go on with what is there.</summary>
public sealed partial class CloudRestoreRuntime
{
    /// <returns>False if the files of the game are in pieces and must not be loaded.</returns>
    async Task<bool> Startup()
    {
        var start = new RestoreStart(loginRequest?.UserId);
        var expected = loginRequest;
        loginRequest = null;
        try
        {
            await Run(start, expected);
            return true;
        }
        catch (Exception error)
        {
            return Recover(start, error);
        }
        finally
        {
            // A repaired progress that is still to be captured reports later.
            if (start.IsReported && (start.Detail is not null || start.RequestUser is null || missingRecoveryUser != start.RequestUser))
                SaveSyncAnalytics.CloudRestore(start.Detail, start.Detail is null ? start.Error : null);
        }
    }

    async Task Run(RestoreStart start, (string UserId, string Hash)? expected)
    {
        if (RestoreTransaction.ReadPendingKeys(files.JournalPath) is { } keys)
        {
            start.Begin(CloudPhase.Recovery);
            RequireLocalRecoveryBoundary();
            AccountSyncFence.Shared.Block();
            CloudBackupRuntime.SuspendForRestore();
            RollBack(keys);
            start.ChecksJournal = false;
            SaveRecoveryFeatures.RollbackInterrupted(DataFolder);
            if (!ReloadBinding() || !TryContinueLocal())
                throw new InvalidDataException("Previous local account could not be recovered.");

            PutOff();
            start.Complete(CloudOutcome.Deferred, CloudReason.Interrupted);
            return;
        }

        RestoreTransaction.DeleteCompleted(files.JournalPath);
        start.ChecksJournal = false;
        start.ChecksFeatures = true;
        SaveRecoveryFeatures.RollbackInterrupted(DataFolder);
        start.ChecksFeatures = false;
        if (CloudAccountService.IsDeletionRestricted && CloudAccountService.CanPlayLocalOnStartup)
        {
            AccountSyncFence.Shared.Block();
            EndLocally();
            return;
        }

        if (!files.HasRequest || Authenticate(expected) is not { } request)
        {
            start.Error = "InvalidRequest";
            if (files.HasRequest)
                PutOff();

            if (!TryContinueLocal())
            {
                CloudAccountService.EnterLocalRecovery(ownerUncertain: false, lastsForRun: CloudAccountService.IsBindingRefused);
                EndLocally();
            }

            return;
        }

        start.Begin(CloudPhase.Apply);
        start.IsReported |= request.AccountImport;
        triedImport = request.AccountImport ? request.Cloud?.GenerationId : null;
        if (!CloudRollout.SaveEnabled)
        {
            start.Error = "Disabled";
            start.Complete(CloudOutcome.Deferred, CloudReason.Disabled);
            if (!TryContinueLocal())
                throw new InvalidOperationException("Cloud restore is paused.");

            return;
        }

        await StopGameplay();
        start.Detail = await SelectAndInstall(request);
        (recoveryMessage, isDeferred) = (null, false);
        start.Complete(CloudOutcome.Success, CloudReason.None);
    }

    /// <summary>Null if the request isn't this run's own, and no upload waits that would justify it.</summary>
    RestoreRequest? Authenticate((string UserId, string Hash)? expected)
    {
        var (request, hash) = files.Read();
        var isOwn = request.ExplicitLogin && expected is { } login && request.TargetUid == login.UserId && hash == login.Hash;
        return isOwn || IsAccountImport(request, accounts?.Session) ? request : null;
    }

    /// <summary>Whether the account's progress still waits for its upload. The cloud work may be blocked, as every restore does that.</summary>
    bool IsAccountImport(RestoreRequest request, AccountSession? session) =>
        request is { Version: 1, AccountImport: true, ExplicitLogin: false, Recovery: false, AutomaticRefresh: true } && session is { IsLinked: true }
        && request.TargetUid == session.UserId && request.Local?.OwnerUserId == session.UserId
        && accounts is { CanPlayLocal: true, RequiresSignIn: false, NeedsRestore: false } && accounts.IsCurrentSession(session)
        && CanRetryAccountImport(ReadBackupRecord(session.UserId), request.Local, request.Cloud);

    async Task StopGameplay()
    {
        isLoading = true;
        ShowWorking();
        if (accounts is null || ICloudAuthentication.Current.CurrentUser is null)
            throw new InvalidOperationException("Cloud account is unavailable.");

        CloudBackupRuntime.SuspendForRestore();
        AccountSyncFence.Shared.Block();
        await AccountSyncFence.Shared.WhenIdle(drainLimit, CancellationToken.None);
        await PausePurchases(CancellationToken.None);
        if (!IsGameUnloaded)
            throw new InvalidOperationException("The old gameplay graph has not unloaded.");

        (startupSession, startupId, restored) = (accounts.Session, $"{Guid.NewGuid():N}", null);
        isStartupReady = true;
        if (startupSession is null || !IsStartupReady(startupId, startupSession))
            throw new InvalidOperationException("Gameplay has not stopped.");

        BeginFeatureRestore();
    }

    static bool IsGameUnloaded => Scenes.Current?.Name == SplashScene.Name && SaveLoadController.Instance is null;

    static void RequireLocalRecoveryBoundary()
    {
        if (CloudAccountService.IsDeletionRestricted || !IsGameUnloaded)
            throw new InvalidOperationException("Local recovery requires an unloaded gameplay scene and no account deletion.");
    }

    void RollBack(IReadOnlyList<string> keys) => new RestoreTransaction(files.JournalPath, new RestoreLocalStorage(DataFolder, keys)).RollbackLocal();

    /// <summary>The rollback has replaced the file of the account's binding too.</summary>
    bool ReloadBinding() => accounts?.ReloadLocalBindingOnStartup() ?? CloudAccountService.ContinueLocalWithoutCloudOnStartup(reload: true);

    /// <summary>After a failure the player goes on with the old progress, which has to be whole.</summary>
    /// <returns>False if it isn't.</returns>
    bool Recover(RestoreStart start, Exception error)
    {
        if (start.Error != "Disabled")
            start.Error = (error as CloudReadFailure)?.ErrorCode ?? SaveSyncError.FromException(error);

        LogDeferral($"Cloud restore waiting for recovery: {error.GetType().Name}");
        Log.Warning($"The restore has failed: {error}");
        if (!TryUndo(start, out var isOwnerUncertain))
            return false;

        if (isOwnerUncertain)
            SetEvidenceAside(start, error);

        if (TryContinueLocal())
        {
            // A repaired progress that is still to be captured isn't put off yet.
            if (error is not OperationCanceledException && missingRecoveryUser is null)
                PutOff();

            start.Complete(CloudOutcome.Deferred, CloudReason.LocalFallback);
            return true;
        }

        start.Complete(CloudOutcome.Deferred, error switch
        {
            CloudReadFailure failure => failure.DiagnosticReason,
            OperationCanceledException => CloudReason.SessionChanged,
            InvalidDataException => CloudReason.Incompatible,
            _ => CloudReason.Unavailable,
        });
        TryWrite(() => CloudAccountService.EnterLocalRecovery(isOwnerUncertain), "Cloud recovery marker could not be saved; local recovery remains read-only.");
        TryWrite(files.Retain, "Cloud recovery evidence remains at its original location.");
        CloudEventClock.LoadAtStart();
        FinishBoundary();
        return true;
    }

    /// <summary>Installs the old progress again, if the restore had begun to write.</summary>
    /// <param name="isOwnerUncertain">A journal is damaged, so nobody can tell whose progress is there.</param>
    /// <returns>False if a journal is sound, but can't be undone now.</returns>
    bool TryUndo(RestoreStart start, out bool isOwnerUncertain)
    {
        isOwnerUncertain = start.ChecksJournal;
        try
        {
            if (RestoreTransaction.ReadPendingKeys(files.JournalPath) is { } keys)
            {
                restored = null;
                RollBack(keys);
                ReloadBinding();
                isOwnerUncertain = start.ChecksJournal = false;
            }
        }
        catch (Exception failure) when (IsStorageError(failure))
        {
            LogDeferral($"The previous progress could not be installed yet: {failure.GetType().Name}");
            return false;
        }
        catch (InvalidDataException failure)
        {
            Log.Error("The journal of a restore is damaged", failure);
            isOwnerUncertain = start.ChecksJournal = true;
        }

        try
        {
            SaveRecoveryFeatures.RollbackInterrupted(DataFolder);
        }
        catch (Exception failure) when (IsStorageError(failure) || failure is InvalidDataException)
        {
            isOwnerUncertain = start.ChecksFeatures = true;
        }

        return true;
    }

    void SetEvidenceAside(RestoreStart start, Exception error)
    {
        if (!TryWrite(static () => CloudAccountService.EnterLocalRecovery(ownerUncertain: true), "Interrupted recovery remains read-only; its owner marker is not writable."))
            return;

        TryWrite(() =>
        {
            if (start.ChecksFeatures)
                SaveRecoveryFeatures.ArchiveInterrupted(DataFolder);

            if (start.ChecksJournal && error is InvalidDataException)
                files.Archive();
        }, "Interrupted recovery evidence remains at its original location.");
    }

    static bool TryWrite(Action write, string failure)
    {
        try
        {
            write();
            return true;
        }
        catch (Exception error) when (IsStorageError(error))
        {
            LogDeferral(failure);
            return false;
        }
    }

    /// <summary>Goes on with the progress on this device. False if a change of account has to be settled first.</summary>
    bool TryContinueLocal()
    {
        try
        {
            if (RestoreTransaction.ReadPendingKeys(files.JournalPath) is not null
                || !(accounts?.CancelRestoreOnStartup() ?? CloudAccountService.ContinueLocalWithoutCloudOnStartup(reload: false)))
                return false;

            EndLocally();
            return true;
        }
        catch (Exception error)
        {
            LogDeferral($"Local restore recovery deferred: {error.GetType().Name}");
            return false;
        }
    }

    void EndLocally()
    {
        files.Retain();
        CloudEventClock.LoadAtStart();
        FinishBoundary();
    }

    /// <summary>From here on the features may load their files.</summary>
    void FinishBoundary()
    {
        TryReturnToLocalTime();
        if (boundaryId is { } id)
            CloudRestoreBoundary.Complete(id);

        (boundaryId, loginRequest, captured) = (null, null, null);
        isStartupReady = isLoading = false;
        resumesPurchases = HasPurchasePause;
        CloudBackupRuntime.ResumeAfterRestore();
        CloseView();
    }

    /// <summary>A start must not fail because of the clock.</summary>
    static void TryReturnToLocalTime()
    {
        try
        {
            CloudEventClock.ReturnToLocalTime();
        }
        catch (InvalidDataException error)
        {
            Log.Warning($"The events keep their restored clock: {error.Message}");
        }
    }

    /// <summary>How far one start has come, for its report and for what follows a failure.</summary>
    /// <param name="requestUser">The user who has just signed in; null without a sign-in.</param>
    sealed class RestoreStart(string? requestUser)
    {
        CloudDiagnosticSpan? span;

        public string? RequestUser => requestUser;

        public bool IsReported { get; set; } = requestUser is not null;

        /// <summary>"Local", "Cloud" or "NoCloud" after a restore.</summary>
        public string? Detail { get; set; }

        public string Error { get; set; } = "Interrupted";

        /// <summary>The journal of an earlier restore isn't known to be sound yet.</summary>
        public bool ChecksJournal { get; set; } = true;

        /// <inheritdoc cref="ChecksJournal"/>
        public bool ChecksFeatures { get; set; }

        public void Begin(CloudPhase phase) => span = CloudDiagnostics.Begin(CloudOperation.Restore, CloudProvider.None, phase);

        public void Complete(CloudOutcome outcome, CloudReason reason) => span?.Complete(outcome, reason);
    }

    /// <summary>The cloud copy could not be read.</summary>
    sealed class CloudReadFailure(CloudReadResult? result, CloudReason reason) : Exception("Cloud candidate is unavailable or incompatible.")
    {
        public string ErrorCode => result is null ? "InvalidResult" : result.ErrorCode ?? $"{result.Status}";

        public CloudReason DiagnosticReason => reason;
    }
}
