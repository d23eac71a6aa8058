using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.CloudSave;

namespace Quenmarsh.Collection;

/// <summary>Commits each pack once per delivery id. If the disk fails, these methods throw an <see cref="IOException"/>.</summary>
partial class CollectionSaveManager
{
    public bool HasPackDelivery(string? deliveryId) =>
        !string.IsNullOrEmpty(deliveryId)
        && (CurrentData.persistedPackDeliveryIds.Contains(deliveryId) || CurrentData.processedRacePackDeliveryIds.Contains(deliveryId));

    public bool HasProcessedRacePackDelivery(string? deliveryId) => HasPackDelivery(deliveryId);

    /// <summary>Returns false if the pack was delivered before. What is new is decided here, not by the results.</summary>
    public bool CommitPackDelivery(string deliveryId, IReadOnlyList<CardDropResult>? results)
    {
        if (string.IsNullOrEmpty(deliveryId) || results is not { Count: > 0 })
            throw new ArgumentException("A pack delivery needs an identity and cards.");

        return TryCommit(deliveryId, album =>
        {
            var owned = album.ownedCardIDs.Count;
            foreach (var card in results.Select(static result => result.CardInfo))
            {
                if (!album.TryOwn(card))
                    album.AddDuplicate(card.StarValue);
            }

            album.CountPack(hasNewCard: album.ownedCardIDs.Count > owned);
            album.persistedPackDeliveryIds.Add(deliveryId);
            return true;
        });
    }

    public bool TryApplyRacePackDelivery(string deliveryId, IReadOnlyList<CardDropResult>? results) =>
        TryCommit(deliveryId, album => album.TryApplyRacePackDelivery(deliveryId, results));

    /// <summary>Joins the account's album of another device. Returns false if that has nothing new.</summary>
    public bool TakeOver(CollectionSaveData other)
    {
        var copy = BuiltInSetups.Clone(CurrentData);
        copy.Join(other);
        if (Json.Write(copy) == Json.Write(CurrentData))
            return false;

        stored.Value = copy;
        SaveOrThrow();
        RefreshPublisherBalance();
        return true;
    }

    public void RemoveRacePackDeliveryReceipt(string deliveryId)
    {
        if (CurrentData.processedRacePackDeliveryIds.Remove(deliveryId))
            SaveOrThrow();
    }

    /// <summary>Forgets the oldest ids that nothing refers to any more.</summary>
    public void ForgetPackDeliveries(int kept, Predicate<string> isNeeded)
    {
        var dropped = 0;
        foreach (var ids in new[] { CurrentData.persistedPackDeliveryIds, CurrentData.processedRacePackDeliveryIds })
        {
            if (ids.Count > kept)
                dropped += ids.RemoveAll(ids.SkipLast(kept).Where(id => !isNeeded(id)).ToHashSet().Contains);
        }

        if (dropped > 0)
            SaveData();
    }

    /// <summary>Cards that the disk refuses are taken back, so that the pack opens in front of the player later.</summary>
    /// <param name="add">Adds the cards to a copy of the album. False if it refuses them.</param>
    bool TryCommit(string deliveryId, Func<CollectionSaveData, bool> add)
    {
        var (before, after) = (CurrentData, BuiltInSetups.Clone(CurrentData));
        if (HasPackDelivery(deliveryId) || !add(after))
            return false;

        stored.Value = after;
        try
        {
            SaveOrThrow();
        }
        catch (IOException)
        {
            stored.Value = before;
            Preferences.SetText(SAVE_KEY, Json.Write(before));
            throw;
        }

        CloudBackupRuntime.RequestPackBackup();
        RefreshPublisherBalance();
        ReportStarGain(after.starBalance - before.starBalance);
        return true;
    }
}
