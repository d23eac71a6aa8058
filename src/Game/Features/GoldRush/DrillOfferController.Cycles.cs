using LiveOpCalendar;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Unlocks the gold rush, and starts and ends its cycles.</summary>
partial class DrillOfferController
{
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
        isChanged |= TryCorrectEnd();
        isChanged |= TryStartDeferredLastChanceWindowOnMainMenu();
        isChanged |= TryEndCycleAfterAllRewardsCollected(allowWhenMainPopupIsOpen: false);
        if (IsCycleExpired)
        {
            EndCycleByExpiration();
            isChanged = true;
        }

        isChanged |= TryEnterScheduledCycle();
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
        saveData = TakePlayersValues(new()
        {
            NmmEncounterCount = openedByLevelUp ? saveData!.NmmEncounterCount : 0,
            IsCycleActive = true,
            ActiveOfferId = UnshownOfferId,
            LastTriggerSource = "",
            CycleStartUtcTicks = window.StartUtc.Ticks,
            MilestoneClaimCycleStartUtcTicks = window.StartUtc.Ticks,
            CycleEndUtcTicks = window.EndUtc.Ticks,
        });
        SetTierForCycle(tier);
    }

    /// <summary>
    /// Ends a cycle whose time is over. In a level this waits for the player's return, who then gets a last chance, unless the next cycle
    /// has begun. With no full milestone there is nothing to buy or to claim.
    /// </summary>
    void EndCycleByExpiration()
    {
        var save = saveData!;
        if (save is { LastChanceWindowActive: false, PendingLastChanceStartOnMainMenu: false })
        {
            TryKeepCycle();
            if (IsInLevelStateForLastChance && FirstUnpaidMilestone >= 0 && (save.WasPurchasedInCycle || !HasNextCycleBegun))
            {
                save.PendingLastChanceStartOnMainMenu = true;
                SaveData();
                return;
            }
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
        save.CycleEndUtcTicks = EndWithoutLastChance(save);
        (save.ActiveOfferId, save.LastTriggerSource) = ("", "");
        ClearLastChance(save);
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
        saveData = TakePlayersValues(new()
        {
            WasPurchasedInCycle = save.WasPurchasedInCycle,
            CurrentTierIndex = save.CurrentTierIndex,
            TierModelVersion = CurrentTierModelVersion,
            CycleStartUtcTicks = save.CycleStartUtcTicks,
            MilestoneClaimCycleStartUtcTicks = save.MilestoneClaimCycleStartUtcTicks,
            CycleEndUtcTicks = EndWithoutLastChance(save),
            ActiveOfferId = "",
            LastTriggerSource = "",
            ActiveTierSegmentName = "",
        });
        if (saveData.Run is { } run)
            runs.Finish(run);

        TryFlushRuns();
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

    static DrillOfferWindow? FindWindowToStart() => DrillOfferWindow.FindCurrent() is { HasTimeToStart: true } window ? window : null;

    void CountCycleWithoutPurchase() =>
        saveData!.ConsecutiveCyclesWithoutPurchase = saveData.WasPurchasedInCycle ? 0 : saveData.ConsecutiveCyclesWithoutPurchase + 1;
}
