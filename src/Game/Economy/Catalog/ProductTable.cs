namespace Quenmarsh.Vellacor.Endless;

/// <summary>The products that can be delivered, as read from <c>assets/data/products/catalog.json</c>.</summary>
public sealed class ProductTable
{
    public List<ProductRow> Products = [];

    public static ProductTable Load() => DataFolder.Assets.Read<ProductTable>("products/catalog", FaultsOf);

    static IEnumerable<string> FaultsOf(ProductTable table)
    {
        if (table.Products.Count == 0)
            yield return "Products: the list is empty";

        var (types, skus) = (new HashSet<IAPProductType>(), new HashSet<string>());
        foreach (var row in table.Products)
        {
            if (row.Type == IAPProductType.none || !Enum.IsDefined(row.Type) || !types.Add(row.Type) || row.Sku == "" || !skus.Add(row.Sku))
                yield return $"{row.Type}: type or sku is missing or used twice";

            if (!Enum.IsDefined(row.Family) || !Texts.Has(row.Title))
                yield return $"{row.Type}: unknown family or title";

            if (row.Items.Concat(row.GrantedInstead).Any(static item => item.Value < 1 || !ProductRow.IsSold(item.Key)))
                yield return $"{row.Type}: an item can't be sold, or its amount is below 1";
        }
    }
}

/// <summary>One product of the catalogue.</summary>
public sealed class ProductRow
{
    const string IdPrefix = "com.quenmarsh.vellacor.";

    public IAPProductType Type;
    public string Sku = "";
    public string PurchaseName = "";

    /// <summary>A text key. The product's gold is its argument.</summary>
    public string Title = "";

    public ProductFamily Family;
    public ProductType Kind;

    /// <summary>By <see cref="ItemName"/>, in the order of the economy event. Shop bundles take theirs from <see cref="ShopBundleContent"/>.</summary>
    public Dictionary<string, int> Items = [];

    /// <summary>Amounts that are granted and shown in place of the reported ones.</summary>
    public Dictionary<string, int> GrantedInstead = [];

    /// <summary>The store's id of the product.</summary>
    public string ProductId => IdPrefix + Sku;

    public List<MProduct> CreateItems() => [.. Items.Select(static item => CreateItem(Enum.Parse<ItemName>(item.Key), item.Value))];

    public static MProduct CreateItem(ItemName item, int amount) => new(ItemTypeOf(item)!.Value, item, amount);

    internal static bool IsSold(string item) => Enum.TryParse<ItemName>(item, out var name) && ItemTypeOf(name) is not null;

    static ItemType? ItemTypeOf(ItemName item) => item switch
    {
        ItemName.money => ItemType.currency,
        ItemName.hammer or ItemName.shuffle or ItemName.free_move => ItemType.booster,
        ItemName.heart_with_second => ItemType.heart,
        ItemName.noads => ItemType.noads,
        ItemName.all_challenges => ItemType.all_challenges,
        ItemName.break_piggy_bank => ItemType.break_piggy_bank,
        _ => null,
    };
}

/// <summary>Products of one family are delivered the same way and differ only in their amounts.</summary>
public enum ProductFamily
{
    Pack, GoldPack, NoAds, Starter, Newbie, DealTier, Retention, LifeSaver, EarlyElite, EarlyMega,
    AllChallenges, PiggyBank, GoldRush, RollingOffer, SeasonPass,
}

/// <summary>How the store treats a product.</summary>
public enum ProductType { Consumable, NonConsumable, Subscription }

/// <param name="ProductID">The store's id of the product.</param>
public sealed record IAPProductData(string ProductID, IAPProductType IAPProductType, ProductType ProductType, Phrase Title);
