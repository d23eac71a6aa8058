using System.Globalization;
using Quenmarsh.SeasonPass;
using Quenmarsh.Vellacor.Endless.Timer;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>
/// An event that has ended makes way for the one that the other side is in. What it still owes is paid at once, with the claims that the event
/// itself would have made. So another sign-in, or the event on another device, doesn't pay it again.
/// </summary>
partial class SignInRule
{
    /// <summary>Adds what the ended events of both sides owe that don't go on.</summary>
    static ProgressSide PayEnded(ProgressSide joined, ProgressSide chosen, ProgressSide other, DateTime utcNow)
    {
        var paid = PaidInBoth(chosen, other);
        List<SeasonPassClaim> steps = [];
        List<DrillMilestoneClaim> milestones = [];
        foreach (var (side, next) in new[] { (chosen, other), (other, chosen) })
        {
            if (side.Season is { } season && HasGivenWay(season.RunInProgress, joined.Season?.Run) && (side.Kind != SideKind.Guest || season.IsVip))
                steps.AddRange(StepsOwedBy(season).Where(claim => claim.Rewards.Count > 0 && IsOwed(claim.DeliveryId, next)));

            if (side.GoldRush is { HolidayPauseStartUtcTicks: 0 } rush && HasGivenWay(rush.Run, joined.GoldRush?.Run) && IsBought(rush))
                milestones.AddRange(MilestonesOwedBy(rush).Where(claim => IsOwed(claim.DeliveryId, next)));
        }

        if (steps.Count == 0 && milestones.Count == 0)
            return joined;

        List<Receipt> receipts = [.. steps.Select(Receipt.Of), .. milestones.Select(Receipt.Of)];
        var rewards = ItemReward.AddUp(receipts.SelectMany(static receipt => receipt.Items)).ToDictionary(static reward => reward.Item, static reward => reward.Amount);
        var hearts = rewards.GetValueOrDefault(ItemName.heart_with_second) * TimeSpan.TicksPerSecond;
        return joined with
        {
            Stocks = joined.Stocks.ToDictionary(static stock => stock.Key, stock => stock.Value + rewards.GetValueOrDefault(stock.Key)),
            HeartsEndTicks = hearts > 0 ? Math.Max(joined.HeartsEndTicks, utcNow.Ticks) + hearts : joined.HeartsEndTicks,
            Receipts = [.. joined.Receipts, .. receipts],
            PaidIds = joined.PaidIds.Union(receipts.Select(static receipt => receipt.Id)).ToHashSet(),
            EndedSeasonClaims = [.. joined.EndedSeasonClaims, .. steps],
            EndedGoldRushClaims = [.. joined.EndedGoldRushClaims, .. milestones],
        };

        bool HasGivenWay(EventRun? run, EventRun? joinedRun) => run?.End <= utcNow && !AreSame(run, joinedRun);

        bool IsOwed(string id, ProgressSide next) => !IsAmong(paid, id) && !MayBeForgotten(next, id);
    }

    static IEnumerable<SeasonPassClaim> StepsOwedBy(SeasonPassSaveData season)
    {
        if (season is not { RewardLayoutRequiresReview: false, RestoredRewardLayout: { } layout, CycleId: { } cycleId })
            return [];

        var claims = SeasonPassClaimRequest.AllDueAtEnd(season, SeasonPassRewardSet.Of(layout)).ConvertAll(request => SeasonPassClaim.Of(cycleId, request));
        claims.ForEach(static claim => claim.Applied = true);
        return claims;
    }

    static IEnumerable<DrillMilestoneClaim> MilestonesOwedBy(DrillOfferSaveData rush) =>
        MilestonesOf(rush).Where((cart, row) => cart.MilestoneTarget <= rush.Progress && !IsMarked(rush, row));

