using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.CloudSave;
using Races.RaceCommon.Scripts.Core;
using Races.RaceEngineModule.Scripts.Data;

namespace Races.LegacyRace.Runtime;

/// <summary>Keeps the frozen reward of the last finished car race until it is paid. Each payment is written down, so that none is repeated.</summary>
public sealed class LegacyRaceClaimPersistence(LiveOpsCollectionPackQueue packs)
{
    public const string Owner = "legacy_race";

    /// <summary>The preference that holds the transaction.</summary>
    public const string Key = Owner + "_" + RaceRepository.PendingRewardKey;

    const int MaxRank = 5;

    readonly RaceRepository repository = new(Owner + "_");

    /// <summary>The stored transaction, paid or not. A damaged one is set aside, as it would block every later claim.</summary>
    public RewardTransaction? Read()
    {
        if (repository.GetString(RaceRepository.PendingRewardKey) is not (not "" and var text))
            return null;

        try
        {
            var stored = EventSnapshotJson.Read<RewardTransaction>(text);
            EventPayloads.ValidateTransaction(stored);
            if (stored is { raceId: Owner, persistenceVersion: 1, playerRank: >= 1 and <= MaxRank })
                return stored;
        }
        catch (InvalidDataException)
        {
            // Handled like one of another owner.
        }

        repository.SetAside(RaceRepository.PendingRewardKey);
        return null;
    }

    /// <summary>Freezes a reward. One that is stored and not paid yet, or belongs to the same race, stays.</summary>
    /// <exception cref="IOException">The disk refused it.</exception>
    public RewardTransaction Prepare(string id, int rank, List<RewardData> rewards)
    {
        if (Read() is { } stored && (!stored.isConsumed || stored.transactionId == id))
            return stored;

        var frozen = new RewardTransaction
        {
            transactionId = id,
            persistenceVersion = 1,
            raceId = Owner,
            runId = id,
            playerRank = rank,
            rewards = rewards,
            packManifestInitialized = true,
            shouldDispatchClaimedTelemetry = true,
            terminalCycleId = "",
            timestampUtcTicks = Time.UtcNow.Ticks,
        };
        foreach (var (deliveryId, item) in EventPayloads.ExpectedPacks(frozen))
        {
            frozen.pendingPackDeliveryIds.Add(deliveryId);
            frozen.pendingPackItemNames.Add(item);
        }

        Persist(frozen);
        return frozen;
    }

    /// <summary>Pays what is still owed. Returns true if nothing is; calling again is safe.</summary>
    /// <exception cref="IOException">The disk refused a record.</exception>
    public bool TryDeliver(RewardTransaction claim)
    {
        if (claim.isConsumed)
            return true;

        if (!SaveLoadController.IsGameDataReady || !RaceRewardPersistence.TryDeliver(claim))
            return false;

        claim.committedRewardIndexes = [.. Enumerable.Range(0, claim.rewards.Count)];
        claim.deliveredRewardIndexes = [.. claim.committedRewardIndexes];
        Persist(claim);

        var items = claim.pendingPackItemNames.ConvertAll(Enum.Parse<ItemName>);
        if (!packs.Enqueue(claim.runId!, claim.transactionId!, items, claim.pendingPackDeliveryIds))
            return false;

        (claim.pendingPackItemNames, claim.pendingPackDeliveryIds) = ([], []);
        (claim.inventoryRewardsDelivered, claim.isConsumed) = (true, true);
        Persist(claim);
        return true;
    }

    /// <summary>A failed write puts the previous text back.</summary>
    void Persist(RewardTransaction claim)
    {
        EventPayloads.ValidateTransaction(claim);
        var previous = repository.GetString(RaceRepository.PendingRewardKey);
        repository.SetString(RaceRepository.PendingRewardKey, EventSnapshotJson.Serialize(claim));
        if (repository.Save())
            return;

        if (previous == "")
            repository.DeleteKey(RaceRepository.PendingRewardKey);
        else
            repository.SetString(RaceRepository.PendingRewardKey, previous);

        throw new IOException("The reward of the car race could not be saved.");
    }
}
