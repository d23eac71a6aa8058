/*
 * Listens to the events that ask for the shop or report short gold, and turns them into an
 * OpenShopEParams for OpenShop, which decides whether the shop appears as the home page's tab or
 * over what is open. It also decides when the no-ads product may be offered: unasked through
 * NoAdsTurn at session start, or on a click of its button. A change between the main menu and any
 * other state closes the shop again.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Opens the shop on request or when gold is short, and offers no-ads.</summary>
public sealed class ShopOfferController : Component
{
    public static ShopOfferController? Instance => The<ShopOfferController>();

    /// <summary>Only while the game shows ads that the product would remove.</summary>
    public static bool IsNoAdsOnSale =>
        IAPManager.Instance?.IsNoAdsBought() == false
        && AdsSetupRemote.LiveOrDefault is var ads
        && ((GlobalVariables.RemoteConfigRecord.IsInterstitialActive && ads.LevelThresholdForInter < AdsSetupRemote.InterstitialsOffLevel)
            || ads is { IsBannerActive: true, BannerActivationLevel: not 0 });

    /// <summary>
    /// Also true when there is no TutorialController, since the pattern fails just for an existing
    /// one whose tutorial is unfinished.
    /// </summary>
    public static bool IsTutorialOver => TutorialController.Instance is not { IsTutorialCompleted: false };

    internal HomeTurn NoAdsTurn { get; set; } = null!;

    /// <summary>
    /// Stricter than IsNoAdsOnSale, which is enough for the button: an unasked offer also needs a
    /// finished tutorial and an offer type other than 0.
    /// </summary>
    internal static bool IsNoAdsOffered => IsNoAdsOnSale && IsTutorialOver && GlobalVariables.RemoteConfigRecord.NoAdsOfferType != 0;

    public bool CanQueueNoAdsForSessionStart() => IsNoAdsOffered && !NoAdsTurn.IsQueued;

    public bool TryQueueNoAdsForSessionStart()
    {
        if (!CanQueueNoAdsForSessionStart())
            return false;

        NoAdsTurn.Request(isSessionStartOffer: true);
        // Read back from the turn instead of assumed, so a request that didn't get queued is
        // reported as false.
        return NoAdsTurn.IsQueued;
    }

    /// <summary>
    /// The request is dropped, not kept for later, while the game data isn't ready or there is no
    /// shop panel.
    /// </summary>
    public void OpenShop(OpenShopEParams request)
    {
        if (!SaveLoadController.IsGameDataReady || ShopUIControllerFullPage.Instance is not { } shop)
            return;

        var isAtHome = GameStateManager.IsAtHome;
        if (isAtHome)
        {
            UIShowController.Instance?.RegisterOfferPresentationBlocker(shop);
            TheCreated<NotEnoughHeartUIController>()?.ChangeActivation(false);
        }
        else
        {
            ControlAndCheckManager.PutBackHeldCoins();
        }

        // Any other popup stays open, so the shop has to cover it.
        var asTab = isAtHome && UIShowController.Instance?.GetCurrentShowingUI() is null;
        shop.Open(request.ShopOpenType, asTab);
        // Announces a shop that came up as the tab without a tap on that tab. Short gold for a
        // heart at home, with no popup showing, raises SHOP_OFFERED; the same shortage in a level
        // doesn't.
        if (asTab && request.ShopOpenFrom != ShopOpenFrom.HomePageFooterShop)
            EventTypes.SHOP_OFFERED.Raise();
    }

    internal static IEnumerator<Wait> ShowNoAdsOnSessionStart() =>
        RemoveAdsUI.Instance!.ShowInTurn(OfferPriorities.NoAdsOfferPriority, static () => SessionStartOfferPool.NotifyOfferShown(SessionStartOfferType.NoAds));

    protected override void WhenActive()
    {
        this.Listen<OpenShopEParams>(EventTypes.SHOP_BUTTON_CLICKED, OpenShop);
        this.Listen<OpenShopEParams>(EventTypes.RESOURCE_CLICKED, OpenShop);
        this.Listen(EventTypes.NOT_ENOUGH_MONEY_TO_OPEN_NEW_SLOT, () => OfferGold(ShopOpenFrom.NotEnoughMoneyToOpenNewSlot));
        this.Listen(EventTypes.NotEnoughMoneyForHeart, () => OfferGold(ShopOpenFrom.NotEnoughMoneyForHeart));
        this.Listen(EventTypesBooster.BOOSTER_NOT_ENOUGH_MONEY, () => OfferGold(ShopOpenFrom.NotEnoughMoneyForBooster));
        this.Listen(EventTypesChallengeMode.CHALLENGE_CHALLENGEBUNDLE_OFFERED, () => OpenShop(new(ShopOpenType.Normal, ShopOpenFrom.ShopButtonClicked)));
        this.Listen<PlayOnEventParameters>(EventTypes.PLAYON, OnPlayOn);
        this.Listen(EventTypes.NoAdsButtonClicked, OnNoAdsButtonClicked);
        this.Listen(EventTypes.GAME_STATE_CHANGED, CloseIfPageChanged);
        this.Listen(EventTypes.INTERSTITIAL, ShopUIControllerBase.ShopOpenButtonBlink);
    }

    /// <summary>The shop belongs to the page that it was opened on.</summary>
    static void CloseIfPageChanged(object? change)
    {
        // The two comparisons differ just when one of the states is the main menu. MAIN_MENU to
        // PLAYING gives false and true, so the shop closes; a change between two other states
        // gives false twice, and it stays.
        if (change is GameStateChangedEParams { GameState: var state, PreviousGameState: var before }
            && (state == GameStates.MAIN_MENU) != (before == GameStates.MAIN_MENU))
        {
            ShopController.Instance?.SelectedShop?.ChangeActivation(false);
        }
    }

    void OnPlayOn(PlayOnEventParameters playOn)
    {
        if (playOn is (PlayOnTypes.NotEnoughMoney, _, _))
            OfferGold(ShopOpenFrom.NotEnoughMoneyForPlayOn);
    }

    /// <summary>
    /// During the tutorial short gold opens nothing, whereas SHOP_BUTTON_CLICKED and
    /// RESOURCE_CLICKED go to OpenShop directly and aren't held back by it.
    /// </summary>
    void OfferGold(ShopOpenFrom reason)
    {
        if (IsTutorialOver)
            OpenShop(new OpenShopEParams(ShopOpenType.Coins, reason));
    }

    void OnNoAdsButtonClicked()
    {
        if (!IsNoAdsOnSale)
            return;

        // Without that button's controller the popup is shown. In the shop case the footer has to
        // be moved to the shop tab by hand, because the shop wasn't opened through it.
        if (MainPageNoAdsUIController.Instance is { noAdsClickType: NoAdsClickType.OpenShop })
        {
            OpenShop(new OpenShopEParams(ShopOpenType.Normal, ShopOpenFrom.ShopButtonClicked));
            MainPageFooterUIController.Instance?.IndicateState(MainPageStates.Shop, animate: true);
        }
        else
        {
            RemoveAdsUI.Instance?.ShowNow(OfferPriorities.NoAdsButtonClickOfferPriority);
        }
    }
}
