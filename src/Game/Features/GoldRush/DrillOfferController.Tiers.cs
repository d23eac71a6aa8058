namespace Quenmarsh.Vellacor.Endless;

/// <summary>The tier on offer follows the player's spending and the outcome of the previous cycle.</summary>
partial class DrillOfferController
{
    const int CurrentTierModelVersion = 3;
    const int DefaultMilestoneCount = 10;
    const int DefaultTotalLevelRequirement = 100;
    const DrillOfferTier HighestTier = DrillOfferTier.Whale;

    /// <summary>In US dollars, each from its minimum to below the next whole dollar after its maximum.</summary>
    static readonly (DrillOfferTier Tier, int MinSpend, int MaxSpend)[] spendBands =
    [
        (DrillOfferTier.Whale, 80, 100_000),
        (DrillOfferTier.LittleWhale, 50, 79),
        (DrillOfferTier.MegaDolphin, 25, 49),
        (DrillOfferTier.Dolphin, 1, 24),
        (DrillOfferTier.Minnow, 0, 0),
    ];

    public int MilestoneCount =>
        TryGetActiveCycleMilestoneArrays(out var targets, out var rewards) ? Math.Min(targets.Length, rewards.Length) : DefaultMilestoneCount;

    /// <summary>The wins that fill the last milestone.</summary>
    public int TotalLevelRequirement =>
        TryGetActiveCycleMilestoneArrays(out var targets, out _) ? Math.Max(1, targets.Max()) : DefaultTotalLevelRequirement;

    static bool IsSegmentSwitchingEnabled => Setup.drill_offer_segment_enabled;

    static bool IsLittleWhaleTierEnabled => Setup.drill_offer_little_whale_enabled;

    static float TotalSpend => IAPPurchaseTracking.Instance?.TotalPrice ?? 0;

    static bool HasHistoricalIapPurchase => GetSetPlayerDataValues.GetIAP_Count() > 0 || TotalSpend > 0;

    /// <summary>A cycle runs, or its rest still has to be paid.</summary>
    bool UsesSavedTier => saveData is { IsCycleActive: true } or { PendingExpiredClaimRecovery: true };

    DrillOfferTier SavedTier => (DrillOfferTier)Math.Clamp(saveData!.CurrentTierIndex, 0, (int)HighestTier);

    /// <summary>Between cycles, the tier that fits the player's spending.</summary>
    public DrillOfferTier GetCurrentTier() => UsesSavedTier ? SavedTier
        : IsSegmentSwitchingEnabled ? ResolveTierBySpend(TotalSpend)
        : DrillOfferTier.Dolphin;

    public DrillOfferTierDefinition GetCurrentTierDefinition() => DrillOfferTierDefinition.Of(GetCurrentTier());

    public string GetCurrentTierSegmentName() =>
        UsesSavedTier && !string.IsNullOrWhiteSpace(saveData!.ActiveTierSegmentName) ? saveData.ActiveTierSegmentName
        : Setup.TryGetTierData(GetCurrentTier(), out var name, out _, out _, out _) && !string.IsNullOrWhiteSpace(name) ? name
        : $"{GetCurrentTier()}";

    public int GetCurrentTierDiscountPct() =>
        UsesSavedTier ? Math.Max(0, saveData!.ActiveTierDiscountPct)
        : Setup.TryGetTierData(GetCurrentTier(), out _, out var discount, out _, out _) ? Math.Max(0, discount)
        : 0;

    /// <summary>The gold of all milestones together.</summary>
    public int GetCurrentTierTotalRewardCoins()
    {
        var total = TryGetActiveCycleMilestoneArrays(out _, out var rewards) ? rewards.Take(MilestoneCount).Sum(static reward => Math.Max(0, reward)) : 0;
        return total > 0 ? total : GetCurrentTierDefinition().TotalCoins;
    }

    public static DrillOfferTier ResolveTierBySpend(float totalSpend)
    {
        var spend = Math.Round((decimal)totalSpend, 1, MidpointRounding.AwayFromZero);
        foreach (var (tier, min, max) in spendBands)
        {
            if (spend >= min && spend < max + 1 && (tier != DrillOfferTier.LittleWhale || IsLittleWhaleTierEnabled))
                return tier == DrillOfferTier.Minnow ? ApplyHistoricalIapTierFloor(tier) : tier;
        }

        // Only the little whale's band has no tier of its own while that is off.
        return spend <= 0 ? DrillOfferTier.Dolphin : spend > spendBands[0].MaxSpend ? DrillOfferTier.Whale : DrillOfferTier.MegaDolphin;
    }

    /// <summary>Everybody begins with the same tier.</summary>
    static DrillOfferTier GetConfiguredCycleTier() => DrillOfferTier.Dolphin;

