/*
 * Checks how a table becomes a board: the coin groups of a slot, the number of slots, and the
 * board restored after a restart. The first test calls the conversion directly on an edited table,
 * while the others look at a level that has actually been started.
 */
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests.Level;

public sealed class LevelTableTests
{
    /// <summary>
    /// The position in this list also serves as the coin index, so the expected indexes run from 0
    /// to 4 in pairs. None stands for the ungrouped coins in the middle.
    /// </summary>
    static readonly VudoUsageType[] groups =
        [VudoUsageType.InGameVudo, VudoUsageType.BombedVudo, VudoUsageType.IcedVudo, VudoUsageType.None, VudoUsageType.ShutteredVudo];

    [Fact]
    public void Each_group_of_a_tables_coins_gets_an_id_and_a_counter_of_its_own()
    {
        using var level = new PlayedLevel();
        ShutterBalanceController.Instance.Apply([new() { Stage = 1, PlaceShutteredVudoGroup = true }]);
        // Kept in a local variable because the next statement changes the index by which
        // FirstTable finds the table.
        var table = FirstTable;
        table.TableIndex = 2;
        table.LevelTablePropertiesRemote!.SlotInitialValues[0].PlacedCoinsOnSlot =
            [.. groups.Select((type, i) => new PlacedCoinsOnSlot { vudoIndex = i, count = 2, vudoUsageType = type, bombVudoMoveCount = 7, iceVudoMoveCount = 3, iceVudoInitialMoveCount = 5 })];

        var slot = CheckRemoteLevelData.CreateLevelClass(table, 1).Slots[0];
        Assert.Equal([0, 0, 1, 1, 2, 2, 3, 3, 4, 4], slot.PlacedVudoIndexes);
        Assert.Equal(groups.SelectMany(static type => new[] { type, type }), slot.VudoUsageTypes);
        // Counters are stored once per group and not per coin: two bombed coins share the single
        // 7.
        Assert.Equal([7], slot.BombVudoMoveCounts);
        Assert.Equal([3, 5], [.. slot.IcedVudoMoveCounts, .. slot.IcedVudoInitialMoveCounts]);

        // Ungrouped coins get a placeholder id, so the lists stay parallel.
        Assert.Equal(["Null", "Null", "Null", "Null"], [.. slot.GUIDList[..2], .. slot.GUIDList[6..8]]);
        // Three grouped types have an id each, and the placeholder is the fourth distinct text.
        Assert.Equal(4, slot.GUIDList.Distinct().Count());
    }

    [Theory]
    [InlineData(10)]
    [InlineData(12)]
    public void A_table_has_as_many_slots_as_its_level_asks_for(int slots)
    {
        using var level = new PlayedLevel(() =>
        {
            // The slot count is edited in a newly loaded configuration, during the preparation and
            // not after the board exists.
            GlobalVariables.RemoteConfigRecord = RemoteConfigController.Load();
            FirstTable.SlotCount = slots;
        });
        Assert.Equal(slots, PlayedLevel.Slots.SlotSystems.Count);
    }

    [Fact]
    public void The_board_comes_back_as_the_player_left_it()
    {
        using var level = new PlayedLevel("3 2 2", "2", "1 1 1 1 1 1 1 1 1 1", "");
        // The two front coins 2 join the one in the second slot. The tap that follows lifts the 3,
        // which has to be back in its slot after the restart.
        level.Move(0, 1);
        level.Advance(1);
        level.Tap(0);
        level.Restart();
        Assert.Equal("3 | 2 2 2 | 1 1 1 1 1 1 1 1 1 1 | ", level.Coins);

        // What could merge can still do so, and nothing is held.
        level.Tap(GamePlayUIController.Instance!.MergeButton);
        level.Advance(1);
        level.Move(0, 3);
        Assert.Equal(" | 2 2 2 | 2 2 | 3", level.Coins);
    }

    /// <summary>
    /// Searches anew on each access, so it follows a replaced configuration. First throws if no
    /// table has index 1.
    /// </summary>
    static TableRemoteData FirstTable => GlobalVariables.RemoteConfigRecord.RemoteAllTables.TableDatas.First(static table => table.TableIndex == 1);
}
