using Quenmarsh.Vellacor.Endless.CloudSave;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// Replaces the progress on this device. That happens only in the splash, while no game is loaded: whoever wants a restore during play
/// writes a request and goes back there.
/// </summary>
public sealed partial class CloudRestoreRuntime : Component, IAccountProgressBoundary, IAccountStartupBoundary
{
    const string Deferred = "CloudAccount_RestoreDeferred";
    const double RetrySeconds = 1;

    /// <summary>The features need a moment on the home page before they can be captured.</summary>
    const double QuietSeconds = 1;

    static readonly TimeSpan drainLimit = TimeSpan.FromSeconds(15);
    static CloudRestoreRuntime? instance;

    RestoreRequestFiles files = null!;
    CloudAccountService? accounts;
    CloudLoadingOverlay? loadingOverlay;

    /// <summary>A message for the account page, to be shown once.</summary>
    string? recoveryMessage;

    /// <summary>What the home page says once about the last restore.</summary>
    string? homeMessage;

    /// <summary>The last restore has failed, so the account's progress is still to come.</summary>
    bool isDeferred;

    /// <summary>The progress as it was when the game was stopped for a change of account.</summary>
    ProgressSnapshot? captured;

    /// <summary>The request that this run of the program has written. A later run doesn't know them.</summary>
    (string UserId, string Hash)? loginRequest;

    AccountSession? startupSession;
    string? startupId;

    /// <summary>The game is stopped, and the restore of this start may write.</summary>
    volatile bool isStartupReady;

    (string UserId, string GenerationId)? restored;

    /// <summary>The open generation of <see cref="CloudRestoreBoundary"/>.</summary>
    string? boundaryId;

    /// <summary>A restore runs, or waits for the splash.</summary>
    bool isLoading;

    /// <summary>The user whose repaired progress has to be captured, as the cloud has no copy.</summary>
    string? missingRecoveryUser;

    /// <summary>Since when that capture could have begun; null while something happens.</summary>
    double? quietSince;

    float previousTimeScale = 1;

    public static bool IsBusy => instance is { } runtime && (runtime.isLoading || runtime.HasPurchasePause);

    public static bool BlocksGameplay => instance is { } runtime && (runtime.isLoading || (runtime.HasPurchasePause && !runtime.resumesPurchases));

    static string DataFolder => Runtime.Current.Host.DataFolder;

    static CloudRestoreRuntime Ensured => instance ?? new SceneObject("Cloud restore").Add<CloudRestoreRuntime>();

    /// <summary>Called once the cloud services can be used.</summary>
    public static void CloudReady()
    {
        var runtime = Ensured;
        if (runtime.accounts is not null)
            return;

        runtime.accounts = CloudAccountService.Initialize(runtime);
        CloudBackupRuntime.CloudReady(runtime.accounts);
    }

    /// <summary>The key of a message for the account page, once; null for none.</summary>
    public static string? ConsumeRecoveryMessage()
    {
        var message = instance?.recoveryMessage;
        instance?.recoveryMessage = null;
        return message;
    }

    /// <summary>A restore was put off: the player has to sign in again to get the account's progress.</summary>
    public static bool IsDeferred => instance is { isDeferred: true } && CloudBackupRuntime.CaptureState != CloudSaveState.Saved;

    /// <summary>Whether the home page has something to say about a restore.</summary>
    public static bool HasHomeMessage => instance?.homeMessage is not null;

    /// <summary>The key of that message, once.</summary>
    public static string? ConsumeHomeMessage()
    {
        var message = instance?.homeMessage;
        instance?.homeMessage = null;
        return message;
    }

    /// <summary>Restores at once after a local recovery. It never does: only a sign-in restores progress.</summary>
    public static bool RestartForLocalRecovery() => false;

    /// <summary>Runs the start-up restore. Without one it takes no frame.</summary>
    /// <param name="completed">Told whether the restore ran to its end.</param>
    public static IEnumerator<Wait> BeforeGameScene(Action<bool> completed)
    {
        var runtime = Ensured;
        while (true)
        {
            var startup = runtime.Startup();
            while (!startup.IsCompleted)
                yield return Wait.NextFrame;

            if (startup.IsFaulted)
                Log.Error("The start-up restore has failed", startup.Exception!.InnerException!);

            if (!startup.IsCompletedSuccessfully || startup.Result)
            {
                completed(startup.IsCompletedSuccessfully);
                yield break;
            }

            // The files are neither the old ones nor the new ones, so there is nothing that could be played.
            runtime.ShowWorking();
            runtime.loadingOverlay!.ExplainDelay();
            for (var end = Time.Real + RetrySeconds; Time.Real < end;)
                yield return Wait.NextFrame;
        }
    }

    public bool IsRestoredOnStartup(string userId, string generationId) => isStartupReady && restored == (userId, generationId);

    public bool IsStartupReady(string startupId, AccountSession session) =>
        isStartupReady && isPurchaseWorkPaused && startupId == this.startupId && startupSession is { } started
        && session?.Matches(started.UserId, started.OperationEpoch) == true && accounts?.IsCurrentSession(session) == true;

    protected override void WhenCreated()
    {
        Object.Survive();
        (instance, files) = (this, new(DataFolder));
    }

    protected override void EachFrame()
    {
        if (!SaveLoadController.IsGameDataReady)
            return;

        TryResumePurchases();
        if (missingRecoveryUser is null)
            return;

        var isQuiet = !IsBusy && accounts is { IsBusy: false } && GameStateManager.IsAtHome && !GiftBox.Common.GiveRewardPopup.IsShowing
            && DrillOfferController.Instance is not { IsInitializing: true };
        quietSince = isQuiet ? quietSince ?? Time.Real : null;
        if (Time.Real - quietSince >= QuietSeconds)
            CaptureMissingRecovery(accounts!);
    }

    protected override void WhenDestroyed()
    {
        CloseView();
        if (instance == this)
            instance = null;
    }

    static void LogDeferral(string message) => CustomLogger.Log(message, CustomLogger.Color.Yellow);

    static bool IsStorageError(Exception error) => error is IOException or UnauthorizedAccessException;

    void PutOff()
    {
        isDeferred = true;
        homeMessage = recoveryMessage ??= Deferred;
    }

    void ShowWorking()
    {
        if (!loadingOverlay.Exists())
            loadingOverlay = CloudLoadingOverlay.Create();
    }

    void CloseView()
    {
        if (loadingOverlay.Exists())
            loadingOverlay.Close();

        loadingOverlay = null;
    }
}
