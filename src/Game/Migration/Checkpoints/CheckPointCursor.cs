using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Vellacor.Migration;

/// <summary>A place on the way through the levels.</summary>
/// <param name="CheckPointStage">The next checkpoint, from 1.</param>
/// <param name="RealCheckPointIndex">How many levels lie before it.</param>
public readonly record struct CheckPointCursor(int CheckPointStage, int RealCheckPointIndex)
{
    const int LongestWay = 100_000;

    public static readonly CheckPointCursor Start = new(1, 0);

    /// <summary>The place of a board whose newest coin value is this, with so many of these coins; null when it lies too far out.</summary>
    public static CheckPointCursor? Of(EndlessProgression way, int lastOpenedVudoNumber, int vudoCount)
    {
        var levels = 0;
        for (var place = 0; place < LongestWay; place++)
        {
            var point = way.At(place)!;
            if (!point.IsReachedBy(lastOpenedVudoNumber, vudoCount))
                return new(place + 1, levels);

            levels += point.IsRealCheckPoint ? 1 : 0;
        }

        return null;
    }

    /// <summary>The place of a saved board.</summary>
    public static CheckPointCursor? Of(EndlessProgression way, List<SlotVirtual> slots, List<VudoInfo> vudos, int lastOpenedVudoNumber) =>
        Of(way, lastOpenedVudoNumber, Count(slots, vudos, lastOpenedVudoNumber));

    /// <summary>Whether that many levels do lie before this place.</summary>
    public bool IsOn(EndlessProgression way) =>
        CheckPointStage is >= 1 and <= LongestWay
        && RealCheckPointIndex == Enumerable.Range(0, CheckPointStage - 1).Count(place => way.At(place)!.IsRealCheckPoint);

    static int Count(List<SlotVirtual> slots, List<VudoInfo> vudos, int vudoNumber) => (
        from slot in slots
        where slot.slotType is SlotType.SlotOpened or SlotType.SlotRentable
        from coin in slot.PlacedVudoIndexes.Zip(slot.VudoUsageTypes)
        where coin.Second == VudoUsageType.InGameVudo && NumberOf(coin.First, vudos) == vudoNumber
        select coin).Count();

    static int NumberOf(int vudoIndex, List<VudoInfo> vudos) => (vudos.ElementAtOrDefault(vudoIndex)?.vudoIndex ?? vudoIndex) + 1;
}
