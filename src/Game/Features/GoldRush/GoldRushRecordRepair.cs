/*
 * Normalises a loaded gold rush record in place: Repair first bounds the values, then drops
 * presentation flags that no longer apply, then converts the tier index to the current tier order.
 * The later steps rely on the earlier ones, as the index is in range and the strings are non-null
 * by then. Nothing is saved here.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Brings a loaded record into the form that this version writes. It changes only that record, in memory.</summary>
static class GoldRushRecordRepair
{
    /// <summary>The order of the tiers in version 2 had no little whale, and in version 1 no minnow.</summary>
    const int VersionWithoutLittleWhale = 2;

    public static void Repair(DrillOfferSaveData save)
    {
        LimitValues(save);
        DropPastPresentations(save);
        MigrateTierModel(save);
        // The cycle can't end before its last-chance window: with ends at 100 and 120 ticks, the
        // cycle's becomes 120.
        save.CycleEndUtcTicks = Math.Max(save.CycleEndUtcTicks, save.LastChanceWindowEndUtcTicks);
    }

    static void LimitValues(DrillOfferSaveData save)
    {
        save.Progress = Math.Max(0, save.Progress);
        save.LastSeenProgress = Math.Max(0, save.LastSeenProgress);
        save.PendingLevelCompleteFromProgress = Math.Max(0, save.PendingLevelCompleteFromProgress);
        save.PendingLevelCompleteToProgress = Math.Max(0, save.PendingLevelCompleteToProgress);
        save.PendingLevelCompleteClaimedMask = Math.Max(0, save.PendingLevelCompleteClaimedMask);
        save.PendingLevelCompleteRewardAmount = Math.Max(0, save.PendingLevelCompleteRewardAmount);
        save.PendingPurchaseRewardAmount = Math.Max(0, save.PendingPurchaseRewardAmount);
        save.NmmEncounterCount = Math.Max(0, save.NmmEncounterCount);
        save.ConsecutiveCyclesWithoutPurchase = Math.Max(0, save.ConsecutiveCyclesWithoutPurchase);
        save.OfferSequenceCounter = Math.Max(0, save.OfferSequenceCounter);
        save.ActiveTierDiscountPct = Math.Max(0, save.ActiveTierDiscountPct);
        // Bounded before the migration adds 1 to it, so a huge stored index can't overflow there.
        save.CurrentTierIndex = Math.Clamp(save.CurrentTierIndex, 0, (int)GoldRushTiers.HighestTier);
        save.ActiveOfferId ??= "";
        save.LastTriggerSource ??= "";
        save.ActiveTierSegmentName ??= "";
        // An empty array becomes null, so both mean that no milestones are stored.
        save.ActiveTierMilestoneTargets = save.ActiveTierMilestoneTargets is { Length: > 0 } targets ? targets : null;
        save.ActiveTierMilestoneRewards = save.ActiveTierMilestoneRewards is { Length: > 0 } rewards
            ? Array.ConvertAll(rewards, static reward => Math.Clamp(reward, 0, DrillOfferSetup.MostGold))
            : null;
        (save.ReengagementEligible, save.ReengagementUtcTicks) = (false, 0);

        // A running cycle pays its milestones itself, and still needs them.
        save.PendingExpiredClaimRecovery &= !save.IsCycleActive;
    }

    /// <summary>What was to be shown belongs to a running cycle.</summary>
    static void DropPastPresentations(DrillOfferSaveData save)
    {
        // Must run before the next line clears the first-win flag, or that request to open the
        // popup would be lost.
        save.PendingMilestoneForceAutoOpen |= save.PendingFirstWinAutoOpen;
        save.PendingFirstWinAutoOpen = save.PendingInitialUnlockProgress = false;
        save.PendingPremiumUnlockAutoOpen &= save is { IsCycleActive: true, PremiumUnlocked: true };
        if (save.IsCycleActive)
        {
            GoldRushOfferId.Repair(save);
            return;
        }

        save.PendingLastChanceStartOnMainMenu = save.PendingMilestoneForceAutoOpen = false;
        (save.ActiveOfferId, save.LastTriggerSource) = ("", "");
        // While an ended cycle still owes milestones, its stored targets and rewards are kept, as
        // the track falls back on them when the configuration lacks the tier.
        if (!save.PendingExpiredClaimRecovery)
            save.ClearTierSnapshot();
    }

    static void MigrateTierModel(DrillOfferSaveData save)
    {
        // A version 1 whale lands on the little whale's index here, and the next step moves it on
        // to Whale.
        if (save.TierModelVersion < VersionWithoutLittleWhale)
            save.CurrentTierIndex = Math.Min(save.CurrentTierIndex + 1, (int)DrillOfferTier.LittleWhale);

        if (save.TierModelVersion <= VersionWithoutLittleWhale && save.CurrentTierIndex >= (int)DrillOfferTier.LittleWhale)
            save.CurrentTierIndex = (int)DrillOfferTier.Whale;

        // Stamped last, since both steps test the old version. Without it, each load of a version
        // 1 record would raise the tier again.
        save.TierModelVersion = Math.Max(save.TierModelVersion, GoldRushTiers.ModelVersion);
    }
}
