using Quenmarsh.Vellacor.Endless.IAP;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// Shows a tier that was bought: first the purchase's result, then the popup, which drops its padlocks. Nothing is paid here. What couldn't be
/// shown is shown after the next start, as the record remembers it.
/// </summary>
public sealed class GoldRushReveal(DrillOfferController offer, GoldRushRecord record)
{
    const int MaxWaitFrames = 30;

    Sequence? shopPresentation;
    bool isReady;

    /// <summary>The popup still has to drop the padlocks of the tier that was bought.</summary>
    public bool IsOwed { get; private set; }

    /// <summary>The purchase's result is on its way to the home page.</summary>
    public bool IsShowingPurchase => shopPresentation is { IsRunning: true };

    /// <summary>The popup drops the padlocks as soon as it shows.</summary>
    public bool IsPremiumUnlockPresentationReadyToPlay => offer.IsFeatureEnabled && IsOwed && isReady;

    public bool IsRevealDue =>
        IsOwed && !isReady && !offer.IsPendingShopDirectPurchaseContext && record.Data is { PendingPremiumUnlockAutoOpen: true }
        && offer.IsPremiumUnlocked && offer.CanOpenMainPopup && !DrillOfferController.IsMainPopupCurrentlyOpen;

    /// <param name="isOwed">Whether a bought tier still has to be shown.</param>
    public void Expect(bool isOwed) => (IsOwed, isReady) = (isOwed, false);

    /// <summary>The popup opens now, and shows it.</summary>
    public void MakeReady() => isReady = true;

    /// <summary>
    /// After a purchase in the shop, the result is shown at home. False if the tier wasn't bought there, or in an earlier run: then there is no
    /// result, and the popup shows the tier by itself.
    /// </summary>
    public bool ShowPendingShopPurchaseSuccessPopup(StoreProduct product, IAPProductType productType)
    {
        offer.IsPendingShopDirectPurchaseContext &= IAPManager.Instance?.IsUserInitiatedPurchase(product, productType) != false;
        if (!offer.IsPendingShopDirectPurchaseContext)
            return false;

        shopPresentation?.Stop();
        shopPresentation = offer.Run(ShowPurchaseAtHome(product, productType));
        return true;
    }

    /// <summary>The player has seen the purchase's result: the popup drops its padlocks.</summary>
    public void OnIapSuccessContinue()
    {
        if (!IsOwed)
            return;

        if (DrillOfferController.IsMainPopupCurrentlyOpen)
        {
            isReady = true;
        }
        else if (ShopController.IsOpen || offer.IsPendingShopDirectPurchaseContext)
        {
            offer.IsPendingShopDirectPurchaseContext = false;
            shopPresentation?.Stop();
            shopPresentation = offer.Run(RevealAfterShop());
        }
        else if (GameStateManager.IsAtHome)
        {
            offer.Turns.RequestReveal();
        }

        offer.RaiseStateChanged();
    }

    /// <summary>Only now the record forgets it: if the program ends before, the popup shows the tier after the next start.</summary>
    public void MarkPremiumUnlockPresentationPlayed()
    {
        Expect(false);
        record.Data!.PendingPremiumUnlockAutoOpen = false;
        record.Save();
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

    /// <summary>Screens open outside the grant, whose errors would stop the game.</summary>
    IEnumerator<Wait> ShowPurchaseAtHome(StoreProduct product, IAPProductType productType)
    {
        yield return Wait.NextFrame;
        LeaveShop();
        yield return offer.Run(WaitForHome());
        IAPResultPopupController.Instance?.ShowSuccessPopup(product, productType);
    }

    IEnumerator<Wait> RevealAfterShop()
    {
        yield return Wait.NextFrame;
        if (ShopController.IsOpen)
            LeaveShop();

        yield return offer.Run(WaitForHome());
        if (IsRevealDue && GameStateManager.IsAtHome)
            offer.OpenMainPopup(fromNmm: false, playIntroScroll: false, DrillOfferOpenSource.Shop);
    }
}
