/*
 * Startup preparation runs when the component starts, provided the save controller allows it, and
 * a failure there is reported back to that controller. LoadLevel settles borrowed money, asks the
 * tutorial whether normal play is open, and hands the resulting state to CreateLevel, which
 * changes the game state before it starts the level's sequence.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Makes the game ready to play once its save is loaded, and loads levels.</summary>
[Order(ExecutionOrder.Level)]
public sealed partial class LevelManager : Component
{
    public static LevelManager? Instance => The<LevelManager>();

    /// <summary>Begins to play the level that the player is at.</summary>
    public void LoadLevel()
    {
        if (!SaveLoadController.IsGameDataReady)
            return;

        CheckAndPayBorrowedMoney(useStartupSave: false);
        // Null counts as taught too, so without a tutorial controller the level begins in PLAYING.
        var isTaught = TutorialController.Instance?.IsCurrentStateValid(typeof(TutorialSectionComplete)) != false;
        if (isTaught)
            GamePlayUIController.Instance?.ChangeInteractableGamePlayCanvasGroup(true);

        CreateLevel(isTaught ? GameStates.PLAYING : GameStates.TUTORIAL, isCustomJump: false);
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
            Log.Error("The game could not be made ready", error);
            // The exception ends here, and the save controller is told of the failure without a
            // call for recovery.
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
