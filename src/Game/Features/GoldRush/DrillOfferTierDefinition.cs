namespace Quenmarsh.Vellacor.Endless;

/// <summary>What a spending tier sells.</summary>
/// <param name="TotalCoins">The gold of a tier without configured milestones.</param>
/// <param name="FallbackPrice">In US dollars, while the store has no price.</param>
public sealed record DrillOfferTierDefinition(DrillOfferTier Tier, IAPProductType ProductType, int TotalCoins, float FallbackPrice)
{
    static readonly DrillOfferTierDefinition[] all =
    [
        new(DrillOfferTier.Minnow, IAPProductType.drill_offer_minnow, 5000, 0.99f),
        new(DrillOfferTier.Dolphin, IAPProductType.drill_offer_dolphin, 10_000, 4.99f),
        new(DrillOfferTier.MegaDolphin, IAPProductType.drill_offer_mega_dolphin, 25_000, 14.99f),
        new(DrillOfferTier.LittleWhale, IAPProductType.drill_offer_little_whale, 65_000, 24.99f),
        new(DrillOfferTier.Whale, IAPProductType.drill_offer_whale, 60_000, 49.99f),
    ];

    public static DrillOfferTierDefinition Of(DrillOfferTier tier) => all[(int)tier];

    /// <summary>Null for a product that no tier sells.</summary>
    public static DrillOfferTierDefinition? Selling(IAPProductType productType) => Array.Find(all, tier => tier.ProductType == productType);
}
