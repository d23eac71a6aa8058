/*
 * Plays six levels in a row across table borders, to show that tables and levels continue past the
 * authored ones. UseShortProgression shrinks the tables and the coin counts before the level is
 * built, a jump to level 26 sets the starting point, and the loop then opens one value per round.
 * Gold, targets and the highest coin are checked at the end.
 */
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests.Level;

/// <summary>Tables beyond the last authored one. For speed, tables have three values here and two coins end a level.</summary>
public sealed class EndlessTests
{
    static GameStates State => GameStateManager.Instance!.GetCurrentGameState();

    static LevelValuesVirtual Level => GlobalVariables.CurrentLevelData;

    [Fact]
    public void Tables_and_levels_follow_each_other_without_end()
    {
        using var level = new PlayedLevel(UseShortProgression);
        Assert.True(LoadCustomCheckpoint.CustomLoadLevel(26));
        // The jump prepares the level, and the restart brings it onto the board.
        level.Restart();
        Assert.Equal((6, 28), (Level.GetCurrentTableNumber(), Level.GetLastOpenedVudoNumber()));

        var money = GetSetPlayerDataValues.GetMoney();
        for (var value = 28; value < 34; value++)
        {
            var coins = string.Join(' ', Enumerable.Repeat(value, 10));
            // Two slots of ten coins merge into several coins of the next value, enough for the
            // two that end a level here.
            level.Fill(0, coins);
            level.Fill(1, coins);
            level.MergeUntil(() => State == GameStates.PLAYING && Level.GetLastOpenedVudoNumber() == value + 1 && GetSetPlayerDataValues.GetCheckPointRealStage() == value - 1);

            // The table ends with the same press that ends the level.
            Assert.True(level.AdvanceUntil(() => State == GameStates.PLAYING && Level.GetCurrentTableNumber() == 6 + (value - 27) / 3));

            // An element's tutorial may follow the level.
            Assert.True(level.AdvanceUntil(static () => UIShowController.Instance!.GetCurrentShowingUI() is null));
        }

        Assert.Equal([35, 36, 37], Level.GetTargetList().Select(static target => target.targetNumberValue));
        // Six levels pay 40 each, and the two tables finished in rounds 30 and 33 pay 300 each.
        Assert.Equal((money + 6 * 40 + 2 * 300, 0), (GetSetPlayerDataValues.GetMoney(), Level.GetBorrowedMoneyFromUser()));
        Assert.Equal(34, PlayedLevel.Slots.GetAllCoinsInTheGame().Max(static coin => coin.vudoIndex + 1));
    }

    static void UseShortProgression()
    {
        // The configuration has to be loaded before it is edited, since the new record replaces
        // the one held until then.
        GlobalVariables.RemoteConfigRecord = RemoteConfigController.Load();

        // A frozen or shuttered slot would not merge.
        GlobalVariables.RemoteConfigRecord.NewInGameElementsActive = false;
        // Table 1 keeps its own targets; the others get three.
        foreach (var table in GlobalVariables.RemoteConfigRecord.RemoteAllTables.TableDatas.Where(static table => table.TableIndex != 1))
            table.LevelTablePropertiesRemote!.TargetList = [new(1, false, 1), new(2, false, 1), new(3, false, 1)];

        foreach (var value in BalancesController.Instance.GameplayLevelUpBalance.LevelUpPointsList)
            value.PointsList = [new() { PointNumber = 2, IsRealCheckPoint = true }];
    }
}
