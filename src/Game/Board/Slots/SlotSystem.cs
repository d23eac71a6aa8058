namespace Quenmarsh.Vellacor.Endless;

/// <summary>One slot position of a table. It owns an object of each slot kind and shows exactly one of them.</summary>
public sealed partial class SlotSystem : Component
{
    public SlotType SlotType;

    /// <summary>The kind that answers taps and saves.</summary>
    public SlotBase? CurrentActiveSlot;

    /// <summary>The coins offered here for an ad.</summary>
    public VudoOfferWithRewardedAd? attachedVudoOfferWithRewardedAd;

    public bool IsOfferActive => attachedVudoOfferWithRewardedAd is not null;

    public bool IsValidSlotType(params ReadOnlySpan<SlotType> slotTypes) => slotTypes.Contains(SlotType);

    public void SetAttachedVudoOfferWithRewardedAd(VudoOfferWithRewardedAd? offer) => attachedVudoOfferWithRewardedAd = offer;

    /// <summary>Turns the position into another kind.</summary>
    /// <param name="playOpenSequence">Shows it, as in play.</param>
    /// <param name="calledFromLoad">The table is being built: nobody is told.</param>
    public void ChangeSlotType(SlotType type, bool playOpenSequence, bool calledFromLoad) => throw new NotImplementedException();

    /// <summary>Writes the slot into the level's values.</summary>
    public void SetSlotValuesToCurrentLevelData() => throw new NotImplementedException();

    public bool IsMergeable() =>
        InGameElementBehaviorLookup.IsSlotInteractionAllowed(this) && CurrentActiveSlot is IMerge merge && merge.IsMergeableSlot();

    /// <summary>Merges if it can and may; tells in any case whether it can.</summary>
    public bool MergeIfMergeable(bool isCombo, bool canMerge)
    {
        if (!IsMergeable())
            return false;

        if (canMerge)
            Merge(isCombo);

        return true;
    }

    public void Merge(bool isCombo) => (CurrentActiveSlot as IMerge)?.Merge(isCombo);
}
