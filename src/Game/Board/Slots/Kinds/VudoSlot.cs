/*
 * Answers questions about the stack by scanning the places in slots, where index 0 is the bottom
 * and a null attachedVudo means a free place. Nothing is cached, so a change to a place or to the
 * list shows in the next answer. BuildLook must have filled slots before any of these methods
 * runs. The number of places can change later through AddNewSlot and RemoveSlot.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>A slot kind that holds coins in a stack of places, and answers every question about them.</summary>
public abstract partial class VudoSlot : SlotBase, IPointsInSlot
{
    /// <summary>
    /// Looks at the bottom place alone, which relies on coins being stacked without gaps from
    /// there. A slot with no places isn't empty.
    /// </summary>
    public bool IsEmptyAllSlots() => slots.Count > 0 && slots[0].attachedVudo is null;

    /// <summary>
    /// A slot with no places counts as full, since no free one is found.
    /// </summary>
    public bool IsFullAllSlots() => GetAvailableSlotPlacePoint(false) is null;

    public List<SlotPlacePoint> GetEmptySlotPlacePoints(int count, bool reverse)
    {
        var empty = GetEmptySlotPlacePoints();
        if (reverse)
            empty.Reverse();

        // With places 3, 4 and 5 free, a count of 2 gives 3 and 4, or 5 and 4 in reverse. A
        // negative count gives none, and too large a count gives all that are free.
        return count < empty.Count ? empty[..Math.Max(0, count)] : empty;
    }

    /// <summary>
    /// FindAll makes a new list, so the caller can reverse it without disturbing the stack.
    /// </summary>
    public List<SlotPlacePoint> GetEmptySlotPlacePoints() => slots.FindAll(static place => place.attachedVudo is null);

    public int GetEmptySlotPlacePointCount() => slots.Count - GetFullSlotPlacePointsCount();

    public int GetFullSlotPlacePointsCount()
    {
        var count = 0;
        foreach (var place in slots)
        {
            if (place.attachedVudo is not null)
                count++;
        }

        return count;
    }

    public int GetSlotPlacePointsCount() => slots.Count;

    /// <summary>
    /// This is the slot's own list, not a copy: changes to it change the stack.
    /// </summary>
    public List<SlotPlacePoint> GetSlotPlacePoints() => slots;

    /// <summary>
    /// The lowest free place, or the highest in reverse; null if none is free.
    /// </summary>
    public SlotPlacePoint? GetAvailableSlotPlacePoint(bool reverse) =>
        reverse ? slots.FindLast(static place => place.attachedVudo is null) : slots.Find(static place => place.attachedVudo is null);

    public SlotPlacePoint? GetLastFullSlotPlacePoint() => slots.FindLast(static place => place.attachedVudo is not null);

    public SlotPlacePoint? GetSpesificSlotPlacePointByGivenIndex(int index) => index >= 0 && index < slots.Count ? slots[index] : null;

    public int GetIndexOfSlotPlacePoint(SlotPlacePoint place) => slots.IndexOf(place);

    /// <summary>
    /// Inserting at the bottom moves the index of each other place up by one.
    /// </summary>
    public void AddNewSlot(SlotPlacePoint place, bool insertFirst) => slots.Insert(insertFirst ? 0 : slots.Count, place);

    public void RemoveSlot(SlotPlacePoint place) => slots.Remove(place);

    public List<VudoBase> GetAllAttachedCoins()
    {
        var coins = new List<VudoBase>();
        foreach (var place in slots)
        {
            if (place.attachedVudo is { } coin)
                coins.Add(coin);
        }

        return coins;
    }

    public List<PlacedCoinsOnSlot> GetVudoBundleInfos(int firstPlace) => throw new NotImplementedException();

    public List<PlacedCoinsOnSlot> GetAllVudoBundleInfos() => GetVudoBundleInfos(0);

    /// <summary>The coins as they are saved, bottom to top.</summary>
    public SlotVudoInfo GetOpenedSlotInfo() => throw new NotImplementedException();

    public void DestroyAllAttachedCoins() => slots.ForEach(static place => place.DestroyVudoForMerge());

    /// <summary>
    /// The coin objects live on; only the places forget them.
    /// </summary>
    public void DeleteVudoReference() => slots.ForEach(static place => place.DeleteVudoReference());

    /// <summary>
    /// Attached coins stay; other coins found beneath each place are destroyed.
    /// </summary>
    public void DestroyCoinsWithoutReference() => slots.ForEach(static place => place.DestroyCoinsWithoutReference());

    public override void OnSlotSave() => OnSlotSaveAction?.Invoke();
}
