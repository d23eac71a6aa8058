using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.CloudSave;

namespace Quenmarsh.Collection;

/// <summary>Owns the player's album and keeps it in the preferences. A damaged text is set aside and the album starts empty.</summary>
public sealed partial class CollectionSaveManager : Component
{
    public const string SAVE_KEY = "collection_save_data";

    readonly Stored<CollectionSaveData> stored = CreateStore();

    public static CollectionSaveManager? Instance => The<CollectionSaveManager>();

    /// <summary>The player has been in a season, perhaps an earlier one. Also answers in scenes without the collection.</summary>
    public static bool HasEverEnteredSeason => (Instance?.stored ?? CreateStore()).Value.HasEverEntered;

    /// <summary>Loaded on first use. A pack's commit replaces the record, so don't keep it.</summary>
    public CollectionSaveData CurrentData => stored.Value;

    /// <summary>Runs after every write; returns false if the disk failed.</summary>
    public Func<bool> SavePreferences { get; set; } = Preferences.Flush;

    public static bool TryGetLoadedStarBalance(out int balance)
    {
        var save = TheCreated<CollectionSaveManager>();
        balance = save?.CurrentData.starBalance ?? 0;
        return save is not null;
    }

    /// <summary>If the disk fails, that is logged and the change goes out with the next flush.</summary>
    public void SaveData()
    {
        if (!TrySaveData())
            Log.Warning("The card collection could not be written");
    }

    /// <summary>Keeps the writes of <paramref name="changes"/> off the disk, so that the caller's next flush stores them with its own.</summary>
    public void DeferFlush(Action changes)
    {
        var flush = SavePreferences;
        SavePreferences = static () => true;
        try
        {
            changes();
        }
        finally
        {
            SavePreferences = flush;
        }
    }

    public bool HasCard(int cardId) => CurrentData.ownedCardIDs.Contains(cardId);

    /// <summary>Adds one card of a pack without a delivery id; a duplicate turns into stars.</summary>
    public void AddCard(CollectionCardInfo card)
    {
        var stars = 0;
        if (CurrentData.TryOwn(card))
        {
            CurrentData.packsOpenedWithoutNewCard = 0;
            CollectionEventTypes.CARD_RECEIVED.Raise(card);
        }
        else
        {
            CurrentData.starBalance += stars = card.StarValue;
            RefreshPublisherBalance();
            CollectionEventTypes.DUPLICATE_CONVERTED.Raise(stars);
        }

        SaveData();
        CloudBackupRuntime.RequestLiveOpsBackup();
        ReportStarGain(stars);
    }

    /// <summary>Returns false, changing nothing, if the balance is too low.</summary>
    public bool SpendStars(int amount)
    {
        if (amount < 0 || CurrentData.starBalance < amount)
            return false;

        ChangeStars(-amount);
        return true;
    }

    /// <summary>Takes back a spend that couldn't be saved.</summary>
    public void RefundStars(int amount) => ChangeStars(amount);

    public void MarkCardAsSeen(int cardId) => MarkAsSeen(id => id == cardId);

    public void MarkSetAsSeen(CollectionSetData? set) => MarkAsSeen(id => set?.Cards.Exists(card => card.id == id) == true);

    public void MarkAllCardsInSeasonAsSeen() => MarkAsSeen(static _ => true);

    /// <summary>Saves before a cloud backup reads the album.</summary>
    /// <exception cref="InvalidOperationException">A claim, a pack or a bonus chest is only partly delivered.</exception>
    public void FlushCloudBackup()
    {
        if (CollectionClaimPersistence.IsApplying || CollectionOwedRewards.Instance is { IsEmpty: false })
            throw new InvalidOperationException("Collection has unconfirmed progress.");

        SaveOrThrow();
    }

    protected override void WhenStarted() => EventManager.Instance?.RefreshCollectionStarBalanceForVrel();

    protected override void WhenFocused(bool focused)
    {
        if (focused)
            RefreshPublisherBalance();
    }

    static Stored<CollectionSaveData> CreateStore() => new(SAVE_KEY, static data => data.TryAcceptLoaded());

    static void RefreshPublisherBalance() => EventManager.Instance?.RefreshCollectionStarBalanceForVrelIfReady();

    static void ReportStarGain(int amount)
    {
        if (amount > 0)
            CollectionRewardGrantHelper.ReportEarned(new MProduct(ItemType.soft, ItemName.star, amount));
    }

    void ChangeStars(int change)
    {
        CurrentData.starBalance += change;
        CollectionEventTypes.SPEND_STARS.Raise();
        RefreshPublisherBalance();
        SaveData();
    }

    void MarkAsSeen(Predicate<int> isSeen)
    {
        if (CurrentData.unseenCardIDs.RemoveAll(isSeen) > 0)
            SaveData();
    }

    bool TrySaveData()
    {
        Preferences.SetText(SAVE_KEY, Json.Write(CurrentData));
        if (SavePreferences())
            return true;

        // The main save writes the preferences too. It is retried every second, and tells the player.
        SaveLoadController.Instance?.RequestGameDataSave();
        return false;
    }

    void SaveOrThrow()
    {
        if (!TrySaveData())
            throw new IOException("The card collection could not be written.");
    }
}
