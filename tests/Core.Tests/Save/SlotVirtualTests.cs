/*
 * Checks that the setters of a slot turn contradictory arguments into a consistent state, or into
 * no obstacle at all. Each case applies one setter to a slot with four placed pieces, and Describe
 * turns the result into text that is compared with the expected one.
 */
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests.Save;

public class SlotVirtualTests
{
    [Theory]
    [MemberData(nameof(Settings))]
    public void A_saved_slot_never_contradicts_itself(string expected, Action<SlotVirtual> set)
    {
        // The number of pieces matters for the glass: what is not behind it counts as in front, so
        // 3 behind leaves 1 and 6 behind leaves 0.
        var slot = new SlotVirtual { PlacedVudoIndexes = [4, 4, 4, 4] };
        set(slot);

        Assert.Equal(expected, Describe(slot));
    }

    /// <summary>
    /// Counts are limited by their total: frozen with 0 and 5 becomes 1/1, with 3 and -2 it becomes
    /// 0/3, and wood with 2 and 9 becomes 2/2. An unknown trigger falls back to None, while an
    /// unknown colour source removes the colour. Glass needs a linked slot of at least 0 and
    /// something behind it. A rope with source None must not require a colour, so 5 removes it and
    /// -1 does not; a rope with 0 remaining is gone too.
    /// </summary>
    public static TheoryData<string, Action<SlotVirtual>> Settings => new()
    {
        { "frozen 1/1", slot => slot.SetFrozenSlot(true, 0, 5) },
        { "frozen 0/3", slot => slot.SetFrozenSlot(true, 3, -2) },
        { "", slot => slot.SetFrozenSlot(false, 3, 2) },

        { "glass a to 2, 3 behind, 1 in front, 3 sections", slot => slot.SetGlassBlocker("a", 2, 3, -1) },
        { "glass a to 0, 6 behind, 0 in front, 2 sections", slot => slot.SetGlassBlocker("a", 0, 6, 2) },
        { "", slot => slot.SetGlassBlocker("a", 2, 0, -1) },
        { "", slot => slot.SetGlassBlocker("a", -1, 3, 3) },

        { "colour SpecificVudoGroup 0 EveryMerge -1", slot => slot.SetColoredSlot(true, ColoredSlotColorSource.SpecificVudoGroup, -4, ColoredSlotColorUpdateTrigger.EveryMerge, -2) },
        { "colour ActiveVudoGroup 0 None 5", slot => slot.SetColoredSlot(true, ColoredSlotColorSource.ActiveVudoGroup, 7, (ColoredSlotColorUpdateTrigger)9, 5) },
        { "", slot => slot.SetColoredSlot(true, (ColoredSlotColorSource)2, 7, ColoredSlotColorUpdateTrigger.GoalUpdate, 5) },

        { "wood 2/2", slot => slot.SetWoodenSlot(true, 2, 9) },

        { "rope Colored ActiveVudoGroup 0 3 2/2", slot => slot.SetRopeSlot(true, RopeSlotColorSource.ActiveVudoGroup, 7, 3, 2, 9) },
        { "rope Normal None 0 -1 1/4", slot => slot.SetRopeSlot(true, RopeSlotColorSource.None, 7, -1, 4, 1) },
        { "", slot => slot.SetRopeSlot(true, RopeSlotColorSource.None, 0, 5, 2, 2) },
        { "", slot => slot.SetRopeSlot(true, RopeSlotColorSource.SpecificVudoGroup, 0, 5, 2, 0) },
    };

    /// <summary>
    /// Obstacles that are absent add nothing, so an empty text means that the slot has none of
    /// them. A setter that switched on a second one would show up after a plus sign.
    /// </summary>
    static string Describe(SlotVirtual slot) => string.Join(" + ", new[]
    {
        slot.HasFrozenSlot ? $"frozen {slot.FrozenSlotRemainingMergeCount}/{slot.FrozenSlotInitialMergeCount}" : "",
        slot.GetHasGlassBlocker()
            ? $"glass {slot.GlassBlockerId} to {slot.GetGlassBlockerLinkedSlotIndex()}, {slot.GetGlassBlockerBlockedVudoCount()} behind, "
                + $"{slot.GetGlassBlockerFrontVudoCount()} in front, {slot.GetGlassBlockerVisualSectionCount()} sections"
            : "",
        slot.HasColoredSlot
            ? $"colour {slot.ColoredSlotColorSource} {slot.ColoredSlotSpecificVudoIndex} {slot.ColoredSlotUpdateTrigger} {slot.GetColoredSlotCurrentVudoIndex()}"
            : "",
        slot.HasWoodenSlot ? $"wood {slot.WoodenSlotRemainingDurability}/{slot.WoodenSlotInitialDurability}" : "",
        slot.HasRopeSlot
            ? $"rope {slot.GetRopeSlotType()} {slot.RopeSlotColorSource} {slot.RopeSlotSpecificVudoIndex} {slot.GetRopeSlotRequiredVudoIndex()} "
                + $"{slot.RopeSlotRemainingCount}/{slot.RopeSlotStartingCount}"
            : "",
    }.Where(text => text != ""));
}
