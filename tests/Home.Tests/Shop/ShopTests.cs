/*
 * Plays through the shop and its offers: bundles, coin packs, the life saver, the piggy bank, hot
 * deals, the newbie pack, no-ads and the carousel of offers for a stuck level. Most tests start a
 * PlayedLevel, bring about the situation in which an offer appears, buy it with TapPrice and Pay,
 * and then check the gold and which pages are open. Restarts, kills and shifts of the host's clock
 * show what outlives a session. Stuck prepares the failed level that the play-on tests share,
 * while the choice of offer pages is tested on SpecialOfferPages directly.
 */
using System.Numerics;
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.IAP;
using static Quenmarsh.Vellacor.Endless.IAPProductType;
using static Quenmarsh.Vellacor.Endless.NoMoreMovesSpecialOfferCarousel;

namespace Game.Tests.Shop;

public sealed class ShopTests
{
    const string Wednesday = "2026-12-09T12:00";

    /// <summary>Five full slots without a move.</summary>
    static readonly string[] stuckBoard = [.. Enumerable.Repeat("1 2 1 2 1 2 1 2 1 2", 5)];

    static GameData Save => GlobalVariables.GameData;

    static int Gold => GetSetPlayerDataValues.GetMoney();

    /// <summary>Without the cards of other features.</summary>
    static IEnumerable<IAPProductType> OnShelf => ShopController.Instance!.SelectedShop!.IAPUIItems
        .Where(static item => item.Object.GetInParents<ShopEntry>() is null)
        .Select(static item => item.ProductType);

    /// <summary>
    /// False when no such page was created and also when it exists but is inactive, since a closed
    /// page may merely be hidden.
    /// </summary>
    static bool IsOpen<T>() where T : Component => TheCreated<T>() is { Object.IsActive: true };

    [Fact]
    public void A_bundle_bought_at_home_is_presented_and_the_starter_bundle_is_sold_once()
    {
        using var level = new PlayedLevel(new PreparedSave(5, Gold: 500));
        MainPageFooterUIController.Instance!.OnClickShopButton();
        // Nothing has switched ads on in this test, so there is nothing for a no-ads pack to
        // remove.
        Assert.DoesNotContain(OnShelf, IAPPackValidation.IsNoAdsProduct);
        level.TapPrice(starter_bundle2_pack2);
        level.Pay();
        // The pack adds 2000 to the 500 in the save.
        Assert.Equal(2500, Gold);

        level.Tap("CONTINUE");
        level.Tap("COLLECT");
        level.Advance(1.5f);
        Assert.Equal((false, MainPageStates.MainMenu), (ShopController.IsOpen, MainPageController.Instance!.MainPageState));
        // The pills are compared with the final amount, so one that kept the old gold after the
        // reward's animation would fail. Those that show zero are left out.
        Assert.All(Scenes.All<ResourcePill>(hidden: false).Where(static pill => pill.Value > 0), static pill => Assert.Equal(2500, pill.Value));
        Assert.False(GlobalVariables.IsIAPRewardVisualPending || UIShowController.Instance!.IsShowingUI);

        MainPageFooterUIController.Instance.OnClickShopButton();
        // The starter bundle has left the shelf, so the next pack comes first.
        Assert.Equal(elite_pack_v8, OnShelf.First());
    }

    [Fact]
    public void Short_of_gold_for_a_play_on_the_player_buys_some_and_returns_to_the_panel()
    {
        // From coin 6 on, playing on costs gold, and the 100 there isn't enough for the 750 it
        // takes.
        using var level = Stuck(newestCoin: 6);
        level.Tap(Scenes.Find<NoMoreMovesPlayOnButton>(hidden: false)!);
        level.TapPrice(coinpack_scaled1);
        level.Pay();
        level.Advance(1);
        // One second after the payment Back must not close the shop yet. The press that follows
        // 1.5 seconds later does, and uncovers the panel again.
        level.PressBack();
        Assert.True(ShopController.IsOpen);

        level.Advance(1.5f);
        level.PressBack();
        level.Tap(Scenes.Find<NoMoreMovesPlayOnButton>(hidden: false)!);
        // 100 gold and the pack's 1000 make 1100, less 750 for the play-on.
        Assert.Equal((1100 - 750, false), (Gold, IsOpen<NoMoreMovesPanel>()));
    }