    /// <summary>The claims that pay all milestones, in their order.</summary>
    static List<DrillMilestoneClaim> MilestonesOf(DrillOfferSaveData rush)
    {
        var (targets, rewards) = (rush.ActiveTierMilestoneTargets ?? [], rush.ActiveTierMilestoneRewards ?? []);
        return [.. targets.Zip(rewards).Select((milestone, row) => new DrillMilestoneClaim
        {
            CycleStartUtcTicks = rush.MilestoneClaimCycleStartUtcTicks > 0 ? rush.MilestoneClaimCycleStartUtcTicks : rush.CycleStartUtcTicks,
            MilestoneTarget = milestone.First,
            TargetOccurrence = targets.Take(row).Count(target => target == milestone.First),
            RewardAmount = milestone.Second,
        })];
    }

    static bool IsBought(DrillOfferSaveData rush) => rush.PremiumUnlocked || rush.WasPurchasedInCycle;

    static bool IsMarked(DrillOfferSaveData rush, int row) => (rush.ClaimedMilestonesMask >> row & 1) == 1;

    /// <summary>What a guest was paid doesn't move to the account.</summary>
    static IReadOnlySet<string> PaidInBoth(ProgressSide chosen, ProgressSide other) =>
        (other.Kind == SideKind.Guest ? PaidIn(chosen) : PaidIn(chosen).Concat(PaidIn(other))).ToHashSet();

    /// <summary>A damaged save can have lost the receipts of carts that the gold rush marks as paid.</summary>
    static IEnumerable<string> PaidIn(ProgressSide side) => side.GoldRush is not { } rush ? side.PaidIds
        : side.PaidIds.Concat(MilestonesOf(rush).Where((_, row) => IsMarked(rush, row)).Select(static cart => cart.DeliveryId));

    /// <summary>Two devices name one run after their own local times, so the same claim can have two ids.</summary>
    internal static bool IsAmong(IReadOnlySet<string> paid, string id) => paid.Contains(id)
        || (ClaimId.Read(id) is { } claim && paid.Any(other => other.StartsWith(claim.Event, StringComparison.Ordinal)
            && other.EndsWith(claim.Reward, StringComparison.Ordinal) && ClaimId.Read(other)?.Run.IsSameAs(claim.Run) == true));

    /// <summary>The side has so many later claims of this event that the old ones may be gone.</summary>
    static bool MayBeForgotten(ProgressSide side, string id)
    {
        var run = ClaimId.Read(id)?.Run;
        var known = side.PaidIds.Where(other => other.StartsWith(id[..id.IndexOf(':', StringComparison.Ordinal)], StringComparison.Ordinal)).Select(ClaimId.Read).ToList();
        return known.Count >= OldReceipts.KeptClaims && known.TrueForAll(other => other?.Run.Start > run?.Start);
    }

    /// <summary>The id of a claim of the season or the gold rush.</summary>
    /// <param name="Event">How it begins.</param>
    /// <param name="Reward">How it ends.</param>
    readonly record struct ClaimId(string Event, EventRun Run, string Reward)
    {
        /// <summary>An id has only the start of a gold rush.</summary>
        static readonly TimeSpan shortestGoldRush = TimeSpan.FromDays(3);

        /// <summary>Null for any other claim.</summary>
        public static ClaimId? Read(string id)
        {
            var (first, last) = (id.IndexOf(':', StringComparison.Ordinal), id.LastIndexOf(':'));
            var reward = last > first ? id.LastIndexOf(':', last - 1) : first;
            return reward > first && ReadRun(id[..(first + 1)], id[(first + 1)..reward]) is { } run ? new(id[..(first + 1)], run, id[reward..]) : null;
        }

        static EventRun? ReadRun(string name, string run) => name switch
        {
            "season:" when run.Split('|') is [var first, var last] && SeasonPassCyclePolicy.TryParseCycle(first, last, out var start, out var end, out _) => new(start, end),
            "drill:" when long.TryParse(run, CultureInfo.InvariantCulture, out var ticks) && ticks > 0 && ClaimRules.IsTime(ticks + shortestGoldRush.Ticks) =>
                new(new(ticks, DateTimeKind.Utc), new(ticks + shortestGoldRush.Ticks, DateTimeKind.Utc)),
            _ => null,
        };
    }
}
