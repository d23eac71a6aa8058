/*
 * Keeps the coins in slots, a list of places with the lowest at index 0, where a place is free
 * when its attachedVudo is null. Coins() is the common way to read them, and the counting, bundle
 * and attachment methods build on it. SlotWood takes places out at the bottom and puts them back,
 * so an index is valid only until the list changes.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>A slot kind that holds coins in a stack of places.</summary>
public abstract partial class VudoSlot : SlotBase, IPointsInSlot, IVudoTransfer, IMerge
{
    /// <summary>
    /// Looks at the lowest place alone, which relies on the stack having no gaps below its coins. A
    /// slot without places is not empty here, yet IsFullAllSlots calls it full.
    /// </summary>
    public bool IsEmptyAllSlots() => slots.Count > 0 && slots[0].attachedVudo is null;

    public bool IsFullAllSlots() => GetAvailableSlotPlacePoint(false) is null;

    public List<SlotPlacePoint> GetEmptySlotPlacePoints(int count, bool reverse)
    {
        var empty = GetEmptySlotPlacePoints();
        if (reverse)
            empty.Reverse();

        // A negative count gives no places, and one that is too large gives all the free ones.
        // With 3, 4 and 5 free, a count of 2 gives 3 and 4, or 5 and 4 in reverse.
        return count < empty.Count ? empty[..Math.Max(0, count)] : empty;
    }

    public List<SlotPlacePoint> GetEmptySlotPlacePoints() => slots.FindAll(static place => place.attachedVudo is null);

    public int GetEmptySlotPlacePointCount() => slots.Count - GetFullSlotPlacePointsCount();

    public int GetFullSlotPlacePointsCount() => slots.Count(static place => place.attachedVudo is not null);

    public int GetSlotPlacePointsCount() => slots.Count;

    /// <summary>
    /// Hands out the slot's own list, so changes to it change the slot.
    /// </summary>
    public List<SlotPlacePoint> GetSlotPlacePoints() => slots;

    public SlotPlacePoint? GetAvailableSlotPlacePoint(bool reverse) =>
        reverse ? slots.FindLast(static place => place.attachedVudo is null) : slots.Find(static place => place.attachedVudo is null);

    public SlotPlacePoint? GetLastFullSlotPlacePoint() => slots.FindLast(static place => place.attachedVudo is not null);

    public SlotPlacePoint? GetSpesificSlotPlacePointByGivenIndex(int index) => index >= 0 && index < slots.Count ? slots[index] : null;

    public int GetIndexOfSlotPlacePoint(SlotPlacePoint place) => slots.IndexOf(place);

    /// <summary>
    /// Inserting at the front moves the other places up by one index, so several must be added
    /// highest first to keep their order.
    /// </summary>
    public void AddNewSlot(SlotPlacePoint place, bool insertFirst) => slots.Insert(insertFirst ? 0 : slots.Count, place);

    public void RemoveSlot(SlotPlacePoint place) => slots.Remove(place);

    public List<VudoBase> GetAllAttachedCoins() => [.. Coins()];

    public void DestroyAllAttachedCoins() => slots.ForEach(static place => place.DestroyVudoForMerge());

    public void DeleteVudoReference() => slots.ForEach(static place => place.DeleteVudoReference());

    public void DestroyCoinsWithoutReference() => slots.ForEach(static place => place.DestroyCoinsWithoutReference());

    /// <summary>Closes gaps: every coin slides to the lowest place that is free below it.</summary>
    public void SlideAllCoinsToBack()
    {
        var next = 0;
        foreach (var place in slots)
        {
            if (place.attachedVudo is not { } coin)
                continue;

            // next counts the coins met so far and can't pass the current place: coins at 0, 2 and
            // 3 go to 0, 1 and 2.
            var lower = slots[next++];
            if (lower != place)
                coin.AttachTo(lower);

            coin.MoveToZeroPoint();
        }

        OnSlotSave();
    }

    public override void OnSlotSave() => OnSlotSaveAction?.Invoke();

    /// <summary>Bottom to top.</summary>
    protected IEnumerable<VudoBase> Coins(int firstPlace = 0)
    {
        // Places are read as the caller enumerates, so copy the result before changing coins.
        // firstPlace must not be negative; one past the end yields nothing.
        for (var i = firstPlace; i < slots.Count; i++)
        {
            if (slots[i].attachedVudo is { } coin)
                yield return coin;
        }
    }
}
