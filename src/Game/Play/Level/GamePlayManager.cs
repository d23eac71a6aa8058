/*
 * Ties the level in play to the game's events: while active it listens for them and answers with
 * changes of the game state. Playing on, reviving and closing the no-more-moves panel meet in
 * ResumePlay, which sets PLAYING, while the exit button leads to MAIN_MENU. The subscriptions are
 * made in WhenActive, so events raised before that don't reach these handlers.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Builds the table of a level and drives play from there.</summary>
public sealed partial class GamePlayManager : Component
{
    /// <summary>Preference that marks this release as having a home page.</summary>
    const string HomePageKey = "IsHomePageActive";

    public static GamePlayManager? Instance => The<GamePlayManager>();

    /// <summary>Called when the last target of the table is reached.</summary>
    public Action? OnLastTargetCompleted;

    static LevelValuesVirtual Level => GlobalVariables.CurrentLevelData;

    /// <summary>Returns to the home page without confirmation or events.</summary>
    public void ReturnToMainMenuByQuit()
    {
        GameStateManager.Instance?.ChangeState(GameStates.MAIN_MENU);
        // Runs even when there is no GameStateManager, so the next level doesn't inherit the
        // count.
        GlobalVariables.ReachedCheckPointCountInLevel = 0;
    }

    /// <summary>
    /// Assigns rather than adds, so a handler set before creation is replaced.
    /// </summary>
    protected override void WhenCreated() => OnLastTargetCompleted = LastTargetComplete;

    protected override void WhenStarted() => Preferences.SetInt(HomePageKey, 1);

    protected override void WhenActive()
    {
        this.Listen(EventTypes.GAME_STATE_CHANGED, StopTableChange);
        this.Listen(EventTypes.LEVELUP_PANEL_CLOSED, OnLevelUpPanelClosed);
        this.Listen(GameEventManagerDDA.EventTypes.LowestDealVudoTypeTrimChanged, OnDDALowestDealVudoTypeTrimChanged);
        this.Listen(EventTypes.PLAYON, OnPlayOnClicked);
        this.Listen(EventTypes.REVIVE, OnPlayResumed);
        this.Listen(EventTypes.NOMOREMOVESPANELCLOSEDWITHCLOSEBUTTON, OnPlayResumed);
        this.Listen(EventTypes.ExitLevelButtonClicked, OnExitLevelButtonClicked);
    }

    protected override void WhenInactive() => CompleteCheckpointTrimPresentation();

    static void OnPlayOnClicked(object? parameter)
    {
        // A null payload or one of another type fails the pattern as well. Free resumes play, for
        // example, while NotEnoughMoney leaves the canvas and the state as they are.
        if (parameter is PlayOnEventParameters { PlayOnType: not PlayOnTypes.NotEnoughMoney })
            ResumePlay();
    }

    static void OnPlayResumed(object? parameter) => ResumePlay();

    static void ResumePlay()
    {
        GamePlayUIController.Instance?.ChangeInteractableGamePlayCanvasGroup(true);
        GameStateManager.Instance?.ChangeState(GameStates.PLAYING);
    }

    void OnExitLevelButtonClicked(object? parameter) => ReturnToMainMenuByQuit();
}
