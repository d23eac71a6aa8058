namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// Starts and ends the cycles, as the clock, the calendar and the player's level say. Each step changes the record and saves it once. If that
/// save is lost, <see cref="RefreshCycleState"/> takes the step again: it runs at the start and every second.
/// </summary>
public sealed partial class GoldRushCycles(DrillOfferController offer, GoldRushRecord record)
{
    const int LastChanceSeconds = 60;

    static bool IsInLevelStateForLastChance => GameStateManager.Instance?.GetCurrentGameState()
        is GameStates.PLAYING or GameStates.LEVEL_COMPLETE or GameStates.LEVEL_FAIL or GameStates.TUTORIAL or GameStates.CHALLENGE_MODE;

    /// <summary>When the real stage is high enough, once per player.</summary>
    public bool TryUnlockAndStartCycle(int checkPointRealStage, bool openedByLevelUp)
    {
        if (!offer.IsFeatureEnabled || record.Data is not { HasUnlocked: false } || !offer.MeetsUnlockLevel(checkPointRealStage))
            return false;

        record.Data.HasUnlocked = true;
        if (FindWindowToStart() is { } window)
            StartCycle(GoldRushTiers.ResolveTierForNextCycle(record.Data), window, openedByLevelUp);

        record.Save();
        offer.RaiseStateChanged();
        offer.RaiseProgressChanged();
        if (offer.IsCycleActive)
            offer.Turns.TryQueueMainMenuOffer();

        return true;
    }

    /// <summary>Brings the saved cycle in line with the clock, the calendar and the configuration. The order matters.</summary>
    public void RefreshCycleState(bool forceRaise, bool isTimerTick)
    {
        var isChanged = TryUnlockAndStartCycle(GetSetPlayerDataValues.GetCheckPointRealStage(), openedByLevelUp: false);
        isChanged |= offer.Track.TryNormalizeTier();
        isChanged |= offer.Track.TryReconcileActiveCycleMilestoneModel();
        isChanged |= TryUpdateHolidayPauseState();
        isChanged |= TryCorrectEnd();
        isChanged |= TryStartDeferredLastChanceWindowOnMainMenu();
        isChanged |= TryEndCycleAfterAllRewardsCollected(allowWhenMainPopupIsOpen: false);
        if (offer.IsCycleExpired)
        {
            EndCycleByExpiration();
            isChanged = true;
        }

        isChanged |= TryEnterScheduledCycle();
        if (isChanged || forceRaise)
        {
            offer.RaiseStateChanged();
            offer.RaiseProgressChanged();
        }

        if (isChanged || forceRaise || isTimerTick)
            offer.RaiseTimerChanged();
    }

    public static DrillOfferWindow? FindWindowToStart() => DrillOfferWindow.FindCurrent() is { HasTimeToStart: true } window ? window : null;

    /// <summary>Begins a cycle with nothing won, bought or shown. The caller saves.</summary>
    public void StartCycle(DrillOfferTier tier, DrillOfferWindow window, bool openedByLevelUp)
    {
        offer.ResetCyclePresentation();
        record.Data = TakePlayersValues(new()
        {
            NmmEncounterCount = openedByLevelUp ? record.Data!.NmmEncounterCount : 0,
            IsCycleActive = true,
            ActiveOfferId = GoldRushOfferId.Unshown,
            LastTriggerSource = "",
            CycleStartUtcTicks = window.StartUtc.Ticks,
            MilestoneClaimCycleStartUtcTicks = window.StartUtc.Ticks,
            CycleEndUtcTicks = window.EndUtc.Ticks,
        });
        offer.Track.SetTierForCycle(tier);
    }

