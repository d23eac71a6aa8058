using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Collection;

/// <summary>Pays what the player has earned but not claimed when a season ends.</summary>
public static class CollectionSeasonEnd
{
    /// <summary>
    /// Claims every complete set, and the grand prize if that is earned, without popups. Returns false if a claim failed: the season must
    /// not change then. A grand prize may start the loop, so read the season's badge id before this call.
    /// </summary>
    /// <param name="paid">Receives what was paid, for the caller to show.</param>
    public static bool TryClaimOpenRewards(List<ItemReward>? paid = null)
    {
        if (CollectionManager.Instance is not { } seasons || !CollectionClaimPersistence.RecoverPending())
            return false;

        return seasons.ReadyToClaimSets.TrueForAll(set => TryClaim(set, CollectionEventTypes.SET_COMPLETED, paid))
            && (!seasons.IsGrandPrizeReady || TryClaim(null, CollectionEventTypes.GRAND_PRIZE_CLAIMED, paid));
    }

    static bool TryClaim(CollectionSetData? set, CollectionEventTypes claimed, List<ItemReward>? paid)
    {
        // A reward that can never be paid must not keep the player in the old season.
        if (!CollectionClaimPersistence.HasPayableRewards(set))
            return true;

        if (!CollectionClaimPersistence.TryClaim(CollectionClaimPersistence.CurrentCycleId, set, out var claim)
            || !CollectionClaimPersistence.Complete(claim))
            return false;

        paid?.AddRange(CollectionClaimPersistence.RewardsOf(claim));
        CollectionAnalyticsController.SendRewardCollected(claim);
        claimed.Raise();
        return true;
    }
}
