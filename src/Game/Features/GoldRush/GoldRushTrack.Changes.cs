namespace Quenmarsh.Vellacor.Endless;

/// <summary>Gives a cycle its tier, and follows the configuration while it runs. Only the record changes.</summary>
partial class GoldRushTrack
{
    /// <summary>The caller saves.</summary>
    public void SetTierForCycle(DrillOfferTier tier)
    {
        (record.Data!.CurrentTierIndex, record.Data.TierModelVersion) = ((int)tier, GoldRushTiers.ModelVersion);
        StoreMilestones(record.Data);
    }

    /// <summary>Moves a cycle off a tier that the configuration no longer has. A bought one keeps its tier to the end.</summary>
    public bool TryNormalizeTier()
    {
        if (record.Data is not { } save || (save.WasPurchasedInCycle && UsesSavedTier))
            return false;

        var tier = SavedTier;
        if (!GoldRushTiers.IsSegmentSwitchingEnabled)
            tier = DrillOfferTier.Dolphin;
        else if (tier == DrillOfferTier.LittleWhale && !GoldRushTiers.IsLittleWhaleTierEnabled)
            tier = DrillOfferTier.MegaDolphin;

        if (tier == SavedTier)
            return false;

        (save.CurrentTierIndex, save.TierModelVersion) = ((int)tier, GoldRushTiers.ModelVersion);
        if (save.IsCycleActive)
        {
            StoreMilestones(save);
            save.ClearLevelCompleteShowcase();
        }

        record.Save();
        return true;
    }

    /// <summary>Follows changed milestones in the configuration. Paid ones stay paid.</summary>
    public bool TryReconcileActiveCycleMilestoneModel()
    {
        if (!UsesSavedTier || record.Data is not { ActiveTierMilestoneTargets: { Length: > 0 } oldTargets, ActiveTierMilestoneRewards: { Length: > 0 } oldRewards } save
            || !DrillOfferController.Setup.TryGetTierData(SavedTier, out _, out _, out var targets, out var rewards))
            return false;

        var count = Math.Min(targets.Length, rewards.Length);
        if (oldTargets.SequenceEqual(targets[..count]) && oldRewards.SequenceEqual(rewards[..count]))
            return false;

        save.ClaimedMilestonesMask = RemapClaimedMaskByTarget(save.ClaimedMilestonesMask, oldTargets, targets[..count]);
        save.PendingLevelCompleteClaimedMask = RemapClaimedMaskByTarget(save.PendingLevelCompleteClaimedMask, oldTargets, targets[..count]);
        StoreMilestones(save);
        if (save is { PremiumUnlocked: true, IsCycleActive: true })
            save.HasPendingMilestoneNotification = HasAnyClaimableMilestone;

        record.Save();
        return true;
    }

    /// <summary>Finds each new milestone's old one by its target. Equal targets are paired in order.</summary>
    public static int RemapClaimedMaskByTarget(int mask, int[] oldTargets, int[] newTargets)
    {
        var remaining = oldTargets.Take(DrillMilestoneClaimPersistence.MostMilestones).Index().ToList();
        var result = 0;
        foreach (var (index, target) in newTargets.Take(DrillMilestoneClaimPersistence.MostMilestones).Index())
        {
            var match = remaining.FindIndex(old => old.Item == target);
            if (match < 0)
                continue;

            result |= (mask >> remaining[match].Index & 1) << index;
            remaining.RemoveAt(match);
        }

        return result;
    }

    /// <summary>Stores the milestones of the record's tier, so that the cycle keeps them if the configuration loses them.</summary>
    internal static void StoreMilestones(DrillOfferSaveData save)
    {
        var tier = GoldRushTiers.TierOf(save);
        if (DrillOfferController.Setup.TryGetTierData(tier, out var name, out var discount, out var targets, out var rewards))
        {
            var count = Math.Min(targets.Length, rewards.Length);
            (save.ActiveTierSegmentName, save.ActiveTierDiscountPct) = (name, Math.Max(0, discount));
            (save.ActiveTierMilestoneTargets, save.ActiveTierMilestoneRewards) = (targets[..count], rewards[..count]);
            return;
        }

        (save.ActiveTierSegmentName, save.ActiveTierDiscountPct) = ($"{tier}", 0);
        save.ActiveTierMilestoneTargets = [.. Enumerable.Range(0, DefaultMilestoneCount).Select(GetGeneratedMilestoneTarget)];
        save.ActiveTierMilestoneRewards =
            [.. Enumerable.Range(0, DefaultMilestoneCount).Select(index => GetGeneratedMilestoneReward(tier, index))];
    }
}
