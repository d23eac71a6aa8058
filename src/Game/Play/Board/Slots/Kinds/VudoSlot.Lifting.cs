namespace Quenmarsh.Vellacor.Endless;

/// <summary>Taking the top bundle up and putting it down again.</summary>
partial class VudoSlot
{
    /// <summary>The front coin rises first.</summary>
    const float CoinStaggerSeconds = 0.012f;

    /// <summary>Seconds before coins left in the source are put down.</summary>
    const float PutDownDelaySeconds = 0.25f;

    public void RaiseLastBundleCoinsPositions()
    {
        if (GetLastOrderVudoBundle() is not { Count: > 0 } bundle)
            return;

        if (bundle[0].vudoUsageType == VudoUsageType.None)
            return;

        if (!CanBeLifted(bundle[0]))
        {
            UnHoldable();
            return;
        }

        Hold(bundle);
    }

    /// <summary>Lifts coins of this slot, which becomes the held one.</summary>
    public void Hold(List<VudoBase> bundle)
    {
        GlobalVariables.HoldedSlotBase = this;
        VibrationController.SelectionHaptic();
        AudioEnum.VudoUp.Raise();
        for (var i = 0; i < bundle.Count; i++)
            bundle[^(i + 1)].Lift(i * CoinStaggerSeconds);

        EventTypes.PICK_UP_COINS.Raise(new PickUpCoinsEventParameters(SlotIndex));
    }

    public void ResetLastBundleCoinsPositions(float delay)
    {
        if ((FreeMoveBoosterController.HeldRunOf(this) ?? GetLastOrderVudoBundle()) is not { } bundle)
            return;

        if (delay == 0)
            AudioEnum.VudoDown.Raise();

        foreach (var coin in bundle)
        {
            if (!coin.isMoving)
                coin.PutDown(delay);
        }
    }

    /// <summary>Plays the feedback for a bundle that can't be lifted.</summary>
    public void UnHoldable()
    {
        VibrationController.SelectionHaptic();
        AudioEnum.WrongMove.Raise();
    }

    /// <summary>Drops the held bundle here; with none held, applies the armed booster or lifts the top bundle.</summary>
    protected void HandleTap()
    {
        // Coins still on their way here arrive at once, so that no tap is lost.
        TransferController.Instance?.FinishTransfersTo(this);
        if (GlobalVariables.HoldedSlotBase is { } held && held.Exists())
            Drop(held);
        else if (!IsClickable || IsEmptyAllSlots())
            return;
        else if (ArmedBoosterController.Armed is not { } booster)
            RaiseLastBundleCoinsPositions();
        else
            booster.Apply(this);
    }

    void Drop(SlotBase held)
    {
        var moves = slots.Count > 0 && IsClickable && held.GetIsClickable() && held != this;
        VibrationController.SelectionHaptic();
        if (moves)
            TransferController.Instance?.CheckAndStartTransfer(held, this);

        EventTypes.CANCEL_HOLD.Raise(new CancelHoldEventParameters(moves ? PutDownDelaySeconds : 0));
        EventTypes.DROP_COINS.Raise(new DropCoinsEventParameters(SlotIndex, moves));
    }

    static bool CanBeLifted(VudoBase coin) =>
        InGameElementBehaviorLookup.TryGet(coin.vudoUsageType, out var behavior)
            ? behavior.Slot.CanBePickedUpFromSlot && InGameElementBehaviorLookup.IsVudoInteractionAllowed(coin)
            : coin.vudoUsageType is not (VudoUsageType.LockedVudo or VudoUsageType.KeyVudo);
}
