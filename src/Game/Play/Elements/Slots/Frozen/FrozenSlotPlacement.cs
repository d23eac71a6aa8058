namespace Quenmarsh.Vellacor.Endless;

/// <summary>Chooses the frozen slots of a level and writes them into its slot records.</summary>
public static class FrozenSlotPlacement
{
    /// <summary>Places the frozen slots that a fresh table defines: on their own slot, or on a random one if they ask for that.</summary>
    public static void Apply(IReadOnlyList<SlotScriptable> configs, LevelValuesVirtual level, bool isActive)
    {
        var automatic = new List<int>();
        foreach (var (i, (config, record)) in configs.Zip(level.Slots).Index())
        {
            if (!isActive || config is not { HasFrozenSlot: true, FrozenSlotMergeCount: >= 1 })
                continue;

            if (config.AutomaticallyChooseFrozenSlot)
                automatic.Add(config.FrozenSlotMergeCount);
            else if (SlotPlacement.IsEligible(record, SlotInGameElementType.Frozen))
                Freeze(i, config.FrozenSlotMergeCount);
        }

        var candidates = SlotPlacement.EligibleIndexes(level, SlotInGameElementType.Frozen, withCheckpoint: false);
        candidates.RemoveAll(index => level.Slots[index].HasFrozenSlot);
        foreach (var mergeCount in automatic.Take(candidates.Count))
            Freeze(SlotPlacement.Take(candidates, level.Slots, SlotPlacement.Mode.Random, -1), mergeCount);

        void Freeze(int index, int mergeCount)
        {
            foreach (var record in level.RecordsAt(index, withCheckpoint: false))
                record.SetFrozenSlot(true, mergeCount, mergeCount);
        }
    }

    /// <summary>Keeps or places up to <paramref name="count"/> frozen slots and clears all others. Returns the chosen slots.</summary>
    /// <param name="resetProgress">False lets a kept slot keep its remaining merges, also when it has thawed.</param>
    public static List<int> SyncOpenedSlots(LevelValuesVirtual level, int count, int mergeCount, DDAFrozenSlotPlacementMode mode, bool resetProgress)
    {
        var candidates = SlotPlacement.EligibleIndexes(level, SlotInGameElementType.Frozen);
        List<int> chosen = [.. candidates.Where(index => level.Slots[index].HasFrozenSlot).Take(count)];
        candidates.RemoveAll(chosen.Contains);
        while (chosen.Count < count && candidates.Count > 0)
            chosen.Add(SlotPlacement.Take(candidates, level.Slots, (SlotPlacement.Mode)mode, SlotPlacement.HighestActiveVudoIndex(level)));

        for (var i = 0; i < level.Slots.Count; i++)
        {
            var isChosen = chosen.Contains(i);
            foreach (var record in level.RecordsAt(i).Where(record => resetProgress || !isChosen || !record.HasFrozenSlot))
                record.SetFrozenSlot(isChosen, mergeCount, mergeCount);
        }

        return chosen;
    }
}
