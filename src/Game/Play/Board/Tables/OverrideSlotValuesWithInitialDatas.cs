namespace Quenmarsh.Vellacor.Endless;

/// <summary>Replaces whole lists of saved slots by copies of others.</summary>
public static class OverrideSlotValuesWithInitialDatas
{
    static LevelValuesVirtual Level => GlobalVariables.CurrentLevelData;

    /// <summary>The level restarts from its last checkpoint.</summary>
    public static void OverrideInitialSlotsFromCheckpoint()
    {
        if (HasCheckpointData(Level))
            Level.SlotInitialDatas = CopiesOf(Level.SlotInitialDatasForCheckpoint);
    }

    public static void OverrideSlotsWithInitialDatas()
    {
        if (Level.SlotInitialDatas is { Count: > 0 } initial)
            Level.Slots = CopiesOf(initial);
    }

    /// <summary>False for a new record, which holds only one default slot.</summary>
    public static bool HasCheckpointData(LevelValuesVirtual? data) =>
        data?.SlotInitialDatasForCheckpoint?.Exists(static slot => slot is not (null or
        {
            slotType: SlotType.SlotInactive, PlacedVudoIndexes: null or { Count: 0 }, SlotWoodList: null or { Count: 0 }, SlotOpenPrice: <= 0, SlotCurrentPrice: <= 0,
        })) == true;

    static List<SlotVirtual> CopiesOf(List<SlotVirtual> slots) => slots.ConvertAll(static slot => slot?.Copy() ?? new SlotVirtual());
}
