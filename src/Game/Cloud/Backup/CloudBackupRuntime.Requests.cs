namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>What makes a capture due: every few levels, each purchase, and one that an earlier run didn't get to.</summary>
public sealed partial class CloudBackupRuntime
{
    const string LevelDetail = "Level";
    const string PurchaseDetail = "IAP";

    /// <summary>Grants that have asked for a capture already.</summary>
    readonly HashSet<string> countedPurchases = [];

    WantedCapture wanted = new();
    CaptureCadence? cadence;

    /// <summary>The account and the save that the cadence was loaded for.</summary>
    AccountSession? cadenceOwner;

    GameData? cadenceRoot;
    int lastCompletedStage = -1;

    /// <summary>Delays a wanted capture until a second after the latest change, and makes it due then.</summary>
    public static void RequestLiveOpsBackup()
    {
        if (instance is { wanted.IsRequested: true } runtime)
            (runtime.nextTick, runtime.quietSince) = (0, null);
    }

    /// <summary>Like <see cref="RequestLiveOpsBackup"/>, for a purchase that was granted before.</summary>
    public static void RequestPurchaseBackup() => RequestLiveOpsBackup();

    /// <summary>Backs up a delivered purchase, once for each delivery.</summary>
    public static void RequestPurchaseBackup(GameData? root, string? deliveryId)
    {
        if (!string.IsNullOrWhiteSpace(deliveryId) && root is not null && root == GlobalVariables.GameData
            && FindBound() is { } runtime && runtime.countedPurchases.Add(deliveryId))
            runtime.Want(PurchaseDetail);
    }

    /// <summary>
    /// Backs up an opened card pack. Who has bought something has the album in the cloud, and also packs that wait, which another device must not
    /// open, too.
    /// </summary>
    public static void RequestPackBackup()
    {
        if (GlobalVariables.GameData is { Player.IAP_Count: > 0 } && FindBound() is { } runtime)
            runtime.Want(detail: null);
        else
            RequestLiveOpsBackup();
    }

    /// <summary>The runtime with the account's count; null if the save can't be backed up for the account now.</summary>
    static CloudBackupRuntime? FindBound()
    {
        if (!CloudRollout.SaveEnabled || instance is not { isSuspended: false } runtime || !SaveLoadController.IsGameDataReady
            || runtime.accounts is not { IsBusy: false, Session: { } session } || !runtime.Owns(session))
            return null;

        runtime.BindCadence(session);
        return runtime;
    }

    /// <param name="detail">Null for a backup that isn't reported.</param>
    void Want(string? detail)
    {
        cadence!.Want(detail, cadence.CompletedLevels, cadenceOwner!.UserId);
        wanted.Request(cadence.Detail);
        (nextTick, quietSince) = (0, null);
    }

    void OnLevelUp(object? parameter)
    {
        var isCounted = parameter is LevelUpEParams { IsRealCheckPoint: true } && CloudRollout.SaveEnabled && !isPaused && !isSuspended && !accounts.IsBusy
            && SaveLoadController.IsGameDataReady
            && GameStateManager.Instance?.GetCurrentGameState() is GameStates.PLAYING or GameStates.LEVEL_COMPLETE
            && Owns(accounts.Session);
        if (!isCounted)
            return;

        var session = accounts.Session!;
        BindCadence(session);
        var stage = ((LevelUpEParams)parameter!).CompletedRealCheckPointStage;
        if (stage <= lastCompletedStage)
            return;

        lastCompletedStage = stage;
        if (cadence!.CompletedLevels < levelsPerCapture - 1)
        {
            cadence.CountLevel(session.UserId);
            return;
        }

        cadence.Want(LevelDetail, completedLevels: 0, session.UserId);
        wanted.Request(cadence.Detail);
        quietSince = null;
    }

    /// <summary>Loads the account's count. If the save was replaced meanwhile, what was wanted before is void.</summary>
    void BindCadence(AccountSession session)
    {
        var root = GlobalVariables.GameData;
        var isSameOwner = cadenceOwner?.Matches(session.UserId, session.OperationEpoch) == true;
        if (isSameOwner && cadenceRoot == root && cadence is not null)
            return;

        var isReplaced = isSameOwner && cadenceRoot is not null && cadenceRoot != root;
        (cadenceOwner, cadenceRoot, cadence) = (session, root, CaptureCadence.Load(session.UserId, levelsPerCapture));
        (wanted, lastCompletedStage) = (new(), -1);
        countedPurchases.Clear();
        if (isReplaced)
            (isSyncRequested, quietSince, nextReconcile, reconcileFailures) = (false, null, 0, 0);
        else if (cadence.CaptureId is not null)
            wanted.Request(cadence.Detail);
    }

    /// <summary>A capture that is due, and how the last ones went.</summary>
    sealed class WantedCapture
    {
        const int MaxRetries = 3;
        const double FirstWaitSeconds = 5;

        int failures;
        double? nextRetry;

        public bool IsRequested { get; private set; }

        /// <summary>The last one failed.</summary>
        public bool HasFailed { get; set; }

        /// <summary>Why it is wanted, for the reports.</summary>
        public string? Detail { get; private set; }

        public bool HasNeverFailed => failures == 0;

        public void Request(string? detail)
        {
            Detail = CloudBackup.MergeDetail(Detail, detail);
            (IsRequested, failures, nextRetry) = (true, 0, null);
        }

        /// <summary>Begins the capture. Returns why it was wanted.</summary>
        public string? Take()
        {
            var detail = Detail;
            (IsRequested, Detail) = (false, null);
            return detail;
        }

        public void Succeed() => (HasFailed, failures, nextRetry) = (false, 0, null);

        /// <summary>Plans the next attempt. After the last one, it waits for the next request.</summary>
        public void Fail(string? detail, Exception error)
        {
            HasFailed = true;
            Detail = CloudBackup.MergeDetail(detail, Detail);
            if (IsRequested)
                return;

            nextRetry = null;
            if (++failures == MaxRetries + 1 && Detail is not null)
                SaveSyncAnalytics.CloudBackup(Detail, SaveSyncError.FromException(error));
        }

        public void RetryWhenDue(double now)
        {
            if (IsRequested || failures is 0 or > MaxRetries)
                return;

            nextRetry ??= now + FirstWaitSeconds * (1 << failures - 1);
            IsRequested = now >= nextRetry;
        }
    }
}