    /// <summary>One tier up after a purchase, one down without.</summary>
    DrillOfferTier ResolveTierForNextCycle()
    {
        if (saveData is not { } save || !IsSegmentSwitchingEnabled)
            return DrillOfferTier.Dolphin;

        if (save is { CycleStartUtcTicks: 0, CycleEndUtcTicks: 0 })
            return GetConfiguredCycleTier();

        var rises = save.WasPurchasedInCycle && Setup.drill_offer_upsell_enabled;
        var step = rises ? 1 : save.WasPurchasedInCycle ? 0 : -1;
        var next = (DrillOfferTier)Math.Clamp((int)SavedTier + step, 0, (int)HighestTier);
        if (next == DrillOfferTier.LittleWhale && !IsLittleWhaleTierEnabled)
            next = rises ? DrillOfferTier.Whale : DrillOfferTier.MegaDolphin;

        return ApplyHistoricalIapTierFloor(next);
    }

    /// <summary>The lowest tier is for players who have never bought anything.</summary>
    static DrillOfferTier ApplyHistoricalIapTierFloor(DrillOfferTier tier) =>
        tier == DrillOfferTier.Minnow && HasHistoricalIapPurchase ? DrillOfferTier.Dolphin : tier;

    void SetTierForCycle(DrillOfferTier tier)
    {
        (saveData!.CurrentTierIndex, saveData.TierModelVersion) = ((int)tier, CurrentTierModelVersion);
        CaptureActiveCycleTierSnapshot();
    }

    /// <summary>Stores the tier's milestones, so that the cycle keeps them if the configuration loses them.</summary>
    void CaptureActiveCycleTierSnapshot()
    {
        var save = saveData!;
        if (Setup.TryGetTierData(SavedTier, out var name, out var discount, out var targets, out var rewards))
        {
            var count = Math.Min(targets.Length, rewards.Length);
            (save.ActiveTierSegmentName, save.ActiveTierDiscountPct) = (name, Math.Max(0, discount));
            (save.ActiveTierMilestoneTargets, save.ActiveTierMilestoneRewards) = (targets[..count], rewards[..count]);
            return;
        }

        (save.ActiveTierSegmentName, save.ActiveTierDiscountPct) = ($"{SavedTier}", 0);
        save.ActiveTierMilestoneTargets = [.. Enumerable.Range(0, DefaultMilestoneCount).Select(GetGeneratedMilestoneTarget)];
        save.ActiveTierMilestoneRewards =
            [.. Enumerable.Range(0, DefaultMilestoneCount).Select(index => GetGeneratedMilestoneReward(SavedTier, index))];
    }

    /// <summary>Without milestones nothing can stay unlocked.</summary>
    void ClearActiveCycleTierSnapshot()
    {
        saveData!.PremiumUnlocked = false;
        (saveData.ActiveTierSegmentName, saveData.ActiveTierDiscountPct) = ("", 0);
        (saveData.ActiveTierMilestoneTargets, saveData.ActiveTierMilestoneRewards) = (null, null);
    }

    /// <summary>The configured milestones of the current tier, or those that the cycle stored.</summary>
    bool TryGetActiveCycleMilestoneArrays(out int[] targets, out int[] rewards)
    {
        if (Setup.TryGetTierData(GetCurrentTier(), out _, out _, out targets, out rewards))
            return true;

        (targets, rewards) = (saveData?.ActiveTierMilestoneTargets ?? [], saveData?.ActiveTierMilestoneRewards ?? []);
        return UsesSavedTier && targets.Length > 0 && rewards.Length > 0;
    }

    /// <summary>Moves a cycle off a tier that the configuration no longer has. A bought one keeps its tier to the end.</summary>
    bool TryNormalizeTier()
    {
        if (saveData is not { } save || (save.WasPurchasedInCycle && UsesSavedTier))
            return false;

        var tier = SavedTier;
        if (!IsSegmentSwitchingEnabled)
            tier = DrillOfferTier.Dolphin;
        else if (tier == DrillOfferTier.LittleWhale && !IsLittleWhaleTierEnabled)
            tier = DrillOfferTier.MegaDolphin;

        if (tier == SavedTier)
            return false;

        (save.CurrentTierIndex, save.TierModelVersion) = ((int)tier, CurrentTierModelVersion);
        if (save.IsCycleActive)
        {
            CaptureActiveCycleTierSnapshot();
            ClearLevelCompleteShowcase();
        }

        SaveData();
        return true;
    }

    /// <summary>Follows changed milestones in the configuration. Paid ones stay paid.</summary>
    bool TryReconcileActiveCycleMilestoneModel()
    {
        if (!UsesSavedTier || saveData is not { ActiveTierMilestoneTargets: { Length: > 0 } oldTargets, ActiveTierMilestoneRewards: { Length: > 0 } oldRewards } save
            || !Setup.TryGetTierData(SavedTier, out _, out _, out var targets, out var rewards))
            return false;

        var count = Math.Min(targets.Length, rewards.Length);
        if (oldTargets.SequenceEqual(targets[..count]) && oldRewards.SequenceEqual(rewards[..count]))
            return false;

        save.ClaimedMilestonesMask = RemapClaimedMaskByTarget(save.ClaimedMilestonesMask, oldTargets, targets[..count]);
        save.PendingLevelCompleteClaimedMask = RemapClaimedMaskByTarget(save.PendingLevelCompleteClaimedMask, oldTargets, targets[..count]);
        CaptureActiveCycleTierSnapshot();
        if (save is { PremiumUnlocked: true, IsCycleActive: true })
            save.HasPendingMilestoneNotification = HasAnyClaimableMilestone;

        SaveData();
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
}
