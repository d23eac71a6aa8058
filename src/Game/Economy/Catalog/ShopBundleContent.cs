/*
 * Turns a row of the bundle file into the list of products that the bundle holds. TryGet finds the
 * row by product type, picks the amounts of the wanted variant and adds the no-ads flag, which
 * comes from IAPPackValidation and not from the file. CreateItems then expands the record into
 * single products. The table is checked against the product catalog when it is loaded.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The contents of one of the shop's large bundles. The remote configuration chooses between two variants.</summary>
/// <param name="Coins">Gold.</param>
/// <param name="Boosters">Of each of hammer, shuffle and free move.</param>
public sealed record ShopBundleContent(int Coins, int Boosters, int HeartSeconds, bool NoAds)
{
    /// <summary>
    /// A missing configuration record, or any value other than 1, gives variant 0.
    /// </summary>
    public static int SessionVariant => GlobalVariables.RemoteConfigRecord is { ShopBundleContentVariant: 1 } ? 1 : 0;

    /// <returns>False if the product isn't such a bundle.</returns>
    public static bool TryGet(IAPProductType product, int variant, [NotNullWhen(true)] out ShopBundleContent? content)
    {
        // Without a matching row, both the row and its amounts are null, which makes the result
        // false.
        var row = ProductTables.Current.Bundles.Bundles.Find(row => row.Type == product);
        var amounts = variant == 1 ? row?.Variant1 : row?.Variant0;
        content = amounts is null ? null : new(amounts.Coins, amounts.Boosters, amounts.HeartSeconds, IAPPackValidation.IsNoAdsProduct(product));
        return content is not null;
    }

    public List<MProduct> CreateItems()
    {
        (ItemName Item, int Amount)[] items =
        [
            (ItemName.noads, NoAds ? 1 : 0),
            (ItemName.money, Coins),
            (ItemName.hammer, Boosters),
            (ItemName.shuffle, Boosters),
            (ItemName.free_move, Boosters),
            (ItemName.heart_with_second, HeartSeconds),
        ];
        // Zero amounts are dropped: 500 gold, 2 boosters, 0 heart seconds and no NoAds give four
        // products, gold and 2 of each booster.
        return [.. items.Where(static item => item.Amount > 0).Select(static item => ProductRow.CreateItem(item.Item, item.Amount))];
    }

    internal sealed class Table
    {
        public List<Row> Bundles = [];

        public static Table Load() => DataFolder.Assets.Read<Table>("products/bundles", FaultsOf);

        /// <summary>
        /// Runs while Bundles is still loading, so loading the catalog must not read Bundles in
        /// turn.
        /// </summary>
        static IEnumerable<string> FaultsOf(Table table) =>
            from product in ProductTables.Current.Catalog.Products
            where product is { Family: ProductFamily.Pack, Items.Count: 0 }
            where !table.Bundles.Exists(row => row.Type == product.Type && row.Variant0.IsValid && row.Variant1.IsValid)
            select $"{product.Type}: both variants need gold and boosters";
    }

    internal sealed class Row
    {
        public IAPProductType Type = IAPProductType.none;
        public Amounts Variant0 = new();
        public Amounts Variant1 = new();
    }

    public sealed class Amounts
    {
        public int Coins;
        public int Boosters;
        public int HeartSeconds;

        internal bool IsValid => this is { Coins: > 0, Boosters: > 0, HeartSeconds: >= 0 };
    }
}
