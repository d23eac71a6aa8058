using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.RollingOffer;

/// <summary>The ten products that each layout sells its paid steps as.</summary>
public static class RollingOfferIapPackageExtensions
{
    public const int PackageCount = 10;

    /// <summary>The first eight products of a layout have consecutive numbers, and so have its last two.</summary>
    const int FirstBlock = 8;

    /// <param name="package">From 1; any other number gives no product.</param>
    public static IAPProductType ToIapProductType(int package, RollingOfferLayoutType layout) => (package, layout) switch
    {
        (< 1 or > PackageCount, _) => IAPProductType.none,
        ( <= FirstBlock, RollingOfferLayoutType.ZigZagSix) => IAPProductType.rolling_offer_gold_treasure_1 + (package - 1),
        (_, RollingOfferLayoutType.ZigZagSix) => IAPProductType.rolling_offer_gold_treasure_9 + (package - FirstBlock - 1),
        ( <= FirstBlock, RollingOfferLayoutType.RowThree) => IAPProductType.rolling_offer_hidden_treasure_1 + (package - 1),
        (_, RollingOfferLayoutType.RowThree) => IAPProductType.rolling_offer_hidden_treasure_9 + (package - FirstBlock - 1),
        _ => IAPProductType.none,
    };

    /// <summary>The layout whose chains sell the product; null for a product of another feature.</summary>
    public static RollingOfferLayoutType? LayoutOf(IAPProductType product)
    {
        foreach (var layout in Enum.GetValues<RollingOfferLayoutType>())
        {
            for (var package = 1; package <= PackageCount; package++)
            {
                if (ToIapProductType(package, layout) == product)
                    return layout;
            }
        }

        return null;
    }
}
