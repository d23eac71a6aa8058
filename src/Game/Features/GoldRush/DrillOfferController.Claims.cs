namespace Quenmarsh.Vellacor.Endless;

/// <summary>What the popup does to be paid: a milestone at a tap, or all that an ended cycle still owes.</summary>
partial class DrillOfferController
{
    /// <summary>A bought cycle has ended, and the popup still pays its full milestones.</summary>
    public bool IsExpiredClaimRecoveryPresentationActive => record.Data is { PendingExpiredClaimRecovery: true };

    internal bool IsExpiredClaimRecoveryShowcaseRunning { get; private set; }

    /// <summary>Pays one milestone.</summary>
    public bool TryClaimMilestoneForPopup(int index, out int reward)
    {
        reward = 0;
        if (!Track.CanClaimMilestoneForPopup(index) || !Payments.TryCommitMilestoneClaim(index, out reward))
            return false;

        Payments.SendDrillOfferGoldEconomyEvent(reward);
        if (Cycles.TryEndCycleAfterAllRewardsCollected(allowWhenMainPopupIsOpen: false))
        {
            RaiseAllChanges();
            return true;
        }

        if (record.Data!.HasPendingMilestoneNotification != Track.HasAnyClaimableMilestone)
        {
            record.Data.HasPendingMilestoneNotification = Track.HasAnyClaimableMilestone;
            record.Save();
        }

        RaiseProgressChanged();
        RaiseStateChanged();
        return true;
    }

    /// <summary>Lets the popup pay the rest of an ended cycle, row by row.</summary>
    /// <returns>False if nothing is owed.</returns>
    public bool TryPlayPendingExpiredClaimRecoveryShowcase(DrillOfferMainPopupController popup)
    {
        if (!IsExpiredClaimRecoveryPresentationActive || Track.FirstUnpaidMilestone < 0 || IsExpiredClaimRecoveryShowcaseRunning)
            return false;

        IsExpiredClaimRecoveryShowcaseRunning = true;
        popup.PlayExpiredClaimRecoverySequence(() =>
        {
            IsExpiredClaimRecoveryShowcaseRunning = false;
            RaiseStateChanged();
            RaiseProgressChanged();
        });
        return true;
    }

    /// <summary>Pays at once what the popup was about to pay when the program closes.</summary>
    void CompletePendingExpiredClaimRecoveryOnQuit()
    {
        if (!IsExpiredClaimRecoveryPresentationActive || !IsMainPopupCurrentlyOpen || !SaveLoadController.IsGameDataReady)
            return;

        while (Track.FirstUnpaidMilestone is >= 0 and var index)
        {
            if (!TryClaimMilestoneForPopup(index, out _))
                return;
        }

        Cycles.ClearExpiredClaimRecovery();
        record.Save();
    }
}
