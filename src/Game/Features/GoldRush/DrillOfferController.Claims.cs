using Quenmarsh.Vellacor.Endless.CloudSave;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// Pays full milestones of a bought tier. The claim is saved in the gold rush's file first, then paid with a receipt in the main save, and
/// last marked as taken.
/// </summary>
partial class DrillOfferController
{
    bool isCommittingMilestoneClaim;

    public bool HasAnyClaimableMilestone => Enumerable.Range(0, MilestoneCount).Any(CanClaimMilestone);

    public bool HasAnyClaimableMilestoneForPopup => Enumerable.Range(0, MilestoneCount).Any(CanClaimMilestoneForPopup);

    public bool AreAllMilestonesClaimed => Enumerable.Range(0, MilestoneCount).All(IsMilestoneClaimed);

    /// <summary>The first full milestone that isn't paid, whether or not the tier is bought; -1 without one.</summary>
    int FirstUnpaidMilestone => Enumerable.Range(0, MilestoneCount).FirstOrDefault(IsMilestoneUnpaid, -1);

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

    public bool IsMilestoneCompleted(int index) => Progress >= GetMilestoneTarget(index);

    public bool IsMilestoneClaimed(int index) => saveData is { } save && index >= 0 && index < MilestoneCount && (save.ClaimedMilestonesMask >> index & 1) == 1;

    public bool CanClaimMilestone(int index) => IsPremiumUnlocked && index >= 0 && index < MilestoneCount && IsMilestoneUnpaid(index);

    /// <summary>After a cycle's end its milestones are paid in their order.</summary>
    public bool CanClaimMilestoneForPopup(int index) =>
        IsExpiredClaimRecoveryPresentationActive ? index >= 0 && index == FirstUnpaidMilestone : CanClaimMilestone(index);

    /// <summary>The milestones of an ended cycle that still have to be paid.</summary>
    public List<int> GetPendingExpiredClaimRecoveryMilestoneIndices() =>
        IsExpiredClaimRecoveryPresentationActive ? [.. Enumerable.Range(0, MilestoneCount).Where(IsMilestoneUnpaid)] : [];

    /// <summary>Pays one milestone.</summary>
    public bool TryClaimMilestoneForPopup(int index, out int reward)
    {
        reward = 0;
        if (!CanClaimMilestoneForPopup(index) || !TryCommitMilestoneClaim(index, out reward))
            return false;

        SendDrillOfferGoldEconomyEvent(reward);
        if (TryEndCycleAfterAllRewardsCollected(allowWhenMainPopupIsOpen: false))
        {
            RaiseAllChanges();
            return true;
        }

        if (saveData!.HasPendingMilestoneNotification != HasAnyClaimableMilestone)
        {
            saveData.HasPendingMilestoneNotification = HasAnyClaimableMilestone;
            SaveData();
        }

        RaiseProgressChanged();
        RaiseStateChanged();
        return true;
    }

    /// <summary>Spreads the wins evenly over a tier without configured milestones.</summary>
    static int GetGeneratedMilestoneTarget(int index) =>
        ((index + 1) * DefaultTotalLevelRequirement + DefaultMilestoneCount - 1) / DefaultMilestoneCount;

    /// <summary>Spreads the tier's gold evenly; the first milestones take the remainder.</summary>
    static int GetGeneratedMilestoneReward(DrillOfferTier tier, int index)
    {
        var (share, remainder) = Math.DivRem(DrillOfferTierDefinition.Of(tier).TotalCoins, DefaultMilestoneCount);
        return share + (index < remainder ? 1 : 0);
    }

    bool IsMilestoneUnpaid(int index) => IsMilestoneCompleted(index) && !IsMilestoneClaimed(index);

    int GetMilestoneTargetOccurrence(int index) =>
        Enumerable.Range(0, index).Count(other => GetMilestoneTarget(other) == GetMilestoneTarget(index));

