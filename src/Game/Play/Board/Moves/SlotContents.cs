namespace Quenmarsh.Vellacor.Endless;

/// <summary>What a slot holds, or will hold soon, in front of any glass: groups of equal coins, bottom to top.</summary>
public sealed class SlotContents(SlotSystem slot)
{
    public SlotSystem Slot { get; } = slot;

    public List<PlacedCoinsOnSlot> Bundles { get; } = [];

    /// <summary>Places that are still free.</summary>
    public int Room { get; private set; } =
        slot.CurrentActiveSlot is IPointsInSlot points ? points.GetSlotPlacePointsCount() - InGameElementBehaviorLookup.GetFirstPlayableVudoOrder(slot) : 0;

    public PlacedCoinsOnSlot? Top => Bundles is [.., var top] ? top : null;

    /// <summary>Every place holds an ordinary coin of one value.</summary>
    public bool IsComplete => Room == 0 && Bundles is [{ vudoUsageType: VudoUsageType.InGameVudo }];

    /// <summary>The slots that play can use, as they are now.</summary>
    public static List<SlotContents> Of(SlotController table) => [.. table.SlotSystems.Where(IsInUse).Select(Of)];

    public void Add(PlacedCoinsOnSlot bundle)
    {
        Room -= bundle.count;
        if (Top is { } top && top.IsLike(bundle))
        {
            top.count += bundle.count;
            return;
        }

        Bundles.Add(new PlacedCoinsOnSlot
        {
            vudoIndex = bundle.vudoIndex,
            count = bundle.count,
            vudoUsageType = bundle.vudoUsageType,
            guiid = bundle.guiid,
            shutterState = bundle.shutterState,
        });
    }

    static bool IsInUse(SlotSystem slot) => slot.CurrentActiveSlot is SlotOpened or SlotRentable { RentableState: RentableSlotState.Opened };

    static SlotContents Of(SlotSystem slot)
    {
        var contents = new SlotContents(slot);
        ((IPointsInSlot)slot.CurrentActiveSlot!).GetVudoBundleInfos(InGameElementBehaviorLookup.GetFirstPlayableVudoOrder(slot)).ForEach(contents.Add);
        return contents;
    }
}
