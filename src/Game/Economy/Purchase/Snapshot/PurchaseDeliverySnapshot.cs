using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>Writes, checks and restores the snapshot section that holds the purchase journal. The section is present even when empty.</summary>
public static class PurchaseDeliverySnapshot
{
    public const string OwnerId = "purchase-deliveries";

    const string CalendarUnlockId = "calendar-unlock";

    /// <summary>Reads no clock, so the same inputs give the same hash.</summary>
    /// <exception cref="InvalidOperationException">A grant is interrupted, or the context belongs to another capture.</exception>
    public static SnapshotSection Capture(GameData root, string userId, string generationId, BackupCaptureContext? context = null)
    {
        if (context?.Purchase(root, userId, generationId) is { } remembered)
            return remembered;

        if (NativePurchasePersistence.HasInterruptedGrant(root))
            throw new InvalidOperationException("A purchase is still being delivered.");

        var section = Write(new PurchaseDeliveries
        {
            OwnerUserId = userId,
            GenerationId = generationId,
            NoAds = root.HasPermanentNoAds,
            Deliveries = [.. JournalOf(root).Select(ToDelivery)],
        });
        return context?.RememberPurchase(section) ?? section;
    }

    /// <summary>Reads a section of this account and generation. Unknown products pass. Nobody may change the result.</summary>
    /// <exception cref="InvalidDataException">The section is damaged or belongs to another capture.</exception>
    public static PurchaseDeliveries Check(SnapshotSection? section, string userId, string generationId)
    {
        if (section is not { OwnerId: OwnerId, SchemaVersion: SnapshotSection.CurrentSchemaVersion } || !section.HasIntactPayload())
            throw new InvalidDataException("The purchase section is missing or damaged.");

        var payload = section.Read(Read);
        return payload.OwnerUserId == userId && payload.GenerationId == generationId && section.GenerationId == generationId
            ? payload
            : throw new InvalidDataException("The purchase section belongs to another account or capture.");
    }

    /// <summary>The kind and rewards of each delivery. The section holds no archived payloads and no open orders.</summary>
    public static List<(PurchaseDeliveryKind Kind, List<NativePurchaseReward> Rewards)> Classify(
        SnapshotSection section, string userId, string generationId) =>
        Check(section, userId, generationId).Deliveries.ConvertAll(static delivery => (KindOf(delivery.ProductId), delivery.Rewards));

    /// <summary>The section with a delivery of the calendar unlock, which is added if it has none.</summary>
    public static SnapshotSection KeepCalendarUnlock(SnapshotSection section, string userId, string generationId)
    {
        var payload = Check(section, userId, generationId);
        var productId = ProductTables.Current.Catalog.Products.First(static row => row.Type == IAPProductType.allchallanges).ProductId;
        if (payload.Deliveries.Exists(delivery => delivery.ProductId == productId))
            return section;

        var unlock = new PurchaseDelivery { TransactionId = CalendarUnlockId, ProductId = productId, Rewards = [new() { Item = ItemName.all_challenges, Amount = 1 }] };
        return Write(new()
        {
            OwnerUserId = payload.OwnerUserId,
            GenerationId = payload.GenerationId,
            NoAds = payload.NoAds,
            Deliveries = [.. payload.Deliveries, unlock],
        });
    }

