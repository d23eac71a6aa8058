/*
 * Brings a Drill record to the present tier model and checks it against the receipts in its
 * snapshot. Migrate rewrites the record in place, while Validate accepts only the newest model, so
 * an older record must pass through Migrate first. Validate works from the outside in: source and
 * receipts, then counters and times, then the ladder, and last the pending claim. The later steps
 * index into lists that the earlier ones have found present and of matching length. A failed check
 * ends the run through Require.
 */
using static Quenmarsh.Vellacor.Endless.CloudSave.SnapshotRules;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>Checks the gold rush of a snapshot, and brings an older record up to the present tiers.</summary>
public static class DrillSnapshotValidation
{
    const int TierModelVersion = 3;
    const int MaxClaims = 16_384;

    /// <summary>Version 1 lacked the lowest tier, version 2 the second highest.</summary>
    public static void Migrate(DrillOfferSaveData record)
    {
        // The highest index that each version could hold. An unknown version, such as 4, gives -1,
        // which no index of 0 or more can satisfy.
        var highestTier = record.TierModelVersion switch { 0 or 1 => 2, 2 => 3, TierModelVersion => 4, _ => -1 };
        Require(record.CurrentTierIndex >= 0 && record.CurrentTierIndex <= highestTier, "Unsupported Drill tier model.");
        // Shifts each index up to make room for the new lowest tier. Setting version 2 lets the
        // next step see the result, so index 2 of version 1 goes to 3 and then to 4.
        if (record.TierModelVersion < 2)
            (record.CurrentTierIndex, record.TierModelVersion) = (record.CurrentTierIndex + 1, 2);

        // The top tier moves from 3 to 4. The version is raised only afterwards, because in
        // version 3 index 3 is a tier of its own and must stay.
        if (record is { TierModelVersion: 2, CurrentTierIndex: 3 })
            record.CurrentTierIndex = 4;

        record.TierModelVersion = TierModelVersion;
        if (record.MilestoneClaimCycleStartUtcTicks == 0)
            record.MilestoneClaimCycleStartUtcTicks = record.CycleStartUtcTicks;
    }

    /// <exception cref="InvalidDataException">The record and its receipts contradict each other.</exception>
    public static void Validate(DrillSnapshot snapshot)
    {
        Require(
            snapshot.Claims is { Count: <= MaxClaims } && snapshot.Source is DrillSource.File or DrillSource.Preference or DrillSource.MainSave or DrillSource.Missing,
            "Unknown Drill source or missing receipts.");
        snapshot.Claims.ForEach(DrillMilestoneClaimPersistence.Validate);
        Require(snapshot.Claims.DistinctBy(static claim => claim.DeliveryId).Count() == snapshot.Claims.Count, "Duplicate Drill milestone receipt.");
        if (snapshot.Data is not { } record)
        {
            Require(snapshot.Source == DrillSource.Missing && snapshot.Claims.Count == 0, "Drill receipts have no feature source.");
            return;
        }

        Require(
            snapshot.Source != DrillSource.Missing && record is
            {
                TierModelVersion: TierModelVersion, CurrentTierIndex: >= 0 and <= 4, Progress: >= 0 and <= HighestCount, LastSeenProgress: >= 0,
                OfferSequenceCounter: >= 0 and <= HighestCount, ActiveTierDiscountPct: >= 0 and <= 100, NmmEncounterCount: >= 0 and <= HighestCount,
                ConsecutiveCyclesWithoutPurchase: >= 0 and <= HighestCount, PendingPurchaseRewardAmount: >= 0,
                PendingLevelCompleteFromProgress: >= 0, PendingLevelCompleteToProgress: >= 0, PendingLevelCompleteRewardAmount: >= 0,
            },
            "Invalid Drill tier or counters.");
        Require(
            ClaimRules.IsTime(record.CycleStartUtcTicks) && ClaimRules.IsTime(record.CycleEndUtcTicks) && ClaimRules.IsTime(record.ReengagementUtcTicks)
                && ClaimRules.IsTime(record.LastChanceWindowEndUtcTicks) && ClaimRules.IsTime(record.HolidayPauseStartUtcTicks)
                && ClaimRules.IsTime(record.MilestoneClaimCycleStartUtcTicks),
            "Invalid Drill UTC time.");

        // Each of these states refers to a cycle, so any one of them makes ordered cycle times and
        // a filled ladder compulsory.
        var needsCycle = record is { IsCycleActive: true } or { PendingExpiredClaimRecovery: true } or { PremiumUnlocked: true } or { PendingMilestoneClaim: not null };
        Require(
            !needsCycle || (record is { CycleStartUtcTicks: > 0, MilestoneClaimCycleStartUtcTicks: > 0 } && record.CycleStartUtcTicks < record.CycleEndUtcTicks),
            "Missing Drill cycle identity.");
        var rows = ValidateLadder(record.ActiveTierMilestoneTargets, record.ActiveTierMilestoneRewards, needsCycle);
        // One bit per milestone: 3 rows give 7, so a mask of 8 is refused. The masks pass through
        // uint so that a set bit 31 isn't spread over the upper half of the long.
        var known = (1L << rows) - 1;
        Require(
            rows == 0 || (((uint)record.ClaimedMilestonesMask | (uint)record.PendingLevelCompleteClaimedMask) & ~known) == 0,
            "Drill mask is outside the frozen ladder.");
        if (record.PendingMilestoneClaim is { } pending)
            ValidatePending(record, pending, snapshot.Claims);
    }

