using Quenmarsh.Vellacor.Endless.IAP;
using Quenmarsh.Vellacor.Endless.Timer;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Sells the tier, and opens the cycle's payments when the store delivers it.</summary>
partial class DrillOfferController
{
    const int MaxWaitFrames = 30;
    const int RollFactor = 45;

    /// <summary>The tier isn't sold in a cycle's last minutes, as the payment could arrive after its end.</summary>
    const int LastSaleMinutes = 5;

    bool pendingDirectShopPurchaseContext;
    bool isPremiumUnlockOwed;
    bool isPremiumUnlockReady;
    Sequence? shopPresentation;

    /// <summary>An order waits until the save is loaded, and until an ended cycle has paid what it owes.</summary>
    public bool IsNativeFulfillmentReady => HasLoadedSaveData && SaveLoadController.IsGameDataReady && !IsExpiredClaimRecoveryPresentationActive;

    /// <summary>False if a paid tier would open nothing, because the cycle is bought already or none can start.</summary>
    public bool CanAcceptTier => IsCycleActive ? !IsPremiumUnlocked || HasUnfinishedDelivery || IsOrderForEndedCycle
        : IsFeatureEnabled && (FindWindowToStart() is not null || HasFullCartsToSell || IsOrderForEndedCycle);

    /// <summary>The running cycle's tier can be bought now.</summary>
    public bool IsOnSale =>
        CanShowOffer && !IsPremiumUnlocked
        && (saveData is { LastChanceWindowActive: true } || GetRemainingTime() >= TimeSpan.FromMinutes(LastSaleMinutes));

    public bool IsPendingNmmPurchaseContext => saveData is { PendingNmmPurchaseContext: true };

    public bool IsPendingShopDirectPurchaseContext => pendingDirectShopPurchaseContext;

    /// <summary>Buying the tier on the stuck panel also plays the level on.</summary>
    public bool ShouldGrantFreePlayOnFromNmmPurchase => CanShowInNmm && Setup.drill_offer_free_playon_enabled && IsLiveNmmPurchaseContextActive;

    public bool CanShowInNmm => IsOnSale && Setup.drill_offer_nmm_enabled;

    public bool CanPurchaseCurrentTier => IsOnSale && IAPManager.Instance is not null;

    /// <summary>The tier is bought, and the popup still has to drop the padlocks.</summary>
    public bool IsPremiumUnlockPresentationReadyToPlay => IsFeatureEnabled && isPremiumUnlockOwed && isPremiumUnlockReady;

    static bool IsLiveNmmPurchaseContextActive =>
        NoMoreMovesController.noMoreMovesPanelOpened || GameStateManager.Instance?.CheckGameState(GameStates.LEVEL_FAIL) == true;

    /// <summary>The program ended while a tier was being delivered.</summary>
    public static bool HasUnfinishedDelivery =>
        GlobalVariables.GameData?.NativePurchases?.Exists(static record => record is { Applied: false } && FindTier(record.ProductId) is not null) == true;

    /// <summary>The cycle is over, but not closed yet. Who pays for it now still gets what is in its carts.</summary>
    bool HasFullCartsToSell => IsCycleExpired && saveData is { PremiumUnlocked: false } && FirstUnpaidMilestone >= 0;

    /// <summary>The store's next order was begun in a cycle that has ended since, or was delivered before the program ended.</summary>
    bool IsOrderForEndedCycle => Services.IStore.Current.OpenOrders is [var order, ..]
        && (order.TransactionId == saveData?.LastOrder || FindEndedCycle(PurchaseContext.Of(order).GoldRush) is not null);

    /// <summary>Counts one stuck board, for <see cref="ShouldShowDrillAsPrimaryInNmm"/>.</summary>
    public void RegisterNoMoreMovesEncounter()
    {
        if (!CanShowInNmm)
            return;

        saveData!.NmmEncounterCount++;
        SaveData();
    }

