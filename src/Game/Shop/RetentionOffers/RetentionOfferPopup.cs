/*
 * Shows the retention offer held in Shown, on sale as long as RetentionOfferPages says so, and
 * tells RetentionOfferController about it when it opens.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The popup of one retention offer.</summary>
public sealed class RetentionOfferPopup : OfferPopup
{
    public OfferDefinition Shown { get; set; } = RetentionOfferPages.Welcome;

    protected override OfferDefinition Offer => Shown;

    protected override bool IsOnOffer => RetentionOfferPages.IsOnSale(Shown);

    protected override void OnOpened()
    {
        base.OnOpened();
        RetentionOfferController.Instance?.ReportShown(Shown);
    }
}
