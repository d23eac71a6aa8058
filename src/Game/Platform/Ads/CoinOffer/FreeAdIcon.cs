/*
 * Lets the player earn the offered coins by watching an ad. An accepted click stops the countdown,
 * so the offer can't expire meanwhile; completion has the slot spawn real coins, and closing
 * removes the offer. Both endings restart the wait for the next offer.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The rewarded button of a coin offer. However its ad ends, the offer leaves the slot.</summary>
public sealed class FreeAdIcon : RewardedAdButtonBase
{
    const float PulseScale = 1.1f;
    const float PulseSeconds = 0.5f;

    FreeAdController? controller;
    Tween? pulse;

    public override string RewardedPlacementName => "VudoOffer";

    protected override AdsRewardType RequestRewardType => AdsRewardType.EXTRACOIN;

    protected override MProductData RewardProduct => Earned(ItemType.vudo_offer, ItemName.vudo_offer);

    protected override void WhenActive()
    {
        base.WhenActive();
        controller = Object.GetInParents<FreeAdController>();
        // Grows to 1.1 in half a second and back, without end, so WhenInactive has to kill it.
        pulse = this.ScaleTo(PulseScale, PulseSeconds).After(PulseSeconds).Forever(toAndFro: true);
    }

    protected override void WhenInactive() => pulse?.Kill();

    protected override void OnRewardedButtonClicked()
    {
        if (GameStateManager.Instance?.CheckGameState(GameStates.TABLE_CHANGING) != true && HandleRewardClickWithRVAd())
            controller?.StopTimer();
    }

    protected override void OnRewardedCompleted()
    {
        VudoOfferController.Instance?.ResetMaxVudoOfferTimer();
        // The offer stays until the slot's sequence has spawned the real coins, then leaves.
        controller?.GiveReward();
        base.OnRewardedCompleted();
    }

    protected override void OnRewardedClosed()
    {
        VudoOfferController.Instance?.ResetMaxVudoOfferTimer();
        controller?.RemoveOffer();
    }
}
