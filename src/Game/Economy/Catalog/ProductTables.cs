/*
 * Reads each product table on its first access and keeps it, so later callers share one instance
 * per run.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The product data files, read once per run.</summary>
sealed class ProductTables
{
    public static ProductTables Current => Runtime.Current.Part<ProductTables>();

    public ProductTable Catalog => field ??= ProductTable.Load();

    public IAPDictionaryMap Prices => field ??= new IAPDictionaryMap();

    public ShopBundleContent.Table Bundles => field ??= ShopBundleContent.Table.Load();
}
