namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// Chooses the tier that a player is offered, by their spending and the outcome of the previous cycle. It reads the purchase history and the
/// configuration, and changes nothing.
/// </summary>
public static class GoldRushTiers
{
    public const int ModelVersion = 3;
    public const DrillOfferTier HighestTier = DrillOfferTier.Whale;

    /// <summary>In US dollars, each from its minimum to below the next whole dollar after its maximum.</summary>
    static readonly (DrillOfferTier Tier, int MinSpend, int MaxSpend)[] spendBands =
    [
        (DrillOfferTier.Whale, 80, 100_000),
        (DrillOfferTier.LittleWhale, 50, 79),
        (DrillOfferTier.MegaDolphin, 25, 49),
        (DrillOfferTier.Dolphin, 1, 24),
        (DrillOfferTier.Minnow, 0, 0),
    ];

    public static bool IsSegmentSwitchingEnabled => DrillOfferController.Setup.drill_offer_segment_enabled;

    public static bool IsLittleWhaleTierEnabled => DrillOfferController.Setup.drill_offer_little_whale_enabled;

    public static float TotalSpend => IAPPurchaseTracking.Instance?.TotalPrice ?? 0;

    static bool HasHistoricalIapPurchase => GetSetPlayerDataValues.GetIAP_Count() > 0 || TotalSpend > 0;

    public static DrillOfferTier TierOf(DrillOfferSaveData save) => (DrillOfferTier)Math.Clamp(save.CurrentTierIndex, 0, (int)HighestTier);

    public static DrillOfferTier ResolveTierBySpend(float totalSpend)
    {
        var spend = Math.Round((decimal)totalSpend, 1, MidpointRounding.AwayFromZero);
        foreach (var (tier, min, max) in spendBands)
        {
            if (spend >= min && spend < max + 1 && (tier != DrillOfferTier.LittleWhale || IsLittleWhaleTierEnabled))
                return tier == DrillOfferTier.Minnow ? ApplyHistoricalIapTierFloor(tier) : tier;
        }

        // Only the little whale's band has no tier of its own while that is off.
        return spend <= 0 ? DrillOfferTier.Dolphin : spend > spendBands[0].MaxSpend ? DrillOfferTier.Whale : DrillOfferTier.MegaDolphin;
    }

    /// <summary>Everybody begins with the same tier.</summary>
    static DrillOfferTier GetConfiguredCycleTier() => DrillOfferTier.Dolphin;

    /// <summary>One tier up after a purchase, one down without.</summary>
    /// <param name="last">The record of the previous cycle.</param>
    public static DrillOfferTier ResolveTierForNextCycle(DrillOfferSaveData? last)
    {
        if (last is null || !IsSegmentSwitchingEnabled)
            return DrillOfferTier.Dolphin;

        if (last is { CycleStartUtcTicks: 0, CycleEndUtcTicks: 0 })
            return GetConfiguredCycleTier();

        var rises = last.WasPurchasedInCycle && DrillOfferController.Setup.drill_offer_upsell_enabled;
        var step = rises ? 1 : last.WasPurchasedInCycle ? 0 : -1;
        var next = (DrillOfferTier)Math.Clamp((int)TierOf(last) + step, 0, (int)HighestTier);
        if (next == DrillOfferTier.LittleWhale && !IsLittleWhaleTierEnabled)
            next = rises ? DrillOfferTier.Whale : DrillOfferTier.MegaDolphin;

        return ApplyHistoricalIapTierFloor(next);
    }

    /// <summary>The lowest tier is for players who have never bought anything.</summary>
    static DrillOfferTier ApplyHistoricalIapTierFloor(DrillOfferTier tier) =>
        tier == DrillOfferTier.Minnow && HasHistoricalIapPurchase ? DrillOfferTier.Dolphin : tier;
}
