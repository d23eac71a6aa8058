namespace Quenmarsh.Vellacor.Endless;

/// <summary>Chooses the coin value whose merges cut a coloured rope. -1 means none.</summary>
public static class RopeSlotColorSelection
{
    /// <summary>The values in play or, on a level that has none yet, those placed on its slots. Ascending.</summary>
    public static List<int> GetAvailableVudoIndexes(LevelValuesVirtual level) =>
        ColoredSlotColorSelection.GetActiveVudoIndexes(level.VudoInfos) is { Count: > 0 } active
            ? active
            : [.. level.Slots.SelectMany(static slot => slot.PlacedVudoIndexes).Where(static value => value >= 0).Distinct().Order()];

    public static int SelectInitialColor(RopeSlotRule? rule, int savedVudoIndex, LevelValuesVirtual level)
    {
        if (rule is null or { Type: RopeSlotType.Normal })
            return -1;
        if (savedVudoIndex >= 0)
            return savedVudoIndex;
        if (rule.UseLegacySpecificVudo)
            return Math.Max(0, rule.SpecificVudoIndex);

        var values = GetAvailableVudoIndexes(level);
        return values.Count == 0 ? -1 : rule.ColorSelectionMode switch
        {
            RopeSlotColorSelectionMode.HighestActiveVudo => values[^1],
            RopeSlotColorSelectionMode.OneBelowHighestActiveVudo => values[Math.Max(0, values.Count - 2)],
            _ => SlotPlacement.PickRandom(values),
        };
    }

    /// <summary>For a live slot: chooses as a coloured slot does.</summary>
    public static int SelectInitialColor(
        RopeSlotColorSource source, int specificVudoIndex, int savedVudoIndex, int slotIndex, IEnumerable<VudoInfo>? vudoInfos) =>
        source == RopeSlotColorSource.None
            ? -1
            : ColoredSlotColorSelection.SelectInitialColor((ColoredSlotColorSource)source, specificVudoIndex, savedVudoIndex, slotIndex, vudoInfos);
}
