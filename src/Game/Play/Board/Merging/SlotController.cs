namespace Quenmarsh.Vellacor.Endless;

/// <summary>Owns a table's slots: merge checks, merging and queries.</summary>
public sealed partial class SlotController : Component
{
    /// <summary>Slots that were mergeable at the last check; only new ones play the sound.</summary>
    readonly List<SlotSystem> mergeableSlots = [];

    /// <summary>In the order of the level's saved slots.</summary>
    public List<SlotSystem> SlotSystems = [];

    /// <summary>Those that may be offered for rent, the preferred one first.</summary>
    public List<SlotSystem> RentableSlotSystems = [];

    /// <summary>The slot that is offered or rented.</summary>
    SlotRentable? rentedSlot;

    /// <summary>True while hidden coins under broken glass are revealed; blocks merges and deals.</summary>
    public bool IsRevealingGlassHiddenCoins { get; private set; }

    public SlotRentable? GetRentedSlot() => rentedSlot;

    public void SetRentedSlot(SlotRentable? slot) => rentedSlot = slot;

    /// <summary>Checks for mergeable slots and raises HAS_MERGEABLE_SLOT.</summary>
    public bool HasAnyMergeableSlotSystems()
    {
        PlaySoundForNewMergeableSlots();
        var isMergeable = HasAnyMergeableSlotsWithoutEvents();
        EventTypes.HAS_MERGEABLE_SLOT.Raise(new HasMergeableSlotParemeters(isMergeable));
        return isMergeable;
    }

    /// <summary>Recomputes every slot's mergeable flag and raises HAS_MERGEABLE_SLOT.</summary>
    public void RefreshMergeableSlots()
    {
        ReSetAllSlotsIsMergeable();
        HasAnyMergeableSlotSystems();
    }

    public List<SlotSystem> GetMergeableSlots() => SlotSystems.FindAll(IsMergeable);

    public bool HasAnyMergeableSlotsWithoutEvents() => SlotSystems.Exists(IsMergeable);

    /// <summary>Recomputes every slot's mergeable flag.</summary>
    public void ReSetAllSlotsIsMergeable()
    {
        foreach (var slot in SlotSystems)
            (slot.CurrentActiveSlot as IMerge)?.IsMergeableSlot();
    }

    /// <summary>What the merge button does: every slot that can merge does so. Several at once are a combo.</summary>
    public void MergeAllMergeableSlots()
    {
        // Two slots are enough to detect a combo; the event's list contains them twice.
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

    /// <summary>Shakes the coins of the slot that refused a move.</summary>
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

    void PlaySoundForNewMergeableSlots()
    {
        mergeableSlots.RemoveAll(static slot => !IsMergeable(slot));
        var before = mergeableSlots.Count;
        mergeableSlots.AddRange(SlotSystems.Where(slot => IsMergeable(slot) && !mergeableSlots.Contains(slot)).ToList());
        if (mergeableSlots.Count > before)
            AudioEnum.SlotMergeable.Raise(mergeableSlots.Count);
    }

    /// <summary>The slots must update their own flags first, so this listener is moved behind theirs.</summary>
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
            GameEventManager.Instance?.Subscribe(type, RecheckMergeable);
    }

    void StopListening()
    {
        foreach (var type in SlotOpened.RecheckEvents)
            GameEventManager.Instance?.UnSubscribe(type, RecheckMergeable);
    }

    void RecheckMergeable(object? parameter) => HasAnyMergeableSlotSystems();
}
