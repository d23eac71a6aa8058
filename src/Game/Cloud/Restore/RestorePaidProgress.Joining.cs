using Quenmarsh.Collection;
using Quenmarsh.SeasonPass;
using Quenmarsh.Vellacor.Endless.Timer;
using static Quenmarsh.Vellacor.Endless.CloudSave.SnapshotRules;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>Joins two runs of the same event.</summary>
partial class RestorePaidProgress
{
    /// <summary>The chosen season with what was paid for in the other one; null if there is nothing to add.</summary>
    /// <param name="isKept">
    /// The rewards that the other one has claimed stay. Otherwise they are dropped with its progress, so the chosen season keeps its own steps;
    /// only a golden pass that it takes over comes with its claims.
    /// </param>
    static SeasonPassSaveData? JoinSeasons(SeasonPassSnapshot chosen, SeasonPassSnapshot other, bool isKept)
    {
        if (other.Data is not { } source || HasPaidBank(chosen.Claims!, source))
            return null;

        // The bank is paid last, so that season holds nothing more.
        var hasPaidBank = HasPaidBank(other.Claims!, source);
        if (!IsSameCycle(chosen.Data, source))
            return source.IsVip && !hasPaidBank && !HasEnded(source) ? source.Copy() : null;

        var target = chosen.Data!;
        return HasPaidBank(chosen.Claims!, target) ? null
            : hasPaidBank ? source.Copy()
            : source.IsVip || target.IsVip ? Join(target, source, isKept)
            : null;
    }

    /// <summary>The further one of two runs of a season, with what was claimed in either.</summary>
    /// <param name="isKept">See <see cref="JoinSeasons"/>.</param>
    static SeasonPassSaveData Join(SeasonPassSaveData first, SeasonPassSaveData second, bool isKept = true)
    {
        var joined = (Rank(second).CompareTo(Rank(first)) > 0 ? second : first).Copy();

        // A season that runs counts, but no claimed step may lie above the one that the player has reached.
        var further = second.StepIndex > first.StepIndex ? second : first;
        if (further.StepIndex > joined.StepIndex && !further.RewardLayoutRequiresReview)
            (joined.StepIndex, joined.CollectedKeys) = (further.StepIndex, further.CollectedKeys);

        joined.IsVip = first.IsVip || second.IsVip;
        joined.ClaimedNormalRewards = [.. isKept ? first.ClaimedNormalRewards.Union(second.ClaimedNormalRewards) : first.ClaimedNormalRewards];
        joined.ClaimedVipRewards = [.. (isKept || !first.IsVip ? first.ClaimedVipRewards.Union(second.ClaimedVipRewards) : first.ClaimedVipRewards).Order()];
        return joined;

        static (bool, int, int, int) Rank(SeasonPassSaveData season) =>
            (!season.RewardLayoutRequiresReview && season.CurrentState != SeasonPassState.Disable, season.StepIndex, season.BonusBankMoney, season.CollectedKeys + season.PendingKeys);
    }

    /// <summary>Joins two runs of a season without a golden pass, as a cloud copy has it of everybody who had one earlier. Null for any others.</summary>
    internal static SeasonPassSaveData? JoinUnpaid(SeasonPassSaveData? first, SeasonPassSaveData? second) =>
        first is { IsVip: false, CurrentState: not SeasonPassState.Disable } && second is { IsVip: false, CurrentState: not SeasonPassState.Disable } && IsSameCycle(first, second)
            ? Join(first, second)
            : null;

    internal static bool IsSameCycle(SeasonPassSaveData? left, SeasonPassSaveData? right) =>
        SeasonPassCycleTime.TryGetUtcBounds(left, out var start, out var end) && SeasonPassCycleTime.TryGetUtcBounds(right, out var otherStart, out var otherEnd)
        && new EventRun(start, end).IsSameAs(new(otherStart, otherEnd));

    static bool HasPaidBank(List<SeasonPassClaim> claims, SeasonPassSaveData? season) =>
        claims.Exists(claim => claim is { StepIndex: SeasonPassClaim.BonusBank, Applied: true } && IsOf(claim, season));

