using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.SeasonPass;

/// <summary>The golden pass's offer below the no-more-moves panel. It has no content yet, and never shows.</summary>
[StandIn("season pass")]
public sealed class SeasonPassLifesaverOffer : StuckOffer
{
    public override NoMoreMovesSpecialOfferCarousel.OfferPageType PageType => NoMoreMovesSpecialOfferCarousel.OfferPageType.SeasonPassLifesaver;

    public override bool CanShow => false;
}
