namespace Quenmarsh.Vellacor.Endless;

/// <summary>Level completion: stores the restart board, records the reward and queues the panels.</summary>
partial class LevelUpPointsController
{
    const float PlainMergeDelaySeconds = 0.5f;
    const float NewCoinDelaySeconds = 1;
    const float ComboDelaySeconds = 0.5f;

    /// <summary>The coins of the last merge settle before one of them rises.</summary>
    const float RiseDelaySeconds = 0.6f;

    Tween? waitForOpenCheckPointPanel;

    /// <summary>The reward not yet shown. One merge can complete several levels.</summary>
    int unshownReward;

    static bool IsPiggyBankActive => GlobalVariables.RemoteConfigRecord is { PiggyBankActive: true };

    /// <summary>Copies the board into the level record as the restart point. Writes nothing to disk.</summary>
    public void SaveCheckPoint()
    {
        Player.CheckPointTableStartLevel = Player.TableStartLevel;
        Player.CheckPointLevel = Player.Level;
        Player.CheckPointLevelInTable = Player.LevelInTable;
        Level.InitialLastOpenedVudoValueForCheckpoint = Level.LastOpenedVudoNumber;
        Level.SlotInitialDatasForCheckpoint =
            [.. Level.Slots.Select(static slot => CopyForRestart(slot)), .. Level.SlotInitialDatasForCheckpoint.Skip(Level.Slots.Count)];
    }

    /// <summary>The rent timer is reset on restart.</summary>
    static SlotVirtual CopyForRestart(SlotVirtual slot)
    {
        var copy = slot.Copy();
        copy.RentRemainingTimeToClose = GlobalVariables.RentSlotCloseTimerInitialValue;
        return copy;
    }

    /// <summary>Queues the level-complete panels after a delay in seconds.</summary>
    public void SetCheckPoint(float delay) => waitForOpenCheckPointPanel = Tweens.Later(this, delay, () =>
    {
        SetCheckPointPanelValues(LastReachedRealCheckPointStage, unshownReward);
        unshownReward = 0;
        Queue("LevelComplete_CheckPointPrePanel_Show", OfferPriorities.LevelComplete_CheckPointPrePanel_Show, showPrePanel: true);
        Queue("LevelComplete_CheckPointPanel_Show", OfferPriorities.LevelComplete_CheckPointPanel_Show, showPrePanel: false);
    });

    /// <param name="realStage">The level that comes next.</param>
    public void SetCheckPointPanelValues(int realStage, int reward)
    {
        if (CheckPointPanel.Instance is not { } panel)
            return;

        panel.completedRealCheckPointStage = realStage - 1;
        panel.SetBadgeText(realStage - 1);
        panel.SetRewardValue(reward);
    }

    /// <param name="showPrePanel">True for the fireworks that precede the reward panel.</param>
    public void ShowCheckPointPanel(bool showPrePanel)
    {
        if (GamePauseQuitHandler.IsQuitting || UIShowController.Instance is not { } popups || CheckPointPanel.Instance is not { } panel)
            return;

        if (showPrePanel && CheckpointPrePanel.Instance is { } prePanel)
            popups.AddOffer(prePanel, OfferPriorities.LevelComplete_CheckPointPrePanel_Show, showNow: true, GameStates.LEVEL_COMPLETE);
        else
            popups.AddOffer(panel, OfferPriorities.LevelComplete_CheckPointPanel_Show, showNow: true, GameStates.LEVEL_COMPLETE);
    }

    /// <summary>Wins the level in play with all its events and rewards, leaving the board as it is.</summary>
    public void CompleteLevelForDevelopers()
    {
        for (var isLevelEnd = GameStateManager.Instance?.CheckGameState(GameStates.PLAYING) != true; !isLevelEnd;)
        {
            isLevelEnd = Advance(GetLevelUpPoint(LastReachedCheckPointStage - 1)!);
            RaiseStep(merge: null, isLevelEnd, isNormal: true);
        }
    }

    void Queue(string id, int priority, bool showPrePanel) =>
        StageCompleteEventPipelineManager.Instance?.AddAsyncActionToQueue(new(() => ShowCheckPointPanel(showPrePanel), priority, id));

    void CompleteLevel(MergeEventParameters? merge)
    {
        if (GameStateManager.Instance is not { } states || states.GetCurrentGameState() is GameStates.TABLE_CHANGING or GameStates.CHALLENGE_MODE)
            return;

        RecordPendingReward();
        InGameElementStage.MarkNextLevelDue();
        CheckpointPrePanel.Instance?.PaintSoon();
        GamePlayUIController.Instance?.ChangeInteractableGamePlayCanvasGroup(false);
        states.ChangeState(GameStates.LEVEL_COMPLETE);

        // A panel that is already scheduled shows this level's reward too.
        if (waitForOpenCheckPointPanel is not { IsAlive: true })
        {
            var delay = DelayAfter(merge);
            SetCheckPoint(delay);
            if (merge is { HasNewVudoTransition: false })
                Tweens.Later(this, RiseDelaySeconds, () => RaiseNewestCoin(delay - RiseDelaySeconds));
        }
    }

    /// <summary>Fills the wait for the fireworks, unless a coin of a new value is shown.</summary>
    static void RaiseNewestCoin(float seconds)
    {
        var newest = Level.LastOpenedVudoNumber - 1;
        if (seconds > 0 && GameStateManager.Instance?.CheckGameState(GameStates.LEVEL_COMPLETE) == true
            && TableManager.CurrentSlots?.GetAllCoinsInTheGame().FindLast(coin => coin.vudoIndex == newest) is { } made)
        {
            RisingCoin.Rise(made, seconds);
        }
    }

    /// <summary>Recorded at once, so that a player who quits before the panel is paid at the next start.</summary>
    void RecordPendingReward()
    {
        var reward = MainEconomyController.Instance?.GetLevelUpRewardAmount(LastReachedRealCheckPointStage - 1) ?? 0;
        unshownReward += reward;
        PendingRewards.AddPending(reward);
        if (IsPiggyBankActive)
            PendingRewards.AddPendingForPiggyBank(GlobalVariables.RemoteConfigRecord.PiggyBankRewardAmount);
    }

    /// <summary>Leaves time for the new coin's animation.</summary>
    static float DelayAfter(MergeEventParameters? merge)
    {
        var isComboShown = merge is { IsCombo: 1 } && MergeComboController.Instance is { CanShowMergeComboMultiplierAtCompleteUI: true };
        var delay = isComboShown || merge is { HasNewVudoTransition: true } ? GlobalVariables.CheckPointOpenDelay + NewCoinDelaySeconds : PlainMergeDelaySeconds;
        return delay + (isComboShown ? ComboDelaySeconds : 0) + TargetDisplayModeHelper.LevelCompleteExtraDelay;
    }
}
