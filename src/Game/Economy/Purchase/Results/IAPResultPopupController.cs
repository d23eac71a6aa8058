/*
 * Grants a purchase through its processor and then plays the popups and gold flights that present
 * it. The public methods check whether the player started the purchase, choose an iterator of
 * steps for home, level or lifesaver, and pass it to Present, which starts Run as a sequence. Run
 * opens the success popup, drives the steps and ends in Finish, which brings the counters up to
 * date. The presentation field holds the running sequence, and a new presentation stops it first.
 */
using Quenmarsh.Vellacor.Endless.IAP;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Presents a delivered purchase. The contents are granted at once; only the counters wait for the player.</summary>
public sealed class IAPResultPopupController : Component
{
    const int HomeGoldPieces = 10;
    const int LevelGoldPieces = 6;
    const float LevelFlightSeconds = 0.8f;
    const float LifesaverPauseSeconds = 0.5f;

    Sequence? presentation;

    public static IAPResultPopupController? Instance => The<IAPResultPopupController>();

    public bool IsPresenting => presentation is { IsRunning: true };

    /// <summary>
    /// Needs the panel to be in the scene; unlike the showcase, it is used without a null check.
    /// </summary>
    static IAPSuccessUI SuccessUI => IAPSuccessUI.Instance!;

    /// <summary>Grants, then shows the success popup. At home the rewards are listed after it; in a level only the gold flies.</summary>
    public void ShowSuccessPopupWithShowcase(StoreProduct? product, IAPProductType productType, IShowcaseRewardProcessor processor)
    {
        // The grant comes first, so a silent purchase has its rewards even though the method
        // returns here.
        if (!GrantForPresentation(product, productType, processor))
            return;

        var rewards = processor.GetRewardDisplayData();
        // The place is read now, not when the popup closes. Both methods are iterators, so none of
        // their steps has run yet.
        Present(product, null, GameStateManager.IsAtHome ? ShowAtHome(rewards) : ShowInLevel(rewards));
    }

    /// <summary>Grants, then shows the success popup and counts the gold up. <see cref="IAPManager"/> runs the play-on afterwards.</summary>
    public void ShowLifesaverSuccessPopup(StoreProduct? product, IAPProductType productType, IShowcaseRewardProcessor processor)
    {
        if (GrantForPresentation(product, productType, processor))
            Present(product, null, ShowLifesaver(processor.GetRewardDisplayData()));
    }

    /// <summary>Shows the success popup and grants nothing.</summary>
    public void ShowSuccessPopup(StoreProduct? product, IAPProductType productType = IAPProductType.none, Action? onContinue = null)
    {
        if (!IsUserInitiated(product, productType))
            return;

        // Added after the caller's own callback, so that one runs first.
        if (IAPManager.Instance?.GetProcessor(productType) is DrillOfferProcessor)
            onContinue += static () => DrillOfferController.Instance?.Reveal.OnIapSuccessContinue();

        presentation?.Stop();
        Present(product, onContinue, WaitForContinue());
    }

    /// <summary>
    /// Without a manager the result is null, which counts as started by the player, so the popup is
    /// shown.
    /// </summary>
    static bool IsUserInitiated(StoreProduct? product, IAPProductType productType) =>
        IAPManager.Instance?.IsUserInitiatedPurchase(product, productType) != false;

    static bool HasGold(List<IAPRewardDisplayData> rewards) => rewards.Exists(static reward => reward.RewardType == IAPRewardType.Coins);

    /// <returns>False if the purchase is granted silently.</returns>
    bool GrantForPresentation(StoreProduct? product, IAPProductType productType, IShowcaseRewardProcessor processor)
    {
        var isShown = IsUserInitiated(product, productType);
        if (isShown)
        {
            // Stopped before the flag is set, because Finish clears the flag and an older
            // presentation ending later would take it from this purchase.
            presentation?.Stop();
            GlobalVariables.IsIAPRewardVisualPending = true;
        }
        else
        {
            CustomLogger.Log("[IAPResultPopupController] Purchase not user-initiated; skipping success popup.", CustomLogger.Color.Yellow);
        }

        processor.GrantRewards();
        return isShown;
    }

    void Present(StoreProduct? product, Action? onContinue, IEnumerator<Wait> steps)
    {
        // The title and callback are set before Run opens the popup. Assigning null also removes a
        // callback left by an earlier purchase.
        SuccessUI.Prepare(product?.Title ?? default);
        SuccessUI.OnContinueClicked = onContinue;
        presentation = StartSequence(Run(steps));
    }

