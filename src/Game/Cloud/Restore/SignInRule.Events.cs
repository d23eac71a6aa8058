using Quenmarsh.RollingOffer;
using Quenmarsh.SeasonPass;
using Quenmarsh.Vellacor.Endless.Timer;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>
/// Events that can be bought: of one run the further state counts, with what was bought and claimed in both; of different runs the one that is on.
/// </summary>
partial class SignInRule
{
    static SeasonPassSaveData? JoinSeasons(ProgressSide chosen, ProgressSide other, DateTime utcNow)
    {
        var (first, second) = (chosen.Season, other.Season);
        if (second is null || (other.Kind == SideKind.Guest && !second.IsVip))
            return first;

        var isSameRun = AreSame(first?.Run, second.Run);
        var isFurther = first is null || (isSameRun ? ReachOf(other).CompareTo(ReachOf(chosen)) : RankOf(second).CompareTo(RankOf(first))) > 0;
        if (!isSameRun && !isFurther)
            return first;

        var joined = (isFurther ? second : first!).Copy();
        joined.IsVip |= isSameRun && !IsClosed(chosen) && !IsClosed(other) && (first!.IsVip || second.IsVip);
        (joined.ClaimedNormalRewards, joined.ClaimedVipRewards) = (Claimed(isPaidTrack: false), Claimed(isPaidTrack: true));
        joined.ReachClaimedSteps();
        return isFurther || joined.IsVip != first!.IsVip || Count(joined) > Count(first) ? joined : first;

        // A guest's rewards don't move to the account, so their steps can be claimed there.
        List<int> Claimed(bool isPaidTrack) =>
        [
            .. second.ClaimedSteps(isPaidTrack).Where(step => other.Kind != SideKind.Guest || !other.SeasonClaims.Any(claim => (claim.StepIndex, claim.IsPaidTrack) == (step, isPaidTrack)))
                .Union(isSameRun ? first!.ClaimedSteps(isPaidTrack) : []).Order(),
        ];

        (bool, bool, DateTime) RankOf(SeasonPassSaveData season) => (IsOn(season.Run, utcNow), season.IsVip, season.Run?.Start ?? default);

        static (bool, bool, int, int, int) ReachOf(ProgressSide side) => side.Season!.RewardLayoutRequiresReview ? default
            : (IsClosed(side), side.Season.CurrentState != SeasonPassState.Disable, side.Season.StepIndex, side.Season.BonusBankMoney, side.Season.CollectedKeys + side.Season.PendingKeys);

        static int Count(SeasonPassSaveData season) => season.ClaimedNormalRewards.Count + season.ClaimedVipRewards.Count;
    }

    /// <summary>The bank is paid last, and ends the season.</summary>
    static bool IsClosed(ProgressSide side) => side.SeasonClaims.Any(claim =>
        claim is { StepIndex: SeasonPassClaim.BonusBank, Applied: true } && claim.CycleId == side.Season?.CycleId);

    /// <summary>
    /// Who buys a gold rush is offered a better one next, so two devices can have different carts in one run. What was bought goes on with those
    /// that still pay the most, as far as either device has come. A cart that either has paid stays paid, whatever the amount.
    /// </summary>
    static DrillOfferSaveData? JoinGoldRushes(ProgressSide chosen, ProgressSide other, DateTime utcNow)
    {
        var (first, second) = (chosen.GoldRush, other.GoldRush);
        if (second is null || (other.Kind == SideKind.Guest && !IsBought(second)))
            return first;

        var paid = PaidInBoth(chosen, other);
        var isSameRun = AreSame(first?.Run, second.Run);
        var isFurther = first is null || (isSameRun ? ReachOf(second).CompareTo(ReachOf(first)) : RankOf(second).CompareTo(RankOf(first))) > 0;
        var joined = ChallengeDrillJson.Copy(isFurther ? second : first!);
        if (isSameRun)
        {
            joined.Progress = Math.Max(first!.Progress, second.Progress);

            // In another time zone the same days end later.
            if (!IsRunning(joined))
                joined.CycleEndUtcTicks = Math.Max(first.CycleEndUtcTicks, second.CycleEndUtcTicks);
        }

        // A claim that isn't paid yet leaves its cart full.
        joined.PendingMilestoneClaim = null;
        joined.ClaimedMilestonesMask = 0;
        foreach (var (row, cart) in MilestonesOf(joined).Index().Where(cart => IsPaid(cart.Item)))
        {
            joined.ClaimedMilestonesMask |= 1 << row;
            joined.Progress = Math.Max(joined.Progress, cart.MilestoneTarget);
        }

        if (IsBought(joined))
        {
            // A clock that was ahead may have closed it.
            var unpaid = UnpaidIn(joined);
            joined.IsCycleActive |= unpaid.Count > 0 && IsRunning(joined);
            joined.PremiumUnlocked = joined.IsCycleActive;
            joined.PendingExpiredClaimRecovery = !joined.IsCycleActive && unpaid.Exists(cart => cart.MilestoneTarget <= joined.Progress);
        }

        return isFurther || ChallengeDrillJson.Serialize(joined) != ChallengeDrillJson.Serialize(first!) ? joined : first;

        (bool, long, int) ReachOf(DrillOfferSaveData rush) => (IsBought(rush), UnpaidIn(rush).Sum(static cart => (long)cart.RewardAmount), rush.Progress);

        (bool, bool, long) RankOf(DrillOfferSaveData rush) => (IsRunning(rush), IsBought(rush), rush.CycleStartUtcTicks);

        bool IsRunning(DrillOfferSaveData rush) => rush.HolidayPauseStartUtcTicks > 0 || IsOn(rush.Run, utcNow);

        bool IsPaid(DrillMilestoneClaim cart) => IsAmong(paid, cart.DeliveryId);

        List<DrillMilestoneClaim> UnpaidIn(DrillOfferSaveData rush) => MilestonesOf(rush).FindAll(cart => !IsPaid(cart));
    }

    /// <summary>A guest's chain stays behind: what its gates have sold moves as purchases.</summary>
    static PlayerData? JoinRollingOffers(ProgressSide chosen, ProgressSide other, DateTime utcNow)
    {
        var (first, second) = (chosen.RollingOffer, other.RollingOffer);
        if (first is null || second is null || other.Kind == SideKind.Guest)
            return other.Kind == SideKind.Guest ? first : first ?? second;

        var isFurther = AreSame(RollingOfferManager.PeriodOf(first), RollingOfferManager.PeriodOf(second))
            ? second.RollingOfferCurrentStep > first.RollingOfferCurrentStep
            : RankOf(second).CompareTo(RankOf(first)) > 0;
        return isFurther ? second : first;

        (bool, long) RankOf(PlayerData offer) => (IsOn(RollingOfferManager.PeriodOf(offer), utcNow), offer.RollingOfferLockedPeriodStartUtcTicks);
    }

    static bool AreSame(EventRun? first, EventRun? second) => first is { } run && second is { } other && run.IsSameAs(other);

    static bool IsOn(EventRun? run, DateTime utcNow) => run is { } known && known.Start <= utcNow && utcNow < known.End;
}
