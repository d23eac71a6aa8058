/*
 * Keeps product prices under the name of the product type, in a table that is read from the data
 * folder with FaultsOf as its check. Add and GetPrice log a duplicate or missing product and carry
 * on.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The reference price of every product in US dollars, from <c>assets/data/products/prices.json</c>.</summary>
public sealed class IAPDictionaryMap
{
    readonly Dictionary<string, float> IAPDictionary = DataFolder.Assets.Read<Table>("products/prices", FaultsOf).UsdPrices;

    /// <summary>Keeps the first price of a product.</summary>
    public void Add(IAPProductType productType, float price)
    {
        if (!IAPDictionary.TryAdd($"{productType}", price))
            CustomLogger.Log($"Product type {productType} already exists in the dictionary.", CustomLogger.Color.Yellow);
    }

    public (IAPProductType ProductType, float Price) GetPrice(IAPProductType productType)
    {
        // For a missing product TryGetValue sets the price to 0, which is returned after the log
        // line.
        if (!IAPDictionary.TryGetValue($"{productType}", out var price))
            CustomLogger.Log($"Product type {productType} does not exist in the dictionary.", CustomLogger.Color.Yellow);

        return (productType, price);
    }

    /// <summary>
    /// Compares enum values, both ends included, so a type placed between these two needs no price.
    /// </summary>
    static bool IsRetiredProductType(IAPProductType productType) =>
        productType is >= IAPProductType.rolling_offer_paid_tier_1 and <= IAPProductType.rolling_offer_premium_unlock;

    /// <summary>
    /// A missing entry reads as -1 and so fails the range test; 0 and MaxPrice themselves pass.
    /// </summary>
    static IEnumerable<string> FaultsOf(Table table) =>
        from type in Enum.GetValues<IAPProductType>()
        where !IsRetiredProductType(type) && table.UsdPrices.GetValueOrDefault($"{type}", -1) is not (>= 0 and <= Table.MaxPrice)
        select $"[IAPDictionaryMap] Missing price definition for: {type}";

    sealed class Table
    {
        public const float MaxPrice = 10_000;

        public Dictionary<string, float> UsdPrices = [];
    }
}