    [Theory]
    [InlineData("never")]
    [InlineData("at the success popup")]
    [InlineData("during the shuffle")]
    public void The_life_saver_plays_on_once_wherever_the_process_is_killed(string killed)
    {
        using var level = Stuck();
        level.TapPrice(specialofferv3);
        level.Pay();
        // The gold is there as soon as the payment is: 100 and the pack's 1500.
        Assert.Equal(1600, Gold);
        if (killed != "at the success popup")
        {
            level.Tap("CONTINUE");
            Assert.True(level.Game.AdvanceUntil(static () => ShuffleController.Instance!.IsShuffling));
            // Saved in the middle of the shuffle, so the next start finds the gold delivered but
            // the play-on still owed.
            SaveLoadController.Instance!.SaveGameData();
        }

        if (killed != "never")
            level.Kill();

        // While the gold can open a slot, the level doesn't fail again and the play-on stays owed.
        MoneyManager.Instance!.ChangeMoneyAmount(-1500);
        NoMoreMovesController.Instance!.HandleNoMoreMove();
        // The flag is cleared once the play-on has happened. The kill after it shows that the
        // cleared flag was saved, as a second play-on would raise the count to 2.
        Assert.True(level.Game.AdvanceUntil(static () => !Save.NativePurchases![0].PendingPlayOn));
        level.Kill();
        level.Advance(2);
        Assert.Equal((100, 1, false), (Gold, Save.Player.PlayOnUsedCount, IsOpen<NoMoreMovesPanel>()));
    }

    [Fact]
    public void The_piggy_bank_opens_once_when_it_becomes_full_and_pays_what_it_holds()
    {
        using var level = new PlayedLevel(new PreparedSave(5, Gold: 500));
        Save.SetPiggyBankMoneyAmount(2900);
        // The bank is full at 3000, so at 2900 the purchase must not start and a message is shown
        // instead.
        IAPManager.Instance!.Buy(break_piggy_bank, IAPLocation.Unknown, started: static () => Assert.Fail("It isn't full."));
        level.Tap("OK");

        // The reward is first announced as pending and then paid in, by the same amount.
        PendingRewards.AddPendingForPiggyBank(150);
        PendingRewards.PayIntoPiggyBank(150);
        Assert.True(level.Game.AdvanceUntil(IsOpen<PiggyBankPanelUIController>));
        level.TapPrice(break_piggy_bank);
        level.Pay();
        level.Advance(3);
        // 2900 and 150 would make 3050, but the bank pays 3000, which with the 500 at the start
        // gives 3500.
        Assert.Equal((3500, 0, 1), (Gold, Save.GetPiggyBankMoneyAmount(), Save.Player.PiggyPuchasedCountTotal));
        Assert.False(IsOpen<PiggyBankPanelUIController>() || MainPageEventPipelineManager.Instance!.HasAsyncAction("PiggyBankFull"));
    }

    /// <summary>Its turn at home may come sessions later.</summary>
    [Fact]
    public void A_full_piggy_bank_is_offered_once_although_the_program_was_closed_first()
    {
        using var level = new PlayedLevel(new PreparedSave(5));
        Save.SetPiggyBankMoneyAmount(2900);
        PendingRewards.AddPendingForPiggyBank(150);
        PendingRewards.PayIntoPiggyBank(150);
        // Closed before the offer had its turn, so the queued offer has to come back from what was
        // stored.
        level.Restart();
        Assert.True(level.AdvanceUntil(IsOpen<PiggyBankPanelUIController>));

        // Dismissing the page is enough to use up the offer: the bank is still full, yet the next
        // session must not show it again.
        level.PressBack();
        level.Restart();
        level.Advance(5);
        Assert.False(IsOpen<PiggyBankPanelUIController>() || MainPageEventPipelineManager.Instance!.HasAsyncAction("PiggyBankFull"));
    }

    [Fact]
    public void A_hot_deal_opens_once_a_day_and_is_sold_once_per_window()
    {
        using var level = new PlayedLevel(new PreparedSave(26, Wednesday));
        // Without the stored date the deal counts as not yet shown today.
        Preferences.Delete(HotDealController.ShownDateKey);
        level.Restart();
        Assert.True(level.AdvanceUntil(IsOpen<HotDeal1Pack2UI>));
        // The same day again: the date was stored when the deal opened, so it isn't queued a
        // second time.
        level.Restart();
        Assert.False(HotDealController.Instance!.CanQueueForSessionStart() || MainPageEventPipelineManager.Instance!.HasAsyncAction("HotDealOfferOnNewDay"));

        HotDealController.Instance.Open();
        level.TapPrice(hotdeal2_pack2);
        level.Pay();
        // The purchase ends this window's deal, and the page closes with it.
        Assert.Null(HotDealController.CurrentDeal);
        Assert.False(IsOpen<HotDeal1Pack2UI>());

        // Two days on, a new window offers another pack. Five days after that, a week in all, the
        // first pack is back, so the purchase blocked just its own window.
        level.Host.Utc += TimeSpan.FromDays(2);
        Assert.Equal(hotdeal2_pack3, HotDealController.CurrentDeal?.Packs[0].Product);
        level.Host.Utc += TimeSpan.FromDays(5);
        Assert.Equal(hotdeal2_pack2, HotDealController.CurrentDeal?.Packs[0].Product);

        // A deal that was bought while the clock was ahead belongs to that window.
        level.Host.Utc += TimeSpan.FromDays(28);
        level.Buy(hotdeal2_pack2);
        Assert.Null(HotDealController.CurrentDeal);
        // Back in the present the pack is on sale, because the purchase was recorded for the
        // window 28 days ahead.
        level.Host.Utc -= TimeSpan.FromDays(28);
        Assert.Equal(hotdeal2_pack2, HotDealController.CurrentDeal?.Packs[0].Product);
    }

