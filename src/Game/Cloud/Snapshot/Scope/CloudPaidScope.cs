/*
 * Works out, as a set of flags, which features of a snapshot show signs of payment. Read starts
 * from the purchase deliveries, adds what the other sections reveal, and passes the sum through
 * Close, which adds the features where paid rewards end up. The scope only grows on the way: every
 * step ORs flags in and none clears one.
 */
namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>The features whose progress a player has paid for. Only that leaves the device, besides level and gold.</summary>
[Flags]
public enum CloudPaidScope
{
    None = 0,
    SeasonPass = 1,
    RollingOffer = 2,
    Drill = 4,
    Collection = 8,
    Hearts = 16,

    /// <summary>The boosters.</summary>
    Inventory = 32,

    All = SeasonPass | RollingOffer | Drill | Collection | Hearts | Inventory,
}

static class CloudPaidScopes
{
    /// <summary>What the sections of one snapshot show as paid.</summary>
    public static CloudPaidScope Read(ScopeSections sections)
    {
        var scope = PurchaseDeliverySnapshot.Classify(sections.Purchases, sections.Snapshot.OwnerUserId!, sections.Snapshot.GenerationId!)
            .Aggregate(CloudPaidScope.None, static (scope, delivery) => scope | OfKind(delivery.Kind) | OfRewards(delivery.Rewards));

        // The purchase count alone keeps the boosters, even when no delivery lists one among its
        // rewards.
        if (sections.Campaign.Player.IAP_Count > 0)
            scope |= CloudPaidScope.Inventory;

        // Claims are looked at even when the season data is null, and one with step index -1
        // counts as paid whatever its track.
        if (sections.Season is { Data.IsVip: true } || sections.Season.Claims?.Exists(static claim => claim.IsPaidTrack || claim.StepIndex == -1) == true)
            scope |= CloudPaidScope.SeasonPass;

        if (sections.Rolling.Player is { RollingOfferCurrentPeriodHadPurchase: true } or { RollingOfferPremiumUnlocked: true })
            scope |= CloudPaidScope.RollingOffer;

        if (sections.Drill.Data is { PremiumUnlocked: true } or { WasPurchasedInCycle: true } or { PendingExpiredClaimRecovery: true }
                or { PendingMilestoneClaim: not null } or { PendingPurchaseRewardAmount: > 0 }
            || sections.Drill.Claims is { Count: > 0 })
            scope |= CloudPaidScope.Drill;

        if (NativeHeartDeliverySave.HasReceipts(sections.Hearts.Data?.NativeDeliveriesJson))
            scope |= CloudPaidScope.Hearts;

        // Close uses only its first matching arm, so the widest comes first. Drill alone (4)
        // becomes 4 | 32 = 36, while Drill with Collection (12) takes the Collection arm and
        // becomes 12 | 16 | 32 = 60.
        return Close(scope);
    }

    /// <summary>Adds the features in which the rewards of a paid one end up.</summary>
    public static CloudPaidScope Close(CloudPaidScope scope) => scope | scope switch
    {
        _ when (scope & (CloudPaidScope.SeasonPass | CloudPaidScope.RollingOffer)) != 0 => CloudPaidScope.Inventory | CloudPaidScope.Collection | CloudPaidScope.Hearts,
        _ when scope.HasFlag(CloudPaidScope.Collection) => CloudPaidScope.Hearts | CloudPaidScope.Inventory,
        _ when scope.HasFlag(CloudPaidScope.Drill) => CloudPaidScope.Inventory,
        _ => CloudPaidScope.None,
    };

    /// <summary>
    /// A delivery of unknown kind may have paid for anything, so it keeps every feature. Kinds not
    /// listed add nothing here and count only through their rewards.
    /// </summary>
    static CloudPaidScope OfKind(PurchaseDeliveryKind kind) => kind switch
    {
        PurchaseDeliveryKind.SeasonPass => CloudPaidScope.SeasonPass,
        PurchaseDeliveryKind.RollingOffer => CloudPaidScope.RollingOffer,
        PurchaseDeliveryKind.GoldRush => CloudPaidScope.Drill,
        PurchaseDeliveryKind.Unknown => CloudPaidScope.All,
        _ => CloudPaidScope.None,
    };

    static CloudPaidScope OfRewards(List<NativePurchaseReward> rewards) => rewards
        .Where(static reward => reward.Amount > 0)
        .Aggregate(CloudPaidScope.None, static (scope, reward) => scope | OfItem(reward.Item));

    /// <summary>
    /// An item that no arm names falls through to the boosters, so a new item widens the scope
    /// instead of being dropped.
    /// </summary>
    static CloudPaidScope OfItem(ItemName item) => item switch
    {
        ItemName.heart or ItemName.heart_with_second => CloudPaidScope.Hearts,
        ItemName.money or ItemName.noads or ItemName.break_piggy_bank or ItemName.all_challenges => CloudPaidScope.None,
        _ when Quenmarsh.Collection.CollectionPackRewardHelper.IsPack(item) => CloudPaidScope.Collection,
        _ => CloudPaidScope.Inventory,
    };
}
