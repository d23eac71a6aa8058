namespace Quenmarsh.Vellacor.Endless;

/// <summary>Reports delivered purchases to the publisher's analytics.</summary>
public static class IAPPurchaseAnalytics
{
    /// <returns>False if the payload is incomplete or the product's processor reports the purchase itself.</returns>
    public static bool TryTrackNative(IAPPurchaseEventParameters? purchase)
    {
        if (purchase is not { IAPResultType: IAPResultType.PURCHASE_SUCCEED, Product: { } product }
            || IAPManager.Instance?.GetProcessor(purchase.IAPProductType) is not { ReportsToVrel: false } processor
            || EventManager.Instance is not { } analytics)
        {
            return false;
        }

        analytics.SendEconomyEventToVrel($"{purchase.IAPProductType}", IAP.IAPProcessorBase.EconomyRecord(product, processor.IapReceivedItemList));
        return true;
    }
}
