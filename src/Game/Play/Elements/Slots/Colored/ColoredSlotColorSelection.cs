namespace Quenmarsh.Vellacor.Endless;

/// <summary>Chooses the coin value that a coloured slot accepts. -1 means that there is none to choose.</summary>
public static class ColoredSlotColorSelection
{
    /// <summary>The coin values in play, ascending.</summary>
    public static List<int> GetActiveVudoIndexes(IEnumerable<VudoInfo>? vudoInfos) =>
        [.. (vudoInfos ?? []).Where(static info => info is { IsInPlay: true }).Select(static info => info.vudoIndex).Distinct().Order()];

    /// <summary>Without a saved colour, neighbouring slots start on different values.</summary>
    public static int SelectInitialColor(ColoredSlotColorSource source, int specificIndex, int savedIndex, int slotIndex, IEnumerable<VudoInfo>? vudoInfos)
    {
        if (source == ColoredSlotColorSource.SpecificVudoGroup)
            return Math.Max(0, specificIndex);
        if (savedIndex >= 0)
            return savedIndex;

        var active = GetActiveVudoIndexes(vudoInfos);
        return active.Count == 0 ? -1 : active[Math.Max(0, slotIndex) % active.Count];
    }

    /// <summary>The next higher value in play; after the highest comes the lowest.</summary>
    public static int SelectNextColor(ColoredSlotColorSource source, int specificIndex, int currentIndex, int slotIndex, IEnumerable<VudoInfo>? vudoInfos)
    {
        var active = GetActiveVudoIndexes(vudoInfos);
        if (source != ColoredSlotColorSource.SpecificVudoGroup && currentIndex >= 0 && active.Count > 0 && currentIndex <= active[^1])
            return active.FirstOrDefault(value => value > currentIndex, active[0]);

        return SelectInitialColor(source, specificIndex, -1, slotIndex, vudoInfos);
    }

    public static int SelectDDAInitialColor(DDAColoredSlotColorMode mode, int levelsBelowHighest, int savedIndex, IEnumerable<VudoInfo>? vudoInfos)
    {
        if (savedIndex >= 0)
            return savedIndex;

        var active = GetActiveVudoIndexes(vudoInfos);
        if (active.Count == 0)
            return -1;

        return mode == DDAColoredSlotColorMode.Random
            ? SlotPlacement.PickRandom(active)
            : active[Math.Max(0, active.Count - 1 - Math.Max(0, levelsBelowHighest))];
    }
}
