/*
 * Checks the settings of the special board elements: which served JSON is accepted, and which
 * slots the placement code picks. The balance tests feed text to TryApplyRemote and compare the
 * default before and after, while the placement tests build a small level with Level, run a stage
 * controller or rule on it and read the slot records. Coin values are zero-based in those records,
 * so the text "5" is stored as 4.
 */
using Quenmarsh.Vellacor.Endless;
using Element = Quenmarsh.Vellacor.Endless.InGameBar.IngameElementsEnum;

namespace Game.Tests.Elements;

/// <summary>Served balances, and where the rows put their elements.</summary>
public sealed class ElementBalanceTests : IDisposable
{
    readonly PlayingPlayer game = new();

    /// <summary>
    /// xUnit creates a new instance for every test case, so each one starts with its own game and
    /// with the new elements switched on.
    /// </summary>
    public ElementBalanceTests() => game.Config.NewInGameElementsActive = true;

    public void Dispose() => game.Dispose();

    /// <summary>
    /// One bad row spoils the whole text: a null beside a valid frozen row is enough. A row that
    /// places no frozen slot may leave out MergeCount. Two rows for the same stage pass for hidden
    /// coins but not for wooden slots, so the rules differ by element.
    /// </summary>
    [Theory]
    [InlineData("HiddenVudoBalance", """{"HiddenVudoBalances":[{"Stage":2},{"Stage":2,"PercentageOfVudoDeal":5}]}""", true)]
    [InlineData("HiddenVudoBalance", """{"HiddenVudoBalances":[{"Stage":2,"PercentageOfVudoDeal":101}]}""", false)]
    [InlineData("IngameLimiterBalance", """{"LimiterBalanceList":[{"Stage":2,"MaxElementGroupCountByDeal":1,"PerTypeLimits":null}]}""", true)]
    [InlineData("FrozenSlotBalance", """{"FrozenSlotBalances":[{"Stage":3,"PlaceFrozenSlot":true,"MergeCount":2}]}""", true)]
    [InlineData("FrozenSlotBalance", """{"FrozenSlotBalances":[{"Stage":3,"PlaceFrozenSlot":true,"MergeCount":2},null]}""", false)]
    [InlineData("FrozenSlotBalance", """{"FrozenSlotBalances":[{"Stage":3,"PlaceFrozenSlot":true,"MergeCount":2},{"Stage":4,"PlaceFrozenSlot":false}]}""", true)]
    [InlineData("FrozenSlotBalance", """{"FrozenSlotBalances":[{"Stage":"x","PlaceFrozenSlot":true,"MergeCount":2}]}""", false)]
    [InlineData("ColoredSlotBalance", """{"ColoredSlotBalances":[{"Stage":3,"SlotRules":[{"ColorSource":0,"SpecificVudoIndex":0}]}]}""", false)]
    [InlineData("WoodenSlotBalance", """{"WoodenSlotBalances":[{"Stage":3,"SlotRules":[]}]}""", true)]
    [InlineData("WoodenSlotBalance", """{"WoodenSlotBalances":[{"Stage":3,"SlotRules":[]},{"Stage":3,"SlotRules":[]}]}""", false)]
    [InlineData("RopeSlotBalance", """{"RopeSlotBalances":[{"Stage":3,"SlotRules":[{"StartingCount":1},{"StartingCount":1}]}]}""", false)]
    [InlineData("RopeSlotBalance", """{"RopeSlotBalances":[{"Stage":3,"SlotRules":[{"StartingCount":1,"Type":999}]}]}""", false)]
    [InlineData("ShutterBalance", """{"ShutterBalances":[{"Stage":3,"PlaceShutteredSlot":true}]}""", false)]
    [InlineData("GlassBlockerBalance", "{ broken", false)]
    public void A_served_value_is_taken_whole_or_not_at_all(string key, string payload, bool isTaken)
    {
        var balance = ElementBalances.All.Single(balance => balance.RemoteKey == key);
        // The default is compared as well as the result, so a refused text can't leave part of
        // itself behind.
        var before = balance.GetRemoteDefault();
        Assert.Equal(isTaken, balance.TryApplyRemote(payload));
        Assert.Equal(isTaken, before != balance.GetRemoteDefault());
    }

