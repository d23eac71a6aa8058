namespace Quenmarsh.Vellacor.Endless;

/// <summary>The slots of a table as a whole: which can merge, merging them, and questions over all of them.</summary>
public sealed partial class SlotController : Component
{
    /// <summary>Those that could merge at the last look: only a new one is heard.</summary>
    readonly List<SlotSystem> mergeableSlots = [];

    /// <summary>In the order of the level's saved slots.</summary>
    public List<SlotSystem> SlotSystems = [];

    /// <summary>Those that may be offered for rent, the preferred one first.</summary>
    public List<SlotSystem> RentableSlotSystems = [];

    /// <summary>The slot that is offered or rented.</summary>
    SlotRentable? rentedSlot;

    /// <summary>Hidden coins that lay under glass are being turned over; nothing merges or is dealt meanwhile.</summary>
    public bool IsRevealingGlassHiddenCoins { get; private set; }

    public SlotRentable? GetRentedSlot() => rentedSlot;

    public void SetRentedSlot(SlotRentable? slot) => rentedSlot = slot;

    /// <summary>Looks which slots can merge and tells everyone.</summary>
    public bool HasAnyMergeableSlotSystems()
    {
        TellNewMergeableSlots();
        var isMergeable = HasAnyMergeableSlotsWithoutEvents();
        EventTypes.HAS_MERGEABLE_SLOT.Raise(new HasMergeableSlotParemeters(isMergeable));
        return isMergeable;
    }

    public List<SlotSystem> GetMergeableSlots() => SlotSystems.FindAll(IsMergeable);

    public bool HasAnyMergeableSlotsWithoutEvents() => SlotSystems.Exists(IsMergeable);

    /// <summary>Lets every slot look anew whether it can merge.</summary>
    public void ReSetAllSlotsIsMergeable()
    {
        foreach (var slot in SlotSystems)
            (slot.CurrentActiveSlot as IMerge)?.IsMergeableSlot();
    }

    /// <summary>What the merge button does: every slot that can merge does so. Several at once are a combo.</summary>
    public void MergeAllMergeableSlots()
    {
        // Two are enough to know that it is a combo; those who hear of the merge get them once more.
        List<SlotSystem> slots = [.. SlotSystems.Where(static slot => slot.MergeIfMergeable(isCombo: false, canMerge: false)).Take(2)];
        var isCombo = slots.Count == 2;
        if (isCombo)
            GlobalVariables.GameData.Player.ComboCount++;

        var merged = SlotSystems.FindAll(slot => slot.MergeIfMergeable(isCombo, canMerge: true));
        slots.AddRange(merged);
        if (!GameStateManager.IsInChallenge)
            BonusMergeController.Instance?.SpawnBonusTextIndicator(merged.Count);

        RaiseMergeButtonClickedEvent(merged.Count, slots);
        GlobalVariables.GameData.Player.MergeCount++;
        GetSetPlayerDataValues.SetVudoMovedEveryMerge(0);
        GetSetPlayerDataValues.SetVudoWrongMovedEveryMerge(0);
    }

    /// <summary>The coins of the slot that refused a move shake their heads.</summary>
    public void PlayWrongMoveAnimation(SlotBase to)
    {
        foreach (var coin in (to as IPointsInSlot)?.GetAllAttachedCoins() ?? [])
            coin.WrongMoveAnimation();
    }

    /// <summary>Writes every slot into the level's saved values.</summary>
    public void FetchSaveableSlotsList()
    {
        foreach (var slot in SlotSystems)
            slot.SetSlotValuesWithTable();
    }

    protected override void WhenActive()
    {
        Listen();
        this.Listen(EventTypes.LEVEL_INITIALIZATION_COMPLETE, Resubscribe);
        this.Listen(EventTypes.SLOTCONTROLLER_RESUBSCRIBE, Resubscribe);
        this.Listen(EventTypes.RENT_SLOT_THROWN, OnRentSlotThrown);
    }

    protected override void WhenInactive() => StopListening();

    static bool IsMergeable(SlotSystem slot) => slot.CurrentActiveSlot is { IsMergeable: true };

    static void RaiseMergeButtonClickedEvent(int mergedSlotCount, List<SlotSystem> slots)
    {
        var parameters = new MergeButtonClickedEventParameters(
            mergedSlotCount > 1 ? 1 : 0, mergedSlotCount,
            GetSetPlayerDataValues.GetVudoMovedEveryMerge(), GetSetPlayerDataValues.GetVudoWrongMovedEveryMerge(), slots);
        AudioEnum.Merge.Raise(parameters);
        EventTypes.MERGE_BUTTON_CLICKED_EVENT.Raise(parameters);
    }

    void TellNewMergeableSlots()
    {
        mergeableSlots.RemoveAll(static slot => !IsMergeable(slot));
        var before = mergeableSlots.Count;
        mergeableSlots.AddRange(SlotSystems.Where(slot => IsMergeable(slot) && !mergeableSlots.Contains(slot)).ToList());
        if (mergeableSlots.Count > before)
            AudioEnum.SlotMergeable.Raise(mergeableSlots.Count);
    }

    /// <summary>The slots must have looked at themselves first, so this listener goes behind theirs.</summary>
    void Resubscribe(object? parameter)
    {
        StopListening();
        Listen();
        ControlAndCheckManager.Instance?.ReSubscribe();
    }

    void OnRentSlotThrown(object? parameter)
    {
        ReSetAllSlotsIsMergeable();
        HasAnyMergeableSlotSystems();
    }

    void Listen()
    {
        foreach (var type in SlotOpened.RecheckEvents)
            GameEventManager.Instance?.Subscribe(type, LookAgain);
    }

    void StopListening()
    {
        foreach (var type in SlotOpened.RecheckEvents)
            GameEventManager.Instance?.UnSubscribe(type, LookAgain);
    }

    void LookAgain(object? parameter) => HasAnyMergeableSlotSystems();
}
