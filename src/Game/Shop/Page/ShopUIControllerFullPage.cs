/*
 * Fills the shop page and keeps its offers up to date while it is open. WhenCreated loads the
 * shelf and builds the gold packs and hidden feature cards once; WhenActive then starts listening,
 * refreshes what can change and announces the opening. RefreshShelf runs again after purchases and
 * offer changes, and rebuilds the bundle cards only if the list on sale differs. WhenInactive
 * announces the closing.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The shop: a tab of the home page, or a page that covers a level.</summary>
public sealed partial class ShopUIControllerFullPage : ShopUIControllerBase, IMonetizationUITrackable, IBackPressed
{
    readonly List<ShopEntry> entries = [];
    ShopShelf? shelf;
    List<(ShelfBundle Bundle, IAPProductType Product)> shownBundles = [];

    public static ShopUIControllerFullPage? Instance => The<ShopUIControllerFullPage>();

    public string MonetizationLocation => GameStateManager.IsAtHome ? "shop_home" : "shop_level";

    /// <param name="asTab">Shows it below the home page's footer instead of over everything.</param>
    public void Open(ShopOpenType openType, bool asTab)
    {
        SetMode(asTab);
        ChangeActivation(true);
        page.List.Stop();
        page.List.PositionY = openType == ShopOpenType.Coins ? page.List.PositionOf(goldPacks).Y : 1;
    }

    public bool BackPressed()
    {
        OnClickCloseButton();
        return true;
    }

    protected override void WhenCreated()
    {
        ResourcePanelUI.Instance?.ShowMoneyOn(gold);
        ResourcePanelUI.Instance?.ShowHeartsOn(hearts);
        shelf = ShopShelf.Load();
        foreach (var (rank, product) in shelf.GoldPacks.Index())
            ShopBundleContentView.AddGoldPack(goldPacks, product, rank);

        // The feature cards start hidden, and RefreshShelf decides which may show. Without a
        // ShopController the list stays empty.
        foreach (var build in ShopController.Instance?.Entries ?? [])
            entries.Add(RewardPanelParts.BuildHidden(featureEntries, build));
    }

    protected override void WhenActive()
    {
        this.Listen(IAPResultType.PURCHASE_SUCCEED, RefreshShelf);
        this.Listen([EventTypes.NEWBIE_OFFER_PURCHASED, EventTypes.NOAdsOfferTypeChanged], RefreshShelf);
        RefreshShelf();
        Announce(UIActivation.Opened);
        EventTypes.SHOP_FULLSCREEN_OPENED.Raise();
        // Runs after RefreshShelf, so the impressions cover the buttons of the bundles now on
        // sale.
        foreach (var item in IAPUIItems)
            MonetizationUITracking.RaiseIapImpression(MonetizationLocation, item);
    }

    protected override void WhenInactive()
    {
        UIShowController.Instance?.UnregisterOfferPresentationBlocker(Object);
        // While the game quits, or once the event bus is gone, nothing more is announced. The
        // offer blocker is released before this check, so that happens in either case.
        if (GamePauseQuitHandler.IsQuitting || GameEventManager.Instance is null)
            return;

        EventTypes.SHOP_FULLSCREEN_CLOSED.Raise();
        MoneyManager.Instance?.AnnounceBalance();
        Announce(UIActivation.Closed);
    }

    static void Announce(UIActivation activation) =>
        EventTypes.UI_ACTIVATION.Raise(new UIActivationEventParameters(nameof(ShopUIControllerFullPage), activation, IsFullScreen: true));

    void RefreshShelf()
    {
        entries.ForEach(static entry => entry.Object.SetActive(entry.CanShow));
        // Hides the column when it has no visible card, so that an empty one takes no place in the
        // page.
        featureEntries.SetActive(entries.Exists(static entry => entry.Object.ActiveSelf));
        var onSale = shelf!.BundlesOnSale();
        // The pairs compare the bundle by reference and the product by value, which works because
        // the bundles come from the one shelf loaded at creation. A switch to a no-ads twin
        // changes the product and so forces a rebuild.
        if (onSale.SequenceEqual(shownBundles))
            return;

        shownBundles = onSale;
        // Works on a copy of the children, as destroying cards may change the collection being
        // walked.
        foreach (var card in bundles.Children.ToList())
            card.Destroy();

        foreach (var (bundle, product) in onSale)
            ShopBundleContentView.AddBundle(bundles, bundle, product);
    }
}
