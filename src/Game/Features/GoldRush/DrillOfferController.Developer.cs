/*
 * Puts the gold rush into a wanted state by writing to the saved record, then saves and raises the
 * change events so that open views follow. Commands that find the state unsuitable mostly log a
 * skip and leave it alone. Starting a cycle can put a new save object into the record, so code
 * that goes on afterwards has to read record.Data again.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Lets developers move the gold rush along without playing.</summary>
partial class DrillOfferController
{
    /// <summary>Makes the offer appear now, in a new cycle if none is running.</summary>
    public void ForceOfferDrillOfferFromDevelopmentSettings()
    {
        if (!record.CanSave)
            return;

        if (!isInitialized && SaveLoadController.IsGameDataReady)
            InitializeFromLoadedData();

        // The first obstacle that applies is the one reported, so the order runs from missing game
        // data to the holiday; null means the offer may go on.
        var obstacle = !isInitialized ? "Game data is not ready."
            : !IsFeatureEnabled ? "Drill Offer setup is inactive."
            : record.Data is null ? "Drill Offer save data is missing."
            : IsHolidayOverrideActive ? "Holiday override is active."
            : null;
        if (obstacle is null)
        {
            // Settles an expired or paused cycle first, so that the forced offer builds on the
            // state the clock demands.
            Cycles.RefreshCycleState(forceRaise: true, isTimerTick: false);
            // A cycle that ran out during a level gets its last chance only at home; elsewhere the
            // start returns false and the offer has to wait.
            if (record.Data!.PendingLastChanceStartOnMainMenu && !Cycles.TryStartDeferredLastChanceWindowOnMainMenu())
                obstacle = "Last-chance window is waiting for main menu.";
        }

        if (obstacle is not null)
        {
            DeveloperLog.Skipped($"Drill Offer force offer skipped. {obstacle}");
            return;
        }

        // This saves before the popup check below, so a cycle started here stays even if the popup
        // can't open.
        var isNew = PrepareForcedOffer(record.Data!);
        if (!CanOpenMainPopup)
        {
            DeveloperLog.Skipped("Drill Offer force offer skipped. Current Drill Offer state cannot open the main popup.");
            return;
        }

        OpenMainPopup(fromNmm: false, playIntroScroll: isNew, DrillOfferOpenSource.Button);
        MainPageEventPipelineManager.Instance?.TryStartAsyncActionQueueIfPossible();
        DeveloperLog.Done("Drill Offer force offer opened from development settings.");
    }

    /// <summary>Moves the running cycle to another tier.</summary>
    public void SetTier(DrillOfferTier tier)
    {
        if (!IsCycleActive)
        {
            DeveloperLog.Skipped("No gold rush cycle is running.");
            return;
        }

        if (tier == DrillOfferTier.LittleWhale && !GoldRushTiers.IsLittleWhaleTierEnabled)
        {
            DeveloperLog.Skipped("The configuration has no little whale.");
            return;
        }

        Track.SetTierForCycle(tier);
        SettleChangedProgress();
    }

    /// <summary>A negative amount takes wins away; what was claimed stays claimed.</summary>
    public void ChangeWinCount(int amount)
    {
        if (!IsCycleActive)
        {
            DeveloperLog.Skipped("No gold rush cycle is running.");
            return;
        }

        if (amount > 0)
        {
            if (!TryIncreaseProgress(amount))
                DeveloperLog.Skipped($"All levels of the gold rush are won: {Progress}");

            return;
        }

        // Stops at zero: 5 wins and an amount of -8 leave 0. The mask of claimed milestones isn't
        // touched.
        record.Data!.Progress = Math.Max(0, record.Data.Progress + amount);
        record.Data.ClearLevelCompleteShowcase();
        SettleChangedProgress();
    }

    /// <summary>As if the store had just delivered the tier on offer.</summary>
    public void BuyForFree()
    {
        if (Delivery.TryHandlePremiumPurchase(GetCurrentTierProductType(), 0))
            Reveal.OnIapSuccessContinue();
        else
            DeveloperLog.Skipped("The tier can't be bought now.");
    }

    /// <summary>Ends a bought cycle whose first milestones are full but not claimed.</summary>
    public void SimulateExpiredRecovery(int completedMilestones)
    {
        if (record.Data is null)
            return;

        if (!IsCycleActive)
            StartForcedCycle();

        var save = record.Data;
        save.HasUnlocked = save.HasShownCycleOffer = save.WasPurchasedInCycle = save.PendingExpiredClaimRecovery = true;
        // Counts outside the range are clamped, so 0 acts as 1. A count of 3 becomes index 2, and
        // progress equal to that target fills the milestones up to it.
        save.Progress = save.LastSeenProgress = Track.GetMilestoneTarget(Math.Clamp(completedMilestones, 1, Track.MilestoneCount) - 1);
        save.IsCycleActive = save.PremiumUnlocked = save.HasPendingMilestoneNotification = save.PendingMilestoneForceAutoOpen = false;
        // Recovery looks for full milestones without a claimed bit, so old bits would hide what is
        // owed.
        save.ClaimedMilestonesMask = 0;
        save.CycleEndUtcTicks = Time.UtcNow.AddMinutes(-1).Ticks;
        save.ClearLastChance();
        save.ClearLevelCompleteShowcase();
        Turns.Cancel();
        record.Save();
        RaiseAllChanges();
        Turns.TryQueuePendingExpiredClaimRecoveryAction();
    }

    public string Describe() => record.Data is not { } save ? "No save"
        : $"{(IsCycleActive ? "Cycle runs" : save.PendingExpiredClaimRecovery ? "Cycle ended, gold owed" : "No cycle")}, {Track.GetCurrentTier()}, "
            + $"{(WasPurchasedInActiveCycle ? "bought" : "not bought")}\n{Progress} of {Track.TotalLevelRequirement} wins, offer {save.ActiveOfferId}, "
            + $"{GetRemainingTime():d\\.hh\\:mm\\:ss} left";

    /// <summary>Starts a cycle if none runs, and lets an unseen one appear even in its last hours.</summary>
    /// <returns>True if the player hasn't seen the cycle.</returns>
    bool PrepareForcedOffer(DrillOfferSaveData save)
    {
        // Gold from an ended cycle is still owed, and a new cycle would replace the values needed
        // to pay it.
        if (save.PendingExpiredClaimRecovery)
            return false;

        if (!IsCycleActive)
            StartForcedCycle();

        save = record.Data!;
        save.HasUnlocked = true;
        // Read before the offer is marked as shown below, or the intro scroll would never play for
        // a cycle marked here.
        var isNew = save is { HasShownCycleOffer: false, LastChanceWindowActive: false };
        if (!PassesInitialPresentationTimeGate)
        {
            GoldRushOfferId.Assign(save);
            save.HasShownCycleOffer = true;
        }

        record.Save();
        RaiseAllChanges();
        return isNew;
    }

    /// <summary>
    /// The window starts now instead of following the calendar, and lasts at least one hour even if
    /// the configured duration is 0.
    /// </summary>
    void StartForcedCycle() => Cycles.StartCycle(
        GoldRushTiers.ResolveTierForNextCycle(record.Data),
        new(Time.UtcNow, Time.UtcNow.AddHours(Math.Max(1, Setup.drill_offer_duration_hours))),
        openedByLevelUp: false);

    /// <summary>
    /// Keeps the seen progress from exceeding the real one: with 12 seen and 7 left it drops to 7,
    /// while added wins leave it unchanged. The notification is worked out again because a new tier
    /// or win count can change what is claimable.
    /// </summary>
    void SettleChangedProgress()
    {
        record.Data!.LastSeenProgress = Math.Min(record.Data.LastSeenProgress, record.Data.Progress);
        record.Data.HasPendingMilestoneNotification = Track.HasAnyClaimableMilestone;
        record.Save();
        RaiseAllChanges();
    }
}
