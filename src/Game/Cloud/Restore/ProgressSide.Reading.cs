using Quenmarsh.RollingOffer;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

partial record ProgressSide
{
    /// <summary>Older claims may have been forgotten on the other side, which must not pay them again.</summary>
    const int CountedClaims = 100;

    /// <summary>Reads what a snapshot holds. Claims that it leaves out are unknown, apart from their ids.</summary>
    /// <param name="trusted">This release's content.</param>
    internal static ProgressSide Read(ScopeSections sections, SideKind kind, BackupCatalog trusted, DateTime utcNow)
    {
        var (player, scope) = (sections.Campaign.Player, sections.Held);
        var (seasons, purchases) = (sections.Catalog.SeasonCatalog(), sections.Deliveries);
        List<Receipt> claims = [.. ReadClaims(sections).Select(static claim => claim.Receipt)];
        var names = sections.Collection.Data?.persistedPackDeliveryIds.FindAll(IsClaimName) ?? [];
        return new()
        {
            Kind = kind,
            Stocks = RestoreProjection.Boosters.ToDictionary(static row => row.Item, row => row.Get(player)).Append(new(ItemName.money, sections.Gold)).ToDictionary(),
            HasBoosters = scope.HasFlag(CloudPaidScope.Inventory),
            HeartsEndTicks = sections.Hearts.Data?.Time!.EndlessEndUtcTicks ?? 0,
            Receipts =
            [
                .. purchases.Select(static purchase => new Receipt(purchase.TransactionId, purchase.Rewards.ConvertAll(static reward => new ItemReward(reward.Item, reward.Amount)), IsPurchase: true)),
                .. kind == SideKind.Guest ? [] : claims,
            ],
            PaidIds = purchases.Select(static purchase => purchase.TransactionId).Concat(claims.Select(static claim => claim.Id))
                .Concat(names.Select(static name => name[ClaimName.Length..])).ToHashSet(),
            NamesClaims = names.Count > 0 || scope == CloudPaidScope.All,
            Season = SeasonHeartSnapshot.Prepare(sections.Season.Data, seasons, utcNow, preserveSourceRewardLayout: seasons.Hash != trusted.SeasonCatalog().Hash),
            SeasonClaims = sections.Season.Claims!,
            GoldRush = sections.Drill.Data,
            RollingOffer = scope.HasFlag(CloudPaidScope.RollingOffer) ? sections.Rolling.Player : null,
        };
    }

    /// <summary>See <see cref="ClaimName"/>.</summary>
    internal static bool IsClaimName(string delivery) => delivery.StartsWith(ClaimName, StringComparison.Ordinal);

    /// <summary>The claims of all events that a cloud copy can hold.</summary>
    internal static IEnumerable<(CloudPaidScope Scope, Receipt Receipt)> ReadClaims(ScopeSections sections) =>
    [
        .. sections.Season.Claims!.FindAll(static claim => claim.Applied).TakeLast(CountedClaims).Select(static claim =>
            (CloudPaidScope.SeasonPass, new Receipt(claim.DeliveryId, claim.Rewards.ConvertAll(static reward => reward.ToReward())))),
        .. sections.Drill.Claims!.TakeLast(CountedClaims).Select(static claim => (CloudPaidScope.Drill, new Receipt(claim.DeliveryId, [new(ItemName.money, claim.RewardAmount)]))),
        .. sections.Collection.Claims!.FindAll(static claim => claim.Applied).TakeLast(CountedClaims).Select(static claim =>
            (CloudPaidScope.Collection, new Receipt(claim.DeliveryId, claim.Rewards.ConvertAll(static reward => reward.ToReward())))),
        .. RollingOfferManager.GetClaimedSteps(sections.Rolling.Player!).Select(static step => (CloudPaidScope.RollingOffer, new Receipt(step.Id, step.Rewards))),
    ];
}
