/*
 * Checks the race records among the event values: reward claims and stored runs.
 * ValidateTransaction tests a claim's own fields first and then, by its persistence version, its
 * waiting packs; for version 1 ValidatePacks compares them with the manifest that ExpectedPacks
 * derives from the rewards. ValidateRace goes from the run to its racers, its pending result and
 * its frozen configuration. The nested JSON of racers and configuration is rewritten on the race
 * object itself, so the race has to be serialized after the check to keep the strict form.
 */
using System.Globalization;
using Races.RaceCommon.Scripts.Core;
using Races.RaceEngineModule.Scripts.Core;
using Races.RaceEngineModule.Scripts.Data;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

public static partial class EventPayloads
{
    /// <summary>
    /// Limit for all packs of one claim together, not for one reward. It bounds how many entries a
    /// stored count can make ExpectedPacks create.
    /// </summary>
    const int MaxPacks = 16_384;
    const string PackPrefix = "PACK_";

    /// <summary>Refuses a race claim whose rewards, receipts and waiting packs don't fit together.</summary>
    public static void ValidateTransaction(RewardTransaction transaction)
    {
        // The pattern refuses null lists, so the calls below can use them directly. The two pack
        // lists are parallel: version 1 needs one delivery id for each name. ValidatePacks relies
        // on that, because Zip stops silently at the shorter list.
        Require(
            transaction is
            {
                persistenceVersion: 0 or 1, rewards: not null, stageIndex: >= 0, playerRank: >= 0, timestampUtcTicks: > 0,
                pendingPackItemNames: not null, pendingPackDeliveryIds: not null,
            }
            && !string.IsNullOrWhiteSpace(transaction.transactionId)
            && !string.IsNullOrWhiteSpace(transaction.raceId)
            && ClaimRules.IsTime(transaction.timestampUtcTicks)
            && (transaction.persistenceVersion == 0 || transaction.pendingPackItemNames.Count == transaction.pendingPackDeliveryIds.Count),
            "Invalid or ambiguous race reward transaction.");

        // Unique also refuses a null list, which lets the index check below join both lists.
        Unique(transaction.committedRewardIndexes);
        Unique(transaction.deliveredRewardIndexes);
        Unique(transaction.pendingPackDeliveryIds);
        // Indexes point into the rewards: with three rewards, 0 to 2 pass and 3 is refused. The
        // same index may be in both lists.
        Require(
            transaction.committedRewardIndexes.Concat(transaction.deliveredRewardIndexes).All(index => index >= 0 && index < transaction.rewards.Count),
            "Invalid reward index.");
        transaction.rewards.ForEach(ValidateReward);

        // Version 1 can match each waiting pack to a reward by its delivery id. Version 0 has no
        // ids, so its id list must be empty and only the form of the names is checked.
        if (transaction.persistenceVersion == 1)
            ValidatePacks(transaction);
        else
            Require(
                transaction.pendingPackDeliveryIds is [] && transaction.pendingPackItemNames.TrueForAll(PendingCollectionPackEntry.IsPackName),
                "Invalid legacy race pack obligation.");
    }

    /// <summary>Every card pack that a race claim owes: the item names by delivery id, in the order of the rewards.</summary>
    public static OrderedDictionary<string, string> ExpectedPacks(RewardTransaction transaction)
    {
        OrderedDictionary<string, string> packs = [];
        for (var i = 0; i < transaction.rewards.Count; i++)
        {
            var reward = transaction.rewards[i];
            // A pack is recognised by the name of its enum member, so a new pack type is counted
            // only if its name starts with the prefix.
            if (!RewardDataExtensions.TryGetRewardType(reward.raceRewardType, out var type)
                || !type.ToString().StartsWith(PackPrefix, StringComparison.Ordinal))
                continue;

            // Written as a subtraction so that a huge count can't overflow a sum. With 16,000
            // packs already listed, a reward of 384 passes and one of 385 is refused before any of
            // its copies is added.
            Require(reward.count <= MaxPacks - packs.Count, "Race pack manifest exceeds its supported size.");
            for (var copy = 0; copy < reward.count; copy++)
            {
                // The index is the reward's place among all rewards, not among packs only, so
                // reordering the rewards changes the ids. For race r, transaction t and a reward
                // at index 2 with a count of 2, they are race:r:t:2:0 and race:r:t:2:1.
                // ValidatePacks looks up stored ids by this exact text, so a new format would
                // refuse claims that still wait.
                packs.Add(
                    string.Create(CultureInfo.InvariantCulture, $"race:{transaction.raceId}:{transaction.transactionId}:{i}:{copy}"),
                    type.ToString().ToLowerInvariant());
            }
        }

        return packs;
    }

    public static void ValidateReward(RewardData? reward) =>
        Require(reward is { count: >= 0 } && RewardDataExtensions.TryGetRewardType(reward.raceRewardType, out _), "Invalid frozen race reward.");

