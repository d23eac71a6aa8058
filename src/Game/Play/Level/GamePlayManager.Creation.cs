namespace Quenmarsh.Vellacor.Endless;

/// <summary>Building the table of a level from its saved values.</summary>
partial class GamePlayManager
{
    const float NearlyFullPercent = 90;

    /// <summary>Builds the table of the current level; it is ready when the sequence ends.</summary>
    public IEnumerator<Wait> SetCreatedLevelValues(bool isCustomJump)
    {
        if (!SaveLoadController.IsGameDataReady || TableManager.Instance is not { } tables)
            yield break;

        var isRestart = GlobalVariables.IsRestarted;
        var slots = tables.SpawnFirstTable(GamePlayType.InGameMode).slotController;
        EventTypes.GAME_INITIALIZATION_START.Raise();
        GameEventManagerDDA.Instance?.Raise(new DDAInitializationEventParameters(isRestart, isCustomJump), GameEventManagerDDA.EventTypes.InitializeDDA);
        if (InGameElementStage.ApplyPendingDDASetup(applyToCurrentSlots: !isCustomJump) | InGameElementStage.StartDueLevel())
            SaveLoadController.Instance?.SaveGameData();

        ThemeManager.Instance?.ChangeTheme(ThemeManager.NumberFor(Level));
        if (isRestart && GlobalVariables.RestartLocation == RestartLocation.NoMoreMoves)
            OfferNewbieBundle();

        if (isRestart)
            SetSlotValuesForTableCreate.SetSlotValuesFromSlotInitialSlotDatasForCheckpoint(slots);
        else
            SetSlotValuesForTableCreate.SetSlotValuesFromSlots(slots);

        ReportSlotDataMismatch();
        var highest = CalculateMaxVudoIndexInTable();
        EventTypes.SLOTS_INITIALIZED.Raise();
        GameDataContainer.Instance.SetVudoInfosFromScratch(highest);
        InGameElementStage.InitializeCurrentColoredSlots();

        // A new level, or one left before its checkpoint was stored: this board becomes the restart point.
        if (Level.InitialLastOpenedVudoValueForCheckpoint != Level.LastOpenedVudoNumber)
            LevelUpPointsController.Instance?.SaveCheckPoint();

        yield return this.Run(isRestart
            ? SpawnPlacedCoinsOnTable.COR_SpawPlacedCoinsFromCheckpoint(slots)
            : SpawnPlacedCoinsOnTable.COR_SpawnPlacedCoins(slots));

        if (GlobalVariables.RemoteConfigRecord is { DDAVersion: not 0 })
            yield return this.Run(DeleteLowestDealVudoTypeTrimmedCoinsFromCurrentTable(saveIfDeleted: false));

        if (isRestart)
        {
            EventTypes.GAME_START_AFTER_RESTART.Raise();
            if (Level.CurrentTableIndex >= 2)
                slots.AdaptiveSetFirstLockedSlotPrice(0);
        }

        SetTargets(isRestart);
        if (ControlAndCheckManager.Instance?.DiscountCondition() == true)
            slots.DiscountingSlotPrice();

        if (isRestart)
            FreeSlotsWhile(() => ControlAndCheckManager.Instance?.GetSlotPlacePointsFillPercentage(NearlyFullPercent, slots, raiseEvent: false) == true);
        else
            DeleteRetiredCoins(slots);

        if (slots.Run(slots.CompleteGlassBlockerRemoval()) is { IsRunning: true } reveal)
            yield return reveal;

        slots.FetchSaveableSlotsList();
        if (isRestart || IsBoardAsAtCheckpoint)
            FreeStuckStart(slots);

        MoneyManager.Instance?.RefreshLockedSlotIndicators();
        if (isRestart)
            IAPEventTypes.CreateIAPSystem.Raise();

        GlobalVariables.IsRestarted = false;
        GlobalVariables.RestartLocation = RestartLocation.None;
        if (GlobalVariables.RemoteConfigRecord is { InGameBoostersActive: true })
            EventTypes.CHECK_INGAME_ELEMENTCOUNT.Raise();

        CatchUpWithTargets();
        EnsureSlotVirtualsEntryAndSave();
        EventTypes.GAME_INITIALIZATION_END.Raise();
        slots.ReSetAllSlotsIsMergeable();
        slots.HasAnyMergeableSlotSystems();
        EventTypes.LEVEL_INITIALIZATION_COMPLETE.Raise(new GameInitializationCompleteEventParameters());
    }

