namespace Quenmarsh.Vellacor.Endless;

/// <summary>Read-only queries over all slots, in table order.</summary>
partial class SlotController
{
    /// <summary>-1 when the slot isn't on this table.</summary>
    public int GetSlotSystemIndexByGivenSlotSystem(SlotSystem slotSystem) => SlotSystems.IndexOf(slotSystem);

    public SlotSystem? GetSlotSystemByGivenIndex(int slotIndex) => slotIndex < SlotSystems.Count ? SlotSystems[slotIndex] : null;

    public SlotSystem? GetFirstLockedSlot() => SlotSystems.Find(static slot => slot.SlotType == SlotType.SlotLocked);

    public SlotSystem? GetFirstInactiveSlot() => SlotSystems.Find(static slot => slot.SlotType == SlotType.SlotInactive);

    public SlotSystem? GetLastOpenedSlotSystem() => SlotSystems.FindLast(IsOpened);

    /// <summary>The slot after the one behind the last opened slot.</summary>
    public SlotSystem? GetTwoNextSlot() =>
        SlotSystems.FindLastIndex(IsOpened) is >= 0 and var last && last + 2 < SlotSystems.Count ? SlotSystems[last + 2] : null;

    public bool IsGivenSlotLastSlotOnSystem(SlotSystem slotSystem) => SlotSystems.Count > 0 && SlotSystems[^1] == slotSystem;

    public List<SlotSystem> GetAllOpenedSlots() => SlotSystems.FindAll(IsOpened);

    /// <summary>Opened slots with room for a coin.</summary>
    public List<SlotSystem> DetectEmptySlotPointsOnSlotOpened() => SlotSystems.FindAll(static slot => IsOpened(slot) && HasRoom(slot));

    /// <summary>Opened slots with room for a coin and without coins that are offered for an ad: where a deal goes.</summary>
    public List<SlotSystem> DetectEmptyAndNotVudoOfferedSlotSystemOnSlotOpened() =>
        DetectEmptySlotPointsOnSlotOpened().FindAll(static slot => !slot.IsOfferActive);

    /// <summary>True if every other opened slot is full.</summary>
    public bool HasAnyEmptyPointOnOpenedSlotExceptThis(int index) =>
        !SlotSystems.Where((slot, i) => i != index && IsOpened(slot)).Any(HasRoom);

    public bool IsThisIndexNotFullAndAnotherOpenedSlotsAreFull(int index) =>
        GetSlotSystemByGivenIndex(index) is { } slot && HasRoom(slot) && HasAnyEmptyPointOnOpenedSlotExceptThis(index);

    public int GetGivenSpesificTypeSlotCount(params SlotType[] slotTypes) => SlotSystems.Count(slot => slotTypes.Contains(slot.SlotType));

    public List<VudoBase> GetAllCoinsInTheGame() => [.. PointsOfAll().SelectMany(static points => points.GetAllAttachedCoins())];

    /// <param name="vudoNumber">The number shown, from 1.</param>
    public int GetSpesificVudoCountInTable(VudoUsageType vudoUsageType, int vudoNumber) =>
        Kinds<IVudoTransfer>().Sum(coins => coins.SpesificVudoCount(vudoUsageType, vudoNumber - 1));

    /// <summary>Every slot's groups of equal coins.</summary>
    public List<List<PlacedCoinsOnSlot>> GetVudoBundleValuesOnAllSlots() => [.. PointsOfAll().Select(static points => points.GetAllVudoBundleInfos())];

    /// <summary>The slot with the fewest coins of a value, but at least one.</summary>
    public SlotBase? GetSlotBySpesificVudoIndexSumMin(int vudoIndex) => HoldersOf(vudoIndex).OrderBy(static holder => holder.Count).FirstOrDefault().Slot;

    /// <summary>The slot with the most coins of a value.</summary>
    public SlotBase? GetSlotBySpesificVudoIndexSumMax(int vudoIndex) => HoldersOf(vudoIndex).OrderByDescending(static holder => holder.Count).FirstOrDefault().Slot;

    public LockController? GetLockControllerByGivenGUIID(string? guiid) =>
        Kinds<VudoSlot>().SelectMany(static slot => slot.GetLockList()).FirstOrDefault(found => found.Guiid == guiid);

    static bool IsOpened(SlotSystem slot) => slot.SlotType == SlotType.SlotOpened;

    static bool HasRoom(SlotSystem slot) => slot.CurrentActiveSlot is IPointsInSlot points && points.GetAvailableSlotPlacePoint(false) is not null;

    IEnumerable<T> Kinds<T>() where T : class => SlotSystems.Select(static slot => slot.CurrentActiveSlot).OfType<T>();

    IEnumerable<IPointsInSlot> PointsOfAll() => Kinds<IPointsInSlot>();

    /// <summary>Without the slots that an obstacle blocks.</summary>
    IEnumerable<(SlotBase? Slot, int Count)> HoldersOf(int vudoIndex) =>
        from slot in SlotSystems
        let count = (slot.CurrentActiveSlot as IVudoTransfer)?.GetSpesificVudoCountByGivenIndex(vudoIndex) ?? 0
        where count > 0 && InGameElementBehaviorLookup.IsSlotInteractionAllowed(slot)
        select (slot.CurrentActiveSlot, count);
}
