namespace Quenmarsh.Vellacor.Endless;

/// <summary>One slot position of a table. It owns an object of each slot kind and shows exactly one of them.</summary>
public sealed partial class SlotSystem : Component
{
    public SlotType SlotType;

    /// <summary>The kind that handles taps and is saved.</summary>
    public SlotBase? CurrentActiveSlot;

    /// <summary>The coins offered here for an ad.</summary>
    public VudoOfferWithRewardedAd? attachedVudoOfferWithRewardedAd;

    public bool IsOfferActive => attachedVudoOfferWithRewardedAd is not null;

    public bool IsValidSlotType(params ReadOnlySpan<SlotType> slotTypes) => slotTypes.Contains(SlotType);

    public void SetAttachedVudoOfferWithRewardedAd(VudoOfferWithRewardedAd? offer) => attachedVudoOfferWithRewardedAd = offer;

    /// <summary>Turns the position into another kind.</summary>
    /// <param name="playOpenSequence">Plays the new kind's opening animation.</param>
    /// <param name="calledFromLoad">True while the table is built; only SLOT_LOCKED_ACTIVATE is raised then.</param>
    public void ChangeSlotType(SlotType type, bool playOpenSequence, bool calledFromLoad)
    {
        SlotType = type;
        if (KindOf(type) is not { } shown)
            return;

        shown.Object.SetActive(true);
        foreach (var kind in (ReadOnlySpan<SlotBase>)[SlotOpened, SlotLocked, SlotInactive, SlotRentable, SlotCompleted])
            kind.Object.SetActive(kind == shown);

        // A completed slot handles nothing, so the previous kind stays current.
        if (type != SlotType.SlotCompleted)
            CurrentActiveSlot = shown;

        if (playOpenSequence)
            shown.PlayOpenSequence();

        if (type == SlotType.SlotOpened)
            NotifyOpened(playOpenSequence, calledFromLoad);
        else if (type == SlotType.SlotLocked)
            NotifyLocked(calledFromLoad);
    }

    public void RaiseSlotOpenActivatedEvent() => EventTypes.SLOT_OPEN_ACTIVATE.Raise(new SlotOpenActivateEventParameters(PositionFromOne));

    public void RaiseSlotLockedEvent() => EventTypes.SLOT_LOCKED.Raise(new SlotLockedEventParameters(PositionFromOne));

    public void RaiseSlotLockedActivateEvent() => EventTypes.SLOT_LOCKED_ACTIVATE.Raise(new SlotLockedActivateEventParameters(PositionFromOne));

    /// <summary>True if the slot may be touched and its coins can merge.</summary>
    public bool IsMergeable() =>
        InGameElementBehaviorLookup.IsSlotInteractionAllowed(this) && CurrentActiveSlot is IMerge merge && merge.IsMergeableSlot();

    /// <summary>Returns whether the slot can merge, and merges it if <paramref name="canMerge"/> is set.</summary>
    public bool MergeIfMergeable(bool isCombo, bool canMerge)
    {
        if (!IsMergeable())
            return false;

        if (canMerge)
            Merge(isCombo);

        return true;
    }

    public void Merge(bool isCombo) => (CurrentActiveSlot as IMerge)?.Merge(isCombo);

    protected override void WhenActive()
    {
        foreach (var kind in (ReadOnlySpan<SlotBase>)[SlotOpened, SlotRentable, SlotLocked, SlotInactive])
            kind.OnSlotSaveAction = SetSlotValuesToCurrentLevelData;

        ListenForElements();
    }

    SlotController? Table => field ??= Object.GetInParents<SlotController>();

    int PositionFromOne => (TableManager.CurrentSlots?.SlotSystems.IndexOf(this) ?? -1) + 1;

    void NotifyOpened(bool playOpenSequence, bool calledFromLoad)
    {
        if (playOpenSequence && !GameStateManager.IsInChallenge)
            TableManager.CurrentSlots?.FetchAndSetClosedSlotPriceAfterSlotOpened();

        if (calledFromLoad || GameStateManager.IsInChallenge)
            return;

        RaiseSlotOpenActivatedEvent();

        if (TutorialController.Instance is { IsNewer: true })
            SpawnPlacedCoinsOnTable.SpawnLater(this, Level.GetSlot(SlotOpened.SlotIndex));
    }

    void NotifyLocked(bool calledFromLoad)
    {
        if (!calledFromLoad)
            RaiseSlotLockedEvent();

        RaiseSlotLockedActivateEvent();
    }

    SlotBase? KindOf(SlotType type) => type switch
    {
        SlotType.SlotOpened => SlotOpened,
        SlotType.SlotLocked => SlotLocked,
        SlotType.SlotInactive => SlotInactive,
        SlotType.SlotRentable => SlotRentable,
        SlotType.SlotCompleted => SlotCompleted,
        _ => null,
    };
}
