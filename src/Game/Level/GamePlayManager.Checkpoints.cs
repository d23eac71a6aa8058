namespace Quenmarsh.Vellacor.Endless;

/// <summary>How play goes on after a completed level.</summary>
partial class GamePlayManager
{
    /// <summary>The table that looks the same until the panels are gone, though coins may be taken from it.</summary>
    SlotController? checkpointPresentationTable;

    CheckpointTrimPresentation? checkpointTrimPresentation;

    /// <summary>A checkpoint is near or reached: what is taken from the board now is only seen later.</summary>
    public void PrepareCheckpointTrimPresentation()
    {
        var table = TableManager.Instance?.currentActiveTable?.slotController;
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
        if (checkpointPresentationTable is not null && GameStateManager.Instance?.CheckGameState(GameStates.LEVEL_COMPLETE) == false)
            CompleteCheckpointTrimPresentation();
    }

    /// <summary>There is no home page to go to yet, so the next level begins at once.</summary>
    void OnLevelUpPanelClosed(object? parameter)
    {
        CompleteCheckpointTrimPresentation();
        if (GameStateManager.Instance?.CheckGameState(GameStates.LEVEL_COMPLETE) != true)
            return;

        SaveLoadController.Instance?.RequestGameDataSave();
        ResumeCheckpoint();
    }

    void ResumeCheckpoint()
    {
        ResumePlay();
        Raise(EventTypes.CHECKPOINT_LEVEL_STARTED);
    }
}
