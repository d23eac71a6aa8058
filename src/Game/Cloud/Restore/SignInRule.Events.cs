using Quenmarsh.RollingOffer;
using Quenmarsh.SeasonPass;
using Quenmarsh.Vellacor.Endless.Timer;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>
/// Events that can be bought: of one run the further state counts, with what was bought and claimed in both; of different runs the one that is on.
/// </summary>
partial class SignInRule
{
    /// <summary>The runs after which claims are named.</summary>
    static IEnumerable<(string Name, EventRun Run, string Id)> RunsOf(ProgressSide side)
    {
        if (side.Season is { Run: { } season, CycleId: { } cycleId })
            yield return ("season:", season, cycleId);

        if (side.GoldRush is { Run: { } rush } save)
            yield return ("drill:", rush, $":{save.MilestoneClaimCycleStartUtcTicks}:");

        if (side.RollingOffer is { } player && RollingOfferManager.PeriodOf(player) is { } period)
            yield return (RollingOfferManager.PayoutOwner + ":", period, RollingOfferManager.RunIdOf(player));
    }

    static SeasonPassSaveData? JoinSeasons(ProgressSide chosen, ProgressSide other, DateTime utcNow)
    {
        var (first, second) = (chosen.Season, other.Season);
        if (second is null || (other.Kind == SideKind.Guest && !second.IsVip))
            return first;

        if (first?.Run is not { } run || second.Run is not { } otherRun || !run.IsSameAs(otherRun))
            return first is null || RankOf(second).CompareTo(RankOf(first)) > 0 ? WithClaimsOf(second.Copy(), null) : first;

        // The bank is paid last, and closes the season.
        if (IsClosed(chosen) || IsClosed(other))
            return IsClosed(chosen) ? first : second;

        var isFurther = ReachOf(second).CompareTo(ReachOf(first)) > 0;
        var joined = WithClaimsOf((isFurther ? second : first).Copy(), first);
        joined.IsVip = first.IsVip || second.IsVip;
        joined.ReachClaimedSteps();
        return isFurther || joined.IsVip != first.IsVip || joined.ClaimedNormalRewards.Count > first.ClaimedNormalRewards.Count
            || joined.ClaimedVipRewards.Count > first.ClaimedVipRewards.Count ? joined : first;

        (bool, bool, DateTime) RankOf(SeasonPassSaveData season) => (season.Run is { } run && IsOn(run, utcNow), season.IsVip, season.Run?.Start ?? default);

        static (bool, int, int, int) ReachOf(SeasonPassSaveData season) =>
            (season is { RewardLayoutRequiresReview: false, CurrentState: not SeasonPassState.Disable }, season.StepIndex, season.BonusBankMoney, season.CollectedKeys + season.PendingKeys);

        SeasonPassSaveData WithClaimsOf(SeasonPassSaveData season, SeasonPassSaveData? known)
        {
            foreach (var isPaidTrack in new[] { false, true })
            {
                var claimed = (known?.ClaimedSteps(isPaidTrack) ?? []).Union(second.ClaimedSteps(isPaidTrack).Where(step => !IsDropped(step, isPaidTrack))).Order().ToList();
                if (isPaidTrack)
                    season.ClaimedVipRewards = claimed;
                else
                    season.ClaimedNormalRewards = claimed;
            }

            return season;
        }

        // A guest's rewards don't move to the account, so they can be claimed there.
        bool IsDropped(int step, bool isPaidTrack) => other.Kind == SideKind.Guest && other.SeasonClaims.Any(claim => claim.StepIndex == step && claim.IsPaidTrack == isPaidTrack);
    }

    static bool IsClosed(ProgressSide side) => side.SeasonClaims.Any(claim =>
        claim is { StepIndex: SeasonPassClaim.BonusBank, Applied: true } && claim.CycleId == side.Season?.CycleId);

