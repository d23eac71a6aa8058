using Quenmarsh.Vellacor.Endless.CloudSave;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// The gold rush: in each cycle every won level fills the milestones further, and the tier on offer, once bought, pays those that are full.
/// This class loads the record, follows the game, and tells the screens what changes. The parts below do the work.
/// </summary>
public sealed partial class DrillOfferController : Component, IWonLevelRecord
{
    const float LoadDelaySeconds = 0.2f;
    const float TickSeconds = 1;

    readonly GoldRushRecord record = new();

    float timerEventElapsed;
    bool isInitialized;
    bool isSwitchedOff;
    bool raisesChangesNextFrame;

    public static DrillOfferController? Instance => The<DrillOfferController>();

    /// <summary>The cycle, its tier or what may be done changed. The home button and the shop are up to date by then.</summary>
    public event Action? StateChanged;

    public event Action? ProgressChanged;

    /// <summary>Raised at least once a second.</summary>
    public event Action? TimerChanged;

    /// <summary>The tier and the milestones of the present cycle.</summary>
    public GoldRushTrack Track => field ??= new(this, record);

    /// <summary>Starts and ends the cycles.</summary>
    internal GoldRushCycles Cycles => field ??= new(this, record);

    /// <summary>Opens the payments once the store delivers a tier.</summary>
    public GoldRushDelivery Delivery => field ??= new(this, record);

    /// <summary>Shows a tier that was bought.</summary>
    public GoldRushReveal Reveal => field ??= new(this, record);

    /// <summary>Asks the home page to open the popup.</summary>
    public GoldRushTurns Turns { get; private set; } = null!;

    /// <summary>Pays the milestones.</summary>
    GoldRushPayments Payments => field ??= new(record, Track);

    public static void Install(Scene scene)
    {
        var offer = scene.Add<DrillOfferController>();
        offer.Turns = new(scene, offer, offer.record);
    }

    /// <summary>Called before a cloud backup. Throws if the record can't be written now; a gold rush that is off has nothing to write.</summary>
    public static void FlushCloudBackup()
    {
        if (Instance is not { Enabled: true } offer)
            return;

        var isReady = offer.isInitialized && !offer.Payments.IsCommittingMilestoneClaim && offer.record is { CanSave: true, Data: not null };
        if (!isReady || !offer.record.TryFlush())
            throw new IOException("Drill is not ready for a durable capture.");
    }

    protected override void WhenActive()
    {
        this.Listen<LevelUpEParams>(EventTypes.LEVEL_UP, OnLevelUp);
        this.Listen<GameStateChangedEParams>(EventTypes.GAME_STATE_CHANGED, OnGameStateChanged);
        this.Listen<MainMenuSubStateChangedEParams>(MainPageEventTypes.MainPage_SubStateChanged, OnMainPageSubStateChanged);
    }

    protected override void WhenStarted() => StartSequence(Initialize());

    protected override void WhenInactive() => FlushPendingProgressSave();

    protected override void WhenPaused(bool paused)
    {
        if (paused)
            FlushPendingProgressSave();
    }

    protected override void WhenQuitting()
    {
        CompletePendingExpiredClaimRecoveryOnQuit();
        FlushPendingProgressSave();
    }

    protected override void EachFrame()
    {
        record.Update();
        if (!isInitialized)
            return;

        if (raisesChangesNextFrame)
            RaiseAllChanges();

        timerEventElapsed += Time.UnscaledDelta;
        if (timerEventElapsed < TickSeconds)
            return;

        timerEventElapsed = 0;
        if (!EnforceFeatureState())
            return;

        Cycles.RefreshCycleState(forceRaise: false, isTimerTick: true);
        Turns.RequestOwedReveal();
    }

    IEnumerator<Wait> Initialize()
    {
        IsInitializing = true;
        try
        {
            do
            {
                yield return Wait.Until(static () => SaveLoadController.IsGameDataReady && CloudRestoreBoundary.IsReady);
                yield return Wait.Unscaled(LoadDelaySeconds);
            }
            while (!SaveLoadController.IsGameDataReady || !CloudRestoreBoundary.IsReady);

            if (!isInitialized)
                InitializeFromLoadedData();
        }
        finally
        {
            IsInitializing = false;
        }
    }

    void InitializeFromLoadedData()
    {
        LoadSaveData();
        if (record.Data is null)
        {
            // Whatever is stored stays as it is, and the next start tries again.
            Enabled = false;
            return;
        }

        if (EnforceFeatureState())
        {
            Cycles.TryUnlockAndStartCycle(GetSetPlayerDataValues.GetCheckPointRealStage(), openedByLevelUp: false);
            Cycles.RefreshCycleState(forceRaise: true, isTimerTick: false);
            ClearStaleRewards();
            Turns.RequestHomeTurns();
        }

        isInitialized = true;
    }

