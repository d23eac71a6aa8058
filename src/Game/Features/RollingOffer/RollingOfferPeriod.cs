/*
 * Carries a player's place in one period between the save and the store of left periods.
 * RollingOfferManager takes a copy with Of before it enters another period, and calls PutBack when
 * it returns to the copied one. The layout sequence's anchor isn't among the copied values, so the
 * save's own anchor stays.
 */
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.RollingOffer;

/// <summary>A period that the player has left, with their place in its chain.</summary>
sealed class RollingOfferPeriod
{
    public int Index;
    public long StartUtcTicks;
    public long EndUtcTicks;
    public int Layout;
    public int Segment;
    public int Step;
    public bool HadPurchase;
    public bool IsHighUnlocked;
    public int HighPeriodsWithoutPurchase;

    public static RollingOfferPeriod Of(PlayerData player) => new()
    {
        Index = player.RollingOfferLockedPeriodIndex,
        StartUtcTicks = player.RollingOfferLockedPeriodStartUtcTicks,
        EndUtcTicks = player.RollingOfferLockedPeriodEndUtcTicks,
        Layout = player.RollingOfferLockedLayoutType,
        Segment = player.RollingOfferLockedSegmentType,
        Step = player.RollingOfferCurrentStep,
        HadPurchase = player.RollingOfferCurrentPeriodHadPurchase,
        IsHighUnlocked = player.RollingOfferHighSegmentUnlocked,
        HighPeriodsWithoutPurchase = player.RollingOfferHighSegmentNoPurchaseCycleCount,
    };

    /// <summary>What has been bought since still leads to the high chain.</summary>
    public void PutBack(PlayerData player)
    {
        player.RollingOfferLockedPeriodIndex = player.RollingOfferEventPeriodIndex = Index;
        (player.RollingOfferLockedPeriodStartUtcTicks, player.RollingOfferLockedPeriodEndUtcTicks) = (StartUtcTicks, EndUtcTicks);
        (player.RollingOfferLockedLayoutType, player.RollingOfferLockedSegmentType) = (Layout, Segment);
        (player.RollingOfferCurrentStep, player.RollingOfferCurrentPeriodHadPurchase) = (Step, HadPurchase);
        // Can only switch the flag on: a high chain unlocked since the copy was taken stays
        // unlocked.
        player.RollingOfferHighSegmentUnlocked |= IsHighUnlocked;
        // The lower count wins, so coming back never moves the player nearer to losing the high
        // chain: 0 in the save and 2 in the copy give 0.
        player.RollingOfferHighSegmentNoPurchaseCycleCount = Math.Min(player.RollingOfferHighSegmentNoPurchaseCycleCount, HighPeriodsWithoutPurchase);
    }
}
