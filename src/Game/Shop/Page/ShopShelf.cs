using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>What the shop sells, in order, as read from <c>assets/data/shop/shelf.json</c>.</summary>
public sealed class ShopShelf
{
    public List<ShelfBundle> Bundles = [];
    public List<IAPProductType> GoldPacks = [];

    public static ShopShelf Load() => DataFolder.Assets.Read<ShopShelf>("shop/shelf", FaultsOf);

    /// <summary>The bundles on sale now, each with the product that it sells.</summary>
    public List<(ShelfBundle Bundle, IAPProductType Product)> BundlesOnSale()
    {
        var sellsNoAds = ShopOfferController.IsNoAdsOnSale;
        return
        [
            .. from bundle in Bundles
               let product = sellsNoAds && bundle.NoAdsTwin != IAPProductType.none ? bundle.NoAdsTwin : bundle.Product
               where sellsNoAds || !IAPPackValidation.IsNoAdsProduct(product)
               where !(bundle.OnceOnly && IAPManager.Instance?.HasPurchased(product) == true)
               select (bundle, product),
        ];
    }

    static IEnumerable<string> FaultsOf(ShopShelf shelf)
    {
        var twins = shelf.Bundles.Select(static bundle => bundle.NoAdsTwin).Where(static twin => twin != IAPProductType.none);
        foreach (var product in shelf.Bundles.Select(static bundle => bundle.Product).Concat(twins).Concat(shelf.GoldPacks))
        {
            if (!ProductTables.Current.Catalog.Products.Exists(row => row.Type == product))
                yield return $"{product}: not in the catalogue";
        }

        foreach (var bundle in shelf.Bundles)
        {
            if (!SKColor.TryParse(bundle.Color, out _) || !Enum.IsDefined(bundle.Chest) || bundle.GoldStacks is < 0 or > ShelfBundle.MaxGoldStacks)
                yield return $"{bundle.Product}: invalid colour, chest or gold stacks";
        }
    }
}

/// <summary>One wide card of the shop.</summary>
public sealed class ShelfBundle
{
    public const int MaxGoldStacks = 3;

    public IAPProductType Product;

    /// <summary>Sold instead while no-ads is on sale.</summary>
    public IAPProductType NoAdsTwin;

    public bool OnceOnly;
    public string Color = "";
    public ChestTier Chest;

    /// <summary>Stacks of gold on each side of the chest.</summary>
    public int GoldStacks;
}
