/*
 * Claims a paid step from the rolling offer and throws if the offer doesn't confirm it.
 * ProcessPurchase keeps the product for its price, snapshots the step's items, grants, and then
 * shows the popup. The completion visual is passed to that popup as a callback, or plays at once
 * without one. The economy event goes out last and uses the snapshot.
 */
using Quenmarsh.RollingOffer;

namespace Quenmarsh.Vellacor.Endless.IAP;

/// <summary>Hands a bought step to the rolling offer, which holds the step's rewards.</summary>
public sealed class RollingOfferStepIAPProcessor(ProductRow row, List<MProduct> items) : IAPProcessorBase(row, items), IShowcaseRewardProcessor
{
    List<MProduct>? _pendingEconomyReceivedItems;

    public override bool ReportsToVrel => true;

    public override ProductAvailability Availability => Offer?.PaidStepAvailability ?? ProductAvailability.Unavailable;

    static RollingOfferManager? Offer => RollingOfferManager.Instance;

    public override PurchaseResult ProcessPurchase(StoreProduct product)
    {
        SetProduct(product);
        // Taken before the grant, so the event reports the step as it was when bought, even if the
        // claim changes the offer's current step.
        SnapshotEconomyReceivedItems();
        OnPurchasesCompleted();
        if (ResultPopups is { } popups)
            popups.ShowSuccessPopup(product, ProductType, PlayPendingCompletionVisual);
        else
            PlayPendingCompletionVisual();

        SendIAPurchaseEvent(product);
        return Result;
    }

    public override IEnumerable<(ItemName Item, int Amount)> GetGrantedItems() =>
        Offer is { } offer && offer.TryGetCurrentPaidStepEconomyReceivedProducts(ProductType, out var products)
            ? products!.Select(static product => (product.ItemName, product.Amount))
            : base.GetGrantedItems();

    public override void OnPurchasesCompleted() => GrantRewards();

    public List<IAPRewardDisplayData> GetRewardDisplayData() => [];

    /// <summary>Runs only in a recorded grant, where a refusal fails the delivery and <see cref="IAPManager"/> saves afterwards.</summary>
    public void GrantRewards()
    {
        // Catalogue items are paid here only if the offer exists and answers that it doesn't defer
        // them to its claim. Without an offer the comparison with false fails, nothing is paid,
        // and the check below throws.
        if (NativePurchasePersistence.IsApplying && Offer?.ShouldDeferPaidGrantsToRollingOfferClaim(ProductType) == false)
            GrantRollingOfferRewards();

        if (!NativePurchasePersistence.IsApplying || Offer?.NotifyPaidPurchaseCompleted(ProductType, ResolvePricePoint()) != true)
            throw new InvalidOperationException("Native Rolling Offer paid claim was not applied.");
    }

    public override void SendIAPurchaseEvent(StoreProduct product)
    {
        // An empty snapshot counts as none and gives way to the catalogue items. It is cleared so
        // that a later event can't reuse it.
        var received = _pendingEconomyReceivedItems is { Count: > 0 } captured ? captured : IapReceivedItemList;
        _pendingEconomyReceivedItems = null;
        SendEconomyEvent(RollingOfferEconomyProductMapper.PurchaseName, product, RollingOfferEconomyProductMapper.CopyValidProducts(received));
    }

    /// <summary>
    /// Uses the store price, then the fallback price, then 0. A store price of 0 is kept.
    /// </summary>
    public float ResolvePricePoint() => (float?)Product?.Price ?? IAPManager.Instance?.GetFallbackUsdPrice(ProductType) ?? 0;

    public void PlayPendingCompletionVisual() => Offer?.PlayPendingPaidPurchaseCompletionVisual(ProductType);

    void SnapshotEconomyReceivedItems() => _pendingEconomyReceivedItems =
        Offer is { } offer && offer.TryGetCurrentPaidStepEconomyReceivedProducts(ProductType, out var products) ? products : null;

    /// <summary>Grants the items of the catalogue row, for a step that has no rewards of its own.</summary>
    void GrantRollingOfferRewards() => GiftBoxManager.Instance?.ApplyRewardsDirectly(
        RollingOfferMProductGiftConverter.ToGiftInfos(IapReceivedItemList), "RollingOfferIAP", suppressEconomyEvent: true, NativePurchasePersistence.IsApplying);
}
