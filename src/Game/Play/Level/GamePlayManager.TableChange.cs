using Quenmarsh.Vellacor.Migration;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// The table change. The new table becomes current at once, so quitting midway resumes on it; the old one is then celebrated and
/// cleared.
/// </summary>
partial class GamePlayManager
{
    /// <summary>Total time for the old table's coins to leave, whatever their number.</summary>
    const float ClearingSeconds = 2;

    const float TravelSeconds = 1.2f;

    Sequence? tableChange;
    Sequence? tableChangeStep;

    /// <summary>Starts the table change; ignored while one is running.</summary>
    public void LastTargetComplete()
    {
        if (tableChange is { IsRunning: true } || TableManager.Instance is not { currentActiveTable: { } old } tables || !TryResolveBucketChange(out var place))
            return;

        var coins = PrepareNextTableTransition(tables, old, place);
        tableChange = StartSequence(SetNextTableValues(tables, old, coins));
    }

    /// <summary>Leaving for the home page or a challenge skips the rest of the animation.</summary>
    void StopTableChange(object? parameter)
    {
        if (parameter is GameStateChangedEParams { GameState: GameStates.MAIN_MENU or GameStates.CHALLENGE_MODE })
        {
            tableChange?.Stop();
            tableChangeStep?.Stop();
        }
    }

    Sequence RunStep(IEnumerator<Wait> steps) => tableChangeStep = StartSequence(steps);

    /// <summary>Switches to the configured checkpoint bucket if it changed while the player was on this table.</summary>
    /// <param name="place">The position in the new progression; null if the bucket is unchanged.</param>
    static bool TryResolveBucketChange(out CheckPointCursor? place)
    {
        place = null;
        var player = GlobalVariables.GameData.Player;
        if (!CheckPointBucketMigration.UsesSourceTable(player, Level.CurrentTableIndex)
            || player.AppliedCheckPointBucket == GlobalVariables.RemoteConfigRecord.CheckPointBucket)
            return true;

        if (!CheckPointBucketMigration.TryGetNextTableCursor(Level.CurrentTarget!, out var next))
        {
            Log.Error($"Cannot prepare the target checkpoint at table completion: no checkpoint follows {Level.CurrentTarget!.targetNumberValue}");
            return false;
        }

        place = next;
        return true;
    }

    /// <summary>Makes the next table current, still empty. Gold and coin values carry over.</summary>
    /// <returns>The coins that are left on the old one.</returns>
    static List<VudoBase> PrepareNextTableTransition(TableManager tables, TableController old, CheckPointCursor? place)
    {
        GamePlayUIController.Instance?.ChangeInteractableGamePlayCanvasGroup(false);
        GameStateManager.Instance?.ChangeState(GameStates.TABLE_CHANGING);
        EventTypes.TABLE_CHANGING.Raise();
        var slots = tables.SpawnNextTable().slotController;
        old.slotController.GetFirstLockedSlot()?.SlotLocked.TutorialHandActivation(false, 0);

        var lastTarget = Level.CurrentTarget!.targetNumberValue;
        GlobalVariables.CurrentLevelData = CreateNextTableLevel(Level);
        ResetTableCounters(place);

        // Pending gold carries over, plus the reward for the old table.
        Level.BorrowedMoneyFromUser += NextTableTransition.CalculateNextTableRewardAmount();
        var smallest = NextTableTransition.ManipulateCurrentLevelDataForNextLevel(Level, lastTarget, NextTableTransition.NoSmallestVudo, changeLastValues: true);
        NextTableTransition.CreateTargetListAndTargetSystem(Level.TargetList, lastTarget);
        OpenSlotController.SetSlots(slots);
        SetSlotValuesForTableCreate.SetNewTableAllValuesToSlotSystem(slots);
        tables.SetSpawnedTableValues(tables.currentActiveTable!);

        smallest = smallest == NextTableTransition.NoSmallestVudo ? 0 : Math.Abs(smallest);
        Preferences.SetInt(NextTableTransition.SmallestVudoIndexKey, smallest);
        NextTableTransition.RemoveCoinsFromVudoInfoSystem(smallest);
        InGameElementStage.InitializeCurrentColoredSlots();

        var coins = old.slotController.GetAllCoinsInTheGame();
        NextTableTransition.RemoveVudoReferencesFromSlots(coins, old.slotController);
        return coins;
    }

    static LevelValuesVirtual CreateNextTableLevel(LevelValuesVirtual old)
    {
        var next = CheckRemoteLevelData.GetLevelData(old.CurrentTableIndex + 1);
        next.CurrentTableIndex = old.CurrentTableIndex + 1;
        next.CurrentMoneyAmount = old.CurrentMoneyAmount;
        next.BorrowedMoneyFromUser = old.BorrowedMoneyFromUser;
        next.VudoInfos = old.VudoInfos.ConvertAll(static entry => new VudoInfo(entry.vudoIndex, entry.HasOpened, entry.HasClosed));
        next.MergeCountInCurrentTable = 0;
        return next;
    }

