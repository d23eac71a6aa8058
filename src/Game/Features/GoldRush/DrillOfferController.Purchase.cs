namespace Quenmarsh.Vellacor.Endless;

/// <summary>What the purchase front and the offers ask of the gold rush. Every request is declined for now.</summary>
partial class DrillOfferController
{
    public bool IsNativeFulfillmentReady => true;

    public bool IsCycleActive => false;

    public bool IsPendingNmmPurchaseContext => false;

    public bool ShouldGrantFreePlayOnFromNmmPurchase => false;

    public bool CanShowInNmm => false;

    public bool ShouldShowDrillAsPrimaryInNmm() => false;

    public void RegisterNoMoreMovesEncounter() { }

    public DrillOfferPurchaseContext CapturePurchaseContext() => default;

    public void RestorePurchaseContext(DrillOfferPurchaseContext context) { }

    public void MarkPendingNmmPurchaseContext() { }

    public void MarkPendingShopDirectPurchaseContext() { }

    public void ClearPendingNmmPurchaseContext() { }

    public void ClearTransientPurchaseSource() { }

    public bool TryPersistNativePurchase(string? productId, string? transactionId, string? context) => false;

    public bool TryHandlePremiumPurchase(IAPProductType productType, float spendBefore) => false;

    public void HandlePremiumPurchase(IAPProductType productType, float spendBefore) { }

    public bool ShowPendingShopPurchaseSuccessPopup(StoreProduct product, IAPProductType productType) => false;

    public void OnIapSuccessContinue() { }

    public bool TryOpenMainPopupForNewbieRotation(bool fromNmm, DrillOfferOpenSource source) => false;
}

/// <summary>Where a gold-rush purchase was started. It is stored with the order as JSON.</summary>
public struct DrillOfferPurchaseContext
{
    public bool PendingNmmPurchase;
    public bool PendingShopDirectPurchase;
    public DrillOfferOpenSource PopupOpenSource;
    public IAPLocation PopupIAPLocation;
}

public enum DrillOfferOpenSource { Unknown, Button, HomePage, Shop, NoMoreMoves, AutoQueue, LastChance }