    /// <summary>Whether the stuck panel begins with the gold rush: every other time, and mostly once many levels are won.</summary>
    public bool ShouldShowDrillAsPrimaryInNmm() =>
        CanShowInNmm && (Progress >= NmmHighProgressThreshold ? RollByEncounter(NmmShowChancePercent) : saveData!.NmmEncounterCount % 2 == 0);

    public IAPProductType GetCurrentTierProductType() => GetCurrentTierDefinition().ProductType;

    public Phrase GetCurrentTierPriceText() => IAPManager.Instance is { } store && store.TryGetLocalizedPriceText(GetCurrentTierProductType(), out var price)
        ? price
        : FormattableString.Invariant($"${GetCurrentTierUsdPriceValue():0.00}");

    public float GetCurrentTierUsdPriceValue() => GetCurrentTierDefinition().FallbackPrice;

    public void RequestPurchaseFromNmmDirect()
    {
        if (!CanShowInNmm)
            return;

        var before = CapturePurchaseContext();
        CurrentPopupOpenSource = DrillOfferOpenSource.NoMoreMoves;
        if (RememberTriggerSource(CurrentPopupOpenSource))
            SaveData();

        RequestPurchase(fromNmmContext: true, before);
    }

    /// <summary>Asks the store for the tier on offer. What it unlocks comes with the delivery.</summary>
    public void RequestPurchase(bool fromNmmContext) => RequestPurchase(fromNmmContext, CapturePurchaseContext());

    public DrillOfferPurchaseContext CapturePurchaseContext() => new()
    {
        PendingNmmPurchase = IsPendingNmmPurchaseContext,
        PendingShopDirectPurchase = pendingDirectShopPurchaseContext,
        PopupOpenSource = CurrentPopupOpenSource,
        PopupIAPLocation = currentPopupIAPLocation,
        CycleStartUtcTicks = IsCycleActive ? saveData!.CycleStartUtcTicks : 0,
        CycleEndUtcTicks = IsCycleActive ? saveData!.CycleEndUtcTicks : 0,
    };

    public void RestorePurchaseContext(DrillOfferPurchaseContext context)
    {
        pendingDirectShopPurchaseContext = context.PendingShopDirectPurchase;
        (CurrentPopupOpenSource, currentPopupIAPLocation) = (context.PopupOpenSource, context.PopupIAPLocation);
        SetPendingNmmPurchaseContext(context.PendingNmmPurchase);
    }

    public void MarkPendingNmmPurchaseContext() => SetPendingNmmPurchaseContext(true);

    public void ClearPendingNmmPurchaseContext() => SetPendingNmmPurchaseContext(false);

    /// <summary>The tier is being bought from the shop at home.</summary>
    public void MarkPendingShopDirectPurchaseContext()
    {
        if (!CanShowOffer || IsPremiumUnlocked)
            return;

        pendingDirectShopPurchaseContext = true;
        (CurrentPopupOpenSource, currentPopupIAPLocation) = (DrillOfferOpenSource.Shop, IAPLocation.Unknown);
        if (RememberTriggerSource(CurrentPopupOpenSource))
            SaveData();
    }

    public void ClearTransientPurchaseSource()
    {
        pendingDirectShopPurchaseContext = false;
        (CurrentPopupOpenSource, currentPopupIAPLocation) = (DrillOfferOpenSource.Unknown, IAPLocation.Unknown);
    }

    /// <summary>
    /// Delivers a stored order. Asked again after the program ended in between, it changes nothing. If the order was begun in a cycle that has
    /// ended since, it pays that cycle's full carts.
    /// </summary>
    public bool TryPersistNativePurchase(string? productId, string? transactionId, string? context)
    {
        if (!IsNativeFulfillmentReady || FindTier(productId) is not { } tier)
            return false;

        var ended = FindEndedCycle(context);
        return (transactionId is not null && saveData!.LastOrder == transactionId)
            || (ended is null && IsPremiumUnlocked)
            || TryUnlockTier(tier.Tier, transactionId, ended);
    }

