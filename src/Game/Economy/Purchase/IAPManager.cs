using Quenmarsh.Vellacor.Endless.CloudSave;
using Quenmarsh.Vellacor.Endless.IAP;
using Quenmarsh.RollingOffer;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Starts purchases in the store and delivers each paid order exactly once.</summary>
public sealed partial class IAPManager : Component
{
    const string NoAdsKey = "Rkm_Version";

    public static IAPManager? Instance => The<IAPManager>();

    /// <summary>There is no "restore purchases": the journal in the save holds what the player owns.</summary>
    public static bool IsRestoreInProgress => false;

    /// <summary>True while no purchase is in any of its steps, or purchases are paused.</summary>
    public static bool CanPauseForCloudRestore =>
        Session.IsPaused || !(Store.IsSheetOpen || NativePurchasePersistence.DefersRootSave || IsPresentingResult);

    static IStore Store => IStore.Current;

    static PurchaseSession Session => Runtime.Current.Part<PurchaseSession>();

    static bool IsPresentingResult => IAPResultPopupController.Instance is { IsPresenting: true };

    static string ReasonForRefusal =>
        CloudAccountService.IsDeletionRestricted ? "Store_AccountDeletion"
        : CloudAccountService.IsLocalRecovery && SaveLoadController.Instance is { IsTemporaryRecovery: false } ? "Store_NeedsRestore"
        : "Store_Unavailable";

    static List<NativePurchaseRecord> Journal => GlobalVariables.GameData?.NativePurchases ?? [];

    /// <summary>Cancels an open sheet and stops all purchases and deliveries until <see cref="ResumeAfterCloudRestore"/>.</summary>
    public static async Task PauseForCloudRestoreAsync()
    {
        Session.IsPaused = true;
        Store.Cancel();
        while (NativePurchasePersistence.IsApplying)
            await Task.Yield();
    }

    public static void ResumeAfterCloudRestore() => Session.IsPaused = false;

    /// <summary>
    /// Finishes an order that the save holds as delivered, before other progress takes the save's place. Nothing would know of the delivery
    /// then, and it would be repeated.
    /// </summary>
    /// <exception cref="IOException">The store can't close the order now.</exception>
    public static void FinishDelivered(GameData save)
    {
        // The next purchase waits until the order before it is closed, so it can only be the last one.
        if (save.NativePurchases?.FindLast(static record => record is { Applied: true }) is { } last && !Store.TryFinish(last.TransactionId!))
            throw new IOException("The store could not close a delivered order.");
    }

    public bool IsNoAdsBought() => Preferences.GetInt(NoAdsKey) == 1 && !GlobalVariables.DebugForceNoAdsDisabled;

    /// <summary>True if the order was paid through <see cref="Buy"/> since the program started.</summary>
    public bool IsUserInitiatedPurchase(StoreProduct? product, IAPProductType productType = IAPProductType.none) =>
        product is not null && Session.StartedTransactions.Contains(product.TransactionId);

    public bool HasPurchased(IAPProductType productType) => HasPurchased(productType, DateTime.MinValue, DateTime.MaxValue);

    /// <summary>True if the journal holds a delivered purchase of the product that was paid in this time. The end itself is outside.</summary>
    public bool HasPurchased(IAPProductType productType, DateTime startUtc, DateTime endUtc) =>
        products.TryGetValue(productType, out var product)
        && Journal.Exists(record => record is { Applied: true } && record.ProductId == product.ProductID
            && record.PaidUtcTicks >= startUtc.Ticks && record.PaidUtcTicks < endUtc.Ticks);

    /// <summary>True for a product that can be bought only once, and was.</summary>
    public bool IsOwned(IAPProductType productType) =>
        products[productType].ProductType == ProductType.NonConsumable
        && HasPurchased(productType)
        && !(GlobalVariables.DebugForceNoAdsDisabled && IAPPackValidation.IsNoAdsProduct(productType));

