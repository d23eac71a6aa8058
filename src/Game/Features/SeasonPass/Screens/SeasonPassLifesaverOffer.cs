/*
 * Offers the golden pass as a page of the no-more-moves carousel: CanShow follows whether the pass
 * can be bought, Refresh hides or fills the card accordingly, and a tap opens the purchase page
 * for this place.
 */
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.IAP;

namespace Quenmarsh.SeasonPass;

/// <summary>The golden pass below the no-more-moves panel. Buying it there also plays the level on.</summary>
public sealed class SeasonPassLifesaverOffer : StuckOffer
{
    const string OfferLocation = "Fail Screen";

    GoldenPassCard card = null!;

    public override NoMoreMovesSpecialOfferCarousel.OfferPageType PageType => NoMoreMovesSpecialOfferCarousel.OfferPageType.SeasonPassLifesaver;

    public override bool CanShow => SeasonPassController.Instance is { CanPurchaseGoldenPass: true };

    public override void Refresh()
    {
        // The card is filled even while hidden, so a missing controller or reward set must be
        // bearable here; it gives a gift count of 0.
        card.Object.SetActive(CanShow);
        card.Refresh(
            (new DoneArt(66), Texts.Get("Shop_LifeSaverPlayOn")),
            (new IconArt(Icon.Heart, 92), Texts.Get("SeasonPass_HeartsFormat", HeartController.GoldenPassCap)),
            (new IconArt(Icon.Gift, 86), Texts.Get("SeasonPass_GiftsFormat", SeasonPassController.Instance?.RewardSet?.Steps.Count ?? 0)));
    }

    protected override void BuildLook()
    {
        card = GoldenPassCard.Add(Object);
        Object.Transform.Size = card.Object.Transform.Size;
        card.Clicked = static () => SeasonPassUiController.Instance?.ShowBuy(OfferLocation, IAPLocation.NMM);
    }

    protected override void WhenActive()
    {
        this.Listen(SeasonPassEventTypes.StateChanged, Refresh);
        // The event only tells of later changes, so the present state is drawn once here.
        Refresh();
    }
}
