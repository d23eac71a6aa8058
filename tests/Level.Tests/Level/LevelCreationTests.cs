/*
 * Checks what a level start puts on the board and into the save.
 */
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests.Level;

public sealed class LevelCreationTests
{
    [Fact]
    public void Coins_of_a_retired_value_are_not_spawned()
    {
        using var level = new PlayedLevel("1 1 2 2", "2", "3", "1", "");
        GameStateManager.Instance!.ChangeState(GameStates.MAIN_MENU);
        // Index 0 is coin 1, so "1 1 2 2" loads as "2 2" and the slot with a lone 1 comes back
        // empty.
        GlobalVariables.CurrentLevelData.GetVudoInfo(0).HasClosed = true;
        LevelManager.Instance!.LoadLevel();
        level.Advance(2);
        Assert.Equal("2 2 | 2 | 3 |  | ", level.Coins);
    }

    [Fact]
    public void A_new_player_is_saved_when_the_first_level_starts()
    {
        using var game = Stage.PlayGame();
        game.Advance(5);
        // The kill discards what is in memory, so the level found afterwards has to come from the
        // save.
        game.Kill();
        game.AdvanceUntil(static () => GlobalVariables.GameData is not null, 1);
        Assert.NotNull(GlobalVariables.GameData.Player.GetCurrentLevelValuesVirtual());
    }
}
