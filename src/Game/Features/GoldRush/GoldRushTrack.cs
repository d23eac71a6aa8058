namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// The tier and the milestones of the present cycle: how many wins fill each, what it pays, and whether it is paid. These members read the
/// record and the configuration, and change nothing.
/// </summary>
public sealed partial class GoldRushTrack(DrillOfferController offer, GoldRushRecord record)
{
    const int DefaultMilestoneCount = 10;
    const int DefaultTotalLevelRequirement = 100;

    /// <summary>Milestones for a tier that the configuration leaves empty.</summary>
    public DrillOfferMilestoneBalanceSO? ActiveMilestoneBalanceConfig { get; set; }

    public int MilestoneCount =>
        TryGetActiveCycleMilestoneArrays(out var targets, out var rewards) ? Math.Min(targets.Length, rewards.Length) : DefaultMilestoneCount;

    /// <summary>The wins that fill the last milestone.</summary>
    public int TotalLevelRequirement =>
        TryGetActiveCycleMilestoneArrays(out var targets, out _) ? Math.Max(1, targets.Max()) : DefaultTotalLevelRequirement;

    /// <summary>The first full milestone that isn't paid, whether or not the tier is bought; -1 without one.</summary>
    public int FirstUnpaidMilestone => Enumerable.Range(0, MilestoneCount).FirstOrDefault(IsMilestoneUnpaid, -1);

    public bool HasAnyClaimableMilestone => Enumerable.Range(0, MilestoneCount).Any(CanClaimMilestone);

    public bool HasAnyClaimableMilestoneForPopup => Enumerable.Range(0, MilestoneCount).Any(CanClaimMilestoneForPopup);

    public bool AreAllMilestonesClaimed => Enumerable.Range(0, MilestoneCount).All(IsMilestoneClaimed);

    /// <summary>A cycle runs, or its rest still has to be paid.</summary>
    public bool UsesSavedTier => record.Data is { IsCycleActive: true } or { PendingExpiredClaimRecovery: true };

    DrillOfferTier SavedTier => GoldRushTiers.TierOf(record.Data!);

    /// <summary>Between cycles, the tier that fits the player's spending.</summary>
    public DrillOfferTier GetCurrentTier() => UsesSavedTier ? SavedTier
        : GoldRushTiers.IsSegmentSwitchingEnabled ? GoldRushTiers.ResolveTierBySpend(GoldRushTiers.TotalSpend)
        : DrillOfferTier.Dolphin;

    public DrillOfferTierDefinition GetCurrentTierDefinition() => DrillOfferTierDefinition.Of(GetCurrentTier());

    public string GetCurrentTierSegmentName() =>
        UsesSavedTier && !string.IsNullOrWhiteSpace(record.Data!.ActiveTierSegmentName) ? record.Data.ActiveTierSegmentName
        : DrillOfferController.Setup.TryGetTierData(GetCurrentTier(), out var name, out _, out _, out _) && !string.IsNullOrWhiteSpace(name) ? name
        : $"{GetCurrentTier()}";

    public int GetCurrentTierDiscountPct() =>
        UsesSavedTier ? Math.Max(0, record.Data!.ActiveTierDiscountPct)
        : DrillOfferController.Setup.TryGetTierData(GetCurrentTier(), out _, out var discount, out _, out _) ? Math.Max(0, discount)
        : 0;

    /// <summary>The gold of all milestones together.</summary>
    public int GetCurrentTierTotalRewardCoins()
    {
        var total = TryGetActiveCycleMilestoneArrays(out _, out var rewards) ? rewards.Take(MilestoneCount).Sum(static reward => Math.Max(0, reward)) : 0;
        return total > 0 ? total : GetCurrentTierDefinition().TotalCoins;
    }

