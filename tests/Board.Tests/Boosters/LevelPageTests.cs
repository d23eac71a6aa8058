/*
 * Plays a level through its HUD and checks buttons, panels and the loading overlay when actions
 * overlap or are cut short. Each test builds a PlayedLevel, acts by taps or by calling
 * controllers, and reads their state, where needed after moving game time on with Advance. The
 * controllers are reached through static Instance properties, so the level has to exist before
 * they are used.
 */
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests.Boosters;

/// <summary>The level HUD.</summary>
public sealed class LevelPageTests
{
    [Fact]
    public void The_restart_button_asks_before_restarting()
    {
        using var level = new PlayedLevel();
        level.Tap(GamePlayUIController.Instance!.RestartButton);

        Assert.Equal((true, RestartLocation.MainScreen), (RestartUIController.Instance!.Object.IsActive, GlobalVariables.RestartLocation));
    }

    [Fact]
    public void Deal_works_while_the_last_deals_coins_are_still_flying()
    {
        using var level = new PlayedLevel("", "", "", "", "");
        var button = GamePlayUIController.Instance!.DealButton;
        level.Tap(button);
        // Only 0.3 s pass, so the second tap comes early in the first deal. The two DEAL events
        // show that it wasn't swallowed.
        level.Advance(0.3f);
        Assert.True(button.IsInteractable);
        level.Tap(button);
        level.Advance(2);

        Assert.Equal(2, level.TakeEvents(EventTypes.DEAL).Length);
        Assert.True(BoosterMenuUI.Instance!.IsClickable);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Going_home_during_a_deal_or_shuffle_leaves_the_board_playable(bool isDeal)
    {
        using var level = new PlayedLevel("1 2 1", "2 1 2");
        var checks = ControlAndCheckManager.Instance!;
        if (isDeal)
            DealController.Instance!.Deal();
        else
            ShuffleController.Instance!.ShuffleButtonClicked(100, ShuffleLocation.Shuffle, rvAdWatched: false);

        // Proves that an action is running when the level is left; otherwise the flags below would
        // be false anyway.
        Assert.True(checks.GetIsBoardActionInProgress);
        GameStateManager.Instance!.ChangeState(GameStates.MAIN_MENU);
        LevelManager.Instance!.LoadLevel();
        level.Advance(3);

        Assert.Equal((false, false, true), (checks.IsDealing, checks.IsShuffling, BoosterMenuUI.Instance!.IsClickable));
    }

    [Fact]
    public void The_loading_overlay_closes_itself_and_starts_over_when_interrupted()
    {
        using var level = new PlayedLevel();
        var overlay = GameSceneLoadingCanvas.Instance!;
        overlay.ChangeActivation(true);
        level.Advance(1);
        overlay.ChangeActivation(false);
        overlay.ChangeActivation(true);
        // The overlay closes between 1 and 1.6 s after it opens. A timer left from the first
        // opening would have hidden it by now, 2 s after that opening.
        level.Advance(1);
        Assert.Equal((true, "Loading..."), (overlay.Object.IsActive, overlay.LoadingText.Text.ToString()));

        level.Advance(0.6f);
        Assert.False(overlay.Object.IsActive);
    }

    [Fact]
    public void Disabling_the_HUD_closes_open_panels()
    {
        using var level = new PlayedLevel();
        RestartUIController.Instance!.Ask(RestartLocation.Settings);
        GamePlayUIController.Instance!.ChangeInteractableGamePlayCanvasGroup(false);
        Assert.Equal((false, RestartLocation.None), (RestartUIController.Instance.Object.IsActive, GlobalVariables.RestartLocation));
    }
}
