/*
 * Checks that a jump builds a playable board for a chosen level, and that a jump which can't be
 * built leaves the game as it was. LoadCustomCheckpoint prepares the level data and counters, and
 * a restart then loads them. LevelManager adds limits for developers on top of that.
 */
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests.Level;

public sealed class LoadCustomCheckpointTests
{
    static LevelValuesVirtual Level => GlobalVariables.CurrentLevelData;

    static PlayerData Player => GlobalVariables.GameData.Player;

    /// <summary>The board must hold exactly the coins that ended the level before.</summary>
    [Theory]
    [InlineData(1, 1, 3, 8, 5)]
    [InlineData(2, 1, 4, 1, 5)]
    [InlineData(24, 1, 15, 7, 16)]
    [InlineData(25, 2, 16, 7, 18)]
    [InlineData(110, 7, 61, 7, 63)]
    public void Any_level_can_be_built(int realStage, int table, int newest, int coins, int nextTarget)
    {
        using var level = new PlayedLevel();
        var money = GetSetPlayerDataValues.GetMoney();
        Assert.True(LoadCustomCheckpoint.CustomLoadLevel(realStage));
        level.Restart();

        Assert.Equal((table, newest, nextTarget), (Level.GetCurrentTableNumber(), Level.GetLastOpenedVudoNumber(), Level.GetCurrentTargetValue()!.targetNumberValue));
        // For level 24 this means seven coins 15 and not a single 16, since a coin of the next
        // value would mean progress the player hasn't made.
        Assert.Equal((coins, 0), (BoardVudoCounter.GetBoardVudoCount(newest), BoardVudoCounter.GetBoardVudoCount(newest + 1)));
        Assert.Equal((realStage, realStage, realStage - 1), (Player.CheckPointRealStage, Player.CheckPointStage, Player.LastReachedCheckPointRealStageIndex));
        // A jump pays no level reward, so the gold is the same as before.
        Assert.Equal((GameStates.PLAYING, money), (GameStateManager.Instance!.GetCurrentGameState(), GetSetPlayerDataValues.GetMoney()));
        Assert.InRange(GameDataContainer.Instance.GetNotClosedOpenedCoinsCount(), 3, 13);
    }

    /// <summary>
    /// The target is capped at 1000 and then compared with the present stage: 5000 becomes 1000,
    /// while a player at 1200 stays there. The call reports success even when the stage doesn't
    /// change.
    /// </summary>
    [Theory]
    [InlineData(5, 1, 5)]
    [InlineData(5, 9, 9)]
    [InlineData(5, 5000, 1000)]
    [InlineData(1200, 9, 1200)]
    public void Developers_jump_ahead_but_never_back(int from, int to, int expected)
    {
        using var level = new PlayedLevel();
        Player.CheckPointRealStage = from;
        Assert.True(LevelManager.Instance!.CustomLoadLevel(to));
        Assert.Equal(expected, Player.CheckPointRealStage);
    }

    [Fact]
    public void A_level_that_cannot_be_built_changes_nothing()
    {
        using var level = new PlayedLevel();
        var before = Level;
        // Without starting coins in any table, there is nothing from which a board could be built.
        GlobalVariables.RemoteConfigRecord.RemoteAllTables.TableDatas.ForEach(static table =>
            table.LevelTablePropertiesRemote!.SlotInitialValues.ForEach(static slot => slot.PlacedCoinsOnSlot = []));

        Assert.False(LoadCustomCheckpoint.CustomLoadLevel(25));
        Assert.False(LoadCustomCheckpoint.PrepareRecovery(25));
        Assert.False(LoadCustomCheckpoint.PrepareRecovery(100_001));
        // Compares references, so even an equal copy of the level data would fail the test.
        Assert.Same(before, Level);
        Assert.Equal(1, Player.CheckPointRealStage);
    }
}
