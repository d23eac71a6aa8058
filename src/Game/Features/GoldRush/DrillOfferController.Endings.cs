namespace Quenmarsh.Vellacor.Endless;

/// <summary>What follows a cycle's end: a last chance to buy after a level, and the payment of a bought cycle's full milestones.</summary>
partial class DrillOfferController
{
    /// <summary>A bought cycle has ended, and the popup still pays its full milestones.</summary>
    public bool IsExpiredClaimRecoveryPresentationActive => saveData is { PendingExpiredClaimRecovery: true };

    bool IsExpiredClaimRecoveryShowcaseRunning { get; set; }

    bool IsExpiredClaimRecoveryDue =>
        IsExpiredClaimRecoveryPresentationActive && FirstUnpaidMilestone >= 0 && !IsExpiredClaimRecoveryShowcaseRunning && !IsMainPopupCurrentlyOpen;

    bool IsLastChanceShowDue => saveData is { LastChanceWindowActive: true, LastChancePopupPending: true } && CanOpenMainPopup;

    /// <summary>Lets the popup pay the rest of an ended cycle, row by row.</summary>
    /// <returns>False if nothing is owed.</returns>
    public bool TryPlayPendingExpiredClaimRecoveryShowcase(DrillOfferMainPopupController popup)
    {
        if (!IsExpiredClaimRecoveryPresentationActive || FirstUnpaidMilestone < 0 || IsExpiredClaimRecoveryShowcaseRunning)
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

    void TryQueuePendingExpiredClaimRecoveryAction()
    {
        if (GameStateManager.IsAtHome)
            recoveryTurn.RequestForThisVisit();
    }

    /// <summary>Pays at once what the popup was about to pay when the program closes.</summary>
    void CompletePendingExpiredClaimRecoveryOnQuit()
    {
        if (!IsExpiredClaimRecoveryPresentationActive || !IsMainPopupCurrentlyOpen || !SaveLoadController.IsGameDataReady)
            return;

        while (FirstUnpaidMilestone is >= 0 and var index)
        {
            if (!TryClaimMilestoneForPopup(index, out _))
                return;
        }

        ClearExpiredClaimRecovery();
        SaveData();
    }

    /// <summary>Everything is paid: the ended cycle leaves nothing behind. A pending claim still needs its values.</summary>
    void ClearExpiredClaimRecovery()
    {
        var save = saveData!;
        if (save.PendingMilestoneClaim is not null)
            return;

        save.PendingExpiredClaimRecovery = save.HasPendingMilestoneNotification = false;
        (save.Progress, save.LastSeenProgress, save.ClaimedMilestonesMask) = (0, 0, 0);
        ClearLevelCompleteShowcase();
        ClearActiveCycleTierSnapshot();
    }

    bool TryStartDeferredLastChanceWindowOnMainMenu()
    {
        if (saveData is not { IsCycleActive: true, PendingLastChanceStartOnMainMenu: true, LastChanceWindowActive: false } save || !GameStateManager.IsAtHome)
            return false;

        save.PendingLastChanceStartOnMainMenu = false;
        save.LastChanceWindowActive = save.LastChancePopupPending = true;
        save.LastChanceWindowEndUtcTicks = save.CycleEndUtcTicks = Time.UtcNow.AddSeconds(LastChanceSeconds).Ticks;
        SaveData();
        return true;
    }

    static void ClearLastChance(DrillOfferSaveData save)
    {
        save.LastChanceWindowActive = save.LastChancePopupPending = save.PendingLastChanceStartOnMainMenu = false;
        save.LastChanceWindowEndUtcTicks = 0;
    }
}
