namespace Quenmarsh.Vellacor.Endless;

/// <summary>The gold rush's offer below the no-more-moves panel. It has no content yet, and never shows.</summary>
[StandIn("gold rush")]
public sealed class DrillOfferParentOfferSwitcher : StuckOffer
{
    public override NoMoreMovesSpecialOfferCarousel.OfferPageType PageType => NoMoreMovesSpecialOfferCarousel.OfferPageType.DrillOffer;

    public override bool CanShow => false;
}
