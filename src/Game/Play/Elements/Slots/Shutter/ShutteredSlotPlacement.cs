/*
 * Writes shutters into a level's slot records in three ways: Apply follows the table's own slot
 * definitions, SyncSingleOpenedSlot keeps or places a single shutter, and SyncOpenedSlots makes a
 * new choice of several. The two Sync methods go through ApplySelectedShutters, which also clears
 * every slot that was not chosen, while Apply only adds. A new shutter isn't put on a slot with
 * shuttered coins while that coin feature is active. Callers choose with withCheckpoint whether
 * the checkpoint's records take part in the Sync methods.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Chooses the shuttered slots of a level and writes them into its slot records.</summary>
public static class ShutteredSlotPlacement
{
    /// <summary>Places the shutters that a fresh table defines: on their own slot, or on the fullest one if they ask for that.</summary>
    public static void Apply(IReadOnlyList<SlotScriptable> configs, LevelValuesVirtual level, bool isAllowed)
    {
        // Automatic shutters wait until the fixed ones are placed, so that they can't take a slot
        // that a later definition names.
        var automatic = new List<ShutterState>();
        foreach (var (i, (config, record)) in configs.Zip(level.Slots).Index())
        {
            if (!isAllowed || config is not { HasShutter: true } || !Enum.IsDefined(config.InitialShutterState))
                continue;

            if (config.AutomaticallyChooseShutterSlot)
                automatic.Add(config.InitialShutterState);
            else if (CanTakeFixedShutter(record))
                SetShutter(level, i, config.InitialShutterState, withCheckpoint: false);
        }

        var candidates = SlotPlacement.EligibleIndexes(level, SlotInGameElementType.Shutter, withCheckpoint: false);
        // Drops the slots that got a fixed shutter above, so each slot gets one at most.
        candidates.RemoveAll(index => level.Slots[index].HasShutter || HasShutteredCoins(level.Slots[index]));
        // Take reads the count once, before the loop shrinks the list. With 3 automatic shutters
        // and 2 candidates, the first 2 are placed and the third is dropped.
        foreach (var state in automatic.Take(candidates.Count))
        {
            var index = ChooseMostFilledSlotIndex(candidates, level.Slots);
            candidates.Remove(index);
            SetShutter(level, index, state, withCheckpoint: false);
        }
    }

    /// <summary>For old balance rows: keeps the first existing shutter, or puts one on the fullest slot. Returns it, or -1.</summary>
    public static int SyncSingleOpenedSlot(LevelValuesVirtual level, bool withCheckpoint, bool hasShutter, ShutterState state)
    {
        // If no shutter is wanted the range is empty, chosen stays -1 and the call below clears
        // all slots.
        var eligible = Enumerable.Range(0, hasShutter ? level.Slots.Count : 0)
            .Where(index => SlotPlacement.IsEligible(level.Slots[index], SlotInGameElementType.Shutter)).ToList();
        // Looked up before slots with shuttered coins are removed, so an existing shutter keeps
        // its place even above such coins.
        var chosen = eligible.FirstOrDefault(index => level.Slots[index].HasShutter, -1);
        eligible.RemoveAll(index => level.RecordsAt(index, withCheckpoint).Any(HasShutteredCoins));
        if (chosen < 0 && eligible.Count > 0)
            chosen = ChooseMostFilledSlotIndex(eligible, level.Slots);

        ApplySelectedShutters(level, [chosen], state, withCheckpoint);
        return chosen;
    }

    /// <summary>Chooses up to <paramref name="count"/> new slots and removes all other shutters. Returns the chosen slots.</summary>
    public static List<int> SyncOpenedSlots(
        LevelValuesVirtual level, bool withCheckpoint, int count, ShutterState state, DDAShutteredSlotPlacementMode mode)
    {
        var candidates = SlotPlacement.EligibleIndexes(level, SlotInGameElementType.Shutter, withCheckpoint);
        // Shuttered coins rule a slot out only in a record that has no shutter yet; a slot that
        // already combines both can be chosen again.
        candidates.RemoveAll(index => level.RecordsAt(index, withCheckpoint).Any(static record => !record.HasShutter && HasShutteredCoins(record)));
        var highest = SlotPlacement.HighestActiveVudoIndex(level);
        var chosen = new List<int>();
        // Take removes each slot it returns, so none is chosen twice. If the candidates run out,
        // fewer than count are returned.
        while (chosen.Count < count && candidates.Count > 0)
            chosen.Add(SlotPlacement.Take(candidates, level.Slots, (SlotPlacement.Mode)mode, highest, countsOnlyTargetValue: true));

        ApplySelectedShutters(level, chosen, state, withCheckpoint);
        return chosen;
    }

    /// <summary>
    /// Less strict than the automatic choice in that a rentable slot will do, but stricter in that
    /// the slot must already hold a coin.
    /// </summary>
    static bool CanTakeFixedShutter(SlotVirtual record) =>
        record is { slotType: SlotType.SlotOpened or SlotType.SlotRentable, PlacedVudoIndexes.Count: > 0 } && !HasShutteredCoins(record)
        && !SlotInGameElementCompatibility.HasConflict(record, SlotInGameElementType.Shutter);

    static bool HasShutteredCoins(SlotVirtual record) =>
        InGameElementsActivation.IsShutterVudoGroupActive && record.VudoUsageTypes.Contains(VudoUsageType.ShutteredVudo);

    /// <summary>
    /// Slots that tie for the most coins are drawn at random. The list must not be empty, as there
    /// would be nothing to pick.
    /// </summary>
    static int ChooseMostFilledSlotIndex(List<int> candidates, List<SlotVirtual> slots) =>
        SlotPlacement.PickRandom(SlotPlacement.Fullest(candidates, index => slots[index].PlacedVudoIndexes.Count));

    static void ApplySelectedShutters(LevelValuesVirtual level, List<int> chosen, ShutterState state, bool withCheckpoint)
    {
        // Visits every slot, so those not chosen lose their shutter. A chosen index of -1 matches
        // none.
        for (var i = 0; i < level.Slots.Count; i++)
            SetShutter(level, i, chosen.Contains(i) ? state : null, withCheckpoint);
    }

    /// <param name="state">Null removes the shutter.</param>
    static void SetShutter(LevelValuesVirtual level, int index, ShutterState? state, bool withCheckpoint)
    {
        // Removal also resets the state to Open, so no closed state is left on a slot without a
        // shutter.
        foreach (var record in level.RecordsAt(index, withCheckpoint))
            (record.HasShutter, record.shutterState) = (state is not null, state ?? ShutterState.Open);
    }
}
