/*
 * Fills gaps in tables read from served JSON by copying whole elements from the built-in tables.
 * Apply searches the raw text for field names, because a table that has been read can't show
 * whether a field was absent or just had its default value. Each search covers the whole text, so
 * one mention of a field in one table turns that copy off for all of them. Tables are then matched
 * by TableIndex and their slots by position, and the served objects are changed in place.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Completes served tables that were written before shutters, frozen slots and coloured slots existed.</summary>
public static class RemoteTableCompatibility
{
    public static bool HasShutterDealSchema(string? json) => ContainsField(json, "MaxShutteredVudoGroupCountWithDeal");

    /// <summary>
    /// Both names must occur. A text with only one of them counts as older, and the shutters are
    /// copied.
    /// </summary>
    public static bool HasShutterPlacementSchema(string? json) => ContainsField(json, "HasShutter") && ContainsField(json, "shutterState");

    public static bool HasFrozenSlotSchema(string? json) => ContainsField(json, "HasFrozenSlot");

    public static bool HasColoredSlotSchema(string? json) => ContainsField(json, "HasColoredSlot") && ContainsField(json, "ColoredSlotUpdateTrigger");

    /// <summary>Copies each element that the text never mentions from the built-in table of the same index.</summary>
    /// <param name="json">The text that <paramref name="served"/> was read from.</param>
    public static void Apply(string? json, RemoteTables? served, RemoteTables? defaults)
    {
        var (hasDeal, hasShutters) = (HasShutterDealSchema(json), HasShutterPlacementSchema(json));
        var (hasFrozen, hasColored) = (HasFrozenSlotSchema(json), HasColoredSlotSchema(json));
        foreach (var target in served?.TableDatas?.OfType<TableRemoteData>() ?? [])
        {
            // A served table whose index has no built-in counterpart stays as it was read.
            if (defaults?.TableDatas?.Find(table => table?.TableIndex == target.TableIndex) is not { } source)
                continue;

            if (!hasDeal)
                CopyShutterDeal(source.BalanceData, target.BalanceData);

            // Zip stops at the shorter list: with 6 built-in and 4 served slots, only the first 4
            // are completed. A null on either side drops its pair without shifting the later ones.
            foreach (var (from, to) in SlotsOf(source).Zip(SlotsOf(target)).Where(static pair => pair is (not null, not null)))
            {
                if (!hasShutters)
                    CopyShutters(from, to);
                if (!hasFrozen && from.HasFrozenSlot)
                    CopyFrozenSlot(from, to);
                if (!hasColored && from.HasColoredSlot)
                    CopyColoredSlot(from, to);
            }
        }
    }

    /// <summary>
    /// The quotes make this match the full name, so a longer field name that contains it doesn't
    /// count. Null text mentions no field, so all elements are then copied.
    /// </summary>
    static bool ContainsField(string? json, string name) => json?.Contains($"\"{name}\"", StringComparison.Ordinal) == true;

    static List<SlotScriptable> SlotsOf(TableRemoteData table) => table.LevelTablePropertiesRemote?.SlotInitialValues ?? [];

    static void CopyShutterDeal(BalanceData? from, BalanceData? to)
    {
        if (from is null || to is null)
            return;

        to.MaxShutteredVudoGroupCountWithDeal = from.MaxShutteredVudoGroupCountWithDeal;
        to.PercentageOfShutteredVudoDeal = from.PercentageOfShutteredVudoDeal;
        to.MaxShutteredVudoCountWithDeal = from.MaxShutteredVudoCountWithDeal;
        to.ShutteredVudoInitialState = from.ShutteredVudoInitialState;
    }

    static void CopyShutters(SlotScriptable from, SlotScriptable to)
    {
        // Without a built-in shutter the served slot's own values stay, but the coin groups below
        // are still compared.
        if (from.HasShutter)
        {
            to.HasShutter = true;
            to.AutomaticallyChooseShutterSlot = from.AutomaticallyChooseShutterSlot;
            to.InitialShutterState = from.InitialShutterState;
        }

        if (from.PlacedCoinsOnSlot is not { } groups || to.PlacedCoinsOnSlot is not { } targets)
            return;

        foreach (var group in groups.Where(static group => group?.vudoUsageType == VudoUsageType.ShutteredVudo))
        {
            // Groups match on both value and count. For a built-in shuttered group of 4 coins with
            // value 3, a served group of 4 such coins is marked; if the slot has only 5 of them, a
            // new group of 4 is added at the end.
            var target = targets.Find(other => other?.vudoIndex == group.vudoIndex && other.count == group.count);
            if (target is null)
                targets.Add(target = new() { vudoIndex = group.vudoIndex, count = group.count });

            (target.vudoUsageType, target.shutterState) = (VudoUsageType.ShutteredVudo, group.shutterState);
        }
    }

    static void CopyFrozenSlot(SlotScriptable from, SlotScriptable to)
    {
        to.HasFrozenSlot = true;
        to.AutomaticallyChooseFrozenSlot = from.AutomaticallyChooseFrozenSlot;
        to.FrozenSlotMergeCount = from.FrozenSlotMergeCount;
    }

    static void CopyColoredSlot(SlotScriptable from, SlotScriptable to)
    {
        to.HasColoredSlot = true;
        to.ColoredSlotColorSource = from.ColoredSlotColorSource;
        to.ColoredSlotSpecificVudoIndex = from.ColoredSlotSpecificVudoIndex;
        to.ColoredSlotUpdateTrigger = from.ColoredSlotUpdateTrigger;
    }
}