    [Fact]
    public void The_shipped_rows_are_valid_served_values_and_introduce_the_elements_one_by_one()
    {
        // What a balance gives out as its default must pass its own checks when it is served back.
        Assert.All(ElementBalances.All, static balance => Assert.True(balance.TryApplyRemote(balance.GetRemoteDefault())));
        Assert.Equal(
            [(28, Element.FrozenSlot), (45, Element.ColoredSlot), (47, Element.ShutteredSlot), (51, Element.ShutteredVudo), (53, Element.GlassBlocker)],
            InGameElementTutorialSchedule.BuildCurrent());
    }

    [Fact]
    public void An_old_rope_row_asks_for_its_fixed_value()
    {
        // The row has no Type. Its SpecificVudoIndex of 3 must become the required value and its
        // StartingCount of 2 the remaining count, both on the slot with index 0.
        RopeSlotBalanceController.Instance.TryApplyRemote(
            """{"RopeSlotBalances":[{"Stage":3,"SlotRules":[{"StartingCount":2,"ColorSource":1,"SpecificVudoIndex":3}]}]}""");
        var level = Level("1");
        RopeSlotStageController.SyncLevelData(level, 3, applyPlacement: true);
        Assert.Equal((3, 2), (level.Slots[0].RopeSlotRequiredVudoIndex, level.SlotInitialDatas[0].RopeSlotRemainingCount));
    }

    /// <summary>The highest value in play is 5. Frost counts all coins of a slot, a shutter only those of the preferred value.</summary>
    [Theory]
    [InlineData(1, 1, 2)]
    [InlineData(2, 3, 3)]
    [InlineData(3, 4, 4)]
    public void Placement_modes_prefer_slots_by_their_top_coin(int mode, int frozen, int shuttered)
    {
        // In mode 1 three slots have a 5 on top. Frost takes slot 1, which has four coins in all,
        // and the shutter takes slot 2, which has two 5s. Mode 2 goes to the 4 in slot 3, and mode
        // 3 to the 2 in slot 4. The empty slot is not chosen.
        string[] slots = ["5", "1 1 1 5", "5 5", "4", "2", ""];
        var frost = new DDAFrozenSlotSettings { IsActive = true, SlotCount = 1, RequiredMergeCount = 2, PlacementMode = (DDAFrozenSlotPlacementMode)mode };
        var shutter = new DDAShutteredSlotSettings { IsActive = true, SlotCount = 1, PlacementMode = (DDAShutteredSlotPlacementMode)mode };
        // Ten draws would show a choice that is left to chance. Each call gets a new level, so
        // nothing placed before can influence it.
        for (var draw = 0; draw < 10; draw++)
        {
            Assert.Equal(frozen, FrozenSlotStageController.SyncLevelData(Level(slots), 1, frost));
            Assert.Equal(shuttered, ShutteredSlotStageController.SyncLevelData(Level(slots), 1, shutter));
        }
    }

    [Fact]
    public void Elements_never_share_a_slot_and_obey_the_limits()
    {
        // ApplyToCurrentLevel is given no level, so the level has to be set as the current one
        // first.
        var level = GlobalVariables.CurrentLevelData = Level("1", "2", "3", "4", "5");
        InGameElementStage.ApplyToCurrentLevel(
            new()
            {
                PerTypeLimits = new() { IsEnabled = true, FrozenSlotMaxCountAtLevelStart = 1 },
                ShutteredSlot = new() { IsActive = true, SlotCount = 1 },
                FrozenSlot = new() { IsActive = true, SlotCount = 3, RequiredMergeCount = 2 },
                ColoredSlot = new() { IsActive = true, SlotCount = 1, LevelsBelowHighestActiveVudo = 1 },
                RopeSlot = new() { IsActive = true, SlotCount = 1, StartingCount = 1 },
                WoodenSlot = new() { IsActive = true, SlotCount = 3, Durability = 2 },
            },
            applyToCurrentSlots: false);

        // Nine elements are asked for on five slots. The limit cuts the frozen slots from three to
        // one, and the wooden ones get the single slot that is left.
        Assert.Equal([1, 1, 1, 1, 1], [Count(s => s.HasShutter), Count(s => s.HasFrozenSlot), Count(s => s.HasColoredSlot), Count(s => s.HasRopeSlot), Count(s => s.HasWoodenSlot)]);
        // The highest value in play has index 4, and one level below it is 3.
        Assert.Equal(3, level.SlotInitialDatasForCheckpoint.Single(static slot => slot.HasColoredSlot).ColoredSlotCurrentVudoIndex);

        int Count(Func<SlotVirtual, bool> has) => level.Slots.Count(has);
    }

