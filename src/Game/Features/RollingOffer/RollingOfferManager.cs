using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.IAP;

namespace Quenmarsh.RollingOffer;

/// <summary>The rolling offer. It is in no scene yet, so its steps are not sold.</summary>
[StandIn("rolling offer")]
public sealed class RollingOfferManager : Component
{
    public static RollingOfferManager? Instance => The<RollingOfferManager>();

    public ProductAvailability PaidStepAvailability => ProductAvailability.Unavailable;

    public bool ShouldDeferPaidGrantsToRollingOfferClaim(IAPProductType productType) => false;

    public bool TryGetCurrentPaidStepEconomyReceivedProducts(IAPProductType productType, out List<MProduct>? products)
    {
        products = null;
        return false;
    }

    /// <summary>Must also grant a late order's step, and move the chain only if that step is the current one.</summary>
    public bool NotifyPaidPurchaseCompleted(IAPProductType productType, float pricePoint) => false;

    public void PlayPendingPaidPurchaseCompletionVisual(IAPProductType productType) { }

    public void ClearPendingPaidPurchase() { }

    public bool TryOpenForNewbieRotation() => false;

    public bool CanQueueForSessionStart() => false;

    public bool TryQueueForSessionStart() => false;

    public void ForceOfferRollingOfferFromDevelopmentSettings() => DeveloperLog.Skipped("Rolling Offer force offer skipped. It has no popup yet.");
}