    static DrillOfferSaveData? JoinGoldRushes(ProgressSide chosen, ProgressSide other, DateTime utcNow)
    {
        var (first, second) = (chosen.GoldRush, other.GoldRush);
        if (second is null || (other.Kind != SideKind.Own && !IsBought(second)))
            return first;

        if (first?.Run is not { } run || second.Run is not { } otherRun || !run.IsSameAs(otherRun))
            return first is null || RankOf(second).CompareTo(RankOf(first)) > 0 ? Take(second) : first;

        // With other steps the two can't be joined, and what was paid for counts.
        if (!AreEqual(first.ActiveTierMilestoneTargets, second.ActiveTierMilestoneTargets) || !AreEqual(first.ActiveTierMilestoneRewards, second.ActiveTierMilestoneRewards))
            return IsBought(first) || !IsBought(second) ? first : Take(second);

        var isFurther = (HasPendingWork(second) && other.Kind != SideKind.Copy, second.Progress).CompareTo((HasPendingWork(first), first.Progress)) > 0;
        var joined = isFurther ? Take(second) : ChallengeDrillJson.Copy(first);
        joined.Progress = Math.Max(first.Progress, second.Progress);
        joined.PremiumUnlocked = first.PremiumUnlocked || second.PremiumUnlocked;
        joined.WasPurchasedInCycle = first.WasPurchasedInCycle || second.WasPurchasedInCycle;
        joined.ClaimedMilestonesMask = first.ClaimedMilestonesMask | (other.Kind == SideKind.Guest ? 0 : second.ClaimedMilestonesMask);
        if (joined.PendingMilestoneClaim is { } pending && DrillSnapshotValidation.FindMilestone(joined, pending) is >= 0 and var row
            && (joined.ClaimedMilestonesMask & (1 << row)) != 0)
            joined.PendingMilestoneClaim = null;

        return isFurther || joined.PremiumUnlocked != first.PremiumUnlocked || joined.WasPurchasedInCycle != first.WasPurchasedInCycle
            || joined.ClaimedMilestonesMask != first.ClaimedMilestonesMask ? joined : first;

        (bool, bool, long) RankOf(DrillOfferSaveData save) =>
            (HasPendingWork(save) || save.HolidayPauseStartUtcTicks > 0 || (save.Run is { } run && IsOn(run, utcNow)), IsBought(save), save.CycleStartUtcTicks);

        // What a copy still owes is paid by the device that has made it.
        DrillOfferSaveData Take(DrillOfferSaveData save)
        {
            var copy = ChallengeDrillJson.Copy(save);
            if (other.Kind == SideKind.Copy)
            {
                (copy.PendingExpiredClaimRecovery, copy.PendingMilestoneClaim) = (false, null);
                (copy.PendingPurchaseRewardAmount, copy.PendingLevelCompleteRewardAmount) = (0, 0);
            }

            if (other.Kind == SideKind.Guest)
                copy.ClaimedMilestonesMask = 0;

            return copy;
        }

        static bool AreEqual(int[]? left, int[]? right) => (left ?? []).AsSpan().SequenceEqual(right ?? []);

        static bool IsBought(DrillOfferSaveData save) => save.PremiumUnlocked || save.WasPurchasedInCycle;

        static bool HasPendingWork(DrillOfferSaveData save) =>
            save is { PendingExpiredClaimRecovery: true } or { PendingMilestoneClaim: not null } or { PendingPurchaseRewardAmount: not 0 }
                or { PendingLevelCompleteRewardAmount: not 0 };
    }

    /// <summary>A guest's chain stays behind: what its gates have sold moves as purchases.</summary>
    static PlayerData? JoinRollingOffers(ProgressSide chosen, ProgressSide other)
    {
        if (other.RollingOffer is not { } second || other.Kind == SideKind.Guest)
            return chosen.RollingOffer;

        if (chosen.RollingOffer is not { } first)
            return second;

        var (run, otherRun) = (RollingOfferManager.PeriodOf(first), RollingOfferManager.PeriodOf(second));
        var isFurther = run is { } known && otherRun is { } period && known.IsSameAs(period)
            ? second.RollingOfferCurrentStep > first.RollingOfferCurrentStep
            : second.RollingOfferLockedPeriodStartUtcTicks > first.RollingOfferLockedPeriodStartUtcTicks;
        return isFurther ? second : first;
    }

    static bool IsOn(EventRun run, DateTime utcNow) => run.Start <= utcNow && utcNow < run.End;
}