    bool TryCommitMilestoneClaim(int index, out int reward)
    {
        reward = 0;
        if (isCommittingMilestoneClaim || !DrillMilestoneClaimPersistence.CanDeliver)
            return false;

        isCommittingMilestoneClaim = true;
        try
        {
            var save = saveData!;
            if (save.MilestoneClaimCycleStartUtcTicks == 0)
                save.MilestoneClaimCycleStartUtcTicks = save.CycleStartUtcTicks;

            var claim = new DrillMilestoneClaim
            {
                CycleStartUtcTicks = save.MilestoneClaimCycleStartUtcTicks,
                MilestoneTarget = GetMilestoneTarget(index),
                TargetOccurrence = GetMilestoneTargetOccurrence(index),
                RewardAmount = GetMilestoneReward(index),
            };
            if (!TryPrepareClaim(ref claim) || !TryRecoverPendingMilestoneClaim(useSavedMilestones: false))
                return false;

            reward = claim.RewardAmount;
            return true;
        }
        finally
        {
            isCommittingMilestoneClaim = false;
        }
    }

    /// <summary>Stores the claim, unless the same one is stored or paid already. Another pending claim is paid first.</summary>
    bool TryPrepareClaim(ref DrillMilestoneClaim claim)
    {
        if (saveData!.PendingMilestoneClaim is { } pending)
        {
            if (pending.DeliveryId == claim.DeliveryId)
            {
                claim = pending;
                return true;
            }

            if (!TryFinishInterruptedClaim(useSavedMilestones: false))
                return false;
        }

        claim = DrillMilestoneClaimPersistence.Find(
            GlobalVariables.GameData, claim.CycleStartUtcTicks, claim.MilestoneTarget, claim.TargetOccurrence) ?? claim;
        saveData.PendingMilestoneClaim = claim;
        if (TrySaveData())
            return true;

        saveData.PendingMilestoneClaim = null;
        return false;
    }

    /// <summary>Pays a stored claim that no page has shown, reports it and shows it at home. True if none is left.</summary>
    /// <inheritdoc cref="TryRecoverPendingMilestoneClaim"/>
    bool TryFinishInterruptedClaim(bool useSavedMilestones)
    {
        var gold = saveData?.PendingMilestoneClaim?.RewardAmount ?? 0;
        if (!TryRecoverPendingMilestoneClaim(useSavedMilestones))
            return false;

        RecoveredRewards.Show([new(ItemName.money, gold)]);
        SendDrillOfferGoldEconomyEvent(gold);
        return true;
    }

    /// <summary>Pays the stored claim and marks its milestone. True if none is left.</summary>
    /// <param name="useSavedMilestones">At the start: the configuration may have changed since the claim was made.</param>
    bool TryRecoverPendingMilestoneClaim(bool useSavedMilestones)
    {
        if (saveData is not { PendingMilestoneClaim: { } claim } save)
            return true;

        if (!DrillMilestoneClaimPersistence.TryDeliver(claim))
            return false;

        var oldMask = save.ClaimedMilestonesMask;
        if (claim.CycleStartUtcTicks == save.MilestoneClaimCycleStartUtcTicks && FindMilestone(claim, useSavedMilestones) is >= 0 and var index)
            save.ClaimedMilestonesMask |= 1 << index;

        save.PendingMilestoneClaim = null;
        if (TrySaveData())
        {
            CloudBackupRuntime.RequestLiveOpsBackup();
            return true;
        }

        (save.PendingMilestoneClaim, save.ClaimedMilestonesMask) = (claim, oldMask);
        return false;
    }

    int FindMilestone(DrillMilestoneClaim claim, bool useSavedMilestones)
    {
        var targets = useSavedMilestones && saveData!.ActiveTierMilestoneTargets is { Length: > 0 } saved
            ? saved
            : [.. Enumerable.Range(0, MilestoneCount).Select(GetMilestoneTarget)];
        return Enumerable.Range(0, targets.Length)
            .Where(index => Math.Max(1, targets[index]) == claim.MilestoneTarget)
            .Skip(claim.TargetOccurrence)
            .FirstOrDefault(-1);
    }

    void SendDrillOfferGoldEconomyEvent(int reward)
    {
        if (reward < 1 || EventManager.Instance is not { } analytics)
            return;

        var record = new MProductData(ProcessType.IAPBought, ProcessName.IAP);
        record.ReceivedList.Add(new MProduct(ItemType.currency, ItemName.money, reward));
        var purchaseName = $"{GetCurrentTierProductType()}";
        analytics.SendEconomyEventToVrel(purchaseName, record);
        analytics.SendEconomyEventToTelemetry(purchaseName, record);
    }
}
