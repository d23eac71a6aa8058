using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Vellacor.Migration;

/// <summary>A position in the level progression.</summary>
/// <param name="CheckPointStage">The next checkpoint, from 1.</param>
/// <param name="RealCheckPointIndex">The number of levels before it.</param>
public readonly record struct CheckPointCursor(int CheckPointStage, int RealCheckPointIndex)
{
    const int MaxCheckpoints = 100_000;

    public static readonly CheckPointCursor Start = new(1, 0);

    /// <summary>The position of a board with this many coins of its newest value; null if it is too far out.</summary>
    public static CheckPointCursor? Of(EndlessProgression progression, int lastOpenedVudoNumber, int vudoCount)
    {
        var levels = 0;
        for (var position = 0; position < MaxCheckpoints; position++)
        {
            var point = progression.At(position)!;
            if (!point.IsReachedBy(lastOpenedVudoNumber, vudoCount))
                return new(position + 1, levels);

            levels += point.IsRealCheckPoint ? 1 : 0;
        }

        return null;
    }

    /// <summary>The position of a saved board.</summary>
    public static CheckPointCursor? Of(EndlessProgression progression, List<SlotVirtual> slots, List<VudoInfo> vudos, int lastOpenedVudoNumber) =>
        Of(progression, lastOpenedVudoNumber, Count(slots, vudos, lastOpenedVudoNumber));

    /// <summary>True if the level count matches the checkpoint in this progression.</summary>
    public bool IsOn(EndlessProgression progression) =>
        CheckPointStage is >= 1 and <= MaxCheckpoints
        && RealCheckPointIndex == Enumerable.Range(0, CheckPointStage - 1).Count(position => progression.At(position)!.IsRealCheckPoint);

    static int Count(List<SlotVirtual> slots, List<VudoInfo> vudos, int vudoNumber) => (
        from slot in slots
        where slot.slotType is SlotType.SlotOpened or SlotType.SlotRentable
        from coin in slot.PlacedVudoIndexes.Zip(slot.VudoUsageTypes)
        where coin.Second == VudoUsageType.InGameVudo && NumberOf(coin.First, vudos) == vudoNumber
        select coin).Count();

    static int NumberOf(int vudoIndex, List<VudoInfo> vudos) => (vudos.ElementAtOrDefault(vudoIndex)?.vudoIndex ?? vudoIndex) + 1;
}
