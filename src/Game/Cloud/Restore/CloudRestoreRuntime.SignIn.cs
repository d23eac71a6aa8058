/*
 * Stops play for a change of account, captures the progress, and then either resumes play or
 * writes a restore request and reloads the splash, where Startup carries the request out. The
 * request goes to a file, while its user and hash stay in loginRequest, by which Startup knows it
 * as this run's own. Before the splash loads, the features have to flush and a boundary has to
 * open; if that fails, the change is cancelled and play resumes. Repaired progress that the cloud
 * lacks takes the same road, but EachFrame starts it once the home page is quiet.
 */
using Quenmarsh.Vellacor.Endless.CloudSave;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Stops the game for a change of account, and goes on with it or back to the splash.</summary>
public sealed partial class CloudRestoreRuntime
{
    const int SplashSceneIndex = 1;

    /// <summary>
    /// Returns null during a local recovery, where nothing is captured. An exception after the
    /// first checks leaves the game stopped, and ResumeLocalProgress is what undoes that.
    /// </summary>
    public async Task<ProgressSnapshot?> PauseAndCaptureAsync(AccountSession session, CancellationToken cancellation)
    {
        cancellation.ThrowIfCancellationRequested();
        var isRecovery = accounts?.CanPauseForLocalRecovery(session) == true;
        if (accounts is null || !(isRecovery || accounts.CanCaptureLocalProgress(session)) || !SaveLoadController.IsGameDataReady)
            throw new InvalidOperationException("Local account cannot be captured.");

        CloudBackupRuntime.SuspendForRestore();
        StopTime();
        await PausePurchases(cancellation);
        captured = isRecovery ? null : await CaptureNow(session, accounts.CanCaptureLocalProgress);
        // CaptureNow takes no token, so a cancellation during the capture is noticed only here.
        cancellation.ThrowIfCancellationRequested();
        SaveLoadController.Instance!.PauseCloudWrites(true);
        return BackupJournal.Copy(captured);
    }

    public void ResumeLocalProgress()
    {
        // Without it, Startup no longer accepts the request's file as a sign-in of this run.
        loginRequest = null;
        captured = null;
        isStartupReady = isLoading = false;
        // A purchase pause may outlast this call: IsBusy then stays true, but BlocksGameplay turns
        // false, so play goes on while EachFrame keeps trying to end the pause.
        resumesPurchases = HasPurchasePause;
        SaveLoadController.Instance?.PauseCloudWrites(false);
        Time.Scale = previousTimeScale;
        CloudBackupRuntime.ResumeAfterRestore();
        CloseView();
        if (SaveLoadController.IsGameDataReady)
            TryResumePurchases();
    }

    public void RequireRestart()
    {
        (loginRequest, isLoading) = (null, true);
        try
        {
            // The restore may only come in a later run.
            if (CloudAccountService.IsLocalRecovery)
                CloudAccountService.EnterLocalRecovery(ownerUncertain: false);

            // With neither a capture nor a local recovery no request is written, and the splash is
            // reloaded all the same.
            if (accounts?.Session is { } session && (captured is not null || CloudAccountService.IsLocalRecovery))
                WriteLoginRequest(session, captured, CloudAccountService.IsLocalRecovery);

            StartSequence(ReloadSplash());
        }
        catch
        {
            loginRequest = null;
            files.Retain();
            throw;
        }
    }

    public void RestartWhenPossible() => StartSequence(RetryRestart());

    IEnumerator<Wait> RetryRestart()
    {
        isLoading = true;
        while (!TryRestart())
        {
            ShowWorking();
            loadingOverlay!.ExplainDelay();
            for (var end = Time.Real + RetrySeconds; Time.Real < end;)
                yield return Wait.NextFrame;
        }
    }

    /// <summary>
    /// Only storage errors count as a reason to wait and try again; others leave the sequence.
    /// </summary>
    bool TryRestart()
    {
        try
        {
            RequireRestart();
            return true;
        }
        catch (Exception error) when (IsStorageError(error))
        {
            LogDeferral($"The game can't restart yet: {error.GetType().Name}");
            return false;
        }
    }

    void StopTime()
    {
        // A second stop must not remember the first one's zero.
        if (Time.Scale > 0)
            previousTimeScale = Time.Scale;

        Time.Scale = 0;
        ShowWorking();
    }

    /// <summary>
    /// Startup compares both values with the file it reads, so a request that was changed or
    /// replaced in between isn't taken for this one. If the write throws, loginRequest keeps its
    /// old value.
    /// </summary>
    void WriteLoginRequest(AccountSession session, ProgressSnapshot? local, bool isRecovery) =>
        loginRequest = (session.UserId, files.Write(new() { TargetUid = session.UserId, Local = local, Recovery = isRecovery, ExplicitLogin = true }));

