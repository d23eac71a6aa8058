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

    static DrillOfferSaveData? JoinGoldRushes(ProgressSide chosen, ProgressSide other, DateTime utcNow)
    {
        var (first, second) = (chosen.GoldRush, other.GoldRush);
        if (second is null || (other.Kind == SideKind.Guest && !IsBought(second)))
            return first;

        var isSameRun = AreSame(first?.Run, second.Run);
        var isFurther = first is null || RankOf(second).CompareTo(RankOf(first)) > 0;
        if (!isSameRun && !isFurther)
            return first;

        var joined = ChallengeDrillJson.Copy(isFurther ? second : first!);
        if (isFurther && other.Kind == SideKind.Copy)
        {
            // What a copy still owes is paid by the device that has made it.
            (joined.PendingExpiredClaimRecovery, joined.PendingMilestoneClaim) = (false, null);
            (joined.PendingPurchaseRewardAmount, joined.PendingLevelCompleteRewardAmount) = (0, 0);
        }

        joined.ClaimedMilestonesMask = (other.Kind == SideKind.Guest ? 0 : ClaimedIn(second)) | (isSameRun ? ClaimedIn(first!) : 0);
        if (isSameRun)
        {
            joined.Progress = Math.Max(first!.Progress, second.Progress);
            joined.PremiumUnlocked = first.PremiumUnlocked || second.PremiumUnlocked;
            joined.WasPurchasedInCycle = first.WasPurchasedInCycle || second.WasPurchasedInCycle;
        }

        // The record of a cycle that has ended no longer says which of its carts are paid.
        var paid = other.Kind == SideKind.Guest ? chosen.PaidIds : chosen.PaidIds.Union(other.PaidIds).ToHashSet();
        foreach (var cart in MilestonesOf(joined).Where(cart => IsAmong(paid, cart.Claim.DeliveryId)))
            joined.ClaimedMilestonesMask |= 1 << cart.Row;

        if (joined.PendingMilestoneClaim is { } pending && DrillSnapshotValidation.FindMilestone(joined, pending) is >= 0 and var row
            && (joined.ClaimedMilestonesMask & (1 << row)) != 0)
            joined.PendingMilestoneClaim = null;

        return isFurther || ChallengeDrillJson.Serialize(joined) != ChallengeDrillJson.Serialize(first!) ? joined : first;

        // Who buys one gold rush after the other is offered better ones. So in one run, two devices can have different carts. A clock that was
        // ahead may also have ended it on one side: then it goes on as the other one has it.
        (bool, long, bool, bool, long, int) RankOf(DrillOfferSaveData save)
        {
            var isOwed = isSameRun && HasPendingWork(save) && (save == first || other.Kind != SideKind.Copy);
            var isInProgress = isOwed || save.HolidayPauseStartUtcTicks > 0 || IsOn(save.Run, utcNow);
            var worth = isSameRun && save.PremiumUnlocked ? (save.ActiveTierMilestoneRewards ?? []).Sum(static reward => (long)reward) : 0;
            return (isInProgress, worth, isOwed, IsBought(save), isSameRun ? 0 : save.CycleStartUtcTicks, save.Progress);
        }

        // A cart is the same one if it needs the same levels.
        int ClaimedIn(DrillOfferSaveData save) => AreEqual(save.ActiveTierMilestoneTargets, joined.ActiveTierMilestoneTargets)
            ? save.ClaimedMilestonesMask
            : MilestonesOf(save).Where(cart => IsClaimed(save, cart.Row)).Select(cart => DrillSnapshotValidation.FindMilestone(joined, cart.Claim))
                .Where(static row => row >= 0).Aggregate(0, static (mask, row) => mask | (1 << row));

        static bool AreEqual(int[]? left, int[]? right) => (left ?? []).AsSpan().SequenceEqual(right ?? []);

        bool HasPendingWork(DrillOfferSaveData save) =>
            (save.PendingExpiredClaimRecovery && !IsOn(save.Run, utcNow))
            || save is { PendingMilestoneClaim: not null } or { PendingPurchaseRewardAmount: not 0 } or { PendingLevelCompleteRewardAmount: not 0 };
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
