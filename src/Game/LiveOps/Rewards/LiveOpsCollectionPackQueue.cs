using Newtonsoft.Json;
using Quenmarsh.Vellacor.Endless.CloudSave;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// Keeps the card packs that a feature has awarded until the home page is free to open them. A pack leaves the store once the
/// collection has recorded its delivery id.
/// </summary>
public sealed class LiveOpsCollectionPackQueue(string owner)
{
    const double CheckSeconds = 0.5;
    const double RetrySeconds = 5;

    readonly string key = owner + PendingCollectionPackStoreData.KeySuffix;
    string? source;
    bool opening;
    double nextCheck;

    /// <summary>Who takes the packs: the scene's card collection, unless set.</summary>
    public IPackReceiver? Receiver { get => field ?? The<IPackReceiver>(); set; }

    static bool IsHomeFree =>
        RewardClaimGuard.CanDeliver && HomeTurn.IsOnMainPage && UIShowController.Instance is not { IsShowingUI: true }
        && !GiftBox.Common.GiveRewardPopup.IsShowing;

    /// <summary>In an installer: creates the owner's queue and lets it open its packs whenever the home page is free.</summary>
    /// <param name="source">Named in the report of an opened pack; the owner if null.</param>
    public static LiveOpsCollectionPackQueue Install(Scene scene, string owner, string? source = null) =>
        scene.Add<Ticker>().Queue = new LiveOpsCollectionPackQueue(owner) { source = source };

    /// <summary>Stores packs; repeating the call adds nothing. Returns false if they couldn't be stored.</summary>
    /// <param name="deliveryIds">One per pack, made with <see cref="ClaimRules.PackDeliveryId"/> from the transaction id.</param>
    public bool Enqueue(string runId, string transactionId, IReadOnlyList<ItemName>? items, IReadOnlyList<string>? deliveryIds)
    {
        if (items is null || items.Count != deliveryIds?.Count)
            return false;

        return items.Count == 0 || (SaveLoadController.IsGameDataReady && Attempt(() =>
        {
            var store = ReadOrSetAside();
            if (store.entries.Find(known => known.transactionId == transactionId) is not { } entry)
                store.entries.Add(entry = new() { raceId = owner, runId = runId, transactionId = transactionId });

            if (entry.runId != runId)
                throw new InvalidDataException("LiveOps pack cycle changed.");

            foreach (var (item, id) in items.Zip(deliveryIds))
                Add(entry, item.ToString(), id);

            Persist(store);
            nextCheck = 0;
        }));
    }

    /// <summary>The packs still waiting. Delivered ones are removed from the store on the way.</summary>
    public bool TryGetPending(out List<ItemName> items, out List<string> deliveryIds)
    {
        List<PendingCollectionPackEntry> waiting = [];
        if (SaveLoadController.IsGameDataReady && Receiver is { } collection && Preferences.GetText(key) != "")
            Attempt(() => waiting = Prune(collection));

        items = [.. waiting.SelectMany(static entry => entry.itemNames).Select(Enum.Parse<ItemName>)];
        deliveryIds = [.. waiting.SelectMany(static entry => entry.packDeliveryIds)];
        return items.Count > 0;
    }

    public void Tick()
    {
        if (Time.Unscaled < nextCheck)
            return;

        nextCheck = Time.Unscaled + CheckSeconds;
        opening &= Receiver is not { CanAcceptPackSequence: true };
        if (!opening && IsHomeFree)
            OpenPending();
    }

    /// <summary>Apart from <see cref="Tick"/>, as its closure would otherwise be allocated at every check.</summary>
    void OpenPending()
    {
        if (Receiver is not { IsPackVisible: true, CanAcceptPackSequence: true } collection || !TryGetPending(out var items, out var ids))
            return;

        opening = true;
        if (!Attempt(() => collection.OpenWaitingPacks(items, ids, source ?? owner, () => EndOpening(CheckSeconds), () => TryGetPending(out _, out _))))
            EndOpening(RetrySeconds);
    }

    void Add(PendingCollectionPackEntry entry, string itemName, string deliveryId)
    {
        var known = entry.packDeliveryIds.IndexOf(deliveryId);
        if (known >= 0 && entry.itemNames[known] != itemName)
            throw new InvalidDataException("LiveOps pack reward changed.");

        if (known >= 0 || Receiver?.HasPackDelivery(deliveryId) == true)
            return;

        entry.itemNames.Add(itemName);
        entry.packDeliveryIds.Add(deliveryId);
    }

    List<PendingCollectionPackEntry> Prune(IPackReceiver collection)
    {
        var store = Read();
        var hasRemoved = false;
        foreach (var entry in store.entries)
        {
            for (int index; (index = entry.packDeliveryIds.FindIndex(collection.HasPackDelivery)) >= 0; hasRemoved = true)
            {
                entry.itemNames.RemoveAt(index);
                entry.packDeliveryIds.RemoveAt(index);
            }
        }

        if (hasRemoved)
        {
            Persist(store);
            CloudBackupRuntime.RequestLiveOpsBackup();
        }

        return store.entries;
    }

    void EndOpening(double pauseSeconds) => (opening, nextCheck) = (false, Time.Unscaled + pauseSeconds);

    PendingCollectionPackStoreData Read()
    {
        var text = Preferences.GetText(key);
        var store = text == "" ? new() : Json.ReadStrict<PendingCollectionPackStoreData>(text);
        store.Validate(key);
        return store;
    }

    /// <summary>A damaged store would refuse every later gift that holds a pack, so its text moves to a second key.</summary>
    PendingCollectionPackStoreData ReadOrSetAside()
    {
        try
        {
            return Read();
        }
        catch (Exception error) when (error is InvalidDataException or JsonException)
        {
            Log.Warning($"The stored '{key}' is damaged and was moved to '{key}_Damaged': {error.Message}");
            Preferences.SetText($"{key}_Damaged", Preferences.GetText(key));
            return new();
        }
    }

    /// <summary>A failed flush puts the previous text back.</summary>
    void Persist(PendingCollectionPackStoreData store)
    {
        store.entries.RemoveAll(static entry => entry.itemNames.Count == 0);
        store.Validate(key);
        var previous = Preferences.GetText(key);
        Write(store.entries.Count == 0 ? "" : Json.Write(store));
        if (Preferences.Flush())
            return;

        Write(previous);
        throw new IOException("The waiting packs could not be saved.");
    }

    void Write(string text)
    {
        if (text == "")
            Preferences.Delete(key);
        else
            Preferences.SetText(key, text);
    }

    bool Attempt(Action steps)
    {
        try
        {
            steps();
            return true;
        }
        catch (Exception error) when (error is IOException or InvalidDataException or JsonException or InvalidOperationException)
        {
            CustomLogger.Log($"[{owner}] Collection packs retained for retry: {error.GetType().Name}", CustomLogger.Color.Yellow);
            return false;
        }
    }

    sealed class Ticker : Component
    {
        public LiveOpsCollectionPackQueue? Queue { get; set; }

        protected override void EachFrame() => Queue?.Tick();
    }
}