    /// <summary>Returns the number of milestones.</summary>
    /// <param name="isRequired">False if there may be none.</param>
    public static int ValidateLadder(int[]? targets, int[]? rewards, bool isRequired)
    {
        // If only one of the arrays is empty, the check below refuses the pair.
        if (!isRequired && targets is null or [] && rewards is null or [])
            return 0;

        Require(
            targets is { Length: > 0 and <= DrillMilestoneClaimPersistence.MostMilestones } && rewards?.Length == targets.Length
                && Array.TrueForAll(targets, static target => target >= 1) && Array.TrueForAll(rewards, static reward => reward >= 0),
            "Invalid frozen Drill ladder.");
        // Equal neighbours pass, which is why a claim needs TargetOccurrence as well as its
        // target.
        Require(targets.Zip(targets.Skip(1)).All(static pair => pair.First <= pair.Second), "Unordered Drill targets.");
        return targets.Length;
    }

    /// <summary>The claim's place among the milestones, or -1.</summary>
    public static int FindMilestone(DrillOfferSaveData record, DrillMilestoneClaim claim)
    {
        // Counts equal targets only, as && skips the increment for others. With targets 5, 10, 10,
        // a claim for 10 with occurrence 1 gets index 2.
        var occurrence = 0;
        return Array.FindIndex(record.ActiveTierMilestoneTargets ?? [], target => target == claim.MilestoneTarget && occurrence++ == claim.TargetOccurrence);
    }

    static void ValidatePending(DrillOfferSaveData record, DrillMilestoneClaim pending, List<DrillMilestoneClaim> receipts)
    {
        DrillMilestoneClaimPersistence.Validate(pending);
        var receipt = receipts.Find(paid => paid.DeliveryId == pending.DeliveryId);
        Require(receipt is null || receipt.RewardAmount == pending.RewardAmount, "Pending Drill reward disagrees with its receipt.");
        // The ladder and mask describe the record's own cycle, so a claim from another one can be
        // vouched for only by its receipt.
        if (pending.CycleStartUtcTicks != record.MilestoneClaimCycleStartUtcTicks)
        {
            Require(receipt is not null, "Unpaid Drill intent belongs to another cycle.");
            return;
        }

        var row = FindMilestone(record, pending);
        // Without a receipt the claim is still unpaid: its bit must be clear and its reward must
        // be that of the ladder. The rewards can't be null here, since a pending claim makes the
        // ladder compulsory in Validate.
        Require(
            row >= 0 && record.Progress >= pending.MilestoneTarget
                && (receipt is not null || ((record.ClaimedMilestonesMask & (1 << row)) == 0 && pending.RewardAmount == record.ActiveTierMilestoneRewards![row])),
            "Pending Drill milestone has no matching ladder/receipt.");
    }
}
