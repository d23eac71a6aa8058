using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Collection;

/// <summary>Opens packs: draws their cards, commits them to the album and announces them on the bus.</summary>
public sealed class CollectionDropManager : Component
{
    public static CollectionDropManager? Instance => The<CollectionDropManager>();

    static CollectionSaveManager Save => CollectionSaveManager.Instance!;

    /// <summary>Cards drawn now would be erased with the old album, so a pack that its owner can offer again has to wait.</summary>
    static bool IsSeasonOver => CollectionManager.Instance is { HasPendingOfflineTransition: true };

    /// <summary>Any item but the four better packs gives the brown pack, the welcome pack included.</summary>
    public CollectionPackData GetPackDataWithItemName(ItemName itemName) => CollectionPackData.Of(
        itemName is ItemName.pack_green or ItemName.pack_blue or ItemName.pack_purple or ItemName.pack_legend ? itemName : ItemName.pack_brown);

    /// <summary>False if the pack guarantees a missing card, but none is missing.</summary>
    public bool PromisesMissingCard(CollectionPackData pack) => pack.hasMissingCardGuarantee && CreateDraw() is not { IsAlbumFull: true };

    /// <param name="onPersisted">Called once the cards are saved, or found to be delivered already.</param>
    /// <param name="deliveryId">With an id, the pack opens at most once.</param>
    public CollectionPackOpenResult TryOpenPack(CollectionPackData? pack, Action<ItemName>? onPersisted = null, string? deliveryId = null)
    {
        if (pack is null)
            return CollectionPackOpenResult.Unavailable;

        if (string.IsNullOrEmpty(deliveryId))
            return OpenWithoutDeliveryId(pack, onPersisted);

        if (Save.HasPackDelivery(deliveryId))
        {
            onPersisted?.Invoke(pack.itemName);
            return CollectionPackOpenResult.AlreadyDelivered;
        }

        if (IsSeasonOver || Draw(pack, deliveryId) is not { } results || !TrySave(() => Save.CommitPackDelivery(deliveryId, results)))
            return CollectionPackOpenResult.Unavailable;

        AnnounceCards(results);
        onPersisted?.Invoke(pack.itemName);
        return AnnouncePack(results);
    }

    /// <summary>True if a race pack of this item can be opened now.</summary>
    public bool TryWarmupRacePack(ItemName itemName, out CollectionPackData pack)
    {
        pack = GetPackDataWithItemName(itemName);
        return CollectionPackRewardHelper.IsPack(itemName) && pack.cardCount > 0 && CreateDraw() is { HasCards: true };
    }

    /// <summary>Returns false if the pack has a receipt already or can't be opened now.</summary>
    public bool OpenRacePackOnce(CollectionPackData? pack, string? deliveryId, Action<ItemName>? onPersisted)
    {
        if (pack is null || string.IsNullOrEmpty(deliveryId) || Save.HasPackDelivery(deliveryId) || IsSeasonOver
            || !TryWarmupRacePack(pack.itemName, out var known) || known != pack || Draw(pack, deliveryId) is not { } results
            || !TryCommitRacePack(deliveryId, results))
            return false;

        AnnounceCards(results);
        try
        {
            onPersisted?.Invoke(pack.itemName);
        }
        catch (Exception error)
        {
            CustomLogger.Log(
                $"[Collection] Race pack {deliveryId} was saved but its queue acknowledgment failed: {error.Message}", CustomLogger.Color.Yellow);
        }

        CollectionEventTypes.PACK_OPENED.Raise(results);
        return true;
    }

    /// <param name="deliveryId">Decides the cards, so that two devices that open one pack find the same in it. Null for any cards.</param>
    static CardDraw? CreateDraw(string? deliveryId = null) => CollectionManager.Instance?.ActiveSeason is { } season
        ? new CardDraw(season.allSets, Save.CurrentData, deliveryId is null ? Runtime.Current.Random : RandomSource.Of(deliveryId))
        : null;

    /// <inheritdoc cref="CreateDraw"/>
    static List<CardDropResult>? Draw(CollectionPackData pack, string? deliveryId = null) =>
        pack.cardCount > 0 && CreateDraw(deliveryId) is { HasCards: true } draw ? draw.Draw(pack) : null;

    static CollectionPackOpenResult OpenWithoutDeliveryId(CollectionPackData pack, Action<ItemName>? onPersisted)
    {
        if (Draw(pack) is not { } results)
            return CollectionPackOpenResult.Unavailable;

        Save.DeferFlush(() =>
        {
            Save.CurrentData.totalDuplicateCardsInCurrentCycle += results.Count(static result => !result.IsNew);
            Save.CurrentData.CountPack(results.Exists(static result => result.IsNew));
            results.ForEach(static result => Save.AddCard(result.CardInfo));
        });
        Save.SaveData();
        onPersisted?.Invoke(pack.itemName);
        return AnnouncePack(results);
    }

    static bool TrySave(Action save)
    {
        try
        {
            save();
            return true;
        }
        catch (IOException error)
        {
            CustomLogger.Log($"Collection pack delivery awaits save: {error.GetType().Name}", CustomLogger.Color.Red, CustomLogger.LogTyle.DDA_Tech);
            return false;
        }
    }

    static bool TryCommitRacePack(string deliveryId, List<CardDropResult> results)
    {
        try
        {
            return Save.TryApplyRacePackDelivery(deliveryId, results);
        }
        catch (IOException error)
        {
            CustomLogger.Log($"[Collection] Race pack {deliveryId} could not be persisted: {error.Message}", CustomLogger.Color.Red);
            return false;
        }
    }

    static void AnnounceCards(List<CardDropResult> results)
    {
        foreach (var result in results)
        {
            if (result.IsNew)
                CollectionEventTypes.CARD_RECEIVED.Raise(result.CardInfo);
            else
                CollectionEventTypes.DUPLICATE_CONVERTED.Raise(result.EarnedStars);
        }
    }

    static CollectionPackOpenResult AnnouncePack(List<CardDropResult> results)
    {
        CollectionEventTypes.PACK_OPENED.Raise(results);
        var cards = results.Select(static result => $"{result.CardInfo.name} ({(result.IsNew ? "new" : $"+{result.EarnedStars}")})");
        CustomLogger.Log(
            $"Pack opened: {string.Join(", ", cards)}; {results.Sum(static result => result.EarnedStars)} stars earned", CustomLogger.Color.Cyan);
        return CollectionPackOpenResult.Opened;
    }
}

public enum CollectionPackOpenResult { Opened, AlreadyDelivered, Unavailable }
