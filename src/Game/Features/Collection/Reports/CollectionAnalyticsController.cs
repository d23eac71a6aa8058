/*
 * Builds the collection's analytics event, logs it and hands it to the event manager. Send takes
 * its figures from the running season and the current album, while SendRewardCollected takes them
 * from a claim; both end in SendCollectionEvent. AddFixedFields is separate: it adds album totals
 * to event data that its caller supplies.
 */
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Collection;

/// <summary>Sends the collection's analytics event.</summary>
public static class CollectionAnalyticsController
{
    /// <summary>
    /// ToString puts these names into the event as its Type, so renaming a member changes the
    /// reported value.
    /// </summary>
    public enum CollectionEventStatus { None, Start, Complete, End, CardPackReceived, SetComplete, BonusChestCheckpoint, RewardCollected }

    /// <summary>A season's id, by name.</summary>
    public enum CollectionTheme { None, Adventure, Summer, Nature, Space, Season5, Season6 }

    /// <summary>Sends the event with the figures of the running season.</summary>
    public static void Send(CollectionEventStatus status, string subType = "", string packSource = "")
    {
        // Without a running season or a save there are no figures, so nothing is sent.
        if (CollectionManager.Instance?.ActiveSeason is not { } season || CollectionSaveManager.Instance?.CurrentData is not { } data)
            return;

        // The loop index counts from 0 and the reported cycle from 1: the base season gives 1, the
        // loop season 2. A season id without a named theme is reported as its number.
        SendCollectionEvent(
            status, subType, packSource, data.totalDuplicateCardsInCurrentCycle, data.userHistoricalCollectionID,
            (CollectionTheme)season.seasonID, data.currentLoopIndex + 1);
    }

    /// <summary>Uses the figures that the claim captured, because a grand prize resets the album.</summary>
    public static void SendRewardCollected(CollectionClaim claim) => SendCollectionEvent(
        CollectionEventStatus.RewardCollected, claim.SetId == CollectionClaim.GrandPrize ? "GrandPrize" : $"Set{claim.SetNumber}", "",
        claim.DuplicateCards, claim.HistoricalCollectionId, (CollectionTheme)claim.ThemeId, claim.LoopIndex + 1);

    /// <summary>What every other event carries.</summary>
    public static void AddFixedFields(EventData data)
    {
        if (CollectionSaveManager.Instance?.CurrentData is not { } collection)
            return;

        // TryAdd keeps a value that the event already carries under the same key.
        data.TryAdd("CollectionCollectedCards", collection.ownedCardIDs.Count);
        data.TryAdd("CollectionCompletedSets", collection.claimedSetRewardIDs.Count);
        data.TryAdd("CollectionBonusStar", collection.starBalance);
    }

    public static void SendCollectionEvent(
        CollectionEventStatus status, string subType, string packSource, int totalDuplicateCards, int collectionId, CollectionTheme theme, int cycle)
    {
        var parameters = new EventData
        {
            ["Type"] = status.ToString(),
            ["Subtype"] = subType,
            ["PackSource"] = packSource,
            ["TotalDuplicateCards"] = totalDuplicateCards,
            ["CollectionID"] = collectionId,
            ["CollectionTheme"] = theme.ToString(),
            ["CollectionCycle"] = cycle,
        };
        CustomLogger.Log($"COLLECTION\n{string.Join('\n', parameters.Select(static pair => $"{pair.Key}: {pair.Value}"))}", CustomLogger.Color.Cyan);
        // Without an event manager the event is only logged.
        EventManager.Instance?.SendWithFixedEvents("Collection_ES", parameters);
    }
}
