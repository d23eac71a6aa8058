namespace Quenmarsh.Vellacor.Endless;

/// <summary>A playable slot: it holds, gives, receives and merges coins.</summary>
public sealed partial class SlotOpened : VudoSlot, IMerge, IVudoOffer
{
    /// <summary>Seconds before coins left in the source are put down.</summary>
    const float PutDownDelaySeconds = 0.25f;

    /// <summary>Old wooden planks that cover places of the slot.</summary>
    public List<SlotWoodData> SlotWoodList = [];

    public bool isMerging;

    /// <summary>Created on first use: most slots never have planks.</summary>
    public SlotWood Planks => field ??= Object.Add<SlotWood>();

    /// <summary>True if planks have taken all places.</summary>
    public bool GetIsFullWoodSlot() => slots.Count == 0;

    protected override int FirstPlayablePlace => InGameElementBehaviorLookup.GetFirstPlayableVudoOrder(this);

    /// <summary>
    /// The first tap lifts the top bundle, the next one says where it goes. Taps are ignored during a deal, while the slot merges
    /// and while an element covers it.
    /// </summary>
    public override void ClickOnSlot()
    {
        if (ControlAndCheckManager.Instance is { IsDealing: true } || isMerging || AreHiddenCoinsConverting
            || !InGameElementBehaviorLookup.IsSlotInteractionAllowed(this))
            return;

        // Coins still on their way here arrive at once, so that no tap is lost.
        TransferController.Instance?.FinishTransfersTo(this);

        if (GlobalVariables.HoldedSlotBase is { } held && held.Exists())
            Drop(held);
        else if (IsClickable && !IsEmptyAllSlots())
            RaiseLastBundleCoinsPositions();

        DeleteVirtualVudoOfferReward();
    }

    public void DeleteVirtualVudoOfferReward()
    {
        if (GetAttachedSlotSystem() is not { attachedVudoOfferWithRewardedAd: { } offer } slotSystem)
            return;

        foreach (var coin in offer.vudoList)
            coin.Object.Destroy();

        slotSystem.SetAttachedVudoOfferWithRewardedAd(null);
        EventTypes.EXTRA_VUDO_OFFER_REMOVED.Raise(new ExtraVudoOfferRemovedEventParameters());
    }

    public override void PlayOpenSequence() => decorator.OnPlayOpenSequence();

    public void TutorialHandActivation(bool value, float delayTime) => decorator.TutorialHandActivation(value, delayTime);

    void Drop(SlotBase held)
    {
        var moves = slots.Count > 0 && IsClickable && held.GetIsClickable() && held != this;
        VibrationController.SelectionHaptic();
        if (moves)
            TransferController.Instance?.CheckAndStartTransfer(held, this);

        EventTypes.CANCEL_HOLD.Raise(new CancelHoldEventParameters(moves ? PutDownDelaySeconds : 0));
        EventTypes.DROP_COINS.Raise(new DropCoinsEventParameters(SlotIndex, moves));
    }
}
