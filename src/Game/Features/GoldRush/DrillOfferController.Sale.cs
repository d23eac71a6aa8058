using Quenmarsh.Vellacor.Endless.IAP;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// Offers the tier and asks the store for it. It remembers where a purchase was started, for its reports; a purchase that doesn't start puts
/// that back. What is bought comes with <see cref="GoldRushDelivery"/>.
/// </summary>
partial class DrillOfferController
{
    const int RollFactor = 45;

    /// <summary>The tier isn't sold in a cycle's last minutes, as the payment could arrive after its end.</summary>
    const int LastSaleMinutes = 5;

    /// <summary>The running cycle's tier can be bought now.</summary>
    public bool IsOnSale =>
        CanShowOffer && !IsPremiumUnlocked
        && (record.Data is { LastChanceWindowActive: true } || GetRemainingTime() >= TimeSpan.FromMinutes(LastSaleMinutes));

    public bool IsPendingNmmPurchaseContext => record.Data is { PendingNmmPurchaseContext: true };

    /// <summary>The tier is being bought from the shop at home.</summary>
    public bool IsPendingShopDirectPurchaseContext { get; internal set; }

    /// <summary>Buying the tier on the stuck panel also plays the level on.</summary>
    public bool ShouldGrantFreePlayOnFromNmmPurchase => CanShowInNmm && Setup.drill_offer_free_playon_enabled && IsLiveNmmPurchaseContextActive;

    public bool CanShowInNmm => IsOnSale && Setup.drill_offer_nmm_enabled;

    public bool CanPurchaseCurrentTier => IsOnSale && IAPManager.Instance is not null;

    static bool IsLiveNmmPurchaseContextActive =>
        NoMoreMovesController.noMoreMovesPanelOpened || GameStateManager.Instance?.CheckGameState(GameStates.LEVEL_FAIL) == true;

    /// <summary>Counts one stuck board, for <see cref="ShouldShowDrillAsPrimaryInNmm"/>.</summary>
    public void RegisterNoMoreMovesEncounter()
    {
        if (!CanShowInNmm)
            return;

        record.Data!.NmmEncounterCount++;
        record.Save();
    }

    /// <summary>Whether the stuck panel begins with the gold rush: every other time, and mostly once many levels are won.</summary>
    public bool ShouldShowDrillAsPrimaryInNmm() =>
        CanShowInNmm && (Progress >= NmmHighProgressThreshold ? RollByEncounter(NmmShowChancePercent) : record.Data!.NmmEncounterCount % 2 == 0);

    public IAPProductType GetCurrentTierProductType() => Track.GetCurrentTierDefinition().ProductType;

    public Phrase GetCurrentTierPriceText() => IAPManager.Instance is { } store && store.TryGetLocalizedPriceText(GetCurrentTierProductType(), out var price)
        ? price
        : FormattableString.Invariant($"${GetCurrentTierUsdPriceValue():0.00}");

    public float GetCurrentTierUsdPriceValue() => Track.GetCurrentTierDefinition().FallbackPrice;

    public void RequestPurchaseFromNmmDirect()
    {
        if (!CanShowInNmm)
            return;

        var before = CapturePurchaseContext();
        CurrentPopupOpenSource = DrillOfferOpenSource.NoMoreMoves;
        if (RememberTriggerSource(CurrentPopupOpenSource))
            record.Save();

        RequestPurchase(fromNmmContext: true, before);
    }

    /// <summary>Asks the store for the tier on offer. What it unlocks comes with the delivery.</summary>
    public void RequestPurchase(bool fromNmmContext) => RequestPurchase(fromNmmContext, CapturePurchaseContext());

    public DrillOfferPurchaseContext CapturePurchaseContext() => new()
    {
        PendingNmmPurchase = IsPendingNmmPurchaseContext,
        PendingShopDirectPurchase = IsPendingShopDirectPurchaseContext,
        PopupOpenSource = CurrentPopupOpenSource,
        PopupIAPLocation = currentPopupIAPLocation,
        CycleStartUtcTicks = IsCycleActive ? record.Data!.CycleStartUtcTicks : 0,
        CycleEndUtcTicks = IsCycleActive ? record.Data!.CycleEndUtcTicks : 0,
    };

    public void RestorePurchaseContext(DrillOfferPurchaseContext context)
    {
        IsPendingShopDirectPurchaseContext = context.PendingShopDirectPurchase;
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

        IsPendingShopDirectPurchaseContext = true;
        (CurrentPopupOpenSource, currentPopupIAPLocation) = (DrillOfferOpenSource.Shop, IAPLocation.Unknown);
        if (RememberTriggerSource(CurrentPopupOpenSource))
            record.Save();
    }

    public void ClearTransientPurchaseSource()
    {
        IsPendingShopDirectPurchaseContext = false;
        (CurrentPopupOpenSource, currentPopupIAPLocation) = (DrillOfferOpenSource.Unknown, IAPLocation.Unknown);
    }

    /// <summary>A number in percent that stays the same for one encounter.</summary>
    bool RollByEncounter(int chance) => (RollFactor * (record.Data!.NmmEncounterCount + 1L)) % 100 < chance;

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
        if (record.Data is null || record.Data.PendingNmmPurchaseContext == value)
            return;

        record.Data.PendingNmmPurchaseContext = value;
        record.Save();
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
