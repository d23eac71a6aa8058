/*
 * Decides whether an album, its claims and the rolling offer can stand together, both at capture
 * and at import. Validate checks the owner and generation first, then the offer, the album and
 * finally each claim against the album. That order matters, because the claim checks use the
 * album's lists without testing them for null. The helpers either return a bool that the caller
 * passes to Require or call Require themselves, so the first contradiction ends the validation.
 */
using System.Globalization;
using Quenmarsh.Collection;
using static Quenmarsh.Vellacor.Endless.CloudSave.SnapshotRules;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>Checks an album, its claims and the rolling offer against each other and against the cards of the release.</summary>
public static class CollectionSnapshotValidation
{
    const int MaxIdLength = 1024;
    /// <summary>
    /// Bounds the packs of one claim as well as the pack number in a rolling id, whose highest
    /// value is therefore 16383.
    /// </summary>
    const int MaxPacks = 16_384;

    /// <summary>The first second of the year 10000.</summary>
    const long EndOfTimeUnix = 253_402_300_800;

    public static void Validate(
        CollectionSnapshot collection, RollingSnapshot rolling, CollectionSnapshotCatalog? catalog, string uid, string generation)
    {
        Require(
            catalog is not null && collection is { Version: 1, Claims: not null } && rolling is { Version: 1, Player: not null }
                && collection.OwnerUserId == uid && rolling.OwnerUserId == uid && collection.GenerationId == generation && rolling.GenerationId == generation,
            "Collection snapshot metadata is invalid.");
        ValidateRolling(rolling.Player);
        // A device without an album is valid only if nothing is still owed to it. ValidateRolling
        // has already refused a null list of packs.
        if (collection.Data is not { } album)
        {
            Require(collection.Claims.Count == 0 && rolling.Player.RollingOfferPendingPacks!.Count == 0, "Collection store is missing while deliveries remain.");
            return;
        }

        ValidateData(album, catalog);
        HashSet<string> ids = [];
        foreach (var claim in collection.Claims)
        {
            // Comes first because the identity check splits CycleId and reads the claim's lists
            // without null tests.
            CollectionClaimPersistence.Validate(claim);
            Require(HasKnownIdentity(claim, catalog) && ids.Add(claim.DeliveryId), "Unsupported Collection claim identity or catalog.");
            ValidatePacks(claim, album);
            // The album records set rewards and the grand prize for its present cycle only, so
            // claims from other cycles have nothing here to be compared with.
            if (claim.CycleId == CollectionClaimPersistence.CycleId(album))
                Require(AgreesWith(claim, album), "Collection claim and feature commit disagree.");
        }
    }

    public static void ValidateRolling(PlayerData player)
    {
        Require(
            player is
            {
                RollingOfferCurrentStep: >= 0, RollingOfferEventPeriodIndex: >= -1, RollingOfferLockedPeriodIndex: >= -1,
                RollingOfferLayoutSequenceAnchorPeriodIndex: >= -1, RollingOfferLockedLayoutType: >= -1 and <= 1,
                RollingOfferLockedSegmentType: >= -1 and <= 1, RollingOfferHighSegmentNoPurchaseCycleCount: >= 0,
            },
            "Invalid Rolling progress.");
        Window(player.RollingOfferLockedPeriodStartUtcTicks, player.RollingOfferLockedPeriodEndUtcTicks);
        Window(player.RollingOfferLastShownActivationStartUtcTicks, player.RollingOfferLastShownActivationEndUtcTicks);
        Require(player.RollingOfferPendingPacks is not null, "Missing Rolling obligations.");

        HashSet<string> ids = [];
        foreach (var pack in player.RollingOfferPendingPacks)
        {
            // A null pack reaches ValidId as a null id and has to fail there, since the tests
            // after it use the pack directly.
            Require(
                ValidId(pack?.DeliveryId) && ids.Add(pack!.DeliveryId!) && CollectionPackRewardHelper.IsPack(pack.ItemName),
                "Invalid Rolling pack obligation.");
            ValidateRollingId(pack.DeliveryId!.Split(':'));
        }
    }

    public static void ValidateData(CollectionSaveData data, CollectionSnapshotCatalog catalog)
    {
        var season = data.activeSeasonID;
        Require(
            data is
            {
                activeSeasonID: >= CollectionSaveData.NoSeason, activeCycleStartUnix: >= 0 and < EndOfTimeUnix, currentLoopIndex: 0 or 1,
                activeCycleEndUnix: >= 0 and < EndOfTimeUnix,
                starBalance: >= 0 and <= HighestCount, packsOpenedWithoutNewCard: >= 0 and <= HighestCount,
                totalDuplicateCardsInCurrentCycle: >= 0 and <= HighestCount, userHistoricalCollectionID: >= 0 and <= HighestCount,
            }
                && (season < 0 || catalog.HasSeason(season)),
            "Unsupported Collection progress.");

        Unique(data.persistedPackDeliveryIds, ValidId);
        Unique(data.processedRacePackDeliveryIds, ValidId);
        // Catalog seasons are never negative, so without a season no card or set is known and
        // these lists must be empty.
        Unique(data.ownedCardIDs, card => catalog.HasCard(season, card));
        // Unseen cards must be a subset of the owned ones. The line above has to run first, as it
        // refuses a null list of owned cards.
        Unique(data.unseenCardIDs, data.ownedCardIDs.Contains);
        Unique(data.claimedSetRewardIDs, set => catalog.HasSet(season, set));
        Unique(data.seenSpecialVudoIDs, set => catalog.HasSet(season, set));
        Require(
            season >= 0 || data is { activeCycleStartUnix: 0, currentLoopIndex: 0, starBalance: 0, grandPrizeClaimed: false },
            "Inactive Collection has unexplained progress.");
    }

