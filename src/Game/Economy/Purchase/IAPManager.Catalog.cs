/*
 * Keeps product data and processors in two dictionaries with the same key, the product type.
 * CreateIAPSystem fills both, announces that, and lets UpdateProductPricesInUI hand each store
 * product to its processor. A store ID is resolved to a type through the product data first, and
 * the type then leads to the processor, whose Product supplies the price text and is what gets
 * bought.
 */
using Quenmarsh.Vellacor.Endless.IAP;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The catalogue and its prices.</summary>
partial class IAPManager
{
    readonly Dictionary<IAPProductType, IAPProductData> products = [];
    readonly Dictionary<IAPProductType, IAPProcessorBase> productProcessors = [];

    public bool IsInitialized { get; private set; }

    /// <summary>Builds the catalogue unless it is built.</summary>
    public void CreateIAPSystem()
    {
        if (IsInitialized)
            return;

        IAPInitializeProducts.InitializeProducts(products, productProcessors);
        // Set after the build, so an exception there leaves the next call free to try again, and
        // before the event, so a listener that calls back in returns at once.
        IsInitialized = true;
        IAPEventTypes.IAPSystemInitialized.Raise();
        UpdateProductPricesInUI();
    }

    /// <summary>Makes the next <see cref="CreateIAPSystem"/> rebuild the catalogue.</summary>
    public void OnRestart() => IsInitialized = false;

    public void UpdateProductPricesInUI()
    {
        var listings = products.Values.Select(
            product => new StoreListing(product.ProductID, product.Title, (decimal)GetFallbackUsdPrice(product.IAPProductType)));
        foreach (var product in Store.GetProducts(listings))
        {
            // A store product with an unknown ID is skipped. For a known one the indexer throws if
            // its type has no processor, so both dictionaries must be filled together.
            if (GetProductDataFromID(product.Id) is { } data)
                productProcessors[data.IAPProductType].SetProduct(product);
        }

        IAPEventTypes.IAPPricesUpdated.Raise();
    }

    public IAPProcessorBase? GetProcessor(IAPProductType productType) => productProcessors.GetValueOrDefault(productType);

    /// <summary>
    /// Scans the values because the key is the type, not the store ID; among duplicate IDs the
    /// first match wins.
    /// </summary>
    public IAPProductData? GetProductDataFromID(string? productID) => products.Values.FirstOrDefault(product => product.ProductID == productID);

    public bool TryGetProductDataFromId(string? productId, [NotNullWhen(true)] out IAPProductData? productData) =>
        (productData = GetProductDataFromID(productId)) is not null;

    public bool TryGetIapReceivedItemList(IAPProductType productType, [NotNullWhen(true)] out List<MProduct>? items) =>
        (items = GetProcessor(productType)?.IapReceivedItemList) is not null;

    /// <summary>
    /// Null has two causes: a type without a processor, which is logged, and a processor without a
    /// store product, which isn't.
    /// </summary>
    public StoreProduct? GetProductFromIAPProductType(IAPProductType productType)
    {
        if (GetProcessor(productType) is { } processor)
            return processor.Product;

        CustomLogger.Log($"Product data not found for product type: {productType}", CustomLogger.Color.Red);
        return null;
    }

    /// <summary>The rewards that a product grants, for its card.</summary>
    public List<IAPRewardDisplayData> GetRewardDisplayData(IAPProductType productType) =>
        (GetProcessor(productType) as IShowcaseRewardProcessor)?.GetRewardDisplayData() ?? [];

    public float GetFallbackUsdPrice(IAPProductType productType) => ProductTables.Current.Prices.GetPrice(productType).Price;

    public bool TryGetLocalizedPriceText(IAPProductType productType, [NotNullWhen(true)] out string? priceText) =>
        (priceText = GetProcessor(productType)?.Product?.PriceText) is not null;
}