    /// <summary>Opens the store's sheet. Exactly one of the two callbacks runs, before this returns.</summary>
    /// <param name="placement">The monetization location of the screen.</param>
    public void Buy(IAPProductType productType, IAPLocation location, Action? notStarted = null, Action? started = null, string placement = "")
    {
        if (Store.IsSheetOpen || !CanSell(productType) || GetProcessor(productType) is not { Product: { } product } processor)
        {
            // With the sheet open it was a double tap, which needs no message.
            if (!Store.IsSheetOpen)
            {
                PurchaseMessageUI.Instance?.Show(Texts.Get(ReasonForRefusal));
                UnsavedNotice.Explain();
            }

            notStarted?.Invoke();
            return;
        }

        var context = PurchaseContext.Capture(location, placement, processor is DrillOfferProcessor);
        RaiseResult(IAPResultType.PURCHASE, productType, product, context);
        var shown = product with { Title = processor.ShownName ?? product.Title };
        Store.Begin(shown, Json.Write(context), (result, order) => OnSheetClosed(result, order, processor, context));
        started?.Invoke();
    }

    protected override void WhenActive() => this.Listen(IAPEventTypes.CreateIAPSystem, CreateIAPSystem);

    protected override void WhenStarted()
    {
        CreateIAPSystem();
        RestoreEntitlements();
        FindOwedPlayOn();
    }

    protected override void EachFrame()
    {
        DeliverNextOrder();
        UpdatePlayOn();
    }

    protected override void WhenDestroyed() => NativePurchasePersistence.ActivePlayOn = null;

    static void RaiseResult(IAPResultType result, IAPProductType productType, StoreProduct? product, PurchaseContext context) =>
        result.Raise(new IAPPurchaseEventParameters(result, productType, product, context.Location, context.Placement ?? ""));

    static void CleanUpAfterFailure(IAPProductType productType, StoreProduct? product, PurchaseContext context)
    {
        RollingOfferManager.Instance?.ClearPendingPaidPurchase();
        DrillOfferController.Instance?.ClearPendingNmmPurchaseContext();
        DrillOfferController.Instance?.ClearTransientPurchaseSource();
        RaiseResult(IAPResultType.PURCHASE_FAILED, productType, product, context);
    }

    bool CanSell(IAPProductType productType) =>
        IsInitialized
        && SaveLoadController.IsGameDataReady
        && !Session.IsPaused
        && Store.OpenOrders.Count == 0
        && CloudBuildEnvironment.StorePaymentsAllowed
        && GetProcessor(productType) is { Availability: ProductAvailability.Ready }
        && !IsOwned(productType);

    void OnSheetClosed(StoreResult result, StoreOrder? order, IAPProcessorBase processor, PurchaseContext context)
    {
        if (order is not null)
        {
            Session.StartedTransactions.Add(order.TransactionId);
            DeliverNextOrder();
            return;
        }

        if (result == StoreResult.Failed)
            PurchaseMessageUI.Instance?.Show(Texts.Get("Store_Failed"));

        CleanUpAfterFailure(processor.ProductType, processor.Product, context);
    }

    /// <summary>The save owns the entitlements; the preferences mirror them and may have been lost.</summary>
    void RestoreEntitlements()
    {
        if (GlobalVariables.GameData is { HasPermanentNoAds: true })
            Preferences.SetInt(NoAdsKey, 1);

        if (HasPurchased(IAPProductType.allchallanges))
            Preferences.SetFlag(AllChallengesUnlockProcessor.UnlockedKey, true);
    }

    /// <summary>State that outlives scene reloads.</summary>
    sealed class PurchaseSession
    {
        public bool IsPaused { get; set; }

        public HashSet<string> StartedTransactions { get; } = [];

        /// <summary>Transactions that were granted, but whose save hasn't succeeded yet.</summary>
        public HashSet<string> UnannouncedTransactions { get; } = [];
    }
}
