/*
 * DeliverNextOrder takes the first open order, each frame and right after the sheet closes, and
 * TryDeliver chooses to complete, postpone, refund or grant it. The journal record carries the
 * attempts and the applied flag across restarts. The session's UnannouncedTransactions marks
 * grants made in this run that still need a save and an announcement. A step that returns false
 * leaves the order to a later pass, which walks the same path again from the state reached.
 */
using Quenmarsh.SeasonPass;
using Quenmarsh.Vellacor.Endless.Ads;
using Quenmarsh.Vellacor.Endless.CloudSave;
using Quenmarsh.Vellacor.Endless.IAP;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// Delivers paid orders. The record is saved, the contents are granted and saved together with its applied flag, and only then is
/// the order finished. Wherever the process ends, the next start continues without granting twice.
/// </summary>
partial class IAPManager
{
    const int MaxAttempts = 3;
    const double RetrySeconds = 1;

    /// <summary>
    /// The earliest Time.Real for the next try; 0 lets the next order go at once.
    /// </summary>
    double nextDeliveryTime;

    /// <summary>A temporary save is thrown away, so there an order waits for the next start.</summary>
    bool CanDeliver =>
        IsInitialized
        && !Session.IsPaused
        && SaveLoadController.Instance is { IsTemporaryRecovery: false }
        && RewardClaimGuard.CanDeliver
        && !RewardClaimGuard.BlocksOtherGrants
        && MoneyManager.Instance is not null
        && HammerBoosterController.Instance is not null
        && HeartController.Instance is { IsReadyForRewards: true };

    void DeliverNextOrder()
    {
        // Later orders wait behind the first, even while that one is being retried.
        if (Store.OpenOrders is not [var order, ..] || Time.Real < nextDeliveryTime || !CanDeliver)
            return;

        // Set first, so that an exception isn't repeated every frame.
        nextDeliveryTime = Time.Real + RetrySeconds;
        // A refund counts as success here too, so it causes no delay.
        if (TryDeliver(order))
            nextDeliveryTime = 0;
    }

    /// <returns>False if the order is still open.</returns>
    bool TryDeliver(StoreOrder order)
    {
        var record = Journal.Find(record => record?.TransactionId == order.TransactionId);
        var processor = GetProductDataFromID(order.ProductId) is { } data ? GetProcessor(data.IAPProductType) : null;
        // Checked before availability and attempts, so a delivered order isn't refunded when its
        // product has left the catalogue or its attempts are used up.
        if (record is { Applied: true })
            return TryComplete(order, processor);

        // A processor that is still starting costs neither an attempt nor a refund.
        if (processor is { Availability: ProductAvailability.Starting })
            return false;

        // The negated pattern also matches a null processor, so an order for an unknown product is
        // refunded. Without a record the comparison is null >= 3, which is false; with Attempts at
        // 3 it is true, so three saved attempts are made before the refund.
        if (processor is not { Availability: ProductAvailability.Ready, Product: not null } || record?.Attempts >= MaxAttempts)
            return TryRefund(order, record, processor);

        // Asked before a record is added or an attempt counted, so waiting here leaves no trace in
        // the save.
        if (!processor.CanWriteDelivery())
            return false;

        // A retry reuses its record, so the attempts add up and the context and price stay as
        // first noted.
        record ??= AddRecord(order, processor);
        return TrySaveAttempt(record) && TryGrant(order, record, processor) && TryComplete(order, processor);
    }

    /// <summary>
    /// Works on a copy, so the processor's shared product keeps its own transaction ID and price.
    /// </summary>
    static StoreProduct? PaidProduct(StoreOrder order, IAPProcessorBase? processor) =>
        processor?.Product is { } product ? product with { TransactionId = order.TransactionId, Price = order.Price } : null;

    /// <summary>
    /// Needs CanDeliver to have passed, since it relies on HeartController.Instance. It creates a
    /// missing list in the save itself, because Journal would return a temporary one and the record
    /// would be lost. Price is the US dollar table price, not the amount in the order.
    /// </summary>
    NativePurchaseRecord AddRecord(StoreOrder order, IAPProcessorBase processor)
    {
        var context = PurchaseContext.Of(order);
        var record = new NativePurchaseRecord
        {
            ProductId = order.ProductId,
            TransactionId = order.TransactionId,
            Context = context.GoldRush,
            UsesHeartDeliveryReceipts = true,
            GrantsDrillPlayOn = context.GrantsDrillPlayOn,
            DrillPlayOnLevel = context.LevelNumber,
            PlayOnCheckpointStage = context.CheckPointStage,
            PlayOnRealStage = context.CheckPointRealStage,
            HeartBaseEndTicks = HeartController.Instance!.NativePurchaseHeartBaseEndTicks,
            Price = GetFallbackUsdPrice(processor.ProductType),
            PaidUtcTicks = order.PaidUtcTicks,
            Rewards = [.. processor.GetGrantedItems().Select(static item => new NativePurchaseReward { Item = item.Item, Amount = item.Amount })],
        };
        (GlobalVariables.GameData.NativePurchases ??= []).Add(record);
        return record;
    }

    static bool TrySaveAttempt(NativePurchaseRecord record)
    {
        // If an earlier attempt never got to the endless hearts, they count from now: time spent closed isn't taken from them.
        var hearts = HeartController.Instance!;
        if (hearts.CurrentEndLocal.Ticks <= record.HeartBaseEndTicks)
            record.HeartBaseEndTicks = hearts.NativePurchaseHeartBaseEndTicks;

        // Counted and saved before the grant, so a process that dies during the grant has still
        // used an attempt.
        record.Attempts++;
        if (TrySave("PurchasePrepare"))
            return true;

        // A full disk must not use up the attempts.
        record.Attempts--;
        return false;
    }

