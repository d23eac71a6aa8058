using Quenmarsh.SeasonPass;

namespace Quenmarsh.Vellacor.Endless.IAP;

/// <summary>Shows and reports the purchase of the golden pass. <see cref="IAPManager"/> activates the pass itself.</summary>
public sealed class SeasonPassProcessor(ProductRow row, List<MProduct> items) : IAPProcessorBase(row, items)
{
    public override bool ReportsToVrel => true;

    /// <summary>The store has one name for the passes of all seasons.</summary>
    public override Phrase? ShownName => SeasonPassManager.ThemeName;

    public override ProductAvailability Availability => SeasonPassController.Instance?.GoldenPassAvailability ?? ProductAvailability.Unavailable;

    public override PurchaseResult ProcessPurchase(StoreProduct product)
    {
        SetProduct(product);
        ResultPopups?.ShowSuccessPopup(product with { Title = SeasonPassManager.ThemeName }, ProductType);
        return base.ProcessPurchase(product);
    }

    public override void OnPurchasesCompleted() { }
}
