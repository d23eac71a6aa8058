namespace Quenmarsh.Vellacor.Endless;

/// <summary>The slots of a table as a whole: which can merge, merging them, and questions over all of them.</summary>
public sealed partial class SlotController : Component
{
    /// <summary>In the order of the level's saved slots.</summary>
    public List<SlotSystem> SlotSystems = [];

    /// <summary>Those that may be offered for rent, the preferred one first.</summary>
    public List<SlotSystem> RentableSlotSystems = [];

    /// <summary>The slot that is offered or rented.</summary>
    SlotBase? rentedSlot;

    /// <summary>Hidden coins that lay under glass are being turned over; nothing merges or is dealt meanwhile.</summary>
    public bool IsRevealingGlassHiddenCoins { get; private set; }

    public SlotBase? GetRentedSlot() => rentedSlot;

    public void SetRentedSlot(SlotBase? slot) => rentedSlot = slot;

    /// <summary>Looks which slots can merge and tells everyone.</summary>
    public bool HasAnyMergeableSlotSystems() => throw new NotImplementedException();

    public bool HasAnyMergeableSlotsWithoutEvents() => SlotSystems.Exists(static slot => slot.CurrentActiveSlot is { IsMergeable: true });

    /// <summary>Lets every slot look anew whether it can merge.</summary>
    public void ReSetAllSlotsIsMergeable() => throw new NotImplementedException();

    /// <summary>What the merge button does.</summary>
    public void MergeAllMergeableSlots() => throw new NotImplementedException();

    /// <summary>The coins of the slot that refused a move shake their heads.</summary>
    public void PlayWrongMoveAnimation(SlotBase to) => throw new NotImplementedException();

    /// <summary>Writes every slot into the level's saved values.</summary>
    public void FetchSaveableSlotsList() => throw new NotImplementedException();

    /// <summary>Removes every coin of a value, which has been retired.</summary>
    public void OnDeleteAllGivenVudoType(int vudoIndex) => throw new NotImplementedException();
}
