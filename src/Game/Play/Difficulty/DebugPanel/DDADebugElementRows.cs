/*
 * Flattens the element records of one configuration into a list of named values. Of first takes
 * the eight nested records out of the parameter object, then reads each row's value through a
 * null-conditional access, so an absent record empties its rows and leaves the others alone. The
 * number and order of the rows are the same for every input, even for null, so the results for two
 * configurations can be compared row by row.
 */
using Quenmarsh.Vellacor.Endless.DDASystem.DDAControllers;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The debug panel's rows for the element records of a configuration.</summary>
static class DDADebugElementRows
{
    /// <summary>Each value is null if its record is absent.</summary>
    public static (string Key, object? Value)[] Of(DDAIGEParams? elements)
    {
        // With null elements, all of these locals are null and so is each value below. A null
        // means that the record is absent, which differs from a record that is there but switched
        // off: that one gives false for its active row and still shows its counts.
        var (limits, colored, frozen) = (elements?.PerTypeLimits, elements?.ColoredSlot, elements?.FrozenSlot);
        // The two similar locals are different records: shutter feeds the ShutteredSlot rows and
        // shuttered feeds the ShutteredVudo rows. Mixing them up could still compile, since both
        // have IsActive.
        var (shutter, shuttered, glass) = (elements?.ShutteredSlot, elements?.ShutteredVudo, elements?.GlassBlocker);
        // If rope is null, the eight rows read from it are null, but RopeSlotLimit can still have
        // a value, because it comes from limits.
        var (wood, rope) = (elements?.WoodenSlot, elements?.RopeSlot);
        // The keys are labels and need not equal the property names: ShutteredVudoLimit reads the
        // per-type limit, while ShutteredVudoMaxGroupCountByDeal reads the shuttered record's own
        // maximum. Nine of them, such as FrozenSlotCount and RopeSlotCount, also stand in the
        // observed keys of DDADebugHistory, which looks rows up by exact text, so rename them in
        // both places. Keep each key unique, because that lookup stops at the first match.
        return
        [
            ("MaxElementGroupCountByDeal", elements?.MaxElementGroupCountByDeal),
            ("PerTypeLimitsEnabled", limits?.IsEnabled),
            ("HiddenVudoLimit", limits?.HiddenVudoMaxGroupCountByDeal),
            ("RainbowVudoLimit", limits?.RainbowVudoMaxGroupCountByDeal),
            ("IcedVudoLimit", limits?.IcedVudoMaxGroupCountByDeal),
            ("StickedVudoLimit", limits?.StickedVudoMaxGroupCountByDeal),
            ("ShutteredVudoLimit", limits?.ShutteredVudoMaxGroupCountByDeal),
            ("ShutteredSlotLimit", limits?.ShutteredSlotMaxCountAtLevelStart),
            ("FrozenSlotLimit", limits?.FrozenSlotMaxCountAtLevelStart),
            ("GlassBlockerLimit", limits?.GlassBlockerMaxPairCountByDeal),
            ("ColoredSlotLimit", limits?.ColoredSlotMaxCountAtLevelStart),
            ("WoodenSlotLimit", limits?.WoodenSlotMaxCountAtLevelStart),
            ("RopeSlotLimit", limits?.RopeSlotMaxCountAtLevelStart),
            ("ColoredSlotActive", colored?.IsActive),
            ("ColoredSlotCount", colored?.SlotCount),
            ("ColoredSlotColorMode", colored?.ColorMode),
            ("ColoredSlotLevelsBelowHighest", colored?.LevelsBelowHighestActiveVudo),
            ("FrozenSlotActive", frozen?.IsActive),
            ("FrozenSlotCount", frozen?.SlotCount),
            ("FrozenSlotRequiredMergeCount", frozen?.RequiredMergeCount),
            ("FrozenSlotPlacementMode", frozen?.PlacementMode),
            ("ShutteredSlotActive", shutter?.IsActive),
            ("ShutteredSlotCount", shutter?.SlotCount),
            ("ShutteredSlotPlacementMode", shutter?.PlacementMode),
            ("ShutteredVudoActive", shuttered?.IsActive),
            ("ShutteredVudoMaxGroupCountByDeal", shuttered?.MaxGroupCountByDeal),
            ("ShutteredVudoPercentageOfVudoDeal", shuttered?.PercentageOfVudoDeal),
            ("ShutteredVudoMinVudoCountInGroup", shuttered?.MinVudoCountInOneGroupByDeal),
            ("ShutteredVudoMaxVudoCountInGroup", shuttered?.MaxVudoCountInOneGroupByDeal),
            ("GlassBlockerActive", glass?.IsActive),
            ("GlassBlockerMaxCountByDeal", glass?.MaxBlockerCountByDeal),
            ("GlassBlockerPercentageOfDeal", glass?.PercentageOfDeal),
            ("GlassBlockerCoveredVudoPercentage", glass?.CoveredVudoPercentage),
            ("WoodenSlotActive", wood?.IsActive),
            ("WoodenSlotCount", wood?.SlotCount),
            ("WoodenSlotDurability", wood?.Durability),
            ("WoodenSlotPlacementMode", wood?.PlacementMode),
            ("RopeSlotActive", rope?.IsActive),
            ("RopeSlotCount", rope?.SlotCount),
            ("RopeSlotType", rope?.Type),
            ("RopeSlotColorSelectionMode", rope?.ColorSelectionMode),
            ("RopeSlotPlacementMode", rope?.PlacementMode),
            ("RopeSlotColorSource", rope?.ColorSource),
            ("RopeSlotSpecificVudoIndex", rope?.SpecificVudoIndex),
            ("RopeSlotStartingCount", rope?.StartingCount),
            ("HiddenVudoMaxVudoGroupCountByDeal", elements?.HiddenVudoMaxVudoGroupCountByDeal),
            ("HiddenVudoPercentageOfVudoDeal", elements?.HiddenVudoPercentageOfVudoDeal),
            ("HiddenVudoMaxVudoCountInOneGroupByDeal", elements?.HiddenVudoMaxVudoCountInOneGroupByDeal),
            ("IcedVudoMaxVudoGroupCountByDeal", elements?.IcedVudoMaxVudoGroupCountByDeal),
            ("IcedVudoPercentageOfVudoDeal", elements?.IcedVudoPercentageOfVudoDeal),
            ("IcedVudoMaxVudoCountInOneGroupByDeal", elements?.IcedVudoMaxVudoCountInOneGroupByDeal),
            ("MaxIcedCounter", elements?.MaxIcedCounter),
            ("StickedVudoMaxVudoGroupCountByDeal", elements?.StickedVudoMaxVudoGroupCountByDeal),
            ("StickedVudoPercentageOfVudoDeal", elements?.StickedVudoPercentageOfVudoDeal),
            ("StickedVudoMaxVudoCountInOneGroupByDeal", elements?.StickedVudoMaxVudoCountInOneGroupByDeal),
            ("RainbowVudoMaxVudoGroupCountByDeal", elements?.RainbowVudoMaxVudoGroupCountByDeal),
            ("RainbowVudoPercentageOfVudoDeal", elements?.RainbowVudoPercentageOfVudoDeal),
            ("RainbowVudoMaxVudoCountInOneGroupByDeal", elements?.RainbowVudoMaxVudoCountInOneGroupByDeal),
        ];
    }
}
