/*
 * Raises the top bundle and records this slot in GlobalVariables.HoldedSlotBase, which makes the
 * next tap on an opened slot a drop instead of another lift. The put-down looks the bundle up
 * again, since the coins lifted earlier aren't remembered here.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Taking the top bundle up and putting it down again.</summary>
partial class VudoSlot
{
    /// <summary>The front coin rises first.</summary>
    const float CoinStaggerSeconds = 0.012f;

    public void RaiseLastBundleCoinsPositions()
    {
        if (GetLastOrderVudoBundle() is not { Count: > 0 } bundle)
            return;

        if (bundle[0].vudoUsageType == VudoUsageType.None)
            return;

        // The first coin answers for the whole bundle. A refusal returns before HoldedSlotBase is
        // set, so the slot doesn't count as held.
        if (!CanBeLifted(bundle[0]))
        {
            UnHoldable();
            return;
        }

        GlobalVariables.HoldedSlotBase = this;
        VibrationController.SelectionHaptic();
        AudioEnum.VudoUp.Raise();
        // Counts from the end of the list: with three coins, the last starts at 0 s, the middle
        // one at 0.012 s and the first at 0.024 s.
        for (var i = 0; i < bundle.Count; i++)
            bundle[^(i + 1)].Lift(i * CoinStaggerSeconds);

        EventTypes.PICK_UP_COINS.Raise(new PickUpCoinsEventParameters(SlotIndex));
    }

    public void ResetLastBundleCoinsPositions(float delay)
    {
        if (GetLastOrderVudoBundle() is not { } bundle)
            return;

        // Only an immediate put-down is heard; a delayed one is silent here.
        if (delay == 0)
            AudioEnum.VudoDown.Raise();

        foreach (var coin in bundle)
        {
            // Coins already on the move are left to finish their motion.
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

    /// <summary>
    /// A registered behavior decides for its own kind, and both its slot rule and the check on this
    /// coin must agree. Without one, only locks and keys stay down.
    /// </summary>
    static bool CanBeLifted(VudoBase coin) =>
        InGameElementBehaviorLookup.TryGet(coin.vudoUsageType, out var behavior)
            ? behavior.Slot.CanBePickedUpFromSlot && InGameElementBehaviorLookup.IsVudoInteractionAllowed(coin)
            : coin.vudoUsageType is not (VudoUsageType.LockedVudo or VudoUsageType.KeyVudo);
}
