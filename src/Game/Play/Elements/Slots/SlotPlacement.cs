namespace Quenmarsh.Vellacor.Endless;

/// <summary>Chooses the slots that get an element, and writes to the same slot in all of a level's slot lists.</summary>
static class SlotPlacement
{
    /// <summary>The placement modes of all slot elements use these numbers.</summary>
    public enum Mode { Random, HighestTopVudo, OneBelowHighest, ExcludeTopTwo }

    /// <summary>The records of one slot: in play, at the table's start and at the last checkpoint. Shorter lists are skipped.</summary>
    public static IEnumerable<SlotVirtual> RecordsAt(this LevelValuesVirtual level, int index, bool withCheckpoint = true) =>
        ListsOf(level, withCheckpoint).Select(list => list.ElementAtOrDefault(index)).OfType<SlotVirtual>();

    public static IEnumerable<SlotVirtual> AllRecords(this LevelValuesVirtual level) =>
        ListsOf(level, withCheckpoint: true).SelectMany(static list => list).OfType<SlotVirtual>();

    public static bool IsEligible(SlotVirtual? record, SlotInGameElementType element) =>
        record is { slotType: SlotType.SlotOpened } && !SlotInGameElementCompatibility.HasConflict(record, element);

    /// <summary>The slots that are open and free of other elements in every list, ascending.</summary>
    public static List<int> EligibleIndexes(LevelValuesVirtual level, SlotInGameElementType element, bool withCheckpoint = true) =>
    [
        .. Enumerable.Range(0, level.Slots.Count)
            .Where(index => level.RecordsAt(index, withCheckpoint).All(record => IsEligible(record, element))),
    ];

    /// <summary>Removes one slot from the candidates and returns it: a preferred one if there is any, otherwise a random one.</summary>
    /// <param name="highest">The highest coin value in play; -1 for none.</param>
    /// <param name="countsOnlyTargetValue">The fullest slot is the one with the most coins of the preferred value, not of any value.</param>
    public static int Take(List<int> candidates, List<SlotVirtual> slots, Mode mode, int highest, bool countsOnlyTargetValue = false)
    {
        var preferred = Preferred(candidates, slots, mode, highest, countsOnlyTargetValue);
        var index = PickRandom(preferred.Count > 0 ? preferred : candidates);
        candidates.Remove(index);
        return index;
    }

    /// <summary>Removes the first matching slot from the candidates and returns it; -1 if there is none.</summary>
    public static int TakeFirst(List<int> candidates, Predicate<int> matches)
    {
        var position = candidates.FindIndex(matches);
        if (position < 0)
            return -1;

        var index = candidates[position];
        candidates.RemoveAt(position);
        return index;
    }

    /// <summary>All candidates that share the highest count.</summary>
    public static List<int> Fullest(IEnumerable<int> candidates, Func<int, int> countOf) =>
        [.. candidates.GroupBy(countOf).MaxBy(static group => group.Key) ?? Enumerable.Empty<int>()];

    public static int PickRandom(List<int> values) => values[Chance.Range(0, values.Count)];

    public static int HighestActiveVudoIndex(LevelValuesVirtual level) =>
        ColoredSlotColorSelection.GetActiveVudoIndexes(level.VudoInfos).LastOrDefault(-1);

    static List<int> Preferred(List<int> candidates, List<SlotVirtual> slots, Mode mode, int highest, bool countsOnlyTargetValue)
    {
        var target = mode == Mode.OneBelowHighest ? highest - 1 : highest;
        if (mode == Mode.Random || target < 0)
            return [];

        if (mode != Mode.ExcludeTopTwo)
        {
            return Fullest(
                candidates.Where(index => TopOf(index) == target),
                index => slots[index].PlacedVudoIndexes.Count(value => !countsOnlyTargetValue || value == target));
        }

        var others = candidates.FindAll(index => TopOf(index) != highest && TopOf(index) != highest - 1);
        return others.FindAll(index => slots[index].PlacedVudoIndexes.Count > 0) is { Count: > 0 } withCoins ? withCoins : others;

        int TopOf(int index) => slots[index].PlacedVudoIndexes.LastOrDefault(-1);
    }

    static List<SlotVirtual>[] ListsOf(LevelValuesVirtual level, bool withCheckpoint) =>
        [level.Slots ?? [], level.SlotInitialDatas ?? [], withCheckpoint ? level.SlotInitialDatasForCheckpoint ?? [] : []];
}
