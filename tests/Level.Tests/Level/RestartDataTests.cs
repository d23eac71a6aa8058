/*
 * Checks what RestartDataManipulation does to the saved level data: returning to the last level
 * end, and closing coin values below a floor. The first test plays up to a checkpoint, goes on,
 * returns and reloads the scene. The others write the level data by hand and pass a floor of 0,
 * for which the code must work out the lowest open value itself.
 */
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests.Level;

public sealed class RestartDataTests
{
    static LevelValuesVirtual Level => GlobalVariables.CurrentLevelData;

    [Fact]
    public void A_restart_puts_the_coins_back_to_the_last_level_end_and_keeps_money_and_slots()
    {
        using var level = new PlayedLevel(WithLongSecondLevel, "3 3 3 3 3 3 3 3 3 3", "1 1 2", "2 2");
        PlayedLevel.UnlockBoosters();
        // Waits for PLAYING as well as the stage number, so that the comparison starts from a
        // running level 2.
        level.MergeUntil(static () => GetSetPlayerDataValues.GetCheckPointRealStage() == 2 && GameStateManager.Instance!.CheckGameState(GameStates.PLAYING));
        Assert.Equal("4 | 1 1 2 | 2 2", level.Coins);

        // A free slot, a new value and some moves later.
        level.Tap(5);
        level.Fill(0, "4 4 4 4 4 4 4 4 4 4");
        level.MergeUntil(static () => Level.GetLastOpenedVudoNumber() == 5);
        level.Move(1, 5);
        level.Advance(0.5f);
        // Read after the extra moves, because money has to keep its current amount rather than
        // return to that of the checkpoint.
        var money = GetSetPlayerDataValues.GetMoney();

        RestartDataManipulation.ReturnToCheckpoint();
        // The second call checks that returning twice gives the same result as returning once.
        RestartDataManipulation.ReturnToCheckpoint();
        GlobalVariables.IsRestarted = true;
        Scenes.Load("Level");
        level.Advance(2);
        Assert.Equal("4 | 1 1 2 | 2 2", level.Coins);
        Assert.Equal((4, 4, money), (Level.GetLastOpenedVudoNumber(), Level.GetVudoInfosCount(), GetSetPlayerDataValues.GetMoney()));
        // Slot 5 was opened after the checkpoint: it stays open, but the coins moved onto it are
        // gone.
        Assert.True(level[5].IsEmptyAllSlots() && PlayedLevel.Slots.SlotSystems[5].SlotType == SlotType.SlotOpened);
    }

    /// <summary>
    /// Removes the first level-up point of the second entry, so that opening value 5 does not yet
    /// end level 2 and move the checkpoint.
    /// </summary>
    static void WithLongSecondLevel() => BalancesController.Instance.GameplayLevelUpBalance.LevelUpPointsList[1].PointsList.RemoveAt(0);

    /// <summary>Saves of old releases don't know with which value their table began.</summary>
    [Fact]
    public void Without_a_known_first_value_as_many_stay_open_as_there_are_slots()
    {
        using var level = new PlayedLevel();
        Assert.True(LoadCustomCheckpoint.CustomLoadLevel(25));
        GameDataContainer.Instance.EnsureVudoInfosForProgress(12);
        Level.SetLastOpenedVudoNumber(12);
        Level.SetVudoInfos([.. Enumerable.Range(0, 12).Select(static value => new VudoInfo(value, true, false))]);
        Level.SetSlots([.. Enumerable.Range(0, 6).Select(static slot => new SlotVirtual { slotType = slot < 4 ? SlotType.SlotOpened : SlotType.SlotLocked })]);

        // Twelve values are open, as are four of the six slots. The floor is found at index 9,
        // which leaves 9, 10 and 11.
        RestartDataManipulation.CloseVudoFromFloor(0);
        Assert.Equal([9, 10, 11], GameDataContainer.Instance.GetNotClosedOpenedCoins().Select(static value => value.vudoIndex));
        Assert.Equal((3, 9), (Level.GetClosedVudoCount(), Preferences.GetInt(NextTableTransition.SmallestVudoIndexKey)));

        // Now it is known.
        RestartDataManipulation.CloseVudoFromFloor(9);
        // Passing the floor just found closes nothing more.
        Assert.Equal(3, Level.GetClosedVudoCount());
    }

    /// <summary>A sign-in on another device, or lost preferences. The table began with coin 9, and coins 9 to 13 lie on it.</summary>
    [Theory]
    [InlineData(8, 8)]
    [InlineData(0, 8)]
    public void Without_a_known_first_value_no_coin_on_the_board_is_retired(int retired, int lowest)
    {
        using var level = new PlayedLevel();
        Assert.True(LoadCustomCheckpoint.CustomLoadLevel(25));
        Level.SetLastOpenedVudoNumber(13);
        Level.SetVudoInfos([.. Enumerable.Range(0, 13).Select(value => new VudoInfo(value, true, value < retired))]);
        Level.SetClosedVudoCount(retired);
        Level.SetSlots([new SlotVirtual
        {
            slotType = SlotType.SlotOpened,
            PlacedVudoIndexes = [12, 10, 8],
            VudoUsageTypes = [VudoUsageType.InGameVudo, VudoUsageType.InGameVudo, VudoUsageType.InGameVudo],
            GUIDList = ["", "", ""],
        }]);

        // The lowest index on the board is 8, the coin numbered 9, so the floor is 8 whether eight
        // values were already retired or none.
        RestartDataManipulation.CloseVudoFromFloor(0);
        Assert.Equal(lowest, GameDataContainer.Instance.GetNotClosedOpenedCoins()[0].vudoIndex);
        Assert.Equal(lowest, Preferences.GetInt(NextTableTransition.SmallestVudoIndexKey));
    }
}
