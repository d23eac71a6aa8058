namespace Quenmarsh.Vellacor.Endless;

/// <summary>How play goes on after a completed level.</summary>
partial class GamePlayManager
{
    /// <summary>The table that looks the same until the panels are gone, though coins may be taken from it.</summary>
    SlotController? checkpointPresentationTable;

    CheckpointTrimPresentation? checkpointTrimPresentation;

    /// <summary>The way from the claimed reward back to the board.</summary>
    Sequence? checkpointContinuation;

    static bool IsLevelComplete => GameStateManager.Instance?.CheckGameState(GameStates.LEVEL_COMPLETE) == true;

    /// <summary>Beginners play on. Later the home page comes between levels, after each or after several.</summary>
    static bool LeadsHome => GlobalVariables.RemoteConfigRecord is { } config
        && GetSetPlayerDataValues.GetCheckPointRealStage() >= config.ForceToMainMenuAfterCheckPoint
        && GlobalVariables.ReachedCheckPointCountInLevel >= config.ForceToMainMenuInEveryCheckPoint;

    /// <summary>A checkpoint is near or reached: what is taken from the board now is only seen later.</summary>
    public void PrepareCheckpointTrimPresentation()
    {
        var table = TableManager.CurrentSlots;
        if (GameStateManager.Instance?.GetCurrentGameState() is GameStates.TABLE_CHANGING or GameStates.CHALLENGE_MODE || table == checkpointPresentationTable)
            return;

        CompleteCheckpointTrimPresentation();
        checkpointPresentationTable = table;
    }

    /// <summary>To be called before coins are taken away.</summary>
    public void HoldCheckpointTrimPresentation(SlotController slots)
    {
        if (slots != checkpointPresentationTable || checkpointTrimPresentation is not null)
            return;

        checkpointTrimPresentation = slots.Object.Get<CheckpointTrimPresentation>() ?? slots.Object.Add<CheckpointTrimPresentation>();
        checkpointTrimPresentation.Begin(slots);
    }

    public void CompleteCheckpointTrimPresentation()
    {
        checkpointPresentationTable = null;
        checkpointTrimPresentation?.Complete();
        checkpointTrimPresentation = null;
    }

    protected override void LateInFrame()
    {
        if (checkpointPresentationTable is not null && !IsLevelComplete)
            CompleteCheckpointTrimPresentation();
    }

    /// <summary>Takes all coins off the table whose values deals no longer bring.</summary>
    public IEnumerator<Wait> DeleteLowestDealVudoTypeTrimmedCoinsFromCurrentTable(bool saveIfDeleted)
    {
        var trimmed = DealGetSpawnableVudoInfo.GetLowestDealVudoTypeTrimmedIndexes();
        if (trimmed.Count == 0 || BoardVudoCounter.GetActiveSlotController() is not { } slots)
            yield break;

        yield return Wait.Until(() => !slots.IsRevealingGlassHiddenCoins);
        var found = trimmed.Intersect(slots.GetAllCoinsInTheGame().Select(static coin => coin.vudoIndex)).ToList();
        foreach (var value in found)
        {
            HoldCheckpointTrimPresentation(slots);
            slots.OnDeleteAllGivenVudoType(value);
        }

        yield return Wait.Until(() => !slots.IsRevealingGlassHiddenCoins);
        if (found.Count > 0 && saveIfDeleted)
            EventTypes.TABLE_CHANGED_SAVE_IT.Raise();
    }

    /// <summary>The reward is claimed: play goes on at once, or the player comes home for a while.</summary>
    void OnLevelUpPanelClosed(object? parameter)
    {
        CompleteCheckpointTrimPresentation();
        if (!IsLevelComplete || checkpointContinuation is { IsRunning: true })
            return;

        InGameElementStage.StartCurrentLevel();
        SaveLoadController.Instance?.RequestGameDataSave();
        GamePlayUIController.Instance?.CheckPointBarUIController.UpdateBadgeText();
        if (LeadsHome)
            ReturnToMainMenu();
        else
            checkpointContinuation = StartSequence(ResumeAfterCheckpointCleanup());
    }

    IEnumerator<Wait> ResumeAfterCheckpointCleanup()
    {
        if (GlobalVariables.RemoteConfigRecord is { DDAVersion: not 0 })
            yield return this.Run(DeleteLowestDealVudoTypeTrimmedCoinsFromCurrentTable(saveIfDeleted: true));

        if (IsLevelComplete)
            ResumeCheckpoint();
    }

    void ResumeCheckpoint()
    {
        ResumePlay();
        EventTypes.CHECKPOINT_LEVEL_STARTED.Raise();
    }

    void ReturnToMainMenu()
    {
        ReturnToMainMenuByQuit();
        EventTypes.ReturnedMainMenuAfterCheckPointReached.Raise();
    }
}
