/*
 * Runs the game without a window, frame by frame, to check what a start, a pause and a restart
 * lead to. Most tests take a game from Stage.PlayGame, let a few frames pass until the level scene
 * is up, and then read the static instances of its controllers. The test of failed starts builds
 * its own GameDefinition instead, with a component that makes the start fail a set number of
 * times.
 */
using Quenmarsh.Vellacor;
using Quenmarsh.Vellacor.Core;
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests.Start;

public sealed class StartTests
{
    [Fact]
    public void The_splash_screen_adds_no_delay()
    {
        using var game = Stage.PlayGame();
        game.Frame();
        Assert.True(SplashSceneLoadingBarController.Instance.Exists());

        game.Frame(3);
        Assert.Equal(GameStates.PLAYING, GameStateManager.Instance!.GetCurrentGameState());
        Assert.Single(Scenes.All<GameManager>());
    }

    [Fact]
    public void The_splash_screen_speaks_the_language_of_the_device()
    {
        var host = new HeadlessHost();
        // The language is set before the game is built on this host, so the splash screen already
        // finds it in its first frame.
        host.Machine = host.Machine with { Language = "de" };
        using var game = new HeadlessGame(VellacorGame.Definition, host);
        game.Frame();
        Assert.Contains(SplashSceneLoadingBarController.Instance!.Object.AllInChildren<Label>(), static label => label.Text == "Lädt...");
    }

    [Fact]
    public void The_first_frame_of_the_level_shows_the_saved_values()
    {
        using var game = Stage.PlayGame();
        Assert.True(game.AdvanceUntil(static () => GamePlayUIController.Instance is not null, 1));
        var texts = GamePlayUIController.Instance!.Object.AllInChildren<Label>().Select(static label => label.Text).ToList();
        Assert.Contains("Level 1", texts);
        Assert.Contains("510", texts);
        Assert.Contains("GOAL", texts);
        // A bare "0" would be a counter drawn before its saved value was filled in.
        Assert.DoesNotContain("0", texts);
    }

    [Theory]
    [InlineData(1, GameStates.MAIN_MENU, GameStates.PLAYING)]
    [InlineData(2, GameStates.MAIN_MENU, GameStates.MAIN_MENU)]
    [InlineData(2, GameStates.LEVEL_COMPLETE, GameStates.MAIN_MENU)]
    [InlineData(2, GameStates.PLAYING, GameStates.PLAYING)]
    public void A_restart_returns_to_the_level_only_after_quitting_inside_one(int stage, GameStates left, GameStates expected)
    {
        using var game = Stage.PlayGame();
        game.Frame(4);
        // Stage and state together decide where the restart leads: stage 1 goes to the level even
        // from the main menu, stage 2 only when left while PLAYING.
        GlobalVariables.GameData.Player.CheckPointRealStage = stage;
        GameStateManager.Instance!.ChangeState(left);
        game.Restart();
        game.Frame(4);
        Assert.Equal(expected, GameStateManager.Instance!.GetCurrentGameState());

        // Whether the restart ended in the menu or in the level, PlayLevel must lead to an active
        // table.
        MainPageController.Instance!.PlayLevel();
        Assert.True(game.AdvanceUntil(static () => TableManager.Instance!.currentActiveTable is not null));
    }

    [Theory]
    [InlineData(GameStates.PLAYING, 1)]
    [InlineData(GameStates.LEVEL_FAIL, 1)]
    [InlineData(GameStates.LEVEL_COMPLETE, 0)]
    [InlineData(GameStates.MAIN_MENU, 0)]
    public void Pausing_records_whether_a_level_was_running(GameStates state, int expected)
    {
        using var game = Stage.PlayGame();
        game.Frame(4);
        var received = new List<OnQuitType>();
        // The list belongs to the test, so it still holds what arrived before and during the
        // restart.
        GameEventManager.Instance!.Subscribe(EventTypes.ONQUIT, parameter => received.Add(((OnQuitEventParameters)parameter!).QuitType));
        GameStateManager.Instance!.ChangeState(state);

        game.Runtime.Pause(true);
        Assert.True(GamePauseQuitHandler.IsPaused);
        // The default of -1 tells a missing key from a recorded 0.
        Assert.Equal(expected, Preferences.GetInt(GlobalVariables.QuitFromInGameKey, -1));
        game.Runtime.Pause(false);
        // Restarting quits the running game first, which brings the third event, and IsQuitting
        // must be false again afterwards.
        game.Restart();

        Assert.False(GamePauseQuitHandler.IsQuitting);
        Assert.Equal([OnQuitType.OnPause, OnQuitType.OnResume, OnQuitType.OnQuit], received);
    }

    [Theory]
    [InlineData(1, false)]
    [InlineData(9, true)]
    public void A_failed_start_is_retried_before_the_player_is_asked(int failures, bool isAsked)
    {
        using var game = new HeadlessGame(new GameDefinition("Test", [new SceneRecipe("Level", scene =>
        {
            LevelScene.Build(scene);
            scene.Add<StartupFailure>();
        })], typeof(VellacorGame).Assembly));
        // Set before the first frame, because StartupFailure reads the count when it starts.
        Runtime.Current.Part<StartupFailure.Count>().Left = failures;
        game.Frame(10);

        // One failure is used up by the first try and the next succeeds; nine outlast the retries
        // made within these frames, so the recovery object appears and the game data is not ready.
        Assert.Equal(isAsked, Scenes.Find<NativePurchaseRecovery>() is not null);
        Assert.Equal(!isAsked, SaveLoadController.IsGameDataReady);
        Assert.Null(Scenes.Find<CloudLoadingOverlay>());
    }

    [Order(-501)]
    sealed class StartupFailure : Component
    {
        protected override void WhenStarted()
        {
            // Compares before it counts down: with Left at 1 the first start fails and leaves 0,
            // and the next one passes.
            if (Runtime.Current.Part<Count>().Left-- > 0)
                SaveLoadController.Instance!.FailStartupPreparation("Test", recoveryNeeded: false);
        }

        /// <summary>
        /// Kept as a part of the runtime rather than in the component, so the count carries over
        /// when a retry creates the component anew.
        /// </summary>
        internal sealed class Count
        {
            public int Left;
        }
    }
}
