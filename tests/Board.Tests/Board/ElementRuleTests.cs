using Quenmarsh.Vellacor.Endless;
using static Quenmarsh.Vellacor.Endless.InGameElementBehaviorLookup;

namespace Game.Tests.Board;

public sealed class ElementRuleTests
{
    [Theory]
    [InlineData("nothing", true)]
    [InlineData("frost", false)]
    [InlineData("thawed frost", true)]
    [InlineData("wood", false)]
    [InlineData("ropes", false)]
    [InlineData("closed shutter", false)]
    [InlineData("open shutter", true)]
    [InlineData("colour", true)]
    public void Covered_slots_take_neither_taps_nor_deals_nor_boosters(string element, bool isFree)
    {
        using var level = new PlayedLevel("1");
        var slot = PlayedLevel.Slots.SlotSystems[0];
        switch (element)
        {
            case "frost": slot.SetFrozenSlot(true, 2, 1); break;
            case "thawed frost": slot.SetFrozenSlot(true, 2, 0); break;
            case "wood": slot.SetWoodenSlot(true, 2, 1); break;
            case "ropes": slot.SetRopeSlot(true, RopeSlotColorSource.None, 0, -1, 2, 1); break;
            case "closed shutter": slot.SetShutter(true, ShutterState.Closed, false); break;
            case "open shutter": slot.SetShutter(true, ShutterState.Open, false); break;
            case "colour": slot.SetColoredSlot(true, ColoredSlotColorSource.SpecificVudoGroup, 3, default, 3); break;
        }

        bool[] answers =
        [
            IsSlotInteractionAllowed(slot), CanReceiveDeal(slot), CanShuffleSlot(slot),
            CanUseFreeMoveOnSlot(level[0]), CanUseHammerOnSlot(level[0]), CanUseReverseOnSlot(level[0]),
        ];
        Assert.All(answers, result => Assert.Equal(isFree, result));

        level[0].ClickOnSlot();
        Assert.Equal(isFree, GlobalVariables.HoldedSlotBase is not null);
    }

    [Fact]
    public void Glass_keeps_the_coins_below_it()
    {
        using var level = new PlayedLevel("1 1 1 1");
        PlayedLevel.Slots.SlotSystems[0].SetGlassBlocker("pane", 1, 3, -1, false);
        Assert.Equal([false, false, false, true], level[0].GetAllAttachedCoins().Select(IsVudoInteractionAllowed));
        Assert.Single(level[0].GetLastOrderVudoBundle()!);
        Assert.True(CanUseHammerOnSlot(level[0]));

        PlayedLevel.Slots.SlotSystems[0].SetGlassBlocker("pane", 1, 4, -1, false);
        Assert.False(CanUseHammerOnSlot(level[0]));
    }

    [Theory]
    [InlineData(3, VudoUsageType.InGameVudo, true)]
    [InlineData(4, VudoUsageType.InGameVudo, false)]
    [InlineData(-1, VudoUsageType.Rainbow, true)]
    [InlineData(3, VudoUsageType.ShutteredVudo, false)]
    public void Coloured_and_shuttered_slots_restrict_incoming_coins(int vudoIndex, VudoUsageType type, bool canEnter)
    {
        using var level = new PlayedLevel("1");
        PlayedLevel.Slots.SlotSystems[0].SetColoredSlot(true, ColoredSlotColorSource.ActiveVudoGroup, 0, default, 3);
        PlayedLevel.Slots.SlotSystems[0].SetShutter(true, ShutterState.Open, false);
        Assert.Equal(canEnter, CanShuffleVudoIntoSlot(PlayedLevel.Slots.SlotSystems[0], vudoIndex, type));
    }

    [Theory]
    [InlineData(1, 9, true)]
    [InlineData(5, 9, true)]
    [InlineData(7, 9, true)]
    [InlineData(11, 9, true)]
    [InlineData(6, 9, false)]
    [InlineData(0, 9, false)]
    [InlineData(12, 9, false)]
    public void A_merge_in_an_adjacent_slot_cuts_a_rope(int mergedSlot, int mergedValue, bool cutsPlainRope)
    {
        using var level = new PlayedLevel([.. Enumerable.Repeat("1", 15)]);
        var slot = PlayedLevel.Slots.SlotSystems[6];
        var merge = new MergeEventParameters(mergedValue, 0, mergedSlot, false, false);
        slot.SetRopeSlot(true, RopeSlotColorSource.None, 0, -1, 2, 2);
        Assert.Equal(cutsPlainRope, CanReduceRopeSlotCount(slot, merge, PlayedLevel.Slots.SlotSystems));

        slot.SetRopeSlot(true, RopeSlotColorSource.SpecificVudoGroup, 4, 4, 2, 2);
        Assert.False(CanReduceRopeSlotCount(slot, merge, PlayedLevel.Slots.SlotSystems));
        Assert.Equal(cutsPlainRope, CanReduceRopeSlotCount(slot, merge with { VudoIndex = 4 }, PlayedLevel.Slots.SlotSystems));
    }

    [Fact]
    public void A_tap_on_planks_explains_them_until_the_next_tap()
    {
        using var level = new PlayedLevel("1", "2");
        PlayedLevel.Slots.SlotSystems[0].SetWoodenSlot(true, 2, 2);

        level.Tap(0);
        var hint = The<SlotCoverHint>()!.Object.Get<Quenmarsh.Tooltip.TextTooltip>()!;
        Assert.True(hint.IsOpen);
        Assert.Contains("planks", hint.Text.ToString());

        level.Tap(1);
        Assert.False(hint.IsOpen);
        Assert.Same(level[1], GlobalVariables.HoldedSlotBase);
    }

    [Fact]
    public void A_saved_slot_takes_one_element_only()
    {
        var slot = new SlotVirtual { HasShutter = true };
        Assert.Equal(
            [SlotInGameElementType.Shutter],
            Enum.GetValues<SlotInGameElementType>().Where(element => !SlotInGameElementCompatibility.HasConflict(slot, element)));

        slot = new SlotVirtual { SlotWoodList = [new()] };
        Assert.All(Enum.GetValues<SlotInGameElementType>(), element => Assert.True(SlotInGameElementCompatibility.HasConflict(slot, element)));
    }
}
