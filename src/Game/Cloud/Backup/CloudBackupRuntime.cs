namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>
/// Keeps the progress of a signed-in player backed up while the game runs. Captures and uploads wait for a quiet moment on the home page.
/// Without cloud save, or without a linked account, it does nothing.
/// </summary>
public sealed partial class CloudBackupRuntime : Component
{
    static CloudBackupRuntime? instance;
    static FrozenContent? frozen;
    static int levelsPerCapture = RemoteConfigData.DefaultCloudSaveEveryLevels;

    CloudAccountService accounts = null!;

    /// <summary>Null while nobody is signed in who owns the progress.</summary>
    Upload? current;

    GameEventManager? bus;

    /// <summary>The program is minimised or ends.</summary>
    bool isPaused;

    /// <summary>A restore or a deletion has stopped all backups.</summary>
    bool isSuspended;

    /// <summary>What the player is told. Levels that wait for the next capture are pending.</summary>
    public static CloudSaveState State =>
        CaptureState == CloudSaveState.Saved && instance is { cadence.CompletedLevels: > 0 } ? CloudSaveState.Pending : CaptureState;

    /// <summary>What became of the captures that were due.</summary>
    public static CloudSaveState CaptureState => CloudRollout.SaveEnabled && instance is { } runtime ? runtime.CurrentState : CloudSaveState.Unlinked;

    /// <summary>When the cloud took the last copy; null if it never did.</summary>
    public static DateTime? LastSavedAtUtc => CloudRollout.SaveEnabled && instance is { isSuspended: false, current: { } upload } runtime
        && runtime.Owns(upload.Session) ? upload.Backup.LastSavedAtUtc : null;

    /// <summary>The content that this run's captures and restores refer to. The first call takes some time.</summary>
    /// <exception cref="InvalidOperationException">The splash hasn't got that far, or the configuration is incomplete.</exception>
    public static BackupCatalog Catalog =>
        BackupJournal.Copy(frozen?.Catalog ?? throw new InvalidOperationException("Cloud content is not frozen."));

    CloudSaveState CurrentState
    {
        get
        {
            if (wanted.HasFailed && current?.Backup.State != CloudSaveState.Conflict)
                return CloudSaveState.Error;

            if (current is not { Backup: { } backup })
                return CloudSaveState.Unlinked;

            if (backup.State != CloudSaveState.Saved || !SaveLoadController.IsGameDataReady)
                return backup.State;

            var isUpToDate = !wanted.IsRequested && !isCapturing && cadence?.CaptureId is null && !backup.ImportUploadPending
                && SaveLoadController.Instance!.CloudPrioritySequence == prioritySeen;
            return isUpToDate ? CloudSaveState.Saved : CloudSaveState.Pending;
        }
    }

    /// <summary>Begins the backups. Called once the cloud services can be used; later calls do nothing.</summary>
    public static void CloudReady(CloudAccountService accounts)
    {
        if (instance is null)
            new SceneObject("Cloud Backup").Add<CloudBackupRuntime>(runtime => runtime.accounts = accounts);
    }

    /// <summary>Fixes which data a backup holds and how often it is made. Called once in each splash, when the configuration is known.</summary>
    public static void FreezeCatalog()
    {
        levelsPerCapture = GlobalVariables.RemoteConfigRecord is { CloudSaveEveryLevels: >= 1 and var levels } ? levels : RemoteConfigData.DefaultCloudSaveEveryLevels;
        frozen = null;
        try
        {
            frozen = new();
            instance?.wanted.HasFailed = false;
        }
        catch (InvalidDataException error)
        {
            instance?.wanted.HasFailed = true;
            Report(error, CloudCaptureStage.CatalogFreeze);
        }

        instance?.current?.Capture = null;
    }

    /// <summary>Stops all backups until <see cref="ResumeAfterRestore"/>. What is on the disk stays.</summary>
    public static void SuspendForRestore()
    {
        if (instance is not { } runtime)
            return;

        runtime.isSuspended = true;
        runtime.EndSession();
    }

    public static void ResumeAfterRestore()
    {
        if (instance is not { } runtime)
            return;

        (runtime.isSuspended, runtime.wanted.HasFailed, runtime.nextTick, runtime.quietSince) = (false, false, 0, null);
    }

    protected override void WhenCreated()
    {
        Object.Survive();
        instance = this;
    }

    protected override void WhenActive() => BindBus();

    protected override void WhenSceneLoaded(Scene scene) => BindBus();

    protected override void LateInFrame()
    {
        if (SaveLoadController.IsGameDataReady)
            Tick(Time.Real);
    }

    protected override void WhenPaused(bool paused) => (isPaused, quietSince, nextTick) = (paused, null, paused ? nextTick : 0);

    protected override void WhenQuitting()
    {
        isPaused = true;
        current?.Backup.Suspend();
    }

    protected override void WhenInactive()
    {
        bus?.UnSubscribe(EventTypes.LEVEL_UP, OnLevelUp);
        bus = null;
    }

    protected override void WhenDestroyed()
    {
        current?.Backup.Suspend();
        if (instance == this)
            instance = null;
    }

    static void Report(Exception error, CloudCaptureStage stage) => new CloudCaptureDiagnostics { Stage = stage }.Report(error);

    /// <summary>Each scene has a bus of its own.</summary>
    void BindBus()
    {
        if (bus == GameEventManager.Instance)
            return;

        bus?.UnSubscribe(EventTypes.LEVEL_UP, OnLevelUp);
        bus = GameEventManager.Instance;
        bus?.Subscribe(EventTypes.LEVEL_UP, OnLevelUp);
    }

    bool Owns(AccountSession? session) => session is { IsLinked: true } && accounts.OwnsLocalProgress(session);

    void EndSession()
    {
        current?.Backup.Suspend();
        (current, cadence, cadenceOwner, cadenceRoot) = (null, null, null, null);
        (wanted, isSyncRequested, quietSince) = (new(), false, null);
        countedPurchases.Clear();
        lastCompletedStage = -1;
    }

    /// <summary>The upload of one account session.</summary>
    sealed class Upload(AccountSession session, CloudBackup backup)
    {
        public AccountSession Session => session;

        public CloudBackup Backup => backup;

        /// <summary>Null until the content is put together.</summary>
        public CloudBackupCapture? Capture { get; set; }
    }
}
