using static Quenmarsh.Vellacor.Endless.NoMoreMovesSpecialOfferCarousel;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The life saver below the no-more-moves panel: gold, boosters and hearts, with the play-on included.</summary>
public sealed partial class LifeSaverOffer : StuckOffer
{
    const IAPProductType Product = IAPProductType.specialofferv3;

    public override OfferPageType PageType => OfferPageType.LifeSaver;

    public override bool CanShow => ShopOfferController.IsTutorialOver;

    public override IAPUIItem BuyButton => buyButton;

    protected override void WhenCreated() => ShowContents(new ProductContents(Product));

    protected override void WhenActive() => StartBobbing();
}
