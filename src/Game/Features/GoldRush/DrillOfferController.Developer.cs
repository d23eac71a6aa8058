namespace Quenmarsh.Vellacor.Endless;

/// <summary>Lets developers move the gold rush along without playing.</summary>
partial class DrillOfferController
{
    /// <summary>Makes the offer appear now, in a new cycle if none is running.</summary>
    public void ForceOfferDrillOfferFromDevelopmentSettings()
    {
        if (!CanUseSave)
            return;

        if (!isInitialized && SaveLoadController.IsGameDataReady)
            InitializeFromLoadedData();

        var obstacle = !isInitialized ? "Game data is not ready."
            : !IsFeatureEnabled ? "Drill Offer setup is inactive."
            : saveData is null ? "Drill Offer save data is missing."
            : IsHolidayOverrideActive ? "Holiday override is active."
            : null;
        if (obstacle is null)
        {
            RefreshCycleState(forceRaise: true, isTimerTick: false);
            if (saveData!.PendingLastChanceStartOnMainMenu && !TryStartDeferredLastChanceWindowOnMainMenu())
                obstacle = "Last-chance window is waiting for main menu.";
        }

        if (obstacle is not null)
        {
            DeveloperLog.Skipped($"Drill Offer force offer skipped. {obstacle}");
            return;
        }

        var isNew = PrepareForcedOffer(saveData!);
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

        if (tier == DrillOfferTier.LittleWhale && !IsLittleWhaleTierEnabled)
        {
            DeveloperLog.Skipped("The configuration has no little whale.");
            return;
        }

        SetTierForCycle(tier);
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

        saveData!.Progress = Math.Max(0, saveData.Progress + amount);
        ClearLevelCompleteShowcase();
        SettleChangedProgress();
    }

    /// <summary>As if the store had just delivered the tier on offer.</summary>
    public void BuyForFree()
    {
        if (TryHandlePremiumPurchase(GetCurrentTierProductType(), 0))
            OnIapSuccessContinue();
        else
            DeveloperLog.Skipped("The tier can't be bought now.");
    }

    /// <summary>Ends a bought cycle whose first milestones are full but not claimed.</summary>
    public void SimulateExpiredRecovery(int completedMilestones)
    {
        if (saveData is null)
            return;

        if (!IsCycleActive)
            StartForcedCycle();

        var save = saveData;
        save.HasUnlocked = save.HasShownCycleOffer = save.WasPurchasedInCycle = save.PendingExpiredClaimRecovery = true;
        save.Progress = save.LastSeenProgress = GetMilestoneTarget(Math.Clamp(completedMilestones, 1, MilestoneCount) - 1);
        save.IsCycleActive = save.PremiumUnlocked = save.HasPendingMilestoneNotification = save.PendingMilestoneForceAutoOpen = false;
        save.ClaimedMilestonesMask = 0;
        save.CycleEndUtcTicks = Time.UtcNow.AddMinutes(-1).Ticks;
        ClearLastChance(save);
        ClearLevelCompleteShowcase();
        CancelTurns();
        SaveData();
        RaiseAllChanges();
        TryQueuePendingExpiredClaimRecoveryAction();
    }

    public string Describe() => saveData is not { } save ? "No save"
        : $"{(IsCycleActive ? "Cycle runs" : save.PendingExpiredClaimRecovery ? "Cycle ended, gold owed" : "No cycle")}, {GetCurrentTier()}, "
            + $"{(WasPurchasedInActiveCycle ? "bought" : "not bought")}\n{Progress} of {TotalLevelRequirement} wins, offer {save.ActiveOfferId}, "
            + $"{GetRemainingTime():d\\.hh\\:mm\\:ss} left";

    /// <summary>Starts a cycle if none runs, and lets an unseen one appear even in its last hours.</summary>
    /// <returns>True if the player hasn't seen the cycle.</returns>
    bool PrepareForcedOffer(DrillOfferSaveData save)
    {
        if (save.PendingExpiredClaimRecovery)
            return false;

        if (!IsCycleActive)
            StartForcedCycle();

        save = saveData!;
        save.HasUnlocked = true;
        var isNew = save is { HasShownCycleOffer: false, LastChanceWindowActive: false };
        if (!PassesInitialPresentationTimeGate)
        {
            AssignOfferId(save);
            save.HasShownCycleOffer = true;
        }

        SaveData();
        RaiseAllChanges();
        return isNew;
    }

    void StartForcedCycle() => StartCycle(
        ResolveTierForNextCycle(), new(Time.UtcNow, Time.UtcNow.AddHours(Math.Max(1, Setup.drill_offer_duration_hours))), openedByLevelUp: false);

    void SettleChangedProgress()
    {
        saveData!.LastSeenProgress = Math.Min(saveData.LastSeenProgress, saveData.Progress);
        saveData.HasPendingMilestoneNotification = HasAnyClaimableMilestone;
        SaveData();
        RaiseAllChanges();
    }
}
