/*
 * Plays the Gold Rush offer for the wrong-clock tests, with its wins, its premium purchase and its
 * carts. PlayOnWrongClock is the common way to collect: WinAll and Finish call it too, so a cart's
 * reward may be taken at different moments while the final text stays comparable.
 */
using LiveOpCalendar;
using Quenmarsh.Vellacor.Endless;
using static Game.Tests.GoldRushPlay;

namespace Game.Tests.Clock;

public sealed class GoldRushOnWrongClock : EventOnWrongClock
{
    public override LiveOpKey? Key => LiveOpKey.DrillOffer;

    public override PreparedSave Player => GoldRushPlay.Player;

    public override void Begin(PlayedLevel level)
    {
        Win(4);
        Assert.True(Offer.Delivery.TryHandlePremiumPurchase(IAPProductType.drill_offer_dolphin, 0));
        Assert.True(Offer.TryClaimMilestoneForPopup(0, out _));
    }

    public override void PlayOnWrongClock(PlayedLevel level)
    {
        // Every cart is tried and the result ignored, as a cart may be out of reach or already
        // claimed.
        for (var cart = 0; cart < Offer.Track.MilestoneCount; cart++)
            Offer.TryClaimMilestoneForPopup(cart, out _);

        Offer.OnMainPopupClosed();
    }

    public override void WinAll(PlayedLevel level)
    {
        Win(100);
        PlayOnWrongClock(level);
    }

    public override string Finish(PlayedLevel level)
    {
        // What is due is collected before the extra win, so a cart reached by that win alone stays
        // unclaimed.
        PlayOnWrongClock(level);
        Win();
        // The time left shows days and hours only: 2 days, 5 hours and 40 minutes become "2.05".
        return $"{Offer.Track.GetCurrentTier()}, bought {Offer.IsPremiumUnlocked}, {Offer.Progress} wins, {Offer.GetRemainingTime():d\\.hh} left, {Gold} gold, "
            + $"{GlobalVariables.GameData.DrillMilestoneClaims!.Count} carts, can be shown {Offer.CanShowMainEntry}";
    }
}
