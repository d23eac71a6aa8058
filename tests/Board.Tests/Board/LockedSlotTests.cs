/*
 * Checks how locked slots are opened by gold or by level, and which slot is offered next. The
 * board has fifteen slots, and the tests compare their kinds as one string of letters. Opening a
 * slot makes the next one locked, so a row of slots can be opened one after the other. The last
 * tests check the level numbers at which the slots of each table become free.
 */
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests.Board;

/// <summary>The sixth slot is locked at first. It is free from the second level on.</summary>
public sealed class LockedSlotTests
{
    /// <summary>
    /// Indexes count from zero, so this is the sixth slot.
    /// </summary>
    const int Locked = 5;

    static string Kinds => string.Concat(PlayedLevel.Slots.SlotSystems.Select(static slot => slot.SlotType.ToString()[4]));

    [Fact]
    public void A_slot_opens_for_gold_and_the_next_one_is_for_sale()
    {
        using var level = new PlayedLevel();
        Assert.Equal("OOOOOLIIIRIIIII", Kinds);
        // The price is 600. With 599 the tap changes no slot and opens the shop, while 700 buys
        // the slot and leaves 100.
        MoneyManager.Instance!.SetMoneyAmount(599);
        level.Tap(Locked);
        Assert.Equal("OOOOOLIIIRIIIII", Kinds);
        Assert.Equal([new OpenShopEParams(ShopOpenType.Coins, ShopOpenFrom.NotEnoughMoneyToOpenNewSlot)], level.PayloadsOf<OpenShopEParams>());
        level.PressBack();

        MoneyManager.Instance.SetMoneyAmount(700);
        level.Tap(Locked);
        Assert.Equal("OOOOOOLIIRIIIII", Kinds);
        Assert.Equal(100, MoneyManager.Instance.GetCurrentMoneyAmount());
        Assert.Equal([new SlotOpenedEventParameters(Locked, LockedOpenType.WithBasePrice)], level.PayloadsOf<SlotOpenedEventParameters>());
        // The saved level has to follow the board, or the bought slot would be lost on loading.
        Assert.Equal(
            [SlotType.SlotOpened, SlotType.SlotLocked, SlotType.SlotInactive],
            GlobalVariables.CurrentLevelData.Slots.Skip(Locked).Take(3).Select(static slot => slot.slotType));

        // It takes coins like all others.
        level.Fill(0, "1 1");
        level.Move(0, Locked);
        Assert.Equal(2, level[Locked].GetFullSlotPlacePointsCount());
    }

    [Fact]
    public void Slots_become_free_by_level_but_the_last_one_is_only_for_rent()
    {
        using var level = new PlayedLevel();
        var money = GetSetPlayerDataValues.GetMoney();
        // At level 19 the last slot of the first table becomes free, so none of the taps below
        // costs gold.
        GetSetPlayerDataValues.SetCheckPointRealStage(19);
        for (var slot = Locked; slot < 14; slot++)
        {
            // This holds only if the tap of the previous round opened its slot and locked this
            // one.
            Assert.Equal(SlotType.SlotLocked, PlayedLevel.Slots.SlotSystems[slot].SlotType);
            level.Tap(slot);
        }

        Assert.Equal("OOOOOOOOOOOOOOR", Kinds);
        Assert.Equal(money, GetSetPlayerDataValues.GetMoney());
        Assert.All(level.PayloadsOf<SlotOpenedEventParameters>(), opened => Assert.Equal(LockedOpenType.WithCheckpoint, opened.LockedOpenType));
    }

    /// <summary>The free slot may stay untouched while the player goes on.</summary>
    [Fact]
    public void A_closed_slot_names_no_level_that_has_been_reached()
    {
        using var level = new PlayedLevel();
        Assert.Equal(["Lv 3", "Lv 5"], LidTexts());
        // Level 3 is reached, but the slot before is still untouched, so this one stays closed and
        // its lid loses the text.
        GetSetPlayerDataValues.SetCheckPointRealStage(3);
        // The lids are updated by this event and not by the change of level itself.
        GameEventManager.Instance!.Raise(null, EventTypes.LEVELUP_PANEL_CLOSED);
        Assert.Equal(["", "Lv 5"], LidTexts());

        static IEnumerable<string> LidTexts() => PlayedLevel.Slots.SlotSystems.Skip(Locked + 1).Take(2)
            .Select(static slot => slot.SlotInactive.Object.AllInChildren<ClosedLid>()[0].Text.ToString());
    }

    [Theory]
    [InlineData(2, false)]
    [InlineData(1, true)]
    [InlineData(0, false)]
    public void Free_slots_can_open_by_themselves(int setting, bool isBeginner)
    {
        using var level = new PlayedLevel();
        GlobalVariables.RemoteConfigRecord.AutoActivateFreeSlots = setting;
        // The sixth slot is free at both levels. Setting 2 opens it at level 4, setting 1 is tried
        // at level 2, and setting 0 leaves it to the player.
        GetSetPlayerDataValues.SetCheckPointRealStage(isBeginner ? 2 : 4);
        GameEventManager.Instance!.Raise(null, EventTypes.LEVELUP_PANEL_CLOSED);
        level.Advance(1);
        Assert.Equal(setting > 0 ? 'O' : 'L', Kinds[Locked]);
    }

    /// <summary>The fourth table, seven levels after its beginning.</summary>
    [Theory]
    [InlineData(10, 10)]
    [InlineData(5, 7)]
    [InlineData(1, 1)]
    [InlineData(0, 0)]
    public void Slot_thresholds_are_offset_by_the_table_start(int level, int expected) =>
        Assert.Equal(expected, OpenSlotController.GetVisibleSlotThreshold(level, new PlayerData
        {
            TableStartRealCheckPointStage = 7,
            TableStartLastReachedCheckPointRealStageIndex = 6,
        }));

    [Theory]
    [InlineData(1, 2, 3, 19)]
    [InlineData(4, 59, 61, 75)]
    [InlineData(5, 76, 78, 92)]
    [InlineData(6, 93, 95, 109)]
    [InlineData(8, 127, 129, 143)]
    public void Repeating_tables_free_their_slots_level_by_level(int table, int first, int second, int last)
    {
        using var level = new PlayedLevel();
        // From the fourth table on the numbers move by 17 per table: 59, 76, 93, and two tables
        // later 127. Each table begins one level after the last slot of the one before, as 75 and
        // 76 show.
        var levels = OpenSlotController.GetSlotDataListByTable(table).ConvertAll(static row => row.CheckPointNumber);
        Assert.Equal((first, second, last), (levels[0], levels[1], levels[^1]));
    }
}