    /// <summary>Refuses a run that can't be continued, and rewrites the records inside it in the strict form.</summary>
    /// <param name="key">The preference that the run is stored under.</param>
    public static void ValidateRace(RaceSaveData race, string key)
    {
        // The key must be the one that KeyOf gives for the race's own id, so a run stored under
        // the key of another race is refused.
        Require(
            race is
            {
                schemaVersion: 2 or 3, currentStageIndex: >= 0, totalStagesCompleted: >= 0, savedDurationSeconds: >= 0, savedCooldownSeconds: >= 0,
                participants: not null, stageRecords: not null,
            }
            && RacePersistence.KeyOf(race.raceID ?? "") == key
            && ClaimRules.IsTime(race.endTimeUtcTicks) && ClaimRules.IsTime(race.cooldownEndUtcTicks)
            && ClaimRules.IsTime(race.lastSessionTimeUtcTicks) && ClaimRules.IsTime(race.offlineSettledStageStartTimeUtcTicks),
            "Invalid RaceEngine state.");
        Unique(race.participants.Select(static racer => racer.id));
        Unique(race.stageRecords.Select(static stage => stage.stageIndex));
        Unique(race.dispatchedTelemetryEvents);
        race.participants.ForEach(ValidateParticipant);

        if (race.pendingStageResult is { } result)
        {
            Require(
                result is { stageIndex: >= 0, rank: >= 0, nextStageTarget: >= 0, rewards: not null } && ClaimRules.IsTime(result.resolvedAtUtcTicks),
                "Invalid pending race stage result.");
            result.rewards.ForEach(ValidateReward);
        }

        // Only these two states need a run id, a configuration and exactly one player among the
        // racers; a run in another state may lack them.
        Require(
            race.state is not (RaceEngineState.Active or RaceEngineState.PendingClaim)
            || (!string.IsNullOrWhiteSpace(race.runId) && race.participants.Count(static racer => racer.isPlayer) == 1
                && !string.IsNullOrWhiteSpace(race.savedConfigJson)),
            "Active race identity missing.");
        // A configuration that is present is checked in any state, not just in the two above.
        // CanonicalizeRecord later serializes the race with the text that is set here.
        if (!string.IsNullOrEmpty(race.savedConfigJson))
            race.savedConfigJson = ValidateConfiguration(race, race.savedConfigJson);
    }

    static void ValidatePacks(RewardTransaction transaction)
    {
        var expected = ExpectedPacks(transaction);
        // Nothing of the claim is paid or queued yet. This is the one case in which a manifest
        // that isn't initialized is accepted.
        var isUntouched = transaction is
        {
            pendingPackDeliveryIds: [], inventoryRewardsDelivered: false, committedRewardIndexes: [], deliveredRewardIndexes: [],
        };
        var isSettled = transaction is { inventoryRewardsDelivered: true, pendingPackDeliveryIds: [] };
        // A consumed claim must also be settled: with one pack still waiting it is refused, even
        // if its manifest is initialized.
        Require(
            (transaction.packManifestInitialized || isUntouched) && (!transaction.isConsumed || isSettled),
            "Race pack manifest state is inconsistent.");
        // Only packs that still wait are compared, so an expected pack may be absent from the
        // list. The reverse fails: if reward 2 has a count of 2, the id race:r:t:2:2 is unknown,
        // and a known id with another item name is refused too.
        Require(
            transaction.pendingPackDeliveryIds.Zip(transaction.pendingPackItemNames)
                .All(pack => expected.TryGetValue(pack.First, out var item) && item == pack.Second),
            "Race pack does not match its frozen reward.");
    }

    static void ValidateParticipant(ParticipantData racer)
    {
        Require(racer is { score: >= 0, rank: >= 0 } && !string.IsNullOrWhiteSpace(racer.id), "Invalid race participant.");
        // A racer without recovery data is tested with time 0, so IsTime has to accept 0 or each
        // such racer would be refused.
        Require(
            racer.botOfflineRecovery is null or { startElapsedSeconds: >= 0, durationSeconds: >= 0, scoreDebt: >= 0 }
            && ClaimRules.IsTime(racer.botOfflineRecovery?.stageStartTimeUtcTicks ?? 0),
            "Invalid offline race recovery.");
        if (!string.IsNullOrEmpty(racer.customProfileDataJson))
            racer.customProfileDataJson = EventSnapshotJson.Serialize(EventSnapshotJson.Read<RacerProfile>(racer.customProfileDataJson));
    }

    /// <returns>The configuration in the strict form.</returns>
    static string ValidateConfiguration(RaceSaveData race, string json)
    {
        var rules = EventSnapshotJson.Read<RaceConfiguration>(json);
        // The current stage must lie inside the list: index 2 needs at least three stages. A null
        // list fails as well, because a comparison of null with > is false.
        Require(
            rules is { durationSeconds: >= 0, cooldownSeconds: >= 0 } && rules.raceID == race.raceID && rules.stages?.Count > race.currentStageIndex,
            "Incompatible frozen race configuration.");

        foreach (var stage in rules.stages)
        {
            Require(
                stage is { targetGoal: >= 0, opponentCount: >= 0, stageDurationSeconds: >= 0, advancingRankCount: >= 0, rewards: not null },
                "Invalid frozen race stage.");
            foreach (var rank in stage.rewards)
            {
                Require(rank is { rank: >= 0, rewards: not null }, "Invalid race rank rewards.");
                rank.rewards.ForEach(ValidateReward);
            }
        }

        return EventSnapshotJson.SerializePayload(rules, json);
    }
}
