using LiveOpCalendar;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Unlocks the gold rush, and starts and ends its cycles.</summary>
partial class DrillOfferController
{
    /// <summary>A bought tier is kept when the player changes the time zone, which moves the window's start by less than this.</summary>
    static readonly TimeSpan widestZoneChange = TimeSpan.FromHours(27);

    /// <summary>When the real stage is high enough, once per player.</summary>
    bool TryUnlockAndStartCycle(int checkPointRealStage, bool openedByLevelUp)
    {
        if (!IsFeatureEnabled || saveData is not { HasUnlocked: false } || !MeetsUnlockLevel(checkPointRealStage))
            return false;

        saveData.HasUnlocked = true;
        if (FindWindowToStart() is { } window)
            StartCycle(ResolveTierForNextCycle(), window, openedByLevelUp);

        SaveData();
        RaiseStateChanged();
        RaiseProgressChanged();
        if (IsCycleActive)
            TryQueueMainMenuOffer();

        return true;
    }

    /// <summary>Brings the saved cycle in line with the clock, the calendar and the configuration. The order matters.</summary>
    void RefreshCycleState(bool forceRaise, bool isTimerTick)
    {
        var isChanged = TryUnlockAndStartCycle(GetSetPlayerDataValues.GetCheckPointRealStage(), openedByLevelUp: false);
        isChanged |= TryNormalizeTier();
        isChanged |= TryReconcileActiveCycleMilestoneModel();
        isChanged |= TryUpdateHolidayPauseState();
        isChanged |= TryReconcileActiveCycleWithScheduledWindow();
        isChanged |= TryStartDeferredLastChanceWindowOnMainMenu();
        isChanged |= TryEndCycleAfterAllRewardsCollected(allowWhenMainPopupIsOpen: false);
        if (IsCycleExpired)
        {
            EndCycleByExpiration();
            isChanged = true;
        }

        if (IsFeatureEnabled && saveData is { HasUnlocked: true, IsCycleActive: false, PendingExpiredClaimRecovery: false }
            && FindWindowToStart() is { } window && !HasRunIn(window))
        {
            StartCycle(ResolveTierForNextCycle(), window, openedByLevelUp: false);
            SaveData();
            isChanged = true;
        }

        if (isChanged || forceRaise)
        {
            RaiseStateChanged();
            RaiseProgressChanged();
        }

        if (isChanged || forceRaise || isTimerTick)
            TimerChanged?.Invoke();
    }

    /// <summary>Begins a cycle with nothing won, bought or shown. The caller saves.</summary>
    void StartCycle(DrillOfferTier tier, DrillOfferWindow window, bool openedByLevelUp)
    {
        ResetCyclePresentation();
        var old = saveData!;
        saveData = new DrillOfferSaveData
        {
            HasUnlocked = old.HasUnlocked,
            OfferSequenceCounter = old.OfferSequenceCounter,
            ConsecutiveCyclesWithoutPurchase = old.ConsecutiveCyclesWithoutPurchase,
            NmmEncounterCount = openedByLevelUp ? old.NmmEncounterCount : 0,
            PendingMilestoneClaim = old.PendingMilestoneClaim,
            IsCycleActive = true,
            ActiveOfferId = UnshownOfferId,
            LastTriggerSource = "",
            CycleStartUtcTicks = window.StartUtc.Ticks,
            MilestoneClaimCycleStartUtcTicks = window.StartUtc.Ticks,
            CycleEndUtcTicks = window.EndUtc.Ticks,
        };
        SetTierForCycle(tier);
    }

    /// <summary>Replaces a cycle that has outlived its window, or takes over the window's changed bounds.</summary>
    bool TryReconcileActiveCycleWithScheduledWindow()
    {
        if (saveData is not { IsCycleActive: true, PendingExpiredClaimRecovery: false, LastChanceWindowActive: false, PendingLastChanceStartOnMainMenu: false, HolidayPauseStartUtcTicks: 0 } save
            || DrillOfferWindow.FindCurrent() is not { } window || IsRecordedCycle(window) || window.EndUtc <= Time.UtcNow)
            return false;

        var isOlder = save.CycleStartUtcTicks > 0 && save.CycleStartUtcTicks < window.StartUtc.Ticks
            && (save.CycleEndUtcTicks <= window.StartUtc.Ticks || window.StartUtc.Ticks - save.CycleStartUtcTicks >= widestZoneChange.Ticks);
        if (!isOlder)
        {
            (save.CycleStartUtcTicks, save.CycleEndUtcTicks) = (window.StartUtc.Ticks, window.EndUtc.Ticks);
        }
        else if (save.WasPurchasedInCycle)
        {
            // The expiry that follows in the same refresh also sees to unpaid milestones.
            save.CycleEndUtcTicks = Time.UtcNow.Ticks;
        }
        else
        {
            DrillOfferEventController.SendExpired(this);
            StartCycle(ResolveTierForNextCycle(), window, openedByLevelUp: false);
            saveData!.ConsecutiveCyclesWithoutPurchase++;
        }

        SaveData();
        return true;
    }