    static bool TryGrant(StoreOrder order, NativePurchaseRecord record, IAPProcessorBase processor)
    {
        try
        {
            // The product can't be null here: TryDeliver has already refunded orders whose
            // processor has none.
            NativePurchasePersistence.Apply(record, () => Grant(PaidProduct(order, processor)!, record, processor));
            // Marks the grant as existing in memory alone, which makes TryComplete save it before
            // the order is finished.
            Session.UnannouncedTransactions.Add(order.TransactionId);
            return true;
        }
        catch (Exception error)
        {
            // The exception may have left the contents half granted in memory, so this goes to
            // recovery instead of a plain retry.
            Log.Error($"The grant of {processor.ProductType} was interrupted", error);
            SaveLoadController.Instance!.FailStartupPreparation("PurchaseInterrupted", recoveryNeeded: true);
            NativePurchaseRecovery.Show();
            return false;
        }
    }

    static void Grant(StoreProduct product, NativePurchaseRecord record, IAPProcessorBase processor)
    {
        AddToHistory(record, processor.ProductType);
        if (processor is DrillOfferProcessor goldRush)
        {
            // The context comes from the record, so it is also there after a restart. A refusal
            // becomes an exception so that TryGrant handles it like other interrupted grants.
            if (!goldRush.TryProcessPurchase(product, out _, Json.Read<DrillOfferPurchaseContext?>(record.Context ?? "")))
                throw new InvalidOperationException("GoldRush fulfillment is not ready or could not be saved.");
        }
        else
        {
            processor.ProcessPurchase(product);
        }

        if (processor is SeasonPassProcessor)
            SeasonPassController.Instance!.ActivateGoldenPass();

        // The debug switch is cleared as well, because IsNoAdsBought and IsOwned would otherwise
        // go on denying the purchase.
        if (IAPPackValidation.IsNoAdsProduct(processor.ProductType))
            (GlobalVariables.GameData.HasPermanentNoAds, GlobalVariables.DebugForceNoAdsDisabled) = (true, false);

        // Set last, so an exception in an earlier step leaves the record unapplied.
        record.Applied = true;
    }

    static void AddToHistory(NativePurchaseRecord record, IAPProductType productType)
    {
        var save = GlobalVariables.GameData;
        NativePurchasePersistence.AddToHistories(save, record);
        save.Player.IAP_Count++;
        if (productType == IAPProductType.break_piggy_bank)
            save.Player.PiggyPuchasedCountTotal++;
    }

    /// <summary>Saves a grant that isn't on the disk yet, then finishes the order.</summary>
    bool TryComplete(StoreOrder order, IAPProcessorBase? processor)
    {
        // False for an applied record loaded after a restart: its grant is on the disk already and
        // just the order is left to finish.
        var isNew = Session.UnannouncedTransactions.Contains(order.TransactionId);
        // On failure the transaction stays in the set. The next pass finds the record applied,
        // skips the grant and retries this save.
        if (isNew && !TrySave("PurchaseApplied"))
            return false;

        var isFinished = Store.TryFinish(order.TransactionId);
        // Removed even if the store couldn't finish the order, so a later pass neither saves nor
        // announces the purchase again.
        Session.UnannouncedTransactions.Remove(order.TransactionId);
        FindOwedPlayOn();
        if (isNew && processor is not null)
            AnnounceSuccess(order, processor);
        else
            CloudBackupRuntime.RequestPurchaseBackup();

        return isFinished;
    }

    static void AnnounceSuccess(StoreOrder order, IAPProcessorBase processor)
    {
        RaiseResult(IAPResultType.PURCHASE_SUCCEED, processor.ProductType, PaidProduct(order, processor), PurchaseContext.Of(order));
        if (IAPPackValidation.IsNoAdsProduct(processor.ProductType))
        {
            AdsManager.Instance?.HideBanner();
            EventTypes.NOAdsOfferTypeChanged.Raise();
        }

        CloudBackupRuntime.RequestPurchaseBackup(GlobalVariables.GameData, order.TransactionId);
    }

    /// <summary>The record is dropped on the disk first: without its order nothing would ever remove it.</summary>
    static bool TryRefund(StoreOrder order, NativePurchaseRecord? record, IAPProcessorBase? processor)
    {
        if (record is not null)
        {
            Journal.Remove(record);
            if (!TrySave("PurchaseRefund"))
            {
                // Put back to match the disk; without it the next pass would start a new record
                // with zero attempts.
                Journal.Add(record);
                return false;
            }
        }

        if (!Store.TryRefund(order.TransactionId))
            return false;

        Log.Warning($"Order {order.TransactionId} for {order.ProductId} could not be delivered and was refunded");
        PurchaseMessageUI.Instance?.Show(Texts.Get("Store_Refunded"));
        // For a product outside the catalogue the failure is reported with the type none and no
        // product.
        CleanUpAfterFailure(processor?.ProductType ?? IAPProductType.none, PaidProduct(order, processor), PurchaseContext.Of(order));
        return true;
    }

    static bool TrySave(string operation)
    {
        try
        {
            SaveLoadController.Instance!.SaveRewardData(operation);
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or InvalidDataException or InvalidOperationException)
        {
            Log.Warning($"The save for {operation} failed and will be retried: {error.Message}");
            return false;
        }
    }
}