    /// <summary>The highest coin value that the level has saved for its table, from 0.</summary>
    public int CalculateMaxVudoIndexInTable() => SavedSlots.SelectMany(static slot => slot.PlacedVudoIndexes).Append(0).Max();

    /// <summary>The saved slots that the current table is built from.</summary>
    internal static List<SlotVirtual> SavedSlots => GlobalVariables.IsRestarted ? Level.SlotInitialDatasForCheckpoint
        : Level.Slots.Count > 0 ? Level.Slots
        : Level.SlotInitialDatas;

    static void OfferNewbieBundle()
    {
        if (GlobalVariables.RemoteConfigRecord is not { NewbieBundleActivationLevel: > 0 } || NewbieBundleController.Instance is not { } newbieBundle)
            return;

        newbieBundle.InitializeSessionCooldownState();
        newbieBundle.OfferNewbieBundleAfterRestart();
    }

    /// <summary>Removes saved coins whose values have since been retired.</summary>
    static void DeleteRetiredCoins(SlotController slots)
    {
        var retired = Level.VudoInfos.Where(static value => value.HasClosed).Select(static value => value.vudoIndex).ToHashSet();
        foreach (var value in Level.Slots.SelectMany(static slot => slot.PlacedVudoIndexes).Where(retired.Contains).ToHashSet())
            slots.DeleteVudoTypeForDDATrim(value, retired);
    }

    /// <summary>A level must not start stuck. Clears one slot at a time.</summary>
    internal static void FreeSlotsWhile(Func<bool> isStuck, int mostSlots = 2)
    {
        for (var i = 0; i < mostSlots && isStuck(); i++)
            EventTypes.NMMConditionsWhileCheckpointCheck.Raise();
    }

    /// <summary>
    /// The obstacles that came with the level may lie on the only slots with room. The freed board becomes the restart point, so that the
    /// player doesn't pay hearts for the same stuck board.
    /// </summary>
    static void FreeStuckStart(SlotController slots)
    {
        slots.ReSetAllSlotsIsMergeable();
        if (!IsStuck())
            return;

        FreeSlotsWhile(IsStuck, slots.SlotSystems.Count);
        slots.FetchSaveableSlotsList();
        LevelUpPointsController.Instance?.SaveCheckPoint();

        static bool IsStuck() => NoMoreMovesController.Instance?.CheckNMMConditions() == true;
    }

    /// <summary>No coin has moved since the last level was won.</summary>
    static bool IsBoardAsAtCheckpoint => Level.Slots.Zip(Level.SlotInitialDatasForCheckpoint)
        .All(static slot => slot.First.PlacedVudoIndexes.SequenceEqual(slot.Second.PlacedVudoIndexes));

    /// <summary>Saves a new player as soon as the first level is built.</summary>
    static void EnsureSlotVirtualsEntryAndSave()
    {
        if (GlobalVariables.GameData.Player.GetCurrentLevelValuesVirtual() is null)
            SaveLoadController.Instance?.RequestGameDataSave();
    }

    static void SetTargets(bool isRestart)
    {
        var targets = isRestart
            ? CreateTargetListValues.SetMultipleTargetValueAfterRestart(Level.TargetList)
            : CreateTargetListValues.SetMultipleTargetValue(Level.TargetList);
        if (isRestart)
        {
            // With all of them reached, the last one stays the current one.
            var current = targets.FindIndex(static target => !target.isTargetReached);
            Level.TargetList = targets;
            Level.CurrentTargetIndex = current < 0 ? targets.Count - 1 : current;
            Level.CurrentTarget = targets[Level.CurrentTargetIndex];
        }

        var system = new TargetSystem();
        system.SetAllTargets(targets);
        TargetController.Instance?.SetAttachedTargetSystem(system);
        TargetController.Instance?.CheckAndSetCurrentTargetUISystem(activation: true);
        TargetController.Instance?.GetAttachedTargetUISystem()?.SetTargetValues(calledFromLoad: true, delayTime: 0);
    }

    /// <summary>
    /// Counts targets whose coin is already open because the player quit during its animation. The last target triggers the table
    /// change again.
    /// </summary>
    static void CatchUpWithTargets()
    {
        if (TargetController.Instance is not { } controller || controller.GetAttachedTargetSystem()?.targets.ToList() is not { } targets)
            return;

        foreach (var target in targets)
        {
            if ((!target.isTargetReached || target == targets[^1]) && target.targetNumberValue <= Level.LastOpenedVudoNumber)
                controller.OnSetNextTarget?.Invoke(true);
        }
    }
}
