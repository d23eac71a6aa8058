using Quenmarsh.Vellacor.Endless.Timer;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The state of the gold rush: its cycle, the tier on offer, and what still waits to be shown or paid.</summary>
public sealed class DrillOfferSaveData
{
    public bool HasUnlocked;
    public bool IsCycleActive;
    public bool PremiumUnlocked;
    public bool PendingExpiredClaimRecovery;
    public bool HasShownCycleOffer;
    public bool WasPurchasedInCycle;
    public bool HasPendingMilestoneNotification;
    public bool ReengagementEligible;
    public bool PendingNmmPurchaseContext;
    public bool LastChanceWindowActive;
    public bool LastChancePopupPending;
    public bool PendingLastChanceStartOnMainMenu;
    public bool PendingFirstWinAutoOpen;
    public bool PendingMilestoneForceAutoOpen;
    public bool PendingPremiumUnlockAutoOpen;
    public bool HomePageEntryDismissedForCycle;
    public bool PendingInitialUnlockProgress;
    public int Progress;
    public int LastSeenProgress;
    public int ClaimedMilestonesMask;
    public long MilestoneClaimCycleStartUtcTicks;
    public DrillMilestoneClaim? PendingMilestoneClaim;
    public int CurrentTierIndex;
    public int OfferSequenceCounter;
    public string? ActiveOfferId;
    public string? LastTriggerSource;
    public string? ActiveTierSegmentName;
    public int ActiveTierDiscountPct;
    public int[]? ActiveTierMilestoneTargets;
    public int[]? ActiveTierMilestoneRewards;
    public int TierModelVersion;
    public int NmmEncounterCount;
    public int ConsecutiveCyclesWithoutPurchase;
    public int PendingPurchaseRewardAmount;
    public int PendingLevelCompleteFromProgress;
    public int PendingLevelCompleteToProgress;
    public int PendingLevelCompleteClaimedMask;
    public int PendingLevelCompleteRewardAmount;
    public long CycleStartUtcTicks;
    public long CycleEndUtcTicks;
    public long ReengagementUtcTicks;
    public long LastChanceWindowEndUtcTicks;
    public long HolidayPauseStartUtcTicks;

    /// <summary>The last won level that was counted, in any cycle.</summary>
    public int LastCountedLevel;

    /// <summary>The transaction of the last tier that was delivered.</summary>
    public string? LastOrder;

    /// <summary>The time of the running or last cycle; null without one.</summary>
    public EventRun? Run => CycleStartUtcTicks > 0 && CycleStartUtcTicks < CycleEndUtcTicks && ClaimRules.IsTime(CycleEndUtcTicks)
        ? new(new(CycleStartUtcTicks, DateTimeKind.Utc), new(CycleEndUtcTicks, DateTimeKind.Utc))
        : null;

    public void ClearLastChance()
    {
        LastChanceWindowActive = LastChancePopupPending = PendingLastChanceStartOnMainMenu = false;
        LastChanceWindowEndUtcTicks = 0;
    }

    /// <summary>Forgets the rows that the popup still had to fill.</summary>
    public void ClearLevelCompleteShowcase()
    {
        (PendingLevelCompleteFromProgress, PendingLevelCompleteToProgress) = (0, 0);
        (PendingLevelCompleteClaimedMask, PendingLevelCompleteRewardAmount) = (0, 0);
    }

    /// <summary>Forgets the tier's milestones. Without them nothing can stay unlocked.</summary>
    public void ClearTierSnapshot()
    {
        PremiumUnlocked = false;
        (ActiveTierSegmentName, ActiveTierDiscountPct) = ("", 0);
        (ActiveTierMilestoneTargets, ActiveTierMilestoneRewards) = (null, null);
    }
}