    IEnumerator<Wait> Run(IEnumerator<Wait> steps)
    {
        UIShowController.Instance?.RegisterOfferPresentationBlocker(Object);
        try
        {
            // Screens open and close outside the grant, whose errors would stop the game.
            yield return Wait.NextFrame;
            // Opened before the first step, since a step that waits for this popup to close would
            // be over at once while it is still inactive.
            SuccessUI.ChangeActivation(true);
            while (steps.MoveNext())
                yield return steps.Current;
        }
        finally
        {
            // Leaving early must also run the finally block of the steps, such as the one in
            // ShowLifesaver that releases the input blocker.
            steps.Dispose();
            Finish();
        }
    }

    static IEnumerator<Wait> WaitForContinue()
    {
        yield return Closing(SuccessUI);
    }

    static IEnumerator<Wait> ShowAtHome(List<IAPRewardDisplayData> rewards)
    {
        // Runs at the first step, when the success popup is already open.
        ShopController.Instance?.CloseShop();
        yield return Closing(SuccessUI);
        if (rewards.Count == 0 || IAPRewardShowcaseUI.Instance is not { } showcase)
            yield break;

        showcase.Show(rewards);
        yield return Closing(showcase);
        if (HasGold(rewards))
            yield return FlyGoldAtHome(rewards);
    }

    static IEnumerator<Wait> ShowInLevel(List<IAPRewardDisplayData> rewards)
    {
        yield return Closing(SuccessUI);
        if (HasGold(rewards))
            yield return FlyGoldInLevel();
    }

    static IEnumerator<Wait> ShowLifesaver(List<IAPRewardDisplayData> rewards)
    {
        var panel = TheCreated<NoMoreMovesPanel>();
        panel?.ActivationInputBlocker(true);
        try
        {
            yield return Closing(SuccessUI);
            // Both branches last 0.8 seconds, so with the pause the sequence ends 1.3 seconds
            // after the popup closes, with or without gold.
            yield return HasGold(rewards) ? FlyGoldInLevel() : LevelFlightSeconds;
            yield return LifesaverPauseSeconds;
        }
        finally
        {
            panel?.ActivationInputBlocker(false);
        }
    }

    static Wait Closing(CanvasPanelBase panel) => Wait.Until(() => !panel.Object.ActiveSelf);

    /// <summary>
    /// Adds up all gold entries for the text, so 500 and 200 show as 700, while the number of
    /// flying pieces stays at 10. Returns the seconds to wait.
    /// </summary>
    static float FlyGoldAtHome(List<IAPRewardDisplayData> rewards)
    {
        var gold = rewards.Where(static reward => reward.RewardType == IAPRewardType.Coins).Sum(static reward => reward.Amount);
        MoneyVirtualController.Instance?.SpawnMoneyTextOnHomepage(MoneyVirtualController.ScreenCenter, parent: null, gold);
        MoneyVirtualController.Instance?.SpawnMoneyVirtualOnHomepage(SuccessUI, HomeGoldPieces);
        return CountGoldUp(PurchaseFlights.Seconds);
    }

    static float FlyGoldInLevel()
    {
        if (MoneyVirtualController.Instance is { } flights)
            flights.SpawnMoneyVirtualOnHomepage(MoneyVirtualController.ScreenCenter, LevelGoldPieces, null, flights.MoneyTransformPoint, LevelFlightSeconds);

        return CountGoldUp(LevelFlightSeconds);
    }

    /// <returns>The duration.</returns>
    static float CountGoldUp(float seconds)
    {
        // Counts to the current balance, which the grant has already raised; no money is added
        // here.
        ResourcePanelUI.Instance?.SetMoneyTextWithAnimation(GlobalVariables.CurrentLevelData.CurrentMoneyAmount, seconds);
        return seconds;
    }

    void Finish()
    {
        GlobalVariables.IsIAPRewardVisualPending = false;
        UIShowController.Instance?.UnregisterOfferPresentationBlocker(Object);
        // The flag and the blocker are released in any case, but an inactive object skips the
        // refresh and the next offer.
        if (!Object.IsActive)
            return;

        ResourcePanelUI.Instance?.SyncResources();
        MoneyManager.Instance?.AnnounceBalance();
        EventTypesBooster.BOOSTER_UPDATE_BUTTONS.Raise();
        // Comes last, when this presentation no longer blocks offers and the counters are current.
        UIShowController.Instance?.TryShowNextOfferIfIdle();
    }
}
