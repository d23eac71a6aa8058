/*
 * Pairs names with prepared saves and actions that bring up one shop, offer, purchase or heart
 * screen in the running game. Plain screens open inline, through their controller or by raising
 * the event that the game itself listens to. The others use the helpers below, which first change
 * live data such as the ad threshold, the piggy bank or the hearts and then open the screen.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The shop, its offers, the purchase popups and the heart popups in the gallery.</summary>
public sealed class ShopExhibits : IExhibits
{
    /// <summary>
    /// Built anew on each read; exhibits vary it using a with expression, such as InLevel for those
    /// over a level or 100 gold for no-hearts.
    /// </summary>
    static PreparedSave Save => new(45, "2026-12-09T12:00", Gold: 12450);

    /// <summary>
    /// Names of retention offers are derived: a comma with its space becomes a hyphen and the rest
    /// turns to lower case, so a page "Big, First" would be "offer-big-first".
    /// </summary>
    public IEnumerable<Exhibit> All =>
    [
        Exhibit.InGame("shop-tab", Save, static () => MainPageFooterUIController.Instance?.OnClickShopButton()),
        Exhibit.InGame("shop-with-no-ads", Save, static () => WithAds(MainPageFooterUIController.Instance!.OnClickShopButton)),
        Exhibit.InGame("shop-over-level", Save with { InLevel = true }, static () => EventTypes.NotEnoughMoneyForHeart.Raise()),
        Exhibit.InGame("hot-deal", Save, static () => HotDealController.Instance?.Open()),
        Exhibit.InGame("newbie-pack", Save, static () => NewbieBundleUI.Instance?.ShowNow(0)),
        .. RetentionOfferPages.All.Select(static page => Exhibit.InGame(
            $"offer-{page.Name.Replace(", ", "-").ToLowerInvariant()}", Save, () => RetentionOfferController.Instance?.TryOpen(page.Offer))),
        Exhibit.InGame("no-ads", Save, static () => WithAds(static () => EventTypes.NoAdsButtonClicked.Raise())),
        Exhibit.InGame("piggy-bank", Save, static () => ShowPiggyBank(1350)),
        Exhibit.InGame("piggy-bank-full", Save, static () => ShowPiggyBank(GlobalVariables.RemoteConfigRecord.PiggyBankMoneyLimit)),
        Exhibit.InGame("life-saver", Save with { InLevel = true }, static () => NoMoreMovesPanel.Instance?.ChangeActivation(true)),
        Exhibit.InGame("level-failed", Save with { InLevel = true }, ShowLevelFailed),
        Exhibit.InGame("test-store", Save, static () => IAPManager.Instance?.Buy(IAPProductType.mega_pack_v8, IAPLocation.Unknown)),
        Exhibit.InGame("purchase-success", Save, ShowSuccess),
        Exhibit.InGame("purchase-rewards", Save, static () => IAPRewardShowcaseUI.Instance?.Show(IAPManager.Instance!.GetRewardDisplayData(IAPProductType.mega_pack_v8))),
        Exhibit.InGame("purchase-failed", Save, static () => PurchaseMessageUI.Instance?.Show(Texts.Get("Store_Failed"))),
        Exhibit.InGame("purchase-needs-restore", Save, static () => PurchaseMessageUI.Instance?.Show(Texts.Get("Store_NeedsRestore"))),
        Exhibit.InGame("no-hearts", Save with { Gold = 100 }, ShowNoHearts),
        Exhibit.InGame("heart-notifications", Save, ShowHeartNotifications),
    ];

    static void WithAds(Action open)
    {
        // Must come before open: ShopOfferController ignores the no-ads button while IsNoAdsOnSale
        // is false. With interstitials active, a threshold of 1 passes that check if it is below
        // InterstitialsOffLevel. The value isn't put back afterwards.
        AdsSetupRemote.LiveOrDefault.LevelThresholdForInter = 1;
        open();
    }

    static void ShowPiggyBank(int amount)
    {
        GlobalVariables.GameData.PiggyBankMoneyAmount = amount;
        PiggyBankPanelUIController.Instance?.ChangeActivation(true);
    }

    static void ShowLevelFailed()
    {
        var panel = NoMoreMovesPanel.Instance!;
        panel.ChangeActivation(true);
        // The number of sections before Failed isn't assumed, but GoOn has to lead there within
        // these calls, as the loop has no other way out.
        while (panel.NMMCurrentSection != NMMSections.Failed)
            panel.GoOn();
    }

    static void ShowSuccess()
    {
        IAPSuccessUI.Instance?.Prepare(Texts.Get("Product_MegaPack"));
        IAPSuccessUI.Instance?.ChangeActivation(true);
    }

    static void ShowNoHearts()
    {
        // The hearts are emptied first, so that the offer meets a player who has none.
        HeartController.Instance?.SetCurrentHeartAmount(0, 0);
        HeartController.Instance?.OfferHearts();
    }

    static void ShowHeartNotifications()
    {
        HeartController.Instance?.SetCurrentHeartAmount(0, 0);
        HeartNotificationUIController.Instance?.ChangeActivation(true);
    }
}