    static void ResetTableCounters(CheckPointCursor? place)
    {
        var player = GlobalVariables.GameData.Player;
        player.SlotMigrationSourceDdaVersion = 0;
        player.IsNextLevelDue = false;
        if (place is { } next)
        {
            player.CheckPointStage = next.CheckPointStage;
            player.LastReachedCheckPointRealStageIndex = next.RealCheckPointIndex;
            player.AppliedCheckPointBucket = GlobalVariables.RemoteConfigRecord.CheckPointBucket;
            player.HasCheckPointBucketMigrationRealIndexOffset = next.RealCheckPointIndex != player.CheckPointRealStage - 1;
        }

        player.TableStartLevel = player.Level;
        player.LevelInTable = 1;
        player.Restart_Count = 0;
        player.TableStartRealCheckPointStage = player.CheckPointRealStage;
        player.TableStartCheckPointStage = player.CheckPointStage;
        player.TableStartLastReachedCheckPointRealStageIndex = player.LastReachedCheckPointRealStageIndex;
        EVentLevelSystem.Instance?.ResetTimerTableLevel();
    }

    IEnumerator<Wait> SetNextTableValues(TableManager tables, TableController old, List<VudoBase> oldCoins)
    {
        yield return TargetDisplayModeHelper.LevelCompleteExtraDelay;
        yield return RunStep(Show(CheckpointPrePanel.Instance));

        // Includes the reward of a level that ended together with the table, which gets no panel of its own.
        TableEndRewardPanel.Instance?.SetVudoRewardAmount(Level.BorrowedMoneyFromUser);
        yield return RunStep(Show(TableEndRewardPanel.Instance));
        yield return 1;

        yield return RunStep(ClearTable(old, oldCoins));
        yield return 1;

        var slots = tables.currentActiveTable!.slotController;
        slots.AdaptiveSetFirstLockedSlotPrice(NextTableTransition.CalculateNextTableRewardAmount());
        EventTypes.TABLE_CHANGED.Raise();
        yield return RunStep(Travel(tables));

        SetTargets(isRestart: false);
        yield return RunStep(SpawnPlacedCoinsOnTable.COR_SpawnPlacedCoins(slots));

        SlotController.FirstLockedSlotAfterTableEnd();
        if (GlobalVariables.RemoteConfigRecord is { InGameBoostersActive: true })
            EventTypes.CHECK_INGAME_ELEMENTCOUNT.Raise();

        TargetController.Instance?.RaiseTargetReachEvent(true);
        yield return Wait.Unscaled(GlobalVariables.VudoMovementTimeWithoutTransition + 0.1f);

        slots.ReSetAllSlotsIsMergeable();
        slots.FetchSaveableSlotsList();
        LevelUpPointsController.Instance?.SaveCheckPoint();
        yield return 1.5f;

        // Pays what the panel didn't.
        LevelManager.Instance?.CheckAndPayBorrowedMoney(useStartupSave: false);
        EventTypes.TABLE_CHANGED_SAVE_IT.Raise();
        GamePlayUIController.Instance?.ChangeInteractableGamePlayCanvasGroup(true);
        GameStateManager.Instance?.ChangeState(GameStates.PLAYING);
    }

    /// <summary>Waits until the panel closes. If the sequence is stopped first, a panel still queued is removed.</summary>
    static IEnumerator<Wait> Show(QueuedPanel? panel)
    {
        if (UIShowController.Instance is not { } popups || panel is null)
            yield break;

        popups.AddOffer(panel, priority: 0, showNow: true, GameStates.LEVEL_COMPLETE, GameStates.TABLE_CHANGING);
        try
        {
            yield return Wait.Until(() => !popups.IsInQueue(panel));
        }
        finally
        {
            if (popups.GetCurrentShowingUI() != panel)
                popups.RemoveOffer(panel);
        }
    }

    static IEnumerator<Wait> ClearTable(TableController table, List<VudoBase> coins)
    {
        foreach (var slot in table.slotController.SlotSystems)
            slot.SlotOpened.DeleteVirtualVudoOfferReward();

        AudioEnum.LevelEndVudoRemove.Raise(new TableEndAudioEventData(Start: true));
        foreach (var (index, coin) in coins.Index().Where(static coin => coin.Item.Exists()))
            coin.VudoSequenceInLevelEnd(ClearingSeconds * index / coins.Count, addMoney: false);

        yield return ClearingSeconds;
        AudioEnum.LevelEndVudoRemove.Raise(new TableEndAudioEventData(Start: false));
    }

    /// <summary>Moves the camera to the new table, then shifts both back to the origin.</summary>
    static IEnumerator<Wait> Travel(TableManager tables)
    {
        var offset = tables.GetDistanceEveryTable();
        if (Camera.Main is not { } camera)
            yield break;

        var home = camera.Object.Transform.Position;
        var themeNumber = ThemeManager.NumberFor(Level);
        ThemeManager.Instance?.ChangeTheme(themeNumber, TravelSeconds);
        NewTableTitle.Show(Level.CurrentTableIndex, ThemeManager.Find(themeNumber));
        try
        {
            yield return camera.MoveTo(home + offset, TravelSeconds).With(Ease.InOutCubic);
            tables.DisablePreviousActiveTable();
            tables.currentActiveTable!.Object.Transform.Position -= offset;
        }
        finally
        {
            camera.Object.Transform.Position = home;
        }
    }
}
