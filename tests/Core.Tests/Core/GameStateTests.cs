/*
 * Covers GameStateManager: when it accepts a change, whom it tells, and how it keeps its history.
 * Play builds a scene with the bus and the save and state controllers. A test that wants state
 * changes must first run a frame and then call CompleteStartupPreparation, since ChangeState does
 * nothing until the save is ready.
 */
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests.Core;

public sealed class GameStateTests
{
    static HeadlessGame Play() => Stage.Play(static scene =>
    {
        scene.Add<GameEventManager>();
        scene.Add<SaveLoadController>();
        scene.Add<GameStateManager>();
        scene.Add<GameStateResetController>();
    });

    [Fact]
    public void State_changes_are_ignored_until_the_save_is_ready()
    {
        using var game = Play();
        game.Frame();
        GameStateManager.Instance!.ChangeState(GameStates.PLAYING);
        Assert.Equal(GameStates.MAIN_MENU, GameStateManager.Instance.GetCurrentGameState());
        // The ignored change leaves no entry in the history either.
        Assert.Equal(0, GameStateManager.Instance.GameStatesCount());
    }

    [Fact]
    public void Listeners_are_called_in_order_and_home_page_visits_are_counted()
    {
        using var game = Play();
        game.Frame();
        SaveLoadController.Instance!.CompleteStartupPreparation();
        var states = GameStateManager.Instance!;
        var calls = new List<string>();
        states.OnGameStateEntered += state => calls.Add($"entered {state}");
        states.OnGameStateChange += state => calls.Add($"change {state}");
        GameEventManager.Instance!.Subscribe(EventTypes.GAME_STATE_CHANGED, parameter =>
        {
            var change = (GameStateChangedEParams)parameter!;
            calls.Add($"bus {change.PreviousGameState}>{change.GameState}");
        });

        states.ChangeState(GameStates.PLAYING);
        // The two C# events come before the bus, and the bus payload still carries the state that
        // was left.
        Assert.Equal(["change PLAYING", "entered PLAYING", "bus MAIN_MENU>PLAYING"], calls);

        states.ChangeState(GameStates.MAIN_MENU);
        // Entering the menu from the menu is announced on the bus again, yet the two calls raise
        // the visit count to just 1.
        states.ChangeState(GameStates.MAIN_MENU);
        Assert.Equal(1, GlobalVariables.GameData.HomePageEntryCount);
        Assert.Equal("bus MAIN_MENU>MAIN_MENU", calls[^1]);
    }

    [Fact]
    public void Going_back_returns_to_the_state_before()
    {
        using var game = Play();
        game.Frame();
        SaveLoadController.Instance!.CompleteStartupPreparation();
        var states = GameStateManager.Instance!;
        // With an empty history this must pass without an error.
        states.ReturnPreviousState();
        foreach (var state in new[] { GameStates.MAIN_MENU, GameStates.PLAYING, GameStates.LEVEL_COMPLETE })
            states.ChangeState(state);

        states.ReturnPreviousState();
        Assert.Equal(GameStates.PLAYING, states.GetCurrentGameState());
        Assert.Equal(GameStates.LEVEL_COMPLETE, states.GetPreviousGameState());
        // The history lists the newest state first, and going back has taken LEVEL_COMPLETE off
        // it.
        Assert.Equal([GameStates.PLAYING, GameStates.MAIN_MENU], states.GetGameStates());

        for (var i = 0; i < 11; i++)
            states.ChangeState(GameStates.PLAYING);

        // Repeated states are recorded too: the 2 entries left plus 11 would make 13, but the
        // history is capped at 10.
        Assert.Equal(10, states.GameStatesCount());
    }
}