    /// <summary>
    /// Replaces the journal and the histories of a save that is about to be restored. It grants nothing. A purchase that the device knows
    /// too keeps the device's record, which can still owe a play-on.
    /// </summary>
    /// <param name="device">The save being replaced, whose non-consumables are kept. By default that is <paramref name="staged"/> itself.</param>
    public static void Apply(SnapshotSection section, string userId, string generationId, GameData staged, GameData? device = null)
    {
        var payload = Check(section, userId, generationId);
        device ??= staged;
        var known = JournalOf(device).Where(static record => record is { Applied: true, TransactionId: not null }).ToLookup(static record => record.TransactionId!);
        staged.NativePurchases =
        [
            .. payload.Deliveries.Select(delivery => known[delivery.TransactionId].FirstOrDefault() ?? ToRecord(delivery))
                .Concat(known.SelectMany(static records => records).Where(static record => RowOf(record.ProductId) is { Kind: ProductType.NonConsumable }))
                .DistinctBy(static record => record.TransactionId),
        ];
        staged.HasPermanentNoAds |= payload.NoAds || device.HasPermanentNoAds;
        (staged.IAPPlayerDataList, staged.IAPPlayerWithDateTimeDataList) = ([], []);
        foreach (var record in staged.NativePurchases.Where(static record => record.Price > 0))
            NativePurchasePersistence.AddToHistories(staged, record);
    }

    /// <summary>Adds the purchases of progress that isn't restored. It grants nothing.</summary>
    public static void Join(SnapshotSection? section, string userId, string generationId, GameData staged)
    {
        var payload = Check(section, userId, generationId);
        staged.HasPermanentNoAds |= payload.NoAds;
        var known = JournalOf(staged).Select(static record => record.TransactionId).ToHashSet();
        foreach (var record in payload.Deliveries.Where(delivery => !known.Contains(delivery.TransactionId)).Select(ToRecord))
        {
            (staged.NativePurchases ??= []).Add(record);
            if (record.Price > 0)
                NativePurchasePersistence.AddToHistories(staged, record);
        }
    }

    static IEnumerable<NativePurchaseRecord> JournalOf(GameData root) => root.NativePurchases?.OfType<NativePurchaseRecord>() ?? [];

    static ProductRow? RowOf(string? productId) => ProductTables.Current.Catalog.Products.Find(row => row.ProductId == productId);

    static PurchaseDeliveryKind KindOf(string productId) => RowOf(productId)?.Family switch
    {
        null => PurchaseDeliveryKind.Unknown,
        ProductFamily.SeasonPass => PurchaseDeliveryKind.SeasonPass,
        ProductFamily.RollingOffer => PurchaseDeliveryKind.RollingOffer,
        ProductFamily.GoldRush => PurchaseDeliveryKind.GoldRush,
        ProductFamily.PiggyBank => PurchaseDeliveryKind.PiggyBank,
        _ => PurchaseDeliveryKind.Other,
    };

    static PurchaseDelivery ToDelivery(NativePurchaseRecord record) => new()
    {
        TransactionId = record.TransactionId ?? "",
        ProductId = record.ProductId ?? "",
        Price = record.Price,
        PaidUtcTicks = record.PaidUtcTicks,
        Rewards = [.. record.Rewards ?? []],
    };

    static NativePurchaseRecord ToRecord(PurchaseDelivery delivery) => new()
    {
        TransactionId = delivery.TransactionId,
        ProductId = delivery.ProductId,
        Price = delivery.Price,
        PaidUtcTicks = delivery.PaidUtcTicks,
        Rewards = [.. delivery.Rewards],
        UsesHeartDeliveryReceipts = true,
        Applied = true,
    };

    static SnapshotSection Write(PurchaseDeliveries payload) => SnapshotSection.Present(OwnerId, payload.GenerationId, Json.Write(RequireValid(payload)));

    static PurchaseDeliveries Read(string json)
    {
        try
        {
            // Checked on the text, because reading an item's number would wrap a negative one around.
            if (Json.ReadDocument(json).Descendants().Any(static token => token is JValue { Value: long and < 0 }))
                throw new InvalidDataException("The purchase deliveries hold a negative number.");

            return RequireValid(Json.ReadStrict<PurchaseDeliveries>(json));
        }
        catch (JsonException error)
        {
            throw new InvalidDataException("The purchase deliveries are malformed.", error);
        }
    }

    static PurchaseDeliveries RequireValid(PurchaseDeliveries payload) =>
        payload.IsValid ? payload : throw new InvalidDataException("The purchase deliveries are invalid.");
}
