/*
 * Delivers a tier by handing it to the offer controller, then shows a result and sends the economy
 * event. TryProcessPurchase is the main path: it notes the context and whether the level
 * continues, hands over through TryHandOver, and touches popups only if that succeeds. For a
 * continued level, the success popup receives this processor and the play-on runs through
 * GrantRewards.
 */
namespace Quenmarsh.Vellacor.Endless.IAP;

/// <summary>Hands a bought tier to the gold-rush offer, and continues a failed level if the tier includes that.</summary>
public sealed class DrillOfferProcessor(ProductRow row, List<MProduct> items) : IAPProcessorBase(row, items), IShowcaseRewardProcessor
{
    /// <summary>
    /// Total spend read at the start of TryProcessPurchase, so the offer receives the figure from
    /// before the hand-over.
    /// </summary>
    float spendBeforePurchase;
    bool grantPlayOnOnRewardGrant;

    public override bool ReportsToVrel => true;

    /// <summary>
    /// The first matching arm wins. A missing offer matches neither property pattern and so counts
    /// as Unavailable, not as Starting.
    /// </summary>
    public override ProductAvailability Availability => Offer switch
    {
        { Delivery.IsNativeFulfillmentReady: false } => ProductAvailability.Starting,
        { Delivery.CanAcceptTier: true } => ProductAvailability.Ready,
        _ => ProductAvailability.Unavailable,
    };

    static DrillOfferController? Offer => DrillOfferController.Instance;

    public override bool CanWriteDelivery() => Offer!.Delivery.CanWrite();

    public static bool ShouldUseNmmFlow()
    {
        // A recorded purchase is judged by its own record, because the offer's live state may no
        // longer describe it. Either way the play-on needs a level that is still stuck: the panel
        // open or the state LEVEL_FAIL.
        var includesPlayOn = NativePurchasePersistence.Current is { } grant
            ? MatchesNativePlayOnBoard(grant)
            : Offer is { IsPendingNmmPurchaseContext: true, ShouldGrantFreePlayOnFromNmmPurchase: true };
        return includesPlayOn
            && (NoMoreMovesController.noMoreMovesPanelOpened || GameStateManager.Instance?.CheckGameState(GameStates.LEVEL_FAIL) == true);
    }

    public static bool MatchesNativePlayOnBoard(NativePurchaseRecord record) => record.GrantsDrillPlayOn && PurchaseContext.IsOnBoardOf(record);

    public override PurchaseResult ProcessPurchase(StoreProduct product) => TryProcessPurchase(product, out var result)
        ? result
        : throw new InvalidOperationException("GoldRush fulfillment is not ready or could not be saved.");

    /// <param name="deferredContext">The context captured when the purchase began; null takes the current one.</param>
    public bool TryProcessPurchase(StoreProduct product, out PurchaseResult result, DrillOfferPurchaseContext? deferredContext = null)
    {
        result = default;
        if (Offer is not { Delivery.IsNativeFulfillmentReady: true } offer)
            return false;

        spendBeforePurchase = IAPPurchaseTracking.Instance?.TotalPrice ?? 0;
        var context = deferredContext ?? offer.CapturePurchaseContext();
        // Must come before the restore below, which passes a context without the pending flag that
        // ShouldUseNmmFlow looks for when no purchase is recorded.
        var continuesLevel = ShouldUseNmmFlow();
        if (!TryHandOver(offer))
            return false;

        if (deferredContext is not null)
            offer.RestorePurchaseContext(context with { PendingNmmPurchase = false });

        // The stuck panel sells the tier without the offer's own popup.
        var isFromStuckPanel = context is { PendingNmmPurchase: true, PopupOpenSource: DrillOfferOpenSource.Unknown };
        DrillOfferEventController.SendPurchased(offer, isFromStuckPanel ? DrillOfferOpenSource.NoMoreMoves : context.PopupOpenSource, product);
        if (continuesLevel)
            PresentPlayOn(offer, product);
        else if (ResultPopups is { } popups && !offer.Reveal.ShowPendingShopPurchaseSuccessPopup(product, ProductType))
            popups.ShowSuccessPopup(product, ProductType);

        SendIAPurchaseEvent(product);
        result = Result;
        return true;
    }

    public override void OnPurchasesCompleted() => Offer?.Delivery.HandlePremiumPurchase(ProductType, spendBeforePurchase);

    public List<IAPRewardDisplayData> GetRewardDisplayData() => [];

    /// <summary>Grants only the play-on. The offer grants the tier's rewards.</summary>
    public void GrantRewards()
    {
        // Clearing the flag before the play-on makes a second call do nothing, so one purchase
        // continues the level once.
        if (!grantPlayOnOnRewardGrant)
            return;

        grantPlayOnOnRewardGrant = false;
        NoMoreMovesController.Instance?.PlayOnByLifeSaver();
        Offer?.ClearTransientPurchaseSource();
    }

    bool TryHandOver(DrillOfferController offer)
    {
        if (NativePurchasePersistence.Current is not { } grant)
            return offer.Delivery.TryHandlePremiumPurchase(ProductType, spendBeforePurchase);

        // With a recorded purchase, a failed save throws instead of returning false. The play-on
        // is queued only after the save succeeded.
        if (!offer.Delivery.TryPersistNativePurchase(grant.ProductId, grant.TransactionId, grant.Context))
            throw new InvalidOperationException("Native Drill purchase could not be persisted.");

        if (MatchesNativePlayOnBoard(grant))
            NativePurchasePersistence.TryQueuePlayOn();

        return true;
    }

    void PresentPlayOn(DrillOfferController offer, StoreProduct product)
    {
        // Set before either branch, since GrantRewards returns at once without it, whether it is
        // reached through the popup or directly below.
        grantPlayOnOnRewardGrant = true;
        if (ResultPopups is { } popups)
        {
            popups.ShowLifesaverSuccessPopup(product, ProductType, this);
            return;
        }

        GrantRewards();
        offer.ClearTransientPurchaseSource();
    }
}
