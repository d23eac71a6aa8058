/*
 * Keeps a GoldRushCard in step with the running offer while it is on screen. WhenActive draws it
 * at once, then repeats Refresh once a second on unscaled time until hidden. If the offer can no
 * longer show, Refresh returns early and the last drawn values stay.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The gold rush's card below the no-more-moves panel. Buying it there also plays the level on.</summary>
public sealed class DrillOfferParentOfferSwitcher : StuckOffer
{
    GoldRushCard card = null!;
    SceneObject playOnIncluded = null!;

    public override NoMoreMovesSpecialOfferCarousel.OfferPageType PageType => NoMoreMovesSpecialOfferCarousel.OfferPageType.DrillOffer;

    public override bool CanShow => DrillOfferController.Instance is { CanShowInNmm: true };

    public override IAPUIItem BuyButton => card.BuyButton;

    public override void Refresh()
    {
        if (DrillOfferController.Instance is not { CanShowInNmm: true } offer)
            return;

        card.Refresh(offer);
        playOnIncluded.SetActive(DrillOfferController.Setup.drill_offer_free_playon_enabled);
        // The promise and the time chip take turns: with the play-on setting on, the chip is
        // hidden. ActiveSelf is read back here, so this must follow the SetActive above.
        card.TimeChip.Object.SetActive(!playOnIncluded.ActiveSelf);
    }

    protected override void BuildLook()
    {
        card = GoldRushCard.Add(Object);
        playOnIncluded = PlayOnIncluded.Add(Object, 470, 290, textWidth: 144);
    }

    protected override void WhenActive()
    {
        Refresh();
        Tweens.Every(this, 1, Refresh).Unscaled().UntilHidden();
    }
}
