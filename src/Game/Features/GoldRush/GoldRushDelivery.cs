using Quenmarsh.Vellacor.Endless.IAP;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// Opens a cycle's payments when the store delivers the tier that was paid for. The changes go to a copy of the record. If that can't be saved,
/// the record is as before, and the order stays open for another delivery.
/// </summary>
public sealed class GoldRushDelivery(DrillOfferController offer, GoldRushRecord record)
{
    /// <summary>An order waits until the save is loaded, and until an ended cycle has paid what it owes.</summary>
    public bool IsNativeFulfillmentReady => offer.HasLoadedSaveData && SaveLoadController.IsGameDataReady && !offer.IsExpiredClaimRecoveryPresentationActive;

    /// <summary>False if a paid tier would open nothing, because the cycle is bought already or none can start.</summary>
    public bool CanAcceptTier => offer.IsCycleActive ? !offer.IsPremiumUnlocked || HasUnfinishedDelivery || IsOrderForEndedCycle
        : offer.IsFeatureEnabled && (GoldRushCycles.FindWindowToStart() is not null || HasFullCartsToSell || IsOrderForEndedCycle);

    /// <summary>The program ended while a tier was being delivered.</summary>
    public static bool HasUnfinishedDelivery =>
        GlobalVariables.GameData?.NativePurchases?.Exists(static order => order is { Applied: false } && FindTier(order.ProductId) is not null) == true;

    /// <summary>The cycle is over, but not closed yet. Who pays for it now still gets what is in its carts.</summary>
    bool HasFullCartsToSell => offer.IsCycleExpired && record.Data is { PremiumUnlocked: false } && offer.Track.FirstUnpaidMilestone >= 0;

    /// <summary>The store's next order was begun in a cycle that has ended since, or was delivered before the program ended.</summary>
    bool IsOrderForEndedCycle => Services.IStore.Current.OpenOrders is [var order, ..]
        && (order.TransactionId == record.Data?.LastOrder || FindEndedCycle(PurchaseContext.Of(order).GoldRush) is not null);

    /// <summary>Tries it by writing the record as it is.</summary>
    public bool CanWrite() => record.TrySave();

    /// <summary>
    /// Delivers a stored order. Asked again after the program ended in between, it changes nothing. If the order was begun in a cycle that has
    /// ended since, it pays that cycle's full carts.
    /// </summary>
    public bool TryPersistNativePurchase(string? productId, string? transactionId, string? context)
    {
        if (!IsNativeFulfillmentReady || FindTier(productId) is not { } tier)
            return false;

        var ended = FindEndedCycle(context);
        return (transactionId is not null && record.Data!.LastOrder == transactionId)
            || (ended is null && offer.IsPremiumUnlocked)
            || TryUnlockTier(tier.Tier, transactionId, ended);
    }

    /// <summary>Opens the payments of the running cycle, or of a new one. False, with nothing changed, if that isn't possible.</summary>
    public bool TryHandlePremiumPurchase(IAPProductType productType, float spendBefore) =>
        IsNativeFulfillmentReady && DrillOfferTierDefinition.Selling(productType) is { } definition && TryUnlockTier(definition.Tier, order: null, ended: null);

    public void HandlePremiumPurchase(IAPProductType productType, float spendBefore) => TryHandlePremiumPurchase(productType, spendBefore);

    /// <param name="ended">Takes the running cycle's place until its end has paid it.</param>
    bool TryUnlockTier(DrillOfferTier tier, string? order, DrillOfferSaveData? ended)
    {
        var before = record.Data!;
        if (ended is not null && before.IsCycleActive && !offer.Cycles.TryKeepCycle())
            return false;

        var isSaved = false;
        try
        {
            record.Data = DrillOfferStore.Copy(before);
            if (ended is not null)
                offer.Cycles.PutBack(ended);

            if (record.Data.IsCycleActive && (!offer.IsCycleExpired || HasFullCartsToSell))
                offer.Track.SetTierForCycle(tier);
            else if (GoldRushCycles.FindWindowToStart() is { } window)
                offer.Cycles.StartCycle(tier, window, openedByLevelUp: false);
            else
                return false;

            ApplyPremiumUnlockedState(record.Data);
            record.Data.LastOrder = order ?? record.Data.LastOrder;
            isSaved = record.TrySave();
        }
        finally
        {
            if (!isSaved)
                record.Data = before;
        }

        if (!isSaved)
            return false;

        offer.Reveal.Expect(true);
        offer.RaiseAllChanges();
        return true;
    }

    /// <summary>The cycle in which an order was begun, if it has ended since with full carts that weren't bought.</summary>
    /// <param name="context">A <see cref="DrillOfferPurchaseContext"/> as JSON.</param>
    DrillOfferSaveData? FindEndedCycle(string? context)
    {
        if (Json.Read<DrillOfferPurchaseContext?>(context ?? "") is not { CycleStartUtcTicks: > 0 } begun)
            return null;

        return offer.Cycles.FindUnsoldCarts(
            new(new(begun.CycleStartUtcTicks, DateTimeKind.Utc), new(begun.CycleEndUtcTicks, DateTimeKind.Utc)));
    }

    static DrillOfferTierDefinition? FindTier(string? productId) =>
        IAPManager.Instance?.GetProductDataFromID(productId ?? "") is { } product ? DrillOfferTierDefinition.Selling(product.IAPProductType) : null;

    static void ApplyPremiumUnlockedState(DrillOfferSaveData save)
    {
        GoldRushOfferId.Assign(save);
        save.PremiumUnlocked = save.HasUnlocked = save.HasShownCycleOffer = save.WasPurchasedInCycle = save.PendingPremiumUnlockAutoOpen = true;
        save.ConsecutiveCyclesWithoutPurchase = 0;
        save.PendingNmmPurchaseContext = save.LastChanceWindowActive = save.LastChancePopupPending = save.PendingLastChanceStartOnMainMenu = false;
        save.LastChanceWindowEndUtcTicks = 0;
    }
}