    /// <summary>Takes some hundred milliseconds, in which the overlay stands still.</summary>
    static async Task<ProgressSnapshot> CaptureNow(AccountSession session, Func<AccountSession, bool> isCurrent, bool recoveredAfterMissing = false)
    {
        var catalog = await Runtime.Current.Host.Work(static () => CloudBackupRuntime.Catalog);
        var diagnostics = new CloudCaptureDiagnostics();
        try
        {
            return new CloudBackupCapture(catalog).Capture(session, isCurrent, diagnostics, recoveredAfterMissing);
        }
        catch (Exception error)
        {
            diagnostics.Report(error);
            throw;
        }
    }

    IEnumerator<Wait> ReloadSplash()
    {
        yield return Wait.NextFrame;
        // C# allows no yield inside a catch, so the error is kept and dealt with below.
        Exception? failure = null;
        try
        {
            // This comes before the scene change, so that on failure the running game is still
            // there to go back to.
            BeginFeatureRestore();
        }
        catch (Exception error)
        {
            failure = error;
        }

        if (failure is not null)
        {
            yield return Wait.Until(() => accounts is not { IsBusy: true });
            GiveUpRestart(failure);
            yield break;
        }

        Time.Scale = previousTimeScale;
        InGameElementStage.CancelPendingDDASetup();
        Scenes.Load(SplashSceneIndex);
    }

    void GiveUpRestart(Exception error)
    {
        // Read first, because ResumeLocalProgress clears loginRequest.
        var wasLogin = loginRequest is not null;
        try
        {
            files.Retain();
        }
        catch (Exception failure) when (IsStorageError(failure))
        {
            LogDeferral("Restore request retained in place after local write failure.");
        }

        // The change of account ends here, or the player couldn't sign in again in this run.
        accounts?.CancelRestoreOnStartup();
        ResumeLocalProgress();
        LogDeferral($"Restore deferred; pending local progress will retry. Error={error.GetType().Name}");
        if (!wasLogin)
            return;

        PutOff();
        SaveSyncAnalytics.CloudRestore(null, SaveSyncError.FromException(error));
    }

    /// <summary>Lets the features write what they hold back, and stops them from writing anything later.</summary>
    void BeginFeatureRestore()
    {
        // StopGameplay calls this again in the splash; the boundary opened before the reload stays
        // in force until FinishBoundary clears the id.
        if (boundaryId is not null)
            return;

        // A missing controller yields null, not false, and so passes as having nothing to write.
        if (DrillOfferController.Instance?.FlushPendingProgressSave() == false)
            throw new IOException("Pending Drill progress could not be committed before restore.");

        var id = $"{Guid.NewGuid():N}";
        CloudRestoreBoundary.Begin(id);
        // Set last, so a Begin that throws leaves no id behind and a later call starts over.
        boundaryId = id;
    }

    /// <summary>The save was repaired and the cloud has no copy: the repaired progress becomes the account's.</summary>
    async void CaptureMissingRecovery(CloudAccountService accounts)
    {
        // Cleared before anything else, or EachFrame would start a second capture while this one
        // waits.
        var userId = missingRecoveryUser;
        missingRecoveryUser = null;
        if (accounts.Session is not { } session || session.UserId != userId || !accounts.BeginRecoveredCaptureAfterMissing(session))
        {
            SaveSyncAnalytics.CloudRestore(null, "SessionChanged");
            return;
        }

        isLoading = true;
        StopTime();
        try
        {
            await PausePurchases(CancellationToken.None);
            var snapshot = await CaptureNow(
                session, static session => CloudAccountService.CanCaptureRecoveredProgressAfterMissing(session.UserId), recoveredAfterMissing: true);
            accounts.FinishRecoveredCaptureAfterMissing(snapshot);
            WriteLoginRequest(session, snapshot, isRecovery: true);
            SaveLoadController.Instance!.PauseCloudWrites(true);
            StartSequence(ReloadSplash());
        }
        catch (Exception error)
        {
            // Nobody can await an async void method, so failures are handled here. Those of
            // ReloadSplash, once it runs as a sequence, go to GiveUpRestart instead.
            accounts.CancelRecoveredCapture();
            LogDeferral($"Recovered local progress remains isolated: {error.GetType().Name}");
            ResumeLocalProgress();
            PutOff();
            SaveSyncAnalytics.CloudRestore(null, SaveSyncError.FromException(error));
        }
    }
}
