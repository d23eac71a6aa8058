namespace Quenmarsh.Vellacor.Endless;

/// <summary>What happens at the end of a level: the board is kept, the reward is promised, the panels are called.</summary>
partial class LevelUpPointsController
{
    const float AfterPlainMerge = 0.5f;
    const float AfterNewCoin = 1;
    const float ForCombo = 0.5f;

    Tween? waitForOpenCheckPointPanel;

    /// <summary>What the panel has to show. Several levels can end at one press.</summary>
    int unshownReward;
    int unshownPiggyBankReward;

    static bool IsPiggyBankActive => GlobalVariables.RemoteConfigRecord is { PiggyBankActive: true };

    /// <summary>Keeps the board as it lies: a restart leads back to it.</summary>
    public void SaveCheckPoint()
    {
        Player.CheckPointTableStartLevel = Player.TableStartLevel;
        Player.CheckPointLevel = Player.Level;
        Player.CheckPointLevelInTable = Player.LevelInTable;
        Level.InitialLastOpenedVudoValueForCheckpoint = Level.LastOpenedVudoNumber;
        Level.SlotInitialDatasForCheckpoint =
            [.. Level.Slots.Select(static slot => CopyForRestart(slot)), .. Level.SlotInitialDatasForCheckpoint.Skip(Level.Slots.Count)];
    }

    /// <summary>A rent begins anew then.</summary>
    static SlotVirtual CopyForRestart(SlotVirtual slot)
    {
        var copy = slot.Copy();
        copy.RentRemainingTimeToClose = GlobalVariables.RentSlotCloseTimerInitialValue;
        return copy;
    }

    /// <summary>Calls the panels of a completed level after some seconds.</summary>
    public void SetCheckPoint(float delay) => waitForOpenCheckPointPanel = Tweens.Later(this, delay, () =>
    {
        SetCheckPointPanelValues(LastReachedRealCheckPointStage, unshownReward, unshownPiggyBankReward);
        (unshownReward, unshownPiggyBankReward) = (0, 0);
        Queue("LevelComplete_CheckPointPrePanel_Show", OfferPriorities.LevelComplete_CheckPointPrePanel_Show, showPrePanel: true);
        Queue("LevelComplete_CheckPointPanel_Show", OfferPriorities.LevelComplete_CheckPointPanel_Show, showPrePanel: false);
    });

    /// <param name="realStage">The level that comes next.</param>
    public void SetCheckPointPanelValues(int realStage, int reward, int piggyBankReward)
    {
        if (CheckPointPanel.Instance is not { } panel)
            return;

        panel.completedRealCheckPointStage = realStage - 1;
        panel.SetBadgeText(realStage - 1);
        panel.SetRewardValue(reward);
        if (IsPiggyBankActive)
            panel.SetPiggyBankRewardValue(piggyBankReward);
    }

    /// <param name="showPrePanel">The fireworks before the reward.</param>
    public void ShowCheckPointPanel(bool showPrePanel)
    {
        if (GamePauseQuitHandler.IsQuitting || UIShowController.Instance is not { } popups || CheckPointPanel.Instance is not { } panel)
            return;

        if (showPrePanel && CheckpointPrePanel.Instance is { } prePanel)
            popups.AddOffer(prePanel, OfferPriorities.LevelComplete_CheckPointPrePanel_Show, showNow: true, GameStates.LEVEL_COMPLETE);
        else
            popups.AddOffer(panel, OfferPriorities.LevelComplete_CheckPointPanel_Show, showNow: true, GameStates.LEVEL_COMPLETE);
    }

    void Queue(string id, int priority, bool showPrePanel) =>
        StageCompleteEventPipelineManager.Instance?.AddAsyncActionToQueue(new(() => ShowCheckPointPanel(showPrePanel), priority, id));

    void CompleteLevel(MergeEventParameters? merge)
    {
        if (GameStateManager.Instance is not { } states || states.GetCurrentGameState() is GameStates.TABLE_CHANGING or GameStates.CHALLENGE_MODE)
            return;

        PromiseReward();
        CheckpointPrePanel.Instance?.PaintSoon();
        GamePlayUIController.Instance?.ChangeInteractableGamePlayCanvasGroup(false);
        states.ChangeState(GameStates.LEVEL_COMPLETE);

        // A panel that is on its way shows this level's reward, too.
        if (waitForOpenCheckPointPanel is not { IsAlive: true })
            SetCheckPoint(DelayAfter(merge));
    }

    /// <summary>Written down at once, so that whoever leaves before the panel comes gets it at the next start.</summary>
    void PromiseReward()
    {
        var reward = MainEconomyController.Instance?.GetLevelUpRewardAmount(LastReachedRealCheckPointStage - 1) ?? 0;
        unshownReward += reward;
        PendingRewards.AddPending(reward);
        if (!IsPiggyBankActive)
            return;

        var piggyBankReward = GlobalVariables.RemoteConfigRecord.PiggyBankRewardAmount;
        unshownPiggyBankReward += piggyBankReward;
        PendingRewards.AddPendingForPiggyBank(piggyBankReward);
    }

    /// <summary>A new coin is admired first.</summary>
    static float DelayAfter(MergeEventParameters? merge)
    {
        var isComboShown = merge is { IsCombo: 1 } && MergeComboController.Instance is { CanShowMergeComboMultiplierAtCompleteUI: true };
        var delay = isComboShown || merge is { HasNewVudoTransition: true } ? GlobalVariables.CheckPointOpenDelay + AfterNewCoin : AfterPlainMerge;
        return delay + (isComboShown ? ForCombo : 0) + TargetDisplayModeHelper.LevelCompleteExtraDelay;
    }
}
