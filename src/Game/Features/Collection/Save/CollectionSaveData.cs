using Quenmarsh.Vellacor.Endless.Timer;

namespace Quenmarsh.Collection;

/// <summary>The player's album. Cloud backups rely on exactly these fields.</summary>
public sealed class CollectionSaveData
{
    public const int NoSeason = -1;

    const int UnknownLengthDays = 59;

    /// <summary>In the year 9000.</summary>
    const long LatestUnixSeconds = 221_845_392_000;

    /// <summary>Every pack whose cards were committed; kept across seasons.</summary>
    public List<string> persistedPackDeliveryIds = [];

    public int activeSeasonID = NoSeason;

    /// <summary>The start of the season's calendar cycle; 0 when not set.</summary>
    public long activeCycleStartUnix;

    /// <summary>The end of that cycle; 0 when not set.</summary>
    public long activeCycleEndUnix;

    /// <summary>0 in the base season, 1 in the loop season.</summary>
    public int currentLoopIndex;

    public List<int> ownedCardIDs = [];

    /// <summary>The receipts of race packs; kept across seasons.</summary>
    public List<string> processedRacePackDeliveryIds = [];

    public List<int> unseenCardIDs = [];

    /// <summary>The sets whose special coin the player has seen.</summary>
    public List<int> seenSpecialVudoIDs = [];

    public int starBalance;
    public List<int> claimedSetRewardIDs = [];
    public int packsOpenedWithoutNewCard;

    /// <summary>The loop season's grand prize was claimed. The base season's starts the loop instead.</summary>
    public bool grandPrizeClaimed;

    /// <summary>The player has entered the season, which pins it.</summary>
    public bool IsOfferShown;

    public bool IsTutorialShown;
    public int totalDuplicateCardsInCurrentCycle;

    /// <summary>Counts the player's seasons and loops, from 1.</summary>
    public int userHistoricalCollectionID;

    /// <summary>The player takes part in the season. The loop season is theirs before they have seen its offer.</summary>
    internal bool IsInSeason => IsOfferShown || currentLoopIndex > 0;

    /// <summary>The player has entered a season at some time.</summary>
    internal bool HasEverEntered => IsInSeason || userHistoricalCollectionID > 1;

    /// <summary>The season's time. An album from before its end was recorded counts as almost two months long.</summary>
    internal EventRun Run
    {
        get
        {
            var start = TimeOf(activeCycleStartUnix);
            return new(start, activeCycleEndUnix > activeCycleStartUnix ? TimeOf(activeCycleEndUnix) : start.AddDays(UnknownLengthDays));
        }
    }

    /// <summary>Adds a race pack as it was drawn. Returns false, changing nothing, for an empty, incomplete or known pack.</summary>
    public bool TryApplyRacePackDelivery(string? deliveryId, IReadOnlyList<CardDropResult>? results)
    {
        if (string.IsNullOrEmpty(deliveryId) || results is not { Count: > 0 } || results.Any(static result => result?.CardInfo is null)
            || processedRacePackDeliveryIds.Contains(deliveryId))
            return false;

        var hasNewCard = false;
        foreach (var result in results)
        {
            if (result.IsNew)
                hasNewCard |= TryOwn(result.CardInfo);
            else
                AddDuplicate(result.EarnedStars);
        }

        CountPack(hasNewCard);
        processedRacePackDeliveryIds.Add(deliveryId);
        return true;
    }

    /// <summary>
    /// Adds the same player's album of another device: what was opened or claimed there is so here, too. Of duplicates, the higher number of
    /// stars counts. An album of another season adds only its receipts.
    /// </summary>
    public void Join(CollectionSaveData other)
    {
        persistedPackDeliveryIds = [.. persistedPackDeliveryIds.Union(other.persistedPackDeliveryIds)];
        processedRacePackDeliveryIds = [.. processedRacePackDeliveryIds.Union(other.processedRacePackDeliveryIds)];
        if (other.activeSeasonID == NoSeason || other.activeSeasonID != activeSeasonID || other.currentLoopIndex != currentLoopIndex
            || IsLaterThan(other) || other.IsLaterThan(this))
            return;

        unseenCardIDs = [.. unseenCardIDs.Union(other.unseenCardIDs.Except(ownedCardIDs))];
        ownedCardIDs = [.. ownedCardIDs.Union(other.ownedCardIDs)];
        seenSpecialVudoIDs = [.. seenSpecialVudoIDs.Union(other.seenSpecialVudoIDs)];
        claimedSetRewardIDs = [.. claimedSetRewardIDs.Union(other.claimedSetRewardIDs)];
        grandPrizeClaimed |= other.grandPrizeClaimed;
        (IsOfferShown, IsTutorialShown) = (IsOfferShown || other.IsOfferShown, IsTutorialShown || other.IsTutorialShown);
        starBalance = Math.Max(starBalance, other.starBalance);
        totalDuplicateCardsInCurrentCycle = Math.Max(totalDuplicateCardsInCurrentCycle, other.totalDuplicateCardsInCurrentCycle);
    }

    /// <summary>The season began after the other one's, and not only in another time zone.</summary>
    internal bool IsLaterThan(CollectionSaveData other) => activeCycleStartUnix - other.activeCycleStartUnix > StoredTime.WidestZoneChange.TotalSeconds;

    /// <summary>Checks a loaded record. The lists of delivery ids may be null in older ones, and are supplied.</summary>
    internal bool TryAcceptLoaded()
    {
        persistedPackDeliveryIds ??= [];
        processedRacePackDeliveryIds ??= [];
        return this is { ownedCardIDs: not null, unseenCardIDs: not null, seenSpecialVudoIDs: not null, claimedSetRewardIDs: not null }
            and { starBalance: >= 0, currentLoopIndex: >= 0, packsOpenedWithoutNewCard: >= 0, userHistoricalCollectionID: >= 0 };
    }

    /// <summary>Returns false if the card is owned already.</summary>
    internal bool TryOwn(CollectionCardInfo card)
    {
        if (ownedCardIDs.Contains(card.id))
            return false;

        ownedCardIDs.Add(card.id);
        if (!unseenCardIDs.Contains(card.id))
            unseenCardIDs.Add(card.id);

        return true;
    }

    internal void AddDuplicate(int stars)
    {
        starBalance += stars;
        totalDuplicateCardsInCurrentCycle++;
    }

    /// <summary>A damaged time counts as the nearest possible one.</summary>
    static DateTime TimeOf(long unixSeconds) => DateTime.UnixEpoch.AddSeconds(Math.Clamp(unixSeconds, 0, LatestUnixSeconds));

    internal void CountPack(bool hasNewCard) => packsOpenedWithoutNewCard = hasNewCard ? 0 : packsOpenedWithoutNewCard + 1;
}
