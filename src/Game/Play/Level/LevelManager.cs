/*
 * Prepares the game once when the component starts, and afterwards starts levels on request.
 * LoadLevel and the developer jump both end in CreateLevel, which changes the state before it runs
 * GamePlayManager's building sequence. Both refuse to work until the game data is ready.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Makes the game ready to play once its save is loaded, and loads levels.</summary>
[Order(ExecutionOrder.Level)]
public sealed partial class LevelManager : Component
{
    public static LevelManager? Instance => The<LevelManager>();

    /// <summary>Starts the player's current level.</summary>
    public void LoadLevel()
    {
        if (!SaveLoadController.IsGameDataReady)
            return;

        CheckAndPayBorrowedMoney(useStartupSave: false);
        // Without a TutorialController the comparison with false still yields true, so the
        // tutorial counts as done and play starts normally.
        var isTutorialDone = TutorialController.Instance?.IsCurrentStateValid(typeof(TutorialSectionComplete)) != false;
        if (isTutorialDone)
            GamePlayUIController.Instance?.ChangeInteractableGamePlayCanvasGroup(true);

        CreateLevel(isTutorialDone ? GameStates.PLAYING : GameStates.TUTORIAL, isCustomJump: false);
    }

    protected override void WhenCreated() => ChangeBuildType();

    protected override void WhenStarted()
    {
        if (SaveLoadController.Instance is not { CanPrepareStartup: true } save)
            return;

        try
        {
            PrepareStartup(save);
        }
        catch (Exception error)
        {
            // An exception from any step becomes a failed preparation instead of leaving the
            // component.
            Log.Error("Startup preparation failed", error);
            save.FailStartupPreparation("StartupPreparationException", recoveryNeeded: false);
        }
    }

    void CreateLevel(GameStates state, bool isCustomJump)
    {
        GameStateManager.Instance?.ChangeState(state);
        if (GamePlayManager.Instance is { } play)
            StartSequence(play.SetCreatedLevelValues(isCustomJump));
    }
}