    /// <summary>Reads the record and finishes what it left open. Without a record the gold rush stays off for this run.</summary>
    void LoadSaveData()
    {
        if (!record.TryRead())
            return;

        var save = record.Data!;
        if (save.MilestoneClaimCycleStartUtcTicks == 0)
            save.MilestoneClaimCycleStartUtcTicks = save.CycleStartUtcTicks;

        if (!Payments.TryFinishInterruptedClaim(useSavedMilestones: true))
        {
            record.Data = null;
            return;
        }

        GoldRushRecordRepair.Repair(save);
        Reveal.Expect(save.PendingPremiumUnlockAutoOpen);
        if (save.PendingExpiredClaimRecovery && Track.FirstUnpaidMilestone < 0)
            Cycles.ClearExpiredClaimRecovery();

        record.FinishReading();
    }

    /// <summary>Earlier versions paid some rewards by themselves; nothing of that is left to do.</summary>
    void ClearStaleRewards()
    {
        if (record.Data is not { } save || save is { PendingPurchaseRewardAmount: 0, PendingLevelCompleteRewardAmount: 0 })
            return;

        (save.PendingPurchaseRewardAmount, save.PendingLevelCompleteRewardAmount) = (0, 0);
        record.Save();
    }

    /// <summary>Removes whatever the gold rush shows once it is switched off. The saved cycle stays.</summary>
    /// <returns>False if it is switched off.</returns>
    bool EnforceFeatureState()
    {
        if (IsFeatureEnabled)
        {
            isSwitchedOff = false;
            return true;
        }

        if (isSwitchedOff || record.Data is not { } save)
            return false;

        isSwitchedOff = true;
        Turns.Cancel();
        IsPendingShopDirectPurchaseContext = false;
        Reveal.Expect(false);
        if (IsMainPopupCurrentlyOpen)
            DrillOfferMainPopupController.Instance!.Object.SetActive(false);

        save.PendingPremiumUnlockAutoOpen = save.PendingNmmPurchaseContext = false;
        save.PendingMilestoneForceAutoOpen = save.HasPendingMilestoneNotification = false;
        save.ClearLastChance();
        save.ClearLevelCompleteShowcase();
        record.Save();
        RefreshEntryPoints();
        return false;
    }

    /// <summary>The level that unlocks the gold rush doesn't count.</summary>
    void OnLevelUp(LevelUpEParams step)
    {
        if (isInitialized && EnforceFeatureState() && step.IsRealCheckPoint)
            Cycles.TryUnlockAndStartCycle(step.CheckPointRealStage, openedByLevelUp: true);
    }

    void OnGameStateChanged(GameStateChangedEParams change)
    {
        if (!isInitialized)
            return;

        if (change.GameState != GameStates.MAIN_MENU)
        {
            Turns.HasLeftHome = true;
            if (change.GameState != GameStates.LEVEL_FAIL)
                ClearPendingNmmPurchaseContext();
        }
        else if (EnforceFeatureState())
        {
            Cycles.RefreshCycleState(forceRaise: false, isTimerTick: false);
            Turns.RequestHomeTurns();
        }
    }

    void OnMainPageSubStateChanged(MainMenuSubStateChangedEParams change)
    {
        if (!isInitialized)
            return;

        if (change.MainPageState != MainPageStates.MainMenu)
        {
            Turns.HasLeftHome = true;
        }
        else if (EnforceFeatureState())
        {
            Cycles.RefreshCycleState(forceRaise: false, isTimerTick: false);
            Turns.RequestHomeTurns();
        }
    }

    internal void RaiseStateChanged()
    {
        RefreshEntryPoints();
        StateChanged?.Invoke();
    }

    internal void RaiseProgressChanged() => ProgressChanged?.Invoke();

    internal void RaiseTimerChanged() => TimerChanged?.Invoke();

    /// <summary>Inside a grant, screens must wait: an error there would interrupt the purchase.</summary>
    internal void RaiseAllChanges()
    {
        raisesChangesNextFrame = GrantInProgress.Claim is not null;
        if (raisesChangesNextFrame)
            return;

        RaiseStateChanged();
        RaiseProgressChanged();
        RaiseTimerChanged();
    }

    static void RefreshEntryPoints()
    {
        TheCreated<HomePageDrillOfferUIController>()?.Refresh();
        TheCreated<ShopDrillOfferEntryController>()?.Refresh();
    }
}