    /// <summary>Opens the payments of the running cycle, or of a new one. False, with nothing changed, if that isn't possible.</summary>
    public bool TryHandlePremiumPurchase(IAPProductType productType, float spendBefore) =>
        IsNativeFulfillmentReady && DrillOfferTierDefinition.Selling(productType) is { } definition && TryUnlockTier(definition.Tier, order: null, ended: null);

    /// <param name="ended">Takes the running cycle's place until its end has paid it.</param>
    bool TryUnlockTier(DrillOfferTier tier, string? order, DrillOfferSaveData? ended)
    {
        var before = saveData!;
        if (ended is not null && before.IsCycleActive && !TryKeepCycle())
            return false;

        var isSaved = false;
        try
        {
            saveData = DrillOfferStore.Copy(before);
            if (ended is not null)
                PutBack(ended);

            if (saveData.IsCycleActive && (!IsCycleExpired || HasFullCartsToSell))
                SetTierForCycle(tier);
            else if (FindWindowToStart() is { } window)
                StartCycle(tier, window, openedByLevelUp: false);
            else
                return false;

            ApplyPremiumUnlockedState(saveData, autoOpenReveal: !IsMainPopupCurrentlyOpen);
            saveData.LastOrder = order ?? saveData.LastOrder;
            isSaved = TrySaveData();
        }
        finally
        {
            if (!isSaved)
                saveData = before;
        }

        if (!isSaved)
            return false;

        (isPremiumUnlockOwed, isPremiumUnlockReady) = (true, false);
        RaiseAllChanges();
        return true;
    }

    public void HandlePremiumPurchase(IAPProductType productType, float spendBefore) => TryHandlePremiumPurchase(productType, spendBefore);

    /// <summary>After a purchase in the shop, the result is shown at home. False if the tier wasn't bought there.</summary>
    public bool ShowPendingShopPurchaseSuccessPopup(StoreProduct product, IAPProductType productType)
    {
        if (!pendingDirectShopPurchaseContext)
            return false;

        shopPresentation?.Stop();
        shopPresentation = StartSequence(ShowPurchaseAtHome(product, productType));
        return true;
    }

    /// <summary>The player has seen the purchase's result: the popup drops its padlocks.</summary>
    public void OnIapSuccessContinue()
    {
        if (!isPremiumUnlockOwed)
            return;

        if (saveData is not { PendingPremiumUnlockAutoOpen: true })
        {
            isPremiumUnlockReady = true;
        }
        else if (ShopController.IsOpen || pendingDirectShopPurchaseContext)
        {
            pendingDirectShopPurchaseContext = false;
            shopPresentation?.Stop();
            shopPresentation = StartSequence(RevealAfterShop());
        }
        else if (GameStateManager.IsAtHome)
        {
            revealTurn.RequestForThisVisit();
        }

        RaiseStateChanged();
    }

    public void MarkPremiumUnlockPresentationPlayed() => isPremiumUnlockOwed = isPremiumUnlockReady = false;

    /// <summary>The cycle in which an order was begun, if it has ended since with full carts that weren't bought.</summary>
    /// <param name="context">A <see cref="DrillOfferPurchaseContext"/> as JSON.</param>
    DrillOfferSaveData? FindEndedCycle(string? context)
    {
        if (Json.Read<DrillOfferPurchaseContext?>(context ?? "") is not { CycleStartUtcTicks: > 0 } begun)
            return null;

        var run = new EventRun(new(begun.CycleStartUtcTicks, DateTimeKind.Utc), new(begun.CycleEndUtcTicks, DateTimeKind.Utc));
        var isRunning = saveData is { IsCycleActive: true, Run: { } current } && current.IsSameAs(run);
        return !isRunning && runs.TryGetState(run, out DrillOfferSaveData? left) && !left.WasPurchasedInCycle
            && left.ActiveTierMilestoneTargets?.Any(target => target <= left.Progress) == true
            ? left
            : null;
    }