    static bool IsOf(SeasonPassClaim claim, SeasonPassSaveData? season) => claim.CycleId == $"{season?.EventStartTime}|{season?.EventEndTime}";

    /// <summary>Adds the paid bank, and claims whose packs still wait to be opened here. Of all other packs the receipts are enough.</summary>
    /// <param name="isOwed">See <see cref="JoinDrills"/>.</param>
    void AddClaims(SeasonPassSnapshot other, CollectionSaveData? album, bool isOwed)
    {
        var claims = other.Claims!.Where(claim => claim.Applied && IsOf(claim, other.Data)
            && (claim.StepIndex == SeasonPassClaim.BonusBank || season!.IsClaimed(claim.StepIndex, claim.IsPaidTrack)));
        foreach (var claim in claims)
        {
            string[] packs = [.. claim.Packs.Select((_, index) => claim.PackDeliveryId(index))];
            string[] delivered = [.. packs.Where(pack => album?.persistedPackDeliveryIds.Contains(pack) == true)];
            packReceipts.UnionWith(delivered);
            if ((claim.StepIndex == SeasonPassClaim.BonusBank || (isOwed && delivered.Length < packs.Length)) && !seasonClaims.Exists(known => known.DeliveryId == claim.DeliveryId))
                seasonClaims.Add(claim);
        }

        // What the other one has paid out can't be owed here.
        seasonClaims.RemoveAll(claim => !claim.Applied && season!.IsClaimed(claim.StepIndex, claim.IsPaidTrack));
    }

    /// <summary>Adds the other save's bought gold rush to the chosen one. False if there is nothing to add.</summary>
    /// <param name="isOwed">
    /// What the other one still has to pay is paid here. False for a copy from the cloud: the device that has made it pays that, or has done so.
    /// </param>
    static bool JoinDrills(DrillSnapshot chosen, DrillSnapshot other, bool isOwed)
    {
        if (other.Data is not { } source || !(source.PremiumUnlocked || source.WasPurchasedInCycle)
            || !(HasPendingWork(source) || source.PremiumUnlocked || source.IsCycleActive))
            return false;

        var isSameCycle = chosen.Data is { } running && RunOf(running).IsSameAs(RunOf(source));
        if (!isSameCycle && (HasEnded(source) || IsLater(chosen.Data, source)))
            return false;

        // With other steps the two can't be joined, and what was paid for counts.
        var isSameRun = isSameCycle && chosen.Data is { } target
            && AreEqual(target.ActiveTierMilestoneTargets, source.ActiveTierMilestoneTargets) && AreEqual(target.ActiveTierMilestoneRewards, source.ActiveTierMilestoneRewards);
        if (isSameCycle && !isSameRun && chosen.Data!.PremiumUnlocked)
            return false;

        if (!isOwed)
        {
            (source.PendingExpiredClaimRecovery, source.PendingMilestoneClaim) = (false, null);
            (source.PendingPurchaseRewardAmount, source.PendingLevelCompleteRewardAmount) = (0, 0);
        }

        chosen.Data = isSameRun ? Join(chosen.Data!, source) : source;
        chosen.Source = other.Source;
        chosen.Claims!.AddRange(other.Claims!.Where(claim => !chosen.Claims.Exists(known => known.DeliveryId == claim.DeliveryId)).ToList());
        DrillSnapshotValidation.Validate(chosen);
        return true;

        static bool AreEqual(int[]? left, int[]? right) => (left ?? []).AsSpan().SequenceEqual(right ?? []);
    }

    /// <summary>The first gold rush runs already, and began after the second one.</summary>
    internal static bool IsLater(DrillOfferSaveData? first, DrillOfferSaveData? second) =>
        first is not null && !RunOf(first).IsAhead
        && (second is null || (first.CycleStartUtcTicks > second.CycleStartUtcTicks && !RunOf(first).IsSameAs(RunOf(second))));