    /// <summary>
    /// Both ends are zero for no window, or else the end lies after a positive start: 0 and 5 fail,
    /// and so do 5 and 5.
    /// </summary>
    static void Window(long start, long end) =>
        Require((start == 0 && end == 0) || (start > 0 && start < end && ClaimRules.IsTime(end)), "Invalid Rolling period window.");

    static bool ValidId(string? id) => IsIdentifier(id, MaxIdLength);

    /// <summary>
    /// A null list makes the first comparison false and is refused, while an empty list passes. In
    /// 3, 3 the distinct count is 1 against 2, so it fails.
    /// </summary>
    static void Unique<T>(List<T>? values, Func<T, bool> isKnown) =>
        Require(values?.TrueForAll(value => isKnown(value)) == true && values.Distinct().Count() == values.Count, "Missing, duplicate or unknown Collection values.");

    /// <summary>
    /// The parts are "rolling", the period, its start and end, the layout, the segment, the claim and the pack. Of an order that was delivered
    /// late, start and end are the time of payment.
    /// </summary>
    static void ValidateRollingId(string[] parts)
    {
        const string Unknown = "Unknown Rolling delivery identity; no new identity was generated.";

        Require(parts.Length == 8 && parts[0] == "rolling", Unknown);
        Require(int.TryParse(parts[1], NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var period) && period >= -1, Unknown);
        // Text that isn't a plain number becomes -1, which each range in the next check excludes.
        var numbers = Array.ConvertAll(parts[2..], static part => Number(part, out var number) ? number : -1);
        Require(numbers is [>= 0, >= 0, 0 or 1, 0 or 1, >= 0 and <= int.MaxValue, >= 0 and < MaxPacks], Unknown);
        // Writing the numbers back must give the same text. Otherwise 07 and 7, or +5 and 5, would
        // name one delivery by two ids and slip past the duplicate check.
        Require(
            parts[1] == period.ToString(CultureInfo.InvariantCulture)
                && parts[2..].SequenceEqual(numbers.Select(static number => number.ToString(CultureInfo.InvariantCulture))),
            "Noncanonical Rolling delivery identity.");
        // Unlike in Window, start and end may be equal, because an order delivered late uses its
        // time of payment for both. Zero is accepted only for both together.
        Require(numbers[0] <= numbers[1] && numbers[0] > 0 == numbers[1] > 0 && ClaimRules.IsTime(numbers[1]), "Invalid Rolling period window.");
    }

    /// <summary>Digits only.</summary>
    static bool Number(string text, out long number) => long.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out number);

    /// <summary>
    /// Rebuilds the cycle id from the claim's own fields, which proves all four parts at once and
    /// refuses other spellings: a start of 0100 parses as 100 and no longer matches. A set must
    /// list exactly its catalog cards, while the grand prize has neither cards nor a set number.
    /// </summary>
    static bool HasKnownIdentity(CollectionClaim claim, CollectionSnapshotCatalog catalog) =>
        claim.CycleId.Split(':') is [_, var start, _, _]
        && Number(start, out var startUnix) && startUnix < EndOfTimeUnix
        && claim.CycleId == FormattableString.Invariant($"{claim.ThemeId}:{startUnix}:{claim.LoopIndex}:{claim.HistoricalCollectionId}")
        && claim is { HistoricalCollectionId: >= 0, LoopIndex: 0 or 1, DuplicateCards: >= 0 }
        && catalog.HasSeason(claim.ThemeId) && catalog.HasBadge(claim.BadgeId)
        && (claim.SetId == CollectionClaim.GrandPrize
            ? claim is { CardIds.Count: 0, SetNumber: 0 }
            : claim.SetNumber >= 1 && catalog.HasExactCards(claim.ThemeId, claim.SetId, claim.CardIds));

    static void ValidatePacks(CollectionClaim claim, CollectionSaveData album)
    {
        // Expands the pack rewards in order: two of pack A and one of pack B give A, A, B. The
        // order must match claim.Packs, because a pack's position there goes into its delivery id.
        List<ItemName> owed = [];
        foreach (var reward in claim.Rewards)
        {
            Require(reward.amount == reward.scaledAmount, "Collection reward is not frozen.");
            if (!CollectionPackRewardHelper.IsPack(reward.itemName))
                continue;

            // Compares with the room that is left before adding anything, so a huge amount can
            // neither overflow a sum nor fill the memory. With 16000 packs listed, 384 more still
            // fit.
            Require(reward.amount <= MaxPacks - owed.Count, "Collection claim contains too many packs.");
            owed.AddRange(Enumerable.Repeat(reward.itemName, reward.amount));
        }

        Require(owed.SequenceEqual(claim.Packs), "Collection pack obligations disagree with frozen rewards.");
        Require(
            claim.Applied || !claim.Packs.Where((_, i) => album.persistedPackDeliveryIds.Contains(claim.PackDeliveryId(i))).Any(),
            "Delivered Collection pack belongs to an unapplied claim.");
    }

    /// <summary>The album knows of exactly the completed claims of its cycle.</summary>
    static bool AgreesWith(CollectionClaim claim, CollectionSaveData album)
    {
        // If the album has the reward, the claim must be applied; if it hasn't, the claim must not
        // be completed. An applied but uncompleted claim passes either way, which covers an
        // interruption between the steps. The claim's cards must also be owned, a test that the
        // grand prize passes with its empty list.
        var isCommitted = claim.SetId == CollectionClaim.GrandPrize ? album.grandPrizeClaimed : album.claimedSetRewardIDs.Contains(claim.SetId);
        return (isCommitted ? claim.Applied : !claim.Completed) && claim.CardIds.TrueForAll(album.ownedCardIDs.Contains);
    }
}