    static DrillOfferTierDefinition? FindTier(string? productId) =>
        IAPManager.Instance?.GetProductDataFromID(productId ?? "") is { } product ? DrillOfferTierDefinition.Selling(product.IAPProductType) : null;

    static void ApplyPremiumUnlockedState(DrillOfferSaveData save, bool autoOpenReveal)
    {
        AssignOfferId(save);
        save.PremiumUnlocked = save.HasUnlocked = save.HasShownCycleOffer = save.WasPurchasedInCycle = true;
        save.ConsecutiveCyclesWithoutPurchase = 0;
        save.PendingNmmPurchaseContext = save.LastChanceWindowActive = save.LastChancePopupPending = save.PendingLastChanceStartOnMainMenu = false;
        save.LastChanceWindowEndUtcTicks = 0;
        save.PendingPremiumUnlockAutoOpen = autoOpenReveal;
    }

    static IEnumerator<Wait> WaitForHome()
    {
        for (var frame = 0; frame < MaxWaitFrames && (ShopController.IsOpen || !HomeTurn.IsOnMainPage); frame++)
            yield return Wait.NextFrame;
    }

    static void LeaveShop()
    {
        if (MainPageFooterUIController.Instance is { } footer && GameStateManager.IsAtHome)
            footer.OnClickHomeButton();
        else
            ShopController.Instance?.CloseShop();
    }

    /// <summary>A number in percent that stays the same for one encounter.</summary>
    bool RollByEncounter(int chance) => (RollFactor * (saveData!.NmmEncounterCount + 1L)) % 100 < chance;

    void RequestPurchase(bool fromNmmContext, DrillOfferPurchaseContext before)
    {
        if (!CanPurchaseCurrentTier)
            return;

        if (fromNmmContext && CanShowInNmm)
            MarkPendingNmmPurchaseContext();

        IAPManager.Instance!.Buy(
            GetCurrentTierProductType(), fromNmmContext ? IAPLocation.NMM : currentPopupIAPLocation, notStarted: () => RestorePurchaseContext(before),
            placement: fromNmmContext ? DrillOfferSubSectionUIController.Location : DrillOfferMainPopupController.Location);
    }

    void SetPendingNmmPurchaseContext(bool value)
    {
        if (saveData is null || saveData.PendingNmmPurchaseContext == value)
            return;

        saveData.PendingNmmPurchaseContext = value;
        SaveData();
    }

    /// <summary>Screens open outside the grant, whose errors would stop the game.</summary>
    IEnumerator<Wait> ShowPurchaseAtHome(StoreProduct product, IAPProductType productType)
    {
        yield return Wait.NextFrame;
        LeaveShop();
        yield return StartSequence(WaitForHome());
        IAPResultPopupController.Instance?.ShowSuccessPopup(product, productType);
    }

    IEnumerator<Wait> RevealAfterShop()
    {
        yield return Wait.NextFrame;
        if (ShopController.IsOpen)
            LeaveShop();

        yield return StartSequence(WaitForHome());
        if (IsRevealDue && GameStateManager.IsAtHome)
            OpenMainPopup(fromNmm: false, playIntroScroll: false, DrillOfferOpenSource.Shop);
    }

    void ResetCyclePresentation()
    {
        recoveryTurn.Cancel();
        revealTurn.Cancel();
        isPremiumUnlockOwed = isPremiumUnlockReady = IsExpiredClaimRecoveryShowcaseRunning = false;
    }
}

/// <summary>Where a gold-rush purchase was started. It is stored with the order as JSON.</summary>
public struct DrillOfferPurchaseContext
{
    public bool PendingNmmPurchase;
    public bool PendingShopDirectPurchase;
    public DrillOfferOpenSource PopupOpenSource;
    public IAPLocation PopupIAPLocation;

    /// <summary>The cycle in which the purchase was started; 0 for older orders.</summary>
    public long CycleStartUtcTicks;
    public long CycleEndUtcTicks;
}

public enum DrillOfferOpenSource { Unknown, Button, HomePage, Shop, NoMoreMoves, AutoQueue, LastChance }