    /// <summary>
    /// Ends a cycle whose time is over. In a level this waits for the player's return, who then gets a last chance. With no full milestone
    /// there is nothing to buy or to claim.
    /// </summary>
    void EndCycleByExpiration()
    {
        var save = saveData!;
        if (save is { LastChanceWindowActive: false, PendingLastChanceStartOnMainMenu: false } && IsInLevelStateForLastChance && FirstUnpaidMilestone >= 0)
        {
            save.PendingLastChanceStartOnMainMenu = true;
            SaveData();
            return;
        }

        if (TryStartDeferredLastChanceWindowOnMainMenu() || save.PendingLastChanceStartOnMainMenu)
            return;

        DrillOfferEventController.SendExpired(this);
        CountCycleWithoutPurchase();
        ResetCyclePresentation();
        save.PendingExpiredClaimRecovery = save.WasPurchasedInCycle && FirstUnpaidMilestone >= 0;
        (save.IsCycleActive, save.PremiumUnlocked) = (false, false);
        save.PendingMilestoneForceAutoOpen = save.PendingPremiumUnlockAutoOpen = save.PendingNmmPurchaseContext = false;
        save.HolidayPauseStartUtcTicks = 0;
        (save.ActiveOfferId, save.LastTriggerSource) = ("", "");
        ClearLastChance();
        if (save.PendingExpiredClaimRecovery)
            save.HasPendingMilestoneNotification = false;
        else
            ClearActiveCycleTierSnapshot();

        SaveData();
        TryQueuePendingExpiredClaimRecoveryAction();
    }

    /// <summary>A bought cycle is over once every milestone is paid. The next one begins with the next window.</summary>
    bool TryEndCycleAfterAllRewardsCollected(bool allowWhenMainPopupIsOpen)
    {
        if (saveData is not { PendingMilestoneClaim: null, IsCycleActive: true, PremiumUnlocked: true } save || !AreAllMilestonesClaimed
            || (IsMainPopupCurrentlyOpen && !allowWhenMainPopupIsOpen))
            return false;

        CancelTurns();
        CountCycleWithoutPurchase();
        ResetCyclePresentation();
        saveData = new DrillOfferSaveData
        {
            HasUnlocked = save.HasUnlocked,
            WasPurchasedInCycle = save.WasPurchasedInCycle,
            OfferSequenceCounter = save.OfferSequenceCounter,
            ConsecutiveCyclesWithoutPurchase = save.ConsecutiveCyclesWithoutPurchase,
            CurrentTierIndex = save.CurrentTierIndex,
            TierModelVersion = CurrentTierModelVersion,
            CycleStartUtcTicks = save.CycleStartUtcTicks,
            MilestoneClaimCycleStartUtcTicks = save.MilestoneClaimCycleStartUtcTicks,
            CycleEndUtcTicks = save.CycleEndUtcTicks,
            ActiveOfferId = "",
            LastTriggerSource = "",
            ActiveTierSegmentName = "",
        };
        SaveData();
        return true;
    }

    /// <summary>The cycle's end moves by the length of the pause.</summary>
    bool TryUpdateHolidayPauseState()
    {
        if (saveData is not { IsCycleActive: true } save || IsHolidayOverrideActive == save.HolidayPauseStartUtcTicks > 0)
            return false;

        if (IsHolidayOverrideActive)
        {
            save.HolidayPauseStartUtcTicks = Time.UtcNow.Ticks;
        }
        else
        {
            save.CycleEndUtcTicks += Math.Max(0, Time.UtcNow.Ticks - save.HolidayPauseStartUtcTicks);
            save.HolidayPauseStartUtcTicks = 0;
            if (save.LastChanceWindowActive)
                save.LastChanceWindowEndUtcTicks = save.CycleEndUtcTicks;
        }

        SaveData();
        return true;
    }

    /// <summary>Nothing new starts in a window's last hours.</summary>
    static DrillOfferWindow? FindWindowToStart() =>
        DrillOfferWindow.FindCurrent() is { } window && window.EndUtc - Time.UtcNow >= TimeSpan.FromHours(LateEntryCutoffHours) ? window : null;

    bool IsRecordedCycle(DrillOfferWindow window) =>
        saveData is { } save && (save.CycleStartUtcTicks, save.CycleEndUtcTicks) == (window.StartUtc.Ticks, window.EndUtc.Ticks);

    /// <summary>The last cycle belonged to this window, whose bounds a change of the time zone may have moved since.</summary>
    bool HasRunIn(DrillOfferWindow window) =>
        IsRecordedCycle(window)
        || (saveData is { } save && window.StartUtc.Ticks < save.CycleEndUtcTicks
            && Math.Abs(window.StartUtc.Ticks - save.CycleStartUtcTicks) < widestZoneChange.Ticks);

    void CountCycleWithoutPurchase() =>
        saveData!.ConsecutiveCyclesWithoutPurchase = saveData.WasPurchasedInCycle ? 0 : saveData.ConsecutiveCyclesWithoutPurchase + 1;
}