    [Fact]
    public void The_newbie_pack_follows_a_restart_at_most_once_a_day_until_something_is_bought()
    {
        using var level = new PlayedLevel(new PreparedSave(7) { InLevel = true });
        // A restart from the settings isn't one after a failure, so it brings no offer and doesn't
        // use up the day's.
        Assert.False(IsOfferedAfterRestart(RestartLocation.Settings));
        Assert.True(IsOfferedAfterRestart());
        Assert.False(IsOfferedAfterRestart());
        level.Host.Utc += TimeSpan.FromHours(24);
        Assert.True(IsOfferedAfterRestart());

        level.TapPrice(newbie_offer_v2);
        level.Pay();
        // A day later the pack would be due again, so it's the purchase that keeps it away now.
        level.Host.Utc += TimeSpan.FromHours(24);
        Assert.False(IsOfferedAfterRestart());

        // Restarts the level from the given place and allows three seconds for the offer to
        // appear.
        bool IsOfferedAfterRestart(RestartLocation location = RestartLocation.NoMoreMoves)
        {
            RestartController.Instance!.SetRestartLocation(location);
            RestartController.Instance.RestartButtonClicked();
            level.Advance(3);
            return IsOpen<NewbieBundleUI>();
        }
    }

    [Fact]
    public void No_ads_is_sold_only_while_there_are_ads_and_is_restored_from_the_save()
    {
        using var level = new PlayedLevel(new PreparedSave(5));
        Assert.False(ShopOfferController.Instance!.CanQueueNoAdsForSessionStart());
        // From here on the game has ads, and with them the no-ads packs go on sale.
        TestAds.Configure(static setup => setup.LevelThresholdForInter = 3);
        MainPageFooterUIController.Instance!.OnClickShopButton();
        Assert.Equal([starter_bundle2_pack2, noadsv2, elite_pack_v8_noads], OnShelf.Take(3));
        level.PressBack();

        Assert.True(ShopOfferController.Instance.TryQueueNoAdsForSessionStart());
        Assert.True(level.Game.AdvanceUntil(IsOpen<RemoveAdsUI>));
        level.TapPrice(noadsv2);
        level.Pay();
        Assert.False(IsOpen<RemoveAdsUI>() || ShopOfferController.IsNoAdsOnSale);

        // Removes the local mark of the purchase, so after the restart it can only be known from
        // the save.
        Preferences.Delete("Rkm_Version");
        level.Restart();
        Assert.True(IAPManager.Instance!.IsNoAdsBought());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_long_swipe_turns_the_offer_carousel_and_a_short_one_snaps_back(bool loops)
    {
        using var level = new PlayedLevel();
        LevelManager.Instance!.Object.Scene!.AddStuckOffer<PassOffer>();
        // Switches the segmented shop off, which would otherwise choose the pages by a roll.
        GlobalVariables.RemoteConfigRecord.SegmentedShop.IsActive = false;
        NoMoreMovesPanel.Instance!.ChangeActivation(true);
        level.Advance(1);
        var carousel = Scenes.Find<NoMoreMovesSpecialOfferCarousel>()!;
        Assert.Equal(OfferPageType.LifeSaver, carousel.CurrentPageType);
        NoMoreMovesPanel.Instance.ActivationSeasonPassLifesaver(true);
        carousel.LoopPages = loops;
        var (first, second) = (OfferPageType.SeasonPassLifesaver, OfferPageType.LifeSaver);

        // The pages are the season pass, then the life saver. A drag of 400 leads to the first,
        // 100 is too short to turn, and -300 leads to the second. The -900 wraps round to the
        // first when looping and otherwise stays at the end; however long, a drag turns one page
        // at most.
        Assert.Equal(
            [first, first, second, loops ? first : second, first],
            ((float[])[400, -100, -300, -900, loops ? 100 : 300]).Select(distance =>
            {
                // Each drag starts from the page the last one left, so the order of distances
                // matters. ToList runs them once, before anything is compared.
                level.Game.Drag(carousel, new Vector2(distance, 0));
                level.Advance(0.4f);
                return carousel.CurrentPageType;
            }).ToList());
    }

    /// <summary>
    /// The life saver loses the first place in 20 % of the rolls with the drill and 10 % with the
    /// pass. With both available the drill comes in 75 %, which gives 0.75 * 0.2 + 0.25 * 0.1 =
    /// 0.175. Without a life saver, the drill doesn't appear in the pair.
    /// </summary>
    [Theory]
    [InlineData(true, true, true, 0.75, 0.175)]
    [InlineData(true, true, false, 1, 0.2)]
    [InlineData(true, false, true, 0, 0.1)]
    [InlineData(false, true, true, 0, 1)]
    public void The_segmented_shop_rolls_the_life_savers_companion(bool lifeSaver, bool drill, bool pass, double withDrill, double lifeSaverNotFirst)
    {
        using var game = Stage.Play();
        var rolls = Enumerable.Range(0, 4000).Select(_ => new SpecialOfferPages(lifeSaver, drill, pass).RollSegmented()).ToList();
        // For 4000 rolls the standard deviation of a share of 0.75 is about 0.007, so a tolerance
        // of 0.025 leaves room for chance but still tells the cases apart.
        Assert.Equal(withDrill, rolls.Average(static pages => pages is (OfferPageType.DrillOffer, _) or (_, OfferPageType.DrillOffer) ? 1 : 0), 0.025);
        Assert.Equal(lifeSaverNotFirst, rolls.Average(static pages => pages.First != OfferPageType.LifeSaver ? 1 : 0), 0.025);
    }

    /// <summary>
    /// A primary drill comes before the life saver, which comes before a drill that isn't primary.
    /// The season pass is left for when neither is available, even if the drill is marked as
    /// primary.
    /// </summary>
    [Theory]
    [InlineData(true, true, true, OfferPageType.DrillOffer)]
    [InlineData(true, true, false, OfferPageType.LifeSaver)]
    [InlineData(false, true, false, OfferPageType.DrillOffer)]
    [InlineData(false, false, true, OfferPageType.SeasonPassLifesaver)]
    public void Without_a_carousel_one_offer_is_shown(bool lifeSaver, bool drill, bool isDrillPrimary, OfferPageType shown) =>
        Assert.Equal((shown, OfferPageType.None), new SpecialOfferPages(lifeSaver, drill, HasSeasonPass: true).ChooseSingle(isDrillPrimary));

    [Fact]
    public void The_earlier_life_saver_grants_less_gold_and_plays_on()
    {
        using var level = Stuck();
        new SpecialOfferV2Processor().GrantRewards();
        SpecialOfferProcessor.PlayDefaultFlyingAnimations(NoMoreMovesPanel.Instance!, parent: null);
        // The animation returns its length in seconds, so the clock moves on exactly until it has
        // ended.
        level.Advance(SpecialOfferProcessor.PlayHomepageStyleFlyingAnimations(parent: null));
        // 500 gold on top of the 100, against 1500 from the later version.
        Assert.Equal((600, true, 1), (Gold, HeartController.Instance!.isEndlessHeartActive, Save.Player.PlayOnUsedCount));
    }

    /// <summary>A failed level with 100 gold. Playing on costs gold from coin 6 on.</summary>
    static PlayedLevel Stuck(int newestCoin = 2)
    {
        var level = new PlayedLevel(stuckBoard);
        GlobalVariables.CurrentLevelData.SetLastOpenedVudoNumber(newestCoin);
        // Set before the failure is handled: with enough gold to open a slot, the level wouldn't
        // fail and the panel wouldn't open.
        MoneyManager.Instance!.SetMoneyAmount(100);
        RentBoosterController.Instance!.ChangeAmount(0, additive: false);
        NoMoreMovesController.Instance!.HandleNoMoreMove();
        Assert.True(level.Game.AdvanceUntil(IsOpen<NoMoreMovesPanel>));
        level.Advance(1);
        return level;
    }

    /// <summary>
    /// A season pass offer that can be shown at any time, so that the carousel has a second page
    /// without the feature itself being set up.
    /// </summary>
    sealed class PassOffer : StuckOffer
    {
        public override OfferPageType PageType => OfferPageType.SeasonPassLifesaver;

        public override bool CanShow => true;
    }
}
