namespace Quenmarsh.Vellacor.Endless;

/// <summary>Tells which products remove the ads.</summary>
public static class IAPPackValidation
{
    /// <summary>These are all non-consumable products except the calendar unlock.</summary>
    public static bool IsNoAdsProduct(IAPProductType iAPProductType) => ProductTables.Current.Catalog.Products.Exists(
        row => row.Type == iAPProductType && row is { Kind: ProductType.NonConsumable, Family: not ProductFamily.AllChallenges });
}