    /// <summary>The wins that fill a milestone.</summary>
    public int GetMilestoneTarget(int index)
    {
        if (index < 0 || index >= MilestoneCount)
            return TotalLevelRequirement;

        if (TryGetActiveCycleMilestoneArrays(out var targets, out _))
            return Math.Max(1, targets[index]);

        var generated = GetGeneratedMilestoneTarget(index);
        return ActiveMilestoneBalanceConfig?.GetCumulativeTarget(index, generated) ?? generated;
    }

    public int GetMilestoneReward(int index)
    {
        if (index < 0 || index >= MilestoneCount)
            return 0;

        if (TryGetActiveCycleMilestoneArrays(out _, out var rewards))
            return Math.Max(0, rewards[index]);

        var generated = GetGeneratedMilestoneReward(GetCurrentTier(), index);
        return ActiveMilestoneBalanceConfig?.GetReward(index, GetCurrentTier(), generated) ?? generated;
    }

    public bool IsMilestoneCompleted(int index) => offer.Progress >= GetMilestoneTarget(index);

    public bool IsMilestoneClaimed(int index) => record.Data is { } save && index >= 0 && index < MilestoneCount && (save.ClaimedMilestonesMask >> index & 1) == 1;

    public bool CanClaimMilestone(int index) => offer.IsPremiumUnlocked && index >= 0 && index < MilestoneCount && IsMilestoneUnpaid(index);

    /// <summary>After a cycle's end its milestones are paid in their order.</summary>
    public bool CanClaimMilestoneForPopup(int index) =>
        offer.IsExpiredClaimRecoveryPresentationActive ? index >= 0 && index == FirstUnpaidMilestone : CanClaimMilestone(index);

    /// <summary>The milestones of an ended cycle that still have to be paid.</summary>
    public List<int> GetPendingExpiredClaimRecoveryMilestoneIndices() =>
        offer.IsExpiredClaimRecoveryPresentationActive ? [.. Enumerable.Range(0, MilestoneCount).Where(IsMilestoneUnpaid)] : [];

    /// <summary>Tells milestones with the same target apart: how many come before this one.</summary>
    public int GetMilestoneTargetOccurrence(int index) =>
        Enumerable.Range(0, index).Count(other => GetMilestoneTarget(other) == GetMilestoneTarget(index));

    /// <summary>The milestones that a step of progress has filled, one bit each.</summary>
    public int GetNewlyCompletedMilestonesMask(int previous, int current)
    {
        var mask = 0;
        for (var index = 0; index < MilestoneCount; index++)
        {
            if (GetMilestoneTarget(index) is var target && target > previous && target <= current)
                mask |= 1 << index;
        }

        return mask;
    }

    bool IsMilestoneUnpaid(int index) => IsMilestoneCompleted(index) && !IsMilestoneClaimed(index);

    /// <summary>Spreads the wins evenly over a tier without configured milestones.</summary>
    static int GetGeneratedMilestoneTarget(int index) =>
        ((index + 1) * DefaultTotalLevelRequirement + DefaultMilestoneCount - 1) / DefaultMilestoneCount;

    /// <summary>Spreads the tier's gold evenly; the first milestones take the remainder.</summary>
    static int GetGeneratedMilestoneReward(DrillOfferTier tier, int index)
    {
        var (share, remainder) = Math.DivRem(DrillOfferTierDefinition.Of(tier).TotalCoins, DefaultMilestoneCount);
        return share + (index < remainder ? 1 : 0);
    }

    /// <summary>The configured milestones of the current tier, or those that the cycle stored.</summary>
    bool TryGetActiveCycleMilestoneArrays(out int[] targets, out int[] rewards)
    {
        if (DrillOfferController.Setup.TryGetTierData(GetCurrentTier(), out _, out _, out targets, out rewards))
            return true;

        (targets, rewards) = (record.Data?.ActiveTierMilestoneTargets ?? [], record.Data?.ActiveTierMilestoneRewards ?? []);
        return UsesSavedTier && targets.Length > 0 && rewards.Length > 0;
    }
}
