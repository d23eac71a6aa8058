/*
 * Adds the controllers, panels and home page buttons of the shop and its offers to a scene. The
 * piggy bank, hot deals and no-ads each get a HomeTurn, which joins the condition for an offer
 * with the routine that shows it, and which is handed to their controller here. Hot deals and
 * no-ads also register with SessionStartOfferPool, through one callback that asks whether they can
 * queue and one that tries to.
 */
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Vellacor;

/// <summary>Adds the shop, the piggy bank and the offers to the level scene.</summary>
public static class ShopInstaller
{
    public static void Install(Scene scene)
    {
        InstallShop(scene);
        InstallPiggyBank(scene);
        InstallHotDeals(scene);
        // The controller added here serves more than no-ads: it also answers the shop tab and the
        // events for short gold, so the shop can't be opened by them without it.
        InstallNoAds(scene, scene.Add<ShopOfferController>());
        scene.Add<NewbieBundleController>();
        scene.AddPanel<NewbieBundleUI>();
        RetentionOfferController.Install(scene);
        scene.AddStuckOffer<LifeSaverOffer>();
    }

    static void InstallShop(Scene scene)
    {
        var shop = scene.Add<ShopController>();
        scene.AddPanel<ShopUIControllerFullPage>();
        // Opening the tab just raises an event, and ShopOfferController.OpenShop does the work.
        // The origin HomePageFooterShop matters there, as it keeps SHOP_OFFERED from being raised.
        // Closing does nothing until the shop has been built by its first opening.
        HomePage.AddTab(MainPageStates.Shop, new HomeTab
        {
            Open = static _ => EventTypes.SHOP_BUTTON_CLICKED.Raise(new OpenShopEParams(ShopOpenType.Normal, ShopOpenFrom.HomePageFooterShop)),
            Close = () => shop.SelectedShop?.ChangeActivation(false),
        });
    }

    static void InstallPiggyBank(Scene scene)
    {
        scene.Add<GameEventManagerPiggyBank>();
        // This turn is forced, unlike those of hot deals and no-ads, and it has a priority of its
        // own instead of the shared session start one.
        var fullTurn = HomeTurn.Install(
            scene, "PiggyBankFull", OfferPriorities.PiggyBankPigyTransitionOnLevelCompletePriority, forced: true,
            static () => PiggyBankController.IsOfferDue, PiggyBankController.ShowFull);
        (fullTurn.CanWait, fullTurn.RequestsOnArrival) = (static () => true, true);
        scene.Add<PiggyBankController>().FullTurn = fullTurn;
        scene.AddPanel<PiggyBankPanelUIController>();
        scene.AddRewardPanelPart<PiggyBankRewardTile>(RewardPanelRow.Tiles);
        HomePage.AddButton<HomePagePiggyBank>(HomePlace.Shelf, order: 1);
    }

    static void InstallHotDeals(Scene scene)
    {
        var deals = scene.Add<HotDealController>();
        deals.Turn = HomeTurn.Install(
            scene, "HotDealOfferOnNewDay", OfferPriorities.SessionStartOfferPipelinePriority, forced: false,
            static () => HotDealController.IsDueToday, HotDealController.ShowOnSessionStart);
        deals.Turn.CanWait = static () => true;
        SessionStartOfferPool.Register(SessionStartOfferType.HotDeals, deals.CanQueueForSessionStart, deals.TryQueueForSessionStart);
        scene.AddPanel<HotDeal1Pack1UI>();
        scene.AddPanel<HotDeal1Pack2UI>();
        scene.AddPanel<HotDeal1Pack3UI>();
        HomePage.AddButton<HotDealsButton>(HomePlace.Shelf, order: 4);
    }

    static void InstallNoAds(Scene scene, ShopOfferController offers)
    {
        // NoAdsTurn has no value until this assignment, and both callbacks registered below read
        // it, so the registration has to come later.
        offers.NoAdsTurn = HomeTurn.Install(
            scene, "NoAdsOfferOnSessionStart", OfferPriorities.SessionStartOfferPipelinePriority, forced: false,
            static () => ShopOfferController.IsNoAdsOffered, ShopOfferController.ShowNoAdsOnSessionStart);
        offers.NoAdsTurn.CanWait = static () => true;
        SessionStartOfferPool.Register(SessionStartOfferType.NoAds, offers.CanQueueNoAdsForSessionStart, offers.TryQueueNoAdsForSessionStart);
        scene.AddPanel<RemoveAdsUI>();
        HomePage.AddButton<MainPageNoAdsUIController>(HomePlace.TopRight);
    }
}
