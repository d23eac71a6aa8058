/*
 * Checks a race section: its receipts, its old rewards under review, and its stored reward
 * transactions against both. ValidateRaces is the entry and leaves a section without race claims
 * alone. It rejects duplicate and malformed receipts first, because the later lookups read the
 * entries without null checks and take the first match. A transaction then goes through
 * ValidatePackReceipts for its card packs and through ValidateLine for its reward lines.
 */
using Races.RaceCommon.Scripts.Core;
using Races.RaceEngineModule.Scripts.Data;
using static Quenmarsh.Vellacor.Endless.CloudSave.SnapshotRules;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

public static partial class EventSnapshotValidation
{
    const string TransactionSuffix = "_PendingRewardTx";

    /// <summary>Makes sure that every card pack a race owes is still waiting, or known to the collection.</summary>
    /// <param name="collection">The card collection of the same snapshot.</param>
    public static void ValidatePackReceipts(RewardTransaction transaction, EventOwnerSnapshot owner, SnapshotSection collection)
    {
        // No expected packs, whether null or an empty set, means that there is nothing to prove.
        if (!transaction.packManifestInitialized || EventPayloads.ExpectedPacks(transaction) is not { Count: > 0 } expected)
            return;

        var companion = CollectionSnapshotJson.Read<CollectionSnapshot>(collection.PayloadJson);
        // The collection must come from the same user and the same generation, or receipts of
        // another capture could vouch for these packs. Null data is allowed and counts as no
        // receipts.
        Require(
            companion.Version == 1 && companion.OwnerUserId == owner.OwnerUserId && companion.GenerationId == owner.GenerationId
                && companion.Data is null or { persistedPackDeliveryIds: not null },
            "Invalid race pack receipt companion.");
        var persisted = companion.Data?.persistedPackDeliveryIds ?? [];
        EventPayloads.Unique(persisted);
        HashSet<string> retained = [.. transaction.pendingPackDeliveryIds, .. persisted];

        var key = transaction.raceId + PendingCollectionPackStoreData.KeySuffix;
        if (Present(owner, key) is { } value)
        {
            var store = EventSnapshotJson.Read<PendingCollectionPackStoreData>(value.Text);
            store.Validate(key);
            // The queue is stored per race, so entries of the race's other transactions are
            // skipped.
            foreach (var entry in store.entries.Where(entry => entry.transactionId == transaction.transactionId))
            {
                Require(entry.runId == transaction.runId, "Deferred race pack run differs from its reward.");
                // Ids and item names are paired by position. An id that is queued with another
                // item than the reward froze fails.
                Require(
                    entry.packDeliveryIds.Zip(entry.itemNames).All(pack => expected.TryGetValue(pack.First, out var item) && item == pack.Second),
                    "Deferred race pack differs from its frozen reward.");
                retained.UnionWith(entry.packDeliveryIds);
            }
        }

        // This is a subset test: if packs a and b are owed and a alone is pending, persisted or
        // queued, it fails. Further ids in the retained set do no harm.
        Require(expected.Keys.All(retained.Contains), "Removed race pack has no durable Collection receipt or queue.");
    }

    /// <summary>
    /// Relies on ValidateLaterClaims, which turns a missing list of old rewards into an empty one
    /// for the race owner.
    /// </summary>
    static void ValidateRaces(EventOwnerSnapshot owner, SnapshotSection collection)
    {
        if (owner.RaceClaims is not { } claims)
            return;

        EventPayloads.Unique(owner.LegacyRaceRewards!.Select(static review => review is null ? null : $"{review.RaceId}:{review.TransactionId}"));
        owner.LegacyRaceRewards!.ForEach(LegacyRaceRewardReview.Validate);
        Require(claims.TrueForAll(IsReceipt), "Invalid race root receipt.");
        EventPayloads.Unique(claims.Select(HeartUtcState.RaceId));

        foreach (var value in owner.Values!.Where(IsTransaction))
        {
            var transaction = EventSnapshotJson.Read<RewardTransaction>(value.Text);
            Require(value.Key == transaction.raceId + TransactionSuffix, "Race transaction owner mismatch.");
            // For version 0 the check ends with the key; neither packs nor lines need proof.
            if (transaction.persistenceVersion == 0)
                continue;

            ValidatePackReceipts(transaction, owner, collection);
            for (var index = 0; index < transaction.rewards.Count; index++)
                ValidateLine(transaction, index, owner);
        }
    }

    static bool IsTransaction(EventStorageValue value) =>
        value.State == SnapshotSectionState.Present && value.Key!.EndsWith(TransactionSuffix, StringComparison.Ordinal);

    /// <summary>
    /// A null record fails the first pattern, so the conditions after it can read the members.
    /// </summary>
    static bool IsReceipt(RaceRewardRecord? record) =>
        record is { RewardIndex: >= 0, Count: >= 0, HeartAmountTarget: >= 0 }
        && !string.IsNullOrWhiteSpace(record.RaceId) && !string.IsNullOrWhiteSpace(record.TransactionId)
        && ClaimRules.IsTime(record.HeartEndTicks) && RewardDataExtensions.TryGetRewardType(record.RewardType, out _);

    static void ValidateLine(RewardTransaction transaction, int index, EventOwnerSnapshot owner)
    {
        var line = transaction.rewards[index];
        // The receipt's index is the line's position in the transaction. Having no receipt is fine
        // here; the last check decides whether one was needed.
        var record = owner.RaceClaims!.Find(record =>
            record.RaceId == transaction.raceId && record.TransactionId == transaction.transactionId && record.RewardIndex == index);
        Require(record is null || IsSame(line, record.RewardType, record.Count), "Race frozen reward mismatch.");

        var review = owner.LegacyRaceRewards!.Find(review => review.RaceId == transaction.raceId && review.TransactionId == transaction.transactionId);
        // A line under review must equal the line in the review's frozen source, and then needs no
        // root receipt.
        if (review?.RewardIndexes.Contains(index) == true)
        {
            var source = Json.Read<RewardTransaction>(review.SourceJson)!.rewards[index];
            Require(IsSame(line, source.raceRewardType, source.count), "Retained legacy reward differs from its pending transaction.");
            return;
        }

        // Some reward names stand for nothing that could be paid.
        var isDelivered = transaction.inventoryRewardsDelivered || transaction.committedRewardIndexes.Contains(index) || transaction.deliveredRewardIndexes.Contains(index);
        // A delivered, payable line with count 3 needs an applied receipt; with count 0 it needs
        // none. Packs are left out because ValidatePackReceipts proves them.
        var needsRecord = isDelivered && line.count > 0 && RewardDataExtensions.IsPayable(line.raceRewardType) && !RewardDataExtensions.IsPack(line.raceRewardType);
        Require(!needsRecord || record is { Applied: true }, "Race delivery marker has no applied root proof.");
    }

    static bool IsSame(RewardData line, string? type, int count) =>
        line.count == count && string.Equals(line.raceRewardType, type, StringComparison.OrdinalIgnoreCase);
}