    /// <summary>
    /// Ends a cycle whose time is over. In a level this waits for the player's return, who then gets a last chance, unless the next cycle
    /// has begun. With no full milestone there is nothing to buy or to claim.
    /// </summary>
    public void EndCycleByExpiration()
    {
        var save = record.Data!;
        if (save is { LastChanceWindowActive: false, PendingLastChanceStartOnMainMenu: false })
        {
            TryKeepCycle();
            if (IsInLevelStateForLastChance && offer.Track.FirstUnpaidMilestone >= 0 && (save.WasPurchasedInCycle || !HasNextCycleBegun))
            {
                save.PendingLastChanceStartOnMainMenu = true;
                record.Save();
                return;
            }
        }

        if (TryStartDeferredLastChanceWindowOnMainMenu() || save.PendingLastChanceStartOnMainMenu)
            return;

        DrillOfferEventController.SendExpired(offer);
        CountCycleWithoutPurchase();
        offer.ResetCyclePresentation();
        save.PendingExpiredClaimRecovery = save.WasPurchasedInCycle && offer.Track.FirstUnpaidMilestone >= 0;
        (save.IsCycleActive, save.PremiumUnlocked) = (false, false);
        save.PendingMilestoneForceAutoOpen = save.PendingPremiumUnlockAutoOpen = save.PendingNmmPurchaseContext = false;
        save.HolidayPauseStartUtcTicks = 0;
        save.CycleEndUtcTicks = EndWithoutLastChance(save);
        (save.ActiveOfferId, save.LastTriggerSource) = ("", "");
        save.ClearLastChance();
        if (save.PendingExpiredClaimRecovery)
            save.HasPendingMilestoneNotification = false;
        else
            save.ClearTierSnapshot();

        record.Save();
        if (DrillOfferController.IsMainPopupCurrentlyOpen)
            offer.TryPlayPendingExpiredClaimRecoveryShowcase(DrillOfferMainPopupController.Instance!);
        else
            offer.Turns.TryQueuePendingExpiredClaimRecoveryAction();
    }

    /// <summary>A bought cycle is over once every milestone is paid. The next one begins with the next window.</summary>
    public bool TryEndCycleAfterAllRewardsCollected(bool allowWhenMainPopupIsOpen)
    {
        if (record.Data is not { PendingMilestoneClaim: null, IsCycleActive: true, PremiumUnlocked: true } save || !offer.Track.AreAllMilestonesClaimed
            || (DrillOfferController.IsMainPopupCurrentlyOpen && !allowWhenMainPopupIsOpen))
            return false;

        offer.Turns.Cancel();
        CountCycleWithoutPurchase();
        offer.ResetCyclePresentation();
        record.Data = TakePlayersValues(new()
        {
            WasPurchasedInCycle = save.WasPurchasedInCycle,
            CurrentTierIndex = save.CurrentTierIndex,
            TierModelVersion = GoldRushTiers.ModelVersion,
            CycleStartUtcTicks = save.CycleStartUtcTicks,
            MilestoneClaimCycleStartUtcTicks = save.MilestoneClaimCycleStartUtcTicks,
            CycleEndUtcTicks = EndWithoutLastChance(save),
            ActiveOfferId = "",
            LastTriggerSource = "",
            ActiveTierSegmentName = "",
        });
        if (record.Data.Run is { } run)
            runs.Finish(run);

        TryFlushRuns();
        record.Save();
        return true;
    }

    /// <summary>Everything is paid: the ended cycle leaves nothing behind. A pending claim still needs its values. The caller saves.</summary>
    public void ClearExpiredClaimRecovery()
    {
        var save = record.Data!;
        if (save.PendingMilestoneClaim is not null)
            return;

        save.PendingExpiredClaimRecovery = save.HasPendingMilestoneNotification = false;
        (save.Progress, save.LastSeenProgress, save.ClaimedMilestonesMask) = (0, 0, 0);
        save.ClearLevelCompleteShowcase();
        save.ClearTierSnapshot();
    }

    /// <summary>The player is back from the level in which the cycle ended.</summary>
    public bool TryStartDeferredLastChanceWindowOnMainMenu()
    {
        if (record.Data is not { IsCycleActive: true, PendingLastChanceStartOnMainMenu: true, LastChanceWindowActive: false } save || !GameStateManager.IsAtHome)
            return false;

        save.PendingLastChanceStartOnMainMenu = false;
        save.LastChanceWindowActive = save.LastChancePopupPending = true;
        save.LastChanceWindowEndUtcTicks = save.CycleEndUtcTicks = Time.UtcNow.AddSeconds(LastChanceSeconds).Ticks;
        record.Save();
        return true;
    }

    /// <summary>The cycle's end moves by the length of the pause.</summary>
    bool TryUpdateHolidayPauseState()
    {
        if (record.Data is not { IsCycleActive: true } save || offer.IsHolidayOverrideActive == save.HolidayPauseStartUtcTicks > 0)
            return false;

        if (offer.IsHolidayOverrideActive)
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

        record.Save();
        return true;
    }

    void CountCycleWithoutPurchase() =>
        record.Data!.ConsecutiveCyclesWithoutPurchase = record.Data.WasPurchasedInCycle ? 0 : record.Data.ConsecutiveCyclesWithoutPurchase + 1;
}
