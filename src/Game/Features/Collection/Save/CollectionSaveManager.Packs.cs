using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.CloudSave;

namespace Quenmarsh.Collection;

/// <summary>Commits each pack once per delivery id. If the disk fails, these methods throw an <see cref="IOException"/>.</summary>
partial class CollectionSaveManager
{
    /// <summary>A pack that is in the album but not on the disk yet. It counts as undelivered until a retry succeeds.</summary>
    string? unconfirmedPackDeliveryId;

    public bool HasPackDelivery(string? deliveryId) =>
        !string.IsNullOrEmpty(deliveryId) && deliveryId != unconfirmedPackDeliveryId
        && (CurrentData.persistedPackDeliveryIds.Contains(deliveryId) || CurrentData.processedRacePackDeliveryIds.Contains(deliveryId));

    public bool HasProcessedRacePackDelivery(string? deliveryId) => HasPackDelivery(deliveryId);

    public void RetryPendingPackDelivery()
    {
        if (unconfirmedPackDeliveryId is null)
            return;

        SaveOrThrow();
        unconfirmedPackDeliveryId = null;
        CloudBackupRuntime.RequestLiveOpsBackup();
    }

    /// <summary>
    /// Returns false if the pack was delivered before. What is new is decided here, not by the results. Cards that the disk refuses are taken
    /// back, so that the pack opens in front of the player later.
    /// </summary>
    public bool CommitPackDelivery(string deliveryId, IReadOnlyList<CardDropResult>? results)
    {
        if (string.IsNullOrEmpty(deliveryId) || results is not { Count: > 0 })
            throw new ArgumentException("A pack delivery needs an identity and cards.");

        RetryPendingPackDelivery();
        if (HasPackDelivery(deliveryId))
            return false;

        var starsBefore = CurrentData.starBalance;
        var copy = BuiltInSetups.Clone(CurrentData);
        foreach (var card in results.Select(static result => result.CardInfo))
        {
            if (!copy.TryOwn(card))
                copy.AddDuplicate(card.StarValue);
        }

        copy.CountPack(hasNewCard: copy.ownedCardIDs.Count > CurrentData.ownedCardIDs.Count);
        copy.persistedPackDeliveryIds.Add(deliveryId);
        var before = CurrentData;
        stored.Value = copy;
        try
        {
            Confirm(deliveryId, starsBefore);
        }
        catch (IOException)
        {
            (stored.Value, unconfirmedPackDeliveryId) = (before, null);
            Preferences.SetText(SAVE_KEY, Json.Write(before));
            throw;
        }

        return true;
    }

    public bool TryApplyRacePackDelivery(string deliveryId, IReadOnlyList<CardDropResult>? results)
    {
        RetryPendingPackDelivery();
        var starsBefore = CurrentData.starBalance;
        if (HasPackDelivery(deliveryId) || !CurrentData.TryApplyRacePackDelivery(deliveryId, results))
            return false;

        Confirm(deliveryId, starsBefore);
        return true;
    }

    /// <summary>Joins the account's album of another device. Returns false if that has nothing new.</summary>
    public bool TakeOver(CollectionSaveData other)
    {
        RetryPendingPackDelivery();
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
        RetryPendingPackDelivery();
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

    void Confirm(string deliveryId, int starsBefore)
    {
        unconfirmedPackDeliveryId = deliveryId;
        RetryPendingPackDelivery();
        RefreshPublisherBalance();
        ReportStarGain(CurrentData.starBalance - starsBefore);
    }
}
