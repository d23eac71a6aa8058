using Quenmarsh.Vellacor.Endless.CloudSave;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// Pays a full milestone exactly once, in three steps: the claim is saved in the gold rush's record, then paid with a receipt in the main save,
/// and last marked as taken in the record. If the program ends or the disk refuses in between, the next claim or the next start goes on with
/// the saved one.
/// </summary>
public sealed class GoldRushPayments(GoldRushRecord record, GoldRushTrack track)
{
    /// <summary>A claim is being paid, so the record isn't complete.</summary>
    public bool IsCommittingMilestoneClaim { get; private set; }

    /// <summary>Pays a milestone that can be claimed. False if something isn't ready or the disk refuses; the claim can then be made again.</summary>
    public bool TryCommitMilestoneClaim(int index, out int reward)
    {
        reward = 0;
        if (IsCommittingMilestoneClaim || !DrillMilestoneClaimPersistence.CanDeliver)
            return false;

        IsCommittingMilestoneClaim = true;
        try
        {
            var save = record.Data!;
            if (save.MilestoneClaimCycleStartUtcTicks == 0)
                save.MilestoneClaimCycleStartUtcTicks = save.CycleStartUtcTicks;

            var claim = new DrillMilestoneClaim
            {
                CycleStartUtcTicks = save.MilestoneClaimCycleStartUtcTicks,
                MilestoneTarget = track.GetMilestoneTarget(index),
                TargetOccurrence = track.GetMilestoneTargetOccurrence(index),
                RewardAmount = track.GetMilestoneReward(index),
            };
            if (!TryPrepareClaim(ref claim) || !TryRecoverPendingMilestoneClaim(useSavedMilestones: false))
                return false;

            reward = claim.RewardAmount;
            return true;
        }
        finally
        {
            IsCommittingMilestoneClaim = false;
        }
    }

    /// <summary>Pays a stored claim that no page has shown, reports it and shows it at home. True if none is left.</summary>
    /// <inheritdoc cref="TryRecoverPendingMilestoneClaim"/>
    public bool TryFinishInterruptedClaim(bool useSavedMilestones)
    {
        var gold = record.Data?.PendingMilestoneClaim?.RewardAmount ?? 0;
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
        if (record.Data is not { PendingMilestoneClaim: { } claim } save)
            return true;

        if (!DrillMilestoneClaimPersistence.TryDeliver(claim))
            return false;

        var oldMask = save.ClaimedMilestonesMask;
        if (claim.CycleStartUtcTicks == save.MilestoneClaimCycleStartUtcTicks && FindMilestone(claim, useSavedMilestones) is >= 0 and var index)
            save.ClaimedMilestonesMask |= 1 << index;

        save.PendingMilestoneClaim = null;
        if (record.TrySave())
        {
            CloudBackupRuntime.RequestLiveOpsBackup();
            return true;
        }

        (save.PendingMilestoneClaim, save.ClaimedMilestonesMask) = (claim, oldMask);
        return false;
    }

    /// <summary>Stores the claim, unless the same one is stored or paid already. Another pending claim is paid first.</summary>
    bool TryPrepareClaim(ref DrillMilestoneClaim claim)
    {
        if (record.Data!.PendingMilestoneClaim is { } pending)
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
        record.Data.PendingMilestoneClaim = claim;
        if (record.TrySave())
            return true;

        record.Data.PendingMilestoneClaim = null;

        // The main save fails for the same reason, and is then retried every second.
        if (SaveLoadController.Instance?.TrySaveGameData() == false)
            UnsavedNotice.Explain();

        return false;
    }

    int FindMilestone(DrillMilestoneClaim claim, bool useSavedMilestones)
    {
        var targets = useSavedMilestones && record.Data!.ActiveTierMilestoneTargets is { Length: > 0 } saved
            ? saved
            : [.. Enumerable.Range(0, track.MilestoneCount).Select(track.GetMilestoneTarget)];
        return Enumerable.Range(0, targets.Length)
            .Where(index => Math.Max(1, targets[index]) == claim.MilestoneTarget)
            .Skip(claim.TargetOccurrence)
            .FirstOrDefault(-1);
    }

    public void SendDrillOfferGoldEconomyEvent(int reward)
    {
        if (reward < 1 || EventManager.Instance is not { } analytics)
            return;

        var products = new MProductData(ProcessType.IAPBought, ProcessName.IAP);
        products.ReceivedList.Add(new MProduct(ItemType.currency, ItemName.money, reward));
        var purchaseName = $"{track.GetCurrentTierDefinition().ProductType}";
        analytics.SendEconomyEventToVrel(purchaseName, products);
        analytics.SendEconomyEventToTelemetry(purchaseName, products);
    }
}
