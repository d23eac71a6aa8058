/*
 * Compares the parallel lists of each saved slot and reports those that disagree.
 * ReportSlotDataMismatch runs while a level is built and gets the failing slots from
 * TryGetSlotDataLengthMismatch, which measures each slot with LengthsOf and keeps those whose Fit
 * is false. The saved data is only read, not changed.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Reports saved slots whose parallel lists differ in length. The level starts anyway.</summary>
partial class GamePlayManager
{
    public static bool TryGetSlotDataLengthMismatch(LevelValuesVirtual? level, out List<SlotDataLengthInfo> mismatches)
    {
        // A missing level or slot list gives no mismatches. Numbering comes before the filter, so
        // SlotIndex remains the position in the saved list.
        mismatches = [.. (level?.Slots ?? []).Index().Select(static slot => LengthsOf(slot.Index, slot.Item)).Where(static lengths => !lengths.Fit)];
        return mismatches.Count > 0;
    }

    static void ReportSlotDataMismatch()
    {
        if (!TryGetSlotDataLengthMismatch(Level, out var mismatches))
            return;

        foreach (var mismatch in mismatches)
            Log.Warning($"Saved slot has lists of different lengths: {mismatch}");

        EventManager.Instance?.SendWithFixedEvents("Bug_ES", new Dictionary<string, object>
        {
            ["MismatchCount"] = mismatches.Count,
            ["Details"] = mismatches.ConvertAll(static slot => new { slot.SlotIndex, slot.PlacedCount, slot.UsageCount, slot.GuidCount, slot.ShutterStateCount, slot.IceCount }),
            ["Type"] = "SlotData",
            ["Message"] = "SlotDataMismatch",
        });
    }

    /// <summary>
    /// A null list counts as 0, which Fit accepts for shutters, bombs and ice, but not for usage
    /// types or GUIDs once coins are placed.
    /// </summary>
    static SlotDataLengthInfo LengthsOf(int index, SlotVirtual slot) => new(
        index,
        slot.PlacedVudoIndexes?.Count ?? 0,
        slot.VudoUsageTypes?.Count ?? 0,
        slot.GUIDList?.Count ?? 0,
        slot.VudoShutterStates?.Count ?? 0,
        slot.BombVudoMoveCounts?.Count ?? 0,
        slot.IcedVudoMoveCounts?.Count ?? 0)
    {
        BombedGroups = GroupsOf(slot, VudoUsageType.BombedVudo),
        IcedGroups = GroupsOf(slot, VudoUsageType.IcedVudo),
    };

    /// <summary>
    /// Coins with the same GUID form one group: bombed coins with GUIDs a, a, b give 2, so Fit
    /// expects 2 bomb counters or none. Zip ignores entries beyond the shorter list.
    /// </summary>
    static int GroupsOf(SlotVirtual slot, VudoUsageType type) =>
        (slot.VudoUsageTypes ?? []).Zip(slot.GUIDList ?? []).Where(coin => coin.First == type).Select(static coin => coin.Second).Distinct().Count();
}

/// <summary>How long the lists of a saved slot are.</summary>
public readonly record struct SlotDataLengthInfo(int SlotIndex, int PlacedCount, int UsageCount, int GuidCount, int ShutterStateCount, int BombCount, int IceCount)
{
    internal int BombedGroups { get; init; }

    internal int IcedGroups { get; init; }

    /// <summary>Bomb and ice counters are per group. Lists that older saves lack may be empty.</summary>
    public bool Fit => PlacedCount == UsageCount && PlacedCount == GuidCount
        && (ShutterStateCount == 0 || ShutterStateCount == PlacedCount)
        && (BombCount == 0 || BombCount == BombedGroups)
        && (IceCount == 0 || IceCount == IcedGroups);
}
