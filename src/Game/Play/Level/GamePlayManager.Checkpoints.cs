using Quenmarsh.Vellacor.Endless.Ads;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>How play goes on after a completed level.</summary>
partial class GamePlayManager
{
    /// <summary>The table whose look is frozen until the panels close.</summary>
    SlotController? checkpointPresentationTable;

    CheckpointTrimPresentation? checkpointTrimPresentation;

    /// <summary>The sequence that resumes play after the reward is claimed.</summary>
    Sequence? checkpointContinuation;

    static bool IsLevelComplete => GameStateManager.Instance?.CheckGameState(GameStates.LEVEL_COMPLETE) == true;

    /// <summary>Early levels follow each other directly; later the home page is shown after every level or every few.</summary>
    static bool ShouldReturnHome => GlobalVariables.RemoteConfigRecord is { } config
        && GetSetPlayerDataValues.GetCheckPointRealStage() >= config.ForceToMainMenuAfterCheckPoint
        && GlobalVariables.ReachedCheckPointCountInLevel >= config.ForceToMainMenuInEveryCheckPoint;

    /// <summary>From now on, coin removals are shown only after the level-complete panels.</summary>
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

    /// <summary>Removes all coins whose values are no longer dealt.</summary>
    public IEnumerator<Wait> DeleteLowestDealVudoTypeTrimmedCoinsFromCurrentTable(bool saveIfDeleted)
    {
        var trimmed = DealGetSpawnableVudoInfo.GetLowestDealVudoTypeTrimmedIndexes();
        if (trimmed.Count == 0 || BoardVudoCounter.GetActiveSlotController() is not { } slots)
            yield break;

        yield return slots.Run(slots.CompleteGlassBlockerRemoval());
        var found = trimmed.Intersect(slots.GetAllCoinsInTheGame().Select(static coin => coin.vudoIndex)).ToList();
        foreach (var value in found)
        {
            HoldCheckpointTrimPresentation(slots);
            slots.DeleteVudoTypeForDDATrim(value, trimmed);
        }

        yield return slots.Run(slots.CompleteGlassBlockerRemoval());
        if (found.Count > 0 && saveIfDeleted)
            EventTypes.TABLE_CHANGED_SAVE_IT.Raise();
    }

    /// <summary>A table that is still being built is trimmed once its coins are placed.</summary>
    void OnDDALowestDealVudoTypeTrimChanged()
    {
        if (TableManager.CurrentSlots is { SlotSystems.Count: > 0 } slots && slots.SlotSystems.All(static slot => slot.CurrentActiveSlot is not null))
            StartSequence(DeleteLowestDealVudoTypeTrimmedCoinsFromCurrentTable(saveIfDeleted: true));
    }

    /// <summary>Resumes play or returns to the home page.</summary>
    void OnLevelUpPanelClosed(object? parameter)
    {
        CompleteCheckpointTrimPresentation();
        if (!IsLevelComplete || checkpointContinuation is { IsRunning: true })
            return;

        InGameElementStage.StartCurrentLevel();
        if (TableManager.CurrentSlots is { } slots)
            FreeStuckStart(slots);

        SaveLoadController.Instance?.RequestGameDataSave();
        GamePlayUIController.Instance?.CheckPointBarUIController.UpdateBadgeText();
        if (!ShouldReturnHome)
            checkpointContinuation = StartSequence(ResumeAfterCheckpointCleanup());
        else if (TheCreated<BeforeInterstitialShowPanel>() is { } adBreak && UIShowController.Instance?.IsInQueue(adBreak) == true)
            adBreak.OnRemoveAction = ReturnToMainMenu;
        else
            ReturnToMainMenu();
    }

    IEnumerator<Wait> ResumeAfterCheckpointCleanup()
    {
        if (GlobalVariables.RemoteConfigRecord is { DDAVersion: not 0 })
            yield return this.Run(DeleteLowestDealVudoTypeTrimmedCoinsFromCurrentTable(saveIfDeleted: true));

        if (IsLevelComplete)
            NoInternetBlockingController.Instance?.RequestLevelStart(this, ResumeCheckpoint);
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
