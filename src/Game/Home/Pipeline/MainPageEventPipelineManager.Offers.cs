namespace Quenmarsh.Vellacor.Endless;

/// <summary>Limits how many live-op offers may wait at once.</summary>
partial class MainPageEventPipelineManager
{
    const int MaxLiveOpsOffers = 2;

    /// <summary>In order of preference.</summary>
    static readonly string[] liveOpsOfferIDs =
    [
        "LavaQuestOffer", "LavaQuestCountdownOverOffer", "DrillOfferOffer", "DrillOfferLastChance", "DrillOfferLevelCompleteClaim",
        "RollingOfferPanel", "ComboRushOffer", "WinstreakRewardPanel", "HatRushOffer", "ShowNewRaceStartPopup",
        "ShowNewRaceMainPopup", "CollectionOffer",
    ];

    /// <summary>
    /// Returns whether to accept the action. Offers that it outranks are dropped, except the one being presented. Events that begin go first.
    /// </summary>
    bool CheckAddLiveOpsOffer(MainPageEventPipelineAction action)
    {
        if (!liveOpsOfferIDs.Contains(action.ActionID))
            return true;

        var presented = syncsStarted ? CurrentAsyncAction : null;
        var offers = asyncActionQueue.Append(action).Where(static offer => liveOpsOfferIDs.Contains(offer.ActionID)).ToList();
        if (offers.Count <= MaxLiveOpsOffers)
            return true;

        var surplus = offers.OrderByDescending(offer => offer == presented)
            .ThenBy(RankIntroductions(HomeTurn.DueIntroductions))
            .ThenByDescending(static offer => offer.IsSessionStartOffer)
            .ThenBy(static offer => Array.IndexOf(liveOpsOfferIDs, offer.ActionID))
            .Skip(MaxLiveOpsOffers)
            .ToList();
        foreach (var offer in surplus)
        {
            Rhythm.Postpone(offer);
            LogNotShown(offer.ActionID, "other events' offers go first");
            if (offer == action)
                return false;

            asyncActionQueue.Remove(offer);
        }

        return true;
    }
}
