namespace Quenmarsh.Vellacor.Endless;

/// <summary>Puts the level in play back to its last checkpoint: coins, elements and the values that were open then. The money stays.</summary>
public static class RestartDataManipulation
{
    static LevelValuesVirtual Level => GlobalVariables.CurrentLevelData;

    /// <summary>All steps, in their order. Running them twice does no harm.</summary>
    public static void ReturnToCheckpoint()
    {
        ManipulateSlotDataForRestart();
        SetLastOpenedVudoNumberForMultipleTableAfterRestart();
        RemoveFromCeilInVudoInfoList();
        CloseVudoFromFloor(Preferences.GetInt(NextTableTransition.SmallestVudoIndexKey));
        ResetMergeCountInCurrentTable();
    }

    /// <summary>Coins lie as they did at the checkpoint; elements are as new. The slots that were opened since stay open.</summary>
    public static void ManipulateSlotDataForRestart()
    {
        if (Level is not { Slots: { } slots, SlotInitialDatasForCheckpoint: { } checkpoint })
            return;

        foreach (var (i, (live, kept)) in slots.Zip(checkpoint).Index())
        {
            if (live is null || kept is null)
                continue;

            var initial = GetInitialSlot(Level, i) ?? kept;
            CopyCoins(kept, live);
            foreach (var slot in (ReadOnlySpan<SlotVirtual>)[live, kept])
            {
                slot.SetElements(initial);
                ResetShutteredVudoStates(slot, initial, Level.GetShutteredVudoInitialState());
            }
        }

        MoveCoinsOfLockedSlot(slots, checkpoint);
    }

    /// <summary>
    /// A slot that was rented at the checkpoint can be for sale by now, as the rent has moved on. Its coins follow, or they would be lost.
    /// </summary>
    static void MoveCoinsOfLockedSlot(List<SlotVirtual> slots, List<SlotVirtual> checkpoint)
    {
        var from = slots.FindIndex(static slot => slot is { slotType: SlotType.SlotLocked, PlacedVudoIndexes.Count: > 0 });
        var to = slots.FindIndex(static slot => slot is { slotType: SlotType.SlotRentable, PlacedVudoIndexes: null or { Count: 0 } });
        if (from < 0 || from >= checkpoint.Count || to < 0 || to >= checkpoint.Count)
            return;

        foreach (var list in (ReadOnlySpan<List<SlotVirtual>>)[slots, checkpoint])
        {
            CopyCoins(list[from], list[to]);
            CopyCoins(new SlotVirtual(), list[from]);
        }
    }

    static void CopyCoins(SlotVirtual from, SlotVirtual to)
    {
        to.SetCoins(from);
        (to.BombVudoMoveCounts, to.IcedVudoMoveCounts, to.IcedVudoInitialMoveCounts) =
            ([.. from.BombVudoMoveCounts ?? []], [.. from.IcedVudoMoveCounts ?? []], [.. from.IcedVudoInitialMoveCounts ?? []]);
    }

    public static void SetLastOpenedVudoNumberForMultipleTableAfterRestart() =>
        Level.SetLastOpenedVudoNumber(Level.InitialLastOpenedVudoValueForCheckpoint);

    /// <summary>Forgets the values that appeared after the checkpoint.</summary>
    public static void RemoveFromCeilInVudoInfoList() =>
        Level.VudoInfos.RemoveAll(static entry => entry.vudoIndex >= Level.InitialLastOpenedVudoValueForCheckpoint);

    /// <summary>
    /// The table's lowest value can be unknown: on a new device, or with lost preferences. The values that the level has retired stand then.
    /// If it has none, about as many values stay open as there are opened slots, and all that lie on the board.
    /// </summary>
    public static void CloseVudoFromFloor(int smallestValue)
    {
        if (smallestValue != 0 || Level.CurrentTableIndex <= 1)
            return;

        if (Level.VudoInfos.Exists(static entry => entry.HasClosed))
        {
            Preferences.SetInt(NextTableTransition.SmallestVudoIndexKey, GameDataContainer.Instance.GetNotClosedOpenedFirstVudo().vudoIndex);
            return;
        }

        var guess = Level.LastOpenedVudoNumber - Level.Slots.Count(static slot => slot.slotType == SlotType.SlotOpened) + 1;
        var count = Math.Max(0, Level.Slots.SelectMany(static slot => slot.PlacedVudoIndexes).Append(guess).Min());
        Preferences.SetInt(NextTableTransition.SmallestVudoIndexKey, count);
        foreach (var entry in Level.VudoInfos.Take(count))
            entry.HasClosed = true;

        Level.ClosedVudoCount = GameDataContainer.Instance.GetNotClosedOpenedCoinsCount();
    }

    /// <summary>The first table keeps its count because the tutorial reads it.</summary>
    public static void ResetMergeCountInCurrentTable()
    {
        if (Level.CurrentTableIndex > 1)
            Level.MergeCountInCurrentTable = 0;
    }

    static SlotVirtual? GetInitialSlot(LevelValuesVirtual level, int slotIndex) => level.SlotInitialDatas?.ElementAtOrDefault(slotIndex);

    /// <summary>Coins that the table began with get their own state back, dealt ones the usual one.</summary>
    static void ResetShutteredVudoStates(SlotVirtual slot, SlotVirtual initialSlot, ShutterState defaultState)
    {
        while (slot.VudoShutterStates.Count < slot.VudoUsageTypes.Count)
            slot.AddVudoShutterState(ShutterState.Open);

        for (var i = 0; i < slot.VudoUsageTypes.Count; i++)
        {
            if (slot.VudoUsageTypes[i] != VudoUsageType.ShutteredVudo)
                continue;

            var place = initialSlot.GUIDList.IndexOf(slot.GUIDList[i]);
            var isInitial = place >= 0 && initialSlot.VudoUsageTypes[place] == VudoUsageType.ShutteredVudo;
            slot.VudoShutterStates[i] = isInitial ? initialSlot.GetVudoShutterState(place) : defaultState;
        }
    }
}