    /// <summary>True if the first season has all that the second one holds, or that one is over.</summary>
    internal static bool Covers(SeasonPassSnapshot own, SeasonPassSnapshot other)
    {
        if (other.Data is not { } season || HasPaidBank(own.Claims!, season))
            return true;

        if (!IsSameCycle(own.Data, season))
            return !season.IsVip || HasEnded(season);

        return ReachOf(own.Data!).CompareTo(ReachOf(season)) >= 0 && (own.Data!.IsVip || !season.IsVip)
            && !season.ClaimedNormalRewards.Except(own.Data.ClaimedNormalRewards).Any() && !season.ClaimedVipRewards.Except(own.Data.ClaimedVipRewards).Any();

        static (int, int, int) ReachOf(SeasonPassSaveData season) => (season.StepIndex, season.BonusBankMoney, season.CollectedKeys + season.PendingKeys);
    }

    /// <summary>True if the first gold rush has all that the second one holds, or that one is over or wasn't bought.</summary>
    internal static bool Covers(DrillSnapshot own, DrillSnapshot other)
    {
        if (other.Data is not { WasPurchasedInCycle: true } rush || HasEnded(rush))
            return true;

        // Once all is paid, the record is empty.
        return own.Data is { WasPurchasedInCycle: true } run && RunOf(run).IsSameAs(RunOf(rush))
            && (!run.IsCycleActive || (run.Progress >= rush.Progress && (rush.ClaimedMilestonesMask & ~run.ClaimedMilestonesMask) == 0));
    }

    /// <summary>The second gold rush, with at least the wins of the first one if they are the same run.</summary>
    internal static DrillOfferSaveData WithWinsOf(DrillOfferSaveData? first, DrillOfferSaveData second)
    {
        if (first is not null && RunOf(first).IsSameAs(RunOf(second)))
            second.Progress = Math.Max(first.Progress, second.Progress);

        return second;
    }

    static EventRun RunOf(DrillOfferSaveData save) => new(new(save.CycleStartUtcTicks, DateTimeKind.Utc), new(save.CycleEndUtcTicks, DateTimeKind.Utc));

    /// <summary>Goes on with the run that is owed something, or else with the further one.</summary>
    static DrillOfferSaveData Join(DrillOfferSaveData chosen, DrillOfferSaveData paid)
    {
        var joined = ChallengeDrillJson.Copy(HasPendingWork(paid) || (!HasPendingWork(chosen) && paid.Progress > chosen.Progress) ? paid : chosen);
        joined.Progress = Math.Max(chosen.Progress, paid.Progress);
        joined.PremiumUnlocked = chosen.PremiumUnlocked || paid.PremiumUnlocked;
        joined.WasPurchasedInCycle = true;
        joined.ClaimedMilestonesMask = chosen.ClaimedMilestonesMask | paid.ClaimedMilestonesMask;
        if (joined.PendingMilestoneClaim is { } pending && DrillSnapshotValidation.FindMilestone(joined, pending) is >= 0 and var row
            && (joined.ClaimedMilestonesMask & (1 << row)) != 0)
            joined.PendingMilestoneClaim = null;

        return joined;
    }

    /// <summary>What was paid for is over. It must not keep the player from any later progress.</summary>
    static bool HasEnded(SeasonPassSaveData season) => SeasonPassCycleTime.TryGetUtcBounds(season, out _, out var end) && Time.UtcNow > end;

    /// <inheritdoc cref="HasEnded(SeasonPassSaveData)"/>
    static bool HasEnded(DrillOfferSaveData save) =>
        !HasPendingWork(save) && save is { HolidayPauseStartUtcTicks: 0, CycleEndUtcTicks: > 0 } && Time.UtcNow.Ticks >= save.CycleEndUtcTicks;

    static bool HasPendingWork(DrillOfferSaveData save) =>
        save is { PendingExpiredClaimRecovery: true } or { PendingMilestoneClaim: not null } or { PendingPurchaseRewardAmount: not 0 }
            or { PendingLevelCompleteRewardAmount: not 0 };
}
