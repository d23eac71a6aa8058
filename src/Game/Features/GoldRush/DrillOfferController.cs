using LiveOpCalendar;
using Quenmarsh.Vellacor.Endless.CloudSave;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// The gold rush: in each cycle every won level fills the milestones further, and the tier on offer, once bought, pays those that are full.
/// </summary>
public sealed partial class DrillOfferController : Component, IWonLevelRecord
{
    const float LoadDelaySeconds = 0.2f;
    const float TickSeconds = 1;

    DrillOfferSaveData? saveData;
    long restoreVersion;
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

    public bool IsInitializing { get; private set; }

    public bool HasLoadedSaveData => isInitialized && saveData is not null && CloudRestoreBoundary.CanUse(restoreVersion);

    public bool HasUnlocked => IsFeatureEnabled && saveData is { HasUnlocked: true };

    public bool HasStartedOrShownOffer =>
        saveData is { HasUnlocked: true } or { HasShownCycleOffer: true } or { IsCycleActive: true } or { PendingExpiredClaimRecovery: true };

    public bool IsCycleActive => IsFeatureEnabled && saveData is { IsCycleActive: true } && !IsCycleExpired;

    public bool IsCycleExpired =>
        saveData is { IsCycleActive: true, CycleEndUtcTicks: > 0, HolidayPauseStartUtcTicks: 0 } save && Time.UtcNow.Ticks >= save.CycleEndUtcTicks;

    /// <summary>The running cycle's tier is bought.</summary>
    public bool IsPremiumUnlocked => saveData is { PremiumUnlocked: true } && IsCycleActive;

    /// <summary>Also true while the rest of an ended cycle is being paid.</summary>
    public bool IsPremiumUnlockedForPopup => IsPremiumUnlocked || IsExpiredClaimRecoveryPresentationActive;

    /// <summary>True until the next cycle starts, too.</summary>
    public bool WasPurchasedInActiveCycle => saveData is { WasPurchasedInCycle: true };

    public bool HasPendingMilestoneNotification => IsFeatureEnabled && saveData is { HasPendingMilestoneNotification: true };

    public int Progress => Math.Clamp(saveData?.Progress ?? 0, 0, TotalLevelRequirement);

    /// <summary>The progress up to which the popup has filled its rows.</summary>
    public int LastSeenProgress => Math.Clamp(saveData?.LastSeenProgress ?? 0, 0, TotalLevelRequirement);

    public bool CanShowOffer =>
        HasUnlocked && IsCycleActive && !IsHolidayOverrideActive && IsOnCalendar && PassesInitialPresentationTimeGate;

    public bool CanShowMainEntry => CanShowOffer && !IsHomepageClutterLimitReached;

    /// <summary>A cycle that the player hasn't seen yet is no longer presented in its last hours.</summary>
    public bool PassesInitialPresentationTimeGate =>
        saveData is not { IsCycleActive: true, HasShownCycleOffer: false, LastChanceWindowActive: false, PendingExpiredClaimRecovery: false }
        || GetRemainingTime() > TimeSpan.FromHours(LateEntryCutoffHours);

    /// <summary>A calendar without the gold rush leaves it to its own schedule. What is bought stays, whatever the calendar says.</summary>
    bool IsOnCalendar =>
        ForceActiveForTesting
        || saveData is { PremiumUnlocked: true }
        || !LiveOpsCalendarBasicRegistry.DtoHasEntry(LiveOpKey.DrillOffer)
        || LiveOpsCalendarBasicRegistry.IsLiveOpActiveToday(LiveOpKey.DrillOffer);

    /// <summary>Zero when no cycle runs; it stands still during a holiday pause. A cycle that begins after now has its whole length left.</summary>
    public TimeSpan GetRemainingTime()
    {
        if (!IsCycleActive)
            return TimeSpan.Zero;

        var now = saveData!.HolidayPauseStartUtcTicks > 0 ? saveData.HolidayPauseStartUtcTicks : Time.UtcNow.Ticks;
        return TimeSpan.FromTicks(Math.Max(0, saveData.CycleEndUtcTicks - Math.Max(now, saveData.CycleStartUtcTicks)));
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
        ProcessProgressSave();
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

        RefreshCycleState(forceRaise: false, isTimerTick: true);
        RequestOwedReveal();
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
        if (saveData is null)
        {
            // Whatever is stored stays as it is, and the next start tries again.
            Enabled = false;
            return;
        }

        if (EnforceFeatureState())
        {
            TryUnlockAndStartCycle(GetSetPlayerDataValues.GetCheckPointRealStage(), openedByLevelUp: false);
            RefreshCycleState(forceRaise: true, isTimerTick: false);
            ClearStaleRewards();
            RequestHomeTurns();
        }

        isInitialized = true;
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

        if (isSwitchedOff || saveData is not { } save)
            return false;

        isSwitchedOff = true;
        CancelTurns();
        pendingDirectShopPurchaseContext = isPremiumUnlockOwed = isPremiumUnlockReady = false;
        if (IsMainPopupCurrentlyOpen)
            DrillOfferMainPopupController.Instance!.Object.SetActive(false);

        save.PendingPremiumUnlockAutoOpen = save.PendingNmmPurchaseContext = false;
        save.PendingMilestoneForceAutoOpen = save.HasPendingMilestoneNotification = false;
        ClearLastChance(save);
        ClearLevelCompleteShowcase();
        SaveData();
        RefreshEntryPoints();
        return false;
    }

    void RaiseStateChanged()
    {
        RefreshEntryPoints();
        StateChanged?.Invoke();
    }

    void RaiseProgressChanged() => ProgressChanged?.Invoke();

    /// <summary>Inside a grant, screens must wait: an error there would interrupt the purchase.</summary>
    void RaiseAllChanges()
    {
        raisesChangesNextFrame = GrantInProgress.Claim is not null;
        if (raisesChangesNextFrame)
            return;

        RaiseStateChanged();
        RaiseProgressChanged();
        TimerChanged?.Invoke();
    }

    static void RefreshEntryPoints()
    {
        TheCreated<HomePageDrillOfferUIController>()?.Refresh();
        TheCreated<ShopDrillOfferEntryController>()?.Refresh();
    }
}