    [Fact]
    public void Wooden_rules_find_the_covers_of_their_durability_and_keep_their_progress()
    {
        var level = Level("1", "1", "1");
        level.Slots[0].SetWoodenSlot(true, 2, 1);
        level.Slots[2].SetWoodenSlot(true, 3, 2);
        level.SetWoodenSlotRules([new() { Durability = 3 }, new() { Durability = 2 }]);
        // The answer lists a slot for each rule in rule order: durability 3 is found on slot 2 and
        // durability 2 on slot 0. Existing covers are matched before chance could place new ones.
        Assert.Equal([2, 0], WoodenSlotPlacement.ApplyRules(level, resetProgress: false, WoodenSlotPlacementMode.Random));
        // Since progress isn't reset, the remaining 1 and 2 stay as they were set.
        Assert.Equal([1, 0, 2], level.Slots.Select(static slot => slot.WoodenSlotRemainingDurability));
    }

    /// <summary>
    /// The value 4 is skipped because of its last flag, which leaves 2, 3 and 5. So 3 moves on to
    /// 5, 5 wraps round to 2, and 4 itself goes to the next higher one, 5. The value 7 isn't listed
    /// and gets 3, the entry at slotIndex 1.
    /// </summary>
    [Theory]
    [InlineData(3, 5)]
    [InlineData(5, 2)]
    [InlineData(4, 5)]
    [InlineData(7, 3)]
    public void A_coloured_slot_moves_on_to_the_next_value_in_play(int current, int next) => Assert.Equal(next, ColoredSlotColorSelection.SelectNextColor(
        ColoredSlotColorSource.ActiveVudoGroup, 0, current, slotIndex: 1, [new(2, true, false), new(3, true, false), new(4, true, true), new(5, true, false)]));

    [Fact]
    public void An_old_served_table_takes_the_elements_that_its_text_never_mentions()
    {
        var (served, builtIn) = (Tables(new()), Tables(new() { HasShutter = true, HasFrozenSlot = true, FrozenSlotMergeCount = 2 }));
        // A missing property and one served as false look the same in the parsed table, so the raw
        // text is passed too. It names HasFrozenSlot, which stays false, but not HasShutter, which
        // comes from the built-in table.
        RemoteTableCompatibility.Apply("""{"HasFrozenSlot":false}""", served, builtIn);
        Assert.True(served.TableDatas[0].LevelTablePropertiesRemote!.SlotInitialValues[0] is { HasShutter: true, HasFrozenSlot: false });

        static RemoteTables Tables(SlotScriptable slot) => new() { TableDatas = [new() { LevelTablePropertiesRemote = new() { SlotInitialValues = [slot] } }] };
    }

    /// <summary>A level with the values 1 to 5 in play and these opened slots.</summary>
    static LevelValuesVirtual Level(params string[] slots)
    {
        // Records runs once for each list, so the three lists hold separate slot objects and a
        // change in one doesn't show in the others.
        return new()
        {
            Slots = Records(),
            SlotInitialDatas = Records(),
            SlotInitialDatasForCheckpoint = Records(),
            VudoInfos = [.. Enumerable.Range(0, 5).Select(static value => new VudoInfo(value, true, false))],
        };

        // Only digits count, and each is lowered by one: "1 1 5" gives 0, 0, 4, and an empty text
        // gives an opened slot without coins.
        List<SlotVirtual> Records() =>
        [
            .. slots.Select(static coins => new SlotVirtual
            {
                slotType = SlotType.SlotOpened,
                PlacedVudoIndexes = [.. coins.Where(char.IsDigit).Select(static digit => digit - '1')],
            }),
        ];
    }
}
