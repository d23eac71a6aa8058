/*
 * Fills two dictionaries that the caller passes in, both keyed by product type, from the product
 * catalogue. For each row, CreateItems settles the contents, and CreateProcessor picks a processor
 * by family and hands it the same list. IAPProductsInitialized is raised last, when both
 * dictionaries are complete.
 */
using Quenmarsh.Vellacor.Endless.IAP;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Builds the catalogue: a store record and a processor for each row of the <see cref="ProductTable"/>.</summary>
public static class IAPInitializeProducts
{
    public static void InitializeProducts(
        Dictionary<IAPProductType, IAPProductData> products, Dictionary<IAPProductType, IAPProcessorBase> productProcessors)
    {
        // Add throws on a key that is already there, so a second run depends on clearing both.
        products.Clear();
        productProcessors.Clear();
        foreach (var row in ProductTables.Current.Catalog.Products)
        {
            var items = CreateItems(row);
            // A product without gold passes 0 to its title.
            var gold = items.Find(static item => item.ItemName == ItemName.money)?.Amount ?? 0;
            products.Add(row.Type, new IAPProductData(row.ProductId, row.Type, row.Kind, Texts.Get(row.Title, Kit.Amount(gold))));
            productProcessors.Add(row.Type, CreateProcessor(row, items));
        }

        IAPEventTypes.IAPProductsInitialized.Raise();
    }

    static List<MProduct> CreateItems(ProductRow row)
    {
        // Bundle content for this session's variant replaces the row's items altogether, and the
        // piggy bank step below is skipped.
        if (ShopBundleContent.TryGet(row.Type, ShopBundleContent.SessionVariant, out var content))
            return content.CreateItems();

        var items = row.CreateItems();
        // The amount is read at this moment, 0 without game data. Later savings reach the product
        // only when the catalogue is built again.
        if (row.Family == ProductFamily.PiggyBank)
            items.Add(ProductRow.CreateItem(ItemName.money, GlobalVariables.GameData?.PiggyBankMoneyAmount ?? 0));

        return items;
    }

    /// <summary>
    /// Families without a case of their own, such as Pack, NoAds and Starter, share the showcase
    /// processor.
    /// </summary>
    static IAPProcessorBase CreateProcessor(ProductRow row, List<MProduct> items) => row.Family switch
    {
        ProductFamily.GoldPack => new VudoPackProcessor(row, items),
        ProductFamily.Newbie => new NewbiePackProcessor(row, items),
        ProductFamily.LifeSaver => new SpecialOfferProcessor(row, items),
        ProductFamily.EarlyElite or ProductFamily.EarlyMega => new DirectPackProcessor(row, items),
        ProductFamily.AllChallenges => new AllChallengesUnlockProcessor(row, items),
        ProductFamily.PiggyBank => new BreakPiggyBankProcessor(row, items),
        ProductFamily.GoldRush => new DrillOfferProcessor(row, items),
        ProductFamily.RollingOffer => new RollingOfferStepIAPProcessor(row, items),
        ProductFamily.SeasonPass => new SeasonPassProcessor(row, items),
        _ => new ShowcasePackProcessor(row, items),
    };
}
