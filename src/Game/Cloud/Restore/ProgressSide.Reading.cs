using Quenmarsh.Collection;
using Quenmarsh.RollingOffer;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

partial record ProgressSide
{
    /// <summary>Older claims may have been forgotten on the other side, which must not pay them again.</summary>
    const int CountedClaims = 100;

    /// <summary>Reads what a snapshot holds, without the note of <see cref="PaidOnDevice"/>. Claims that it leaves out are unknown, apart from their ids.</summary>
    /// <param name="trusted">This release's content.</param>
    internal static ProgressSide Read(ScopeSections sections, SideKind kind, BackupCatalog trusted, DateTime utcNow)
    {
        var (player, scope) = (sections.Campaign.Player, sections.Held);
        var (seasons, purchases) = (sections.Catalog.SeasonCatalog(), sections.Deliveries);
        var noted = (sections.Collection.Data?.persistedPackDeliveryIds ?? []).FindAll(IsClaimName).Select(static name => name[ClaimName.Length..]).ToHashSet();
        var hearts = new DateTime(sections.Hearts.Data?.Time!.EndlessEndUtcTicks ?? 0, DateTimeKind.Utc);
        var boosters = BoosterInfo.All.Select(booster => new ItemReward(booster.Item, booster.ReadStock(player)))
            .Append(new(ItemName.heart_with_second, (int)(hearts - utcNow).TotalSeconds)).Where(static item => item.Amount > 0).ToList();
        var held = ReadClaims(sections).Select(static claim => claim.Receipt.Id).ToHashSet();
        return new()
        {
            Kind = kind,
            Stocks = BoosterInfo.All.ToDictionary(static booster => booster.Item, booster => booster.ReadStock(player)).Append(new(ItemName.money, sections.Gold)).ToDictionary(),
            HasBoosters = scope.HasFlag(CloudPaidScope.Inventory),
            UnsavedBoosters = kind == SideKind.Own && boosters.Count > 0 ? Receipt.OfBoosters(sections.Snapshot.GenerationId!, boosters) : null,
            SavesBoosters = CloudPaidScopes.Read(sections).HasFlag(CloudPaidScope.Inventory),
            HeartsEndTicks = hearts.Ticks,
            Receipts =
            [
                .. purchases.Select(static purchase => new Receipt(purchase.TransactionId, purchase.Rewards.ConvertAll(static reward => new ItemReward(reward.Item, reward.Amount)))),
                .. kind == SideKind.Copy ? ReadClaims(sections, CountedClaims).Select(static claim => claim.Receipt) : [],
            ],
            PaidIds = purchases.Select(static purchase => purchase.TransactionId).Concat(held).Concat(noted).ToHashSet(),
            NotedIds = noted,
            HeldClaims = held,
            Season = SeasonHeartSnapshot.Prepare(sections.Season.Data, seasons, utcNow, preserveSourceRewardLayout: seasons.Hash != trusted.SeasonCatalog().Hash),
            SeasonClaims = sections.Season.Claims!,
            GoldRush = ReadGoldRush(sections.Drill, utcNow),
            RollingOffer = scope.HasFlag(CloudPaidScope.RollingOffer) ? sections.Rolling.Player : null,
        };
    }

    /// <summary>A bought gold rush that was closed before its end, as by a clock that was ahead, gets back its carts: it may have to go on.</summary>
    static DrillOfferSaveData? ReadGoldRush(DrillSnapshot section, DateTime utcNow)
    {
        var isClosedEarly = section.Data is { WasPurchasedInCycle: true, ActiveTierMilestoneTargets: null or [] } closed && closed.Run?.End > utcNow;
        if (!isClosedEarly || GlobalVariables.RemoteConfigRecord is null)
            return section.Data;

        var rush = section.Data!;
        GoldRushTrack.StoreMilestones(rush);
        foreach (var claim in section.Claims!.Where(claim => claim.CycleStartUtcTicks == rush.MilestoneClaimCycleStartUtcTicks))
        {
            rush.Progress = Math.Max(rush.Progress, claim.MilestoneTarget);
            if (DrillSnapshotValidation.FindMilestone(rush, claim) is >= 0 and var row)
                rush.ClaimedMilestonesMask |= 1 << row;
        }

        return rush;
    }

    /// <summary>See <see cref="ClaimName"/>.</summary>
    internal static bool IsClaimName(string delivery) => delivery.StartsWith(ClaimName, StringComparison.Ordinal);

    /// <summary>What a backup says beside what it holds: the names that are given, and the claims of the events that it leaves out.</summary>
    internal static void AddNames(CollectionSaveData album, ScopeSections sections, CloudPaidScope held, IEnumerable<string> names)
    {
        var claims = ReadClaims(sections, CountedClaims).Where(claim => !held.HasFlag(claim.Scope)).Select(static claim => claim.Receipt.Id);
        var marks = names.Select(BackupMark.Read).OfType<BackupMark>().Select(static mark => mark.Device).ToHashSet();
        album.persistedPackDeliveryIds =
        [
            .. album.persistedPackDeliveryIds.Where(name => !IsClaimName(name) || BackupMark.Read(name[ClaimName.Length..]) is not { } mark || !marks.Contains(mark.Device))
                .Union(names.Select(Complete).Concat(claims).Select(static name => ClaimName + name)),
        ];

        string Complete(string name) => BackupMark.Read(name) is { } mark ? $"{mark with { HoldsBoosters = held.HasFlag(CloudPaidScope.Inventory) }}" : name;
    }

    /// <summary>The claims of all events that a cloud copy can hold.</summary>
    /// <param name="newest">The most of each event.</param>
    internal static IEnumerable<(CloudPaidScope Scope, Receipt Receipt)> ReadClaims(ScopeSections sections, int newest = int.MaxValue) =>
    [
        .. sections.Season.Claims!.FindAll(static claim => claim.Applied).TakeLast(newest).Select(static claim => (CloudPaidScope.SeasonPass, Receipt.Of(claim))),
        .. sections.Drill.Claims!.TakeLast(newest).Select(static claim => (CloudPaidScope.Drill, Receipt.Of(claim))),
        .. sections.Collection.Claims!.FindAll(static claim => claim.Applied).TakeLast(newest).Select(static claim =>
            (CloudPaidScope.Collection, new Receipt(claim.DeliveryId, claim.Rewards.ConvertAll(static reward => reward.ToReward())))),
        .. RollingOfferManager.GetClaimedSteps(sections.Rolling.Player!).Select(static step => (CloudPaidScope.RollingOffer, new Receipt(step.Id, step.Rewards))),
    ];
}
