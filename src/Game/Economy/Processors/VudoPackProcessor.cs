namespace Quenmarsh.Vellacor.Endless.IAP;

/// <summary>Delivers a pack of gold. Without a result popup, the gold flies from its shop card.</summary>
public sealed class VudoPackProcessor(ProductRow row, List<MProduct> items) : ShowcasePackProcessor(row, items)
{
    public override void OnPurchasesCompleted()
    {
        GrantRewards();
        if (ShopController.Instance?.GetSpesificIAPUIItem(ProductType) is { } card)
            PurchaseFlights.FlyGold(card);
    }
}
