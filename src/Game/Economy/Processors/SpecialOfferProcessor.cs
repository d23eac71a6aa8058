namespace Quenmarsh.Vellacor.Endless.IAP;

/// <summary>Delivers the life saver: a pack that also continues the failed level.</summary>
public sealed class SpecialOfferProcessor(ProductRow row, List<MProduct> items) : ShowcasePackProcessor(row, items)
{
    public override void GrantRewards()
    {
        base.GrantRewards();
        NoMoreMovesController.Instance?.PlayOnByLifeSaver();
    }

    protected override void Present(IAPResultPopupController popups, StoreProduct product) =>
        popups.ShowLifesaverSuccessPopup(product, ProductType, this);
}
