namespace Quenmarsh.Vellacor.Endless;

/// <summary>How play goes on after a completed level.</summary>
partial class GamePlayManager
{
    /// <summary>There is no home page to go to yet, so the next level begins at once.</summary>
    void OnLevelUpPanelClosed(object? parameter)
    {
        if (GameStateManager.Instance?.CheckGameState(GameStates.LEVEL_COMPLETE) != true)
            return;

        SaveLoadController.Instance?.RequestGameDataSave();
        ResumeCheckpoint();
    }

    void ResumeCheckpoint()
    {
        GamePlayUIController.Instance?.ChangeInteractableGamePlayCanvasGroup(true);
        GameStateManager.Instance?.ChangeState(GameStates.PLAYING);
        Raise(EventTypes.CHECKPOINT_LEVEL_STARTED);
    }
}
