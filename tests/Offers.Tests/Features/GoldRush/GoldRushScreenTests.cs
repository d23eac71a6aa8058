/*
 * Plays the gold rush as a player would: each test starts a PlayedLevel, reaches the page from
 * home, the shop or a level, then compares gold, offer flags and sent events with fixed values.
 * Win fills carts, and buying the tier makes them payable; the fall of the padlocks stands between
 * the two. Because that fall blocks input for a while, the order of taps and waits is part of what
 * is checked. Kill stands for a program that is closed and started again, after which only saved
 * state counts.
 */
using Quenmarsh.Vellacor.Endless;
using static Game.Tests.GoldRushPlay;

namespace Game.Tests.Features;

/// <summary>The gold rush's page and its ways in, as a player goes through them.</summary>
public sealed class GoldRushScreenTests
{
    [Fact]
    public void Buying_drops_the_padlocks_and_full_carts_pay_at_a_tap()
    {
        using var level = new PlayedLevel(Player);
        // Listening starts before the wins, because the expected list begins with their three
        // MilestoneCompleted events.
        var sent = new SentEvents(level.Game);
        Win(3);
        level.Tap(The<HomePageDrillOfferUIController>()!.Button);
        level.WaitFor<DrillOfferMainPopupController>();
        level.WaitUntilIdle();

        // Without the tier, a tap on a full cart only brings up a speech bubble and pays nothing.
        level.Tap(Rows[0]);
        Assert.True(Scenes.All<SpeechBubble>(hidden: false).Exists(static bubble => bubble.Object.IsActive));
        Assert.Equal(0, Gold);

        level.TapPrice(IAPProductType.drill_offer_dolphin);
        level.Pay();
        level.Tap("CONTINUE");
        // A fifth of a second after the result is closed the padlocks are still falling. The page
        // has to become idle before the carts are tapped.
        level.Advance(0.2f);
        Assert.True(DrillOfferMainPopupController.Instance!.IsCloseBlockedByAnimation);
        level.WaitUntilIdle();
        // Carts can be taken out of order. The first holds 200 and the second 260, hence the 460
        // below.
        level.Tap(Rows[1]);
        level.Tap(Rows[0]);
        level.Advance(1);
        Assert.Equal(460, Gold);

        level.PressBack();
        level.Advance(0.5f);
        Assert.True(level.IsHomeFree);
        // Both carts were taken before this list is read, and it still ends with the purchase, so
        // taking a cart adds no GoldRush_ES event.
        Assert.Equal(
            "MilestoneCompleted unknown - 1 | MilestoneCompleted unknown - 2 | MilestoneCompleted unknown - 3 | Offered home_button - - | "
                + "Purchased home_button 4.99 -",
            sent.Values("GoldRush_ES", "Type", "TriggerSource", "Price", "MilestoneIndex"));
        // The purchase counts filled carts, not taken ones: it was sent before the first
        // successful tap, yet it reports 3 carts and their full 760 gold (200 + 260 + 300).
        var purchased = Assert.Single(sent.Named("GoldRush_ES", "Purchased"));
        Assert.Equal(("3", "8", "760", "1"), (purchased["RewardCollectedCount"], purchased["RewardCollectedPct"], purchased["TotalGoldEarned"], purchased["OfferID"]));
    }

    [Fact]
    public void It_offers_itself_once_and_again_when_a_cart_is_full()
    {
        using var level = new PlayedLevel(Player.Offered());
        level.WaitFor<DrillOfferMainPopupController>();
        level.ClosePopup();
        level.Advance(3);
        Assert.True(level.IsHomeFree);

        // The four visits after one with a page bring none.
        for (var visit = 0; visit < 5; visit++)
        {
            // The check comes before each visit. Round 0 looks at the home page as it was left,
            // rounds 1 to 4 look at the results of the first four visits, and the fifth visit's
            // page is awaited after the loop.
            Assert.False(IsPopupOpen);
            level.EnterLevel();
            Win();
            level.GoHome();
        }

        level.WaitFor<DrillOfferMainPopupController>();
        level.ClosePopup();
        level.Advance(3);
        Assert.True(level.IsHomeFree);

        // This visit follows directly on one that had a page, so even without a win in between
        // nothing may open within the time allowed.
        level.EnterLevel();
        level.GoHome();
        Assert.False(level.Game.AdvanceUntil(static () => IsPopupOpen, atMost: 4));
    }

    [Fact]
    public void The_shops_card_opens_the_page_and_its_price_buys()
    {
        using var level = new PlayedLevel(Player);
        MainPageFooterUIController.Instance!.OnClickShopButton();
        level.Advance(1);
        // Aims 300 units to the left of the card's middle, which opens the page and buys nothing.
        // The price is a target of its own, tapped further down.
        level.Tap(The<ShopDrillOfferEntryController>()!.MiddleOnScreen() - new System.Numerics.Vector2(300, 0));
        level.WaitFor<DrillOfferMainPopupController>();
        Assert.False(ShopController.IsOpen);
        level.ClosePopup();

        // Opening the page closed the shop, so it has to be opened again to reach the price on the
        // card.
        MainPageFooterUIController.Instance.OnClickShopButton();
        level.TapPrice(IAPProductType.drill_offer_dolphin);
        level.Pay();
        level.Tap("CONTINUE");
        // After a purchase in the shop the page comes up without a tap to show the padlocks, and
        // it must be closed before home is free.
        level.WaitFor<DrillOfferMainPopupController>();
        level.ClosePopup();
        Assert.True(Offer.IsPremiumUnlocked && level.IsHomeFree);
    }

    [Fact]
    public void A_bought_cycle_that_ends_below_its_open_page_pays_its_carts_there_and_the_next_one_begins()
    {
        using var level = new PlayedLevel(Player);
        level.BuyTier();
        level.DropPadlocks();
        Win(3);
        level.OpenPopup();
        // The clock passes the end of the cycle while the page is still open over it.
        level.SkipTo(DayOfWeek.Friday, 2);
        level.ClosePopup();
        level.Advance(1);
        // No cart was tapped, so the 760 gold of all three was paid by the end of the cycle
        // itself. The active cycle is already the next one.
        Assert.Equal((760, true, true), (Gold, Offer.IsCycleActive, level.IsHomeFree));
    }

    [Fact]
    public void A_cart_that_the_disk_refuses_says_so_and_can_be_taken_later()
    {
        using var level = new PlayedLevel(Player);
        Scenes.Current!.Add<UnsavedNotice>();
        level.BuyTier();
        level.DropPadlocks();
        Win();
        level.OpenPopup();
        // The disk starts failing only now, after the purchase and the win, so the cart's own save
        // is the one that is refused.
        SaveLoadController.Instance!.Facade = new(files: new FailingFiles(1, permanently: true));
        level.Tap(Rows[0]);
        level.Advance(0.1f);
        // Writing works again from here on, otherwise the second tap would be refused like the
        // first.
        SaveLoadController.Instance.Facade = new();
        level.IgnoreErrors();
        Assert.Contains(Scenes.All<Label>(), static label => label.Object.IsActive && label.Text == Texts.Get("Save_DiskRefuses"));

        level.Advance(2);
        level.Tap(Rows[0]);
        // Exactly one payment may arrive over both taps: 400 would mean that each had paid, and 0
        // that the refused tap had used up the cart.
        Assert.Equal(200, Gold);
    }

    /// <summary>
    /// Both cases owe the player the falling padlocks. In one the program is killed before the
    /// result is closed, in the other the player closes it and goes home, and they meet again at
    /// the wait for the page.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_tier_bought_in_a_levels_shop_drops_its_padlocks_at_home(bool isKilled)
    {
        using var level = new PlayedLevel(Player with { InLevel = true });
        Win();
        EventTypes.SHOP_BUTTON_CLICKED.Raise(new OpenShopEParams(ShopOpenType.Normal, ShopOpenFrom.ShopButtonClicked));
        level.TapPrice(IAPProductType.drill_offer_dolphin);
        level.Pay();
        level.Advance(0.5f);
        if (isKilled)
        {
            level.Kill();
        }
        else
        {
            level.Tap("CONTINUE");
            level.Advance(2);
            // The page must not open over a running level, although its padlocks are already owed.
            Assert.False(IsPopupOpen);
            level.GoHome();
        }

        level.WaitFor<DrillOfferMainPopupController>();
        level.Advance(0.5f);
        Assert.True(Offer.IsPremiumUnlocked && DrillOfferMainPopupController.Instance!.IsCloseBlockedByAnimation);

        // Pressing back during the animation does not close the page at once, but it is
        // remembered: the page closes after the fall without a second press, and the reveal is no
        // longer owed.
        level.PressBack();
        Assert.True(IsPopupOpen);
        level.WaitUntilIdle();
        level.Advance(0.5f);
        Assert.Equal((false, false), (IsPopupOpen, Offer.Reveal.IsOwed));
    }

    [Fact]
    public void In_its_last_minutes_the_page_says_why_there_is_no_price()
    {
        using var level = new PlayedLevel(Player);
        Win(3);
        level.OpenPopup();
        // Moves the clock by the remaining time less four minutes, so exactly four minutes of the
        // cycle are left.
        level.Host.Utc += Offer.GetRemainingTime() - TimeSpan.FromMinutes(4);
        level.Advance(2);
        Assert.Empty(Scenes.All<IAPUIItem>(hidden: false));
        Assert.Contains(Scenes.All<Label>(hidden: false), static label => label.Text == Texts.Get("DrillOffer_TooLate"));
    }

    [Fact]
    public void A_tier_bought_on_its_page_is_shown_after_a_kill_that_came_before_its_result()
    {
        using var level = new PlayedLevel(Player);
        level.OpenPopup();
        level.TapPrice(IAPProductType.drill_offer_dolphin);
        level.Pay();
        level.Advance(0.5f);
        // The result was never closed, so the restarted game still owes the padlocks and has to
        // show them by itself.
        level.Kill();
        level.DropPadlocks();
        level.Advance(3);
        Assert.Equal((true, false, true), (Offer.IsPremiumUnlocked, Offer.Reveal.IsOwed, level.IsHomeFree));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_tier_that_the_next_start_delivers_shows_itself(bool isBoughtInShop)
    {
        using var level = new PlayedLevel(Player);
        if (isBoughtInShop)
            MainPageFooterUIController.Instance!.OnClickShopButton();
        else
            level.OpenPopup();

        level.TapPrice(IAPProductType.drill_offer_dolphin);
        // The disk fails before the payment, so the paid tier cannot be saved in this run. It is
        // left to the start after the kill to deliver it, wherever the purchase was begun.
        SaveLoadController.Instance!.Facade = new(files: new FailingFiles(1, permanently: true));
        level.Pay();
        level.IgnoreErrors();
        level.Kill();
        level.DropPadlocks();
        level.Advance(2);
        Assert.Equal((true, false, true), (Offer.IsPremiumUnlocked, Offer.Reveal.IsOwed, level.IsHomeFree));
    }

    [Fact]
    public void A_tier_whose_page_the_program_closed_shows_itself_again_and_once()
    {
        using var level = new PlayedLevel(Player);
        level.Buy(IAPProductType.drill_offer_dolphin);
        level.Tap("CONTINUE");
        level.WaitFor<DrillOfferMainPopupController>();
        // The first kill interrupts the page before its padlocks have been seen to fall, so the
        // page has to return. The second comes after they fell, and then home must stay free.
        level.Kill();
        level.DropPadlocks();
        level.Kill();
        level.Advance(3);
        Assert.Equal((true, false, true), (Offer.IsPremiumUnlocked, Offer.Reveal.IsOwed, level.IsHomeFree));
    }

    [Fact]
    public void Buying_it_below_a_stuck_level_plays_the_level_on()
    {
        using var level = new PlayedLevel(Player with { InLevel = true });
        // Ten alternating values in each slot leave no move, which is what brings up the panel
        // below.
        for (var slot = 0; slot < PlayedLevel.Slots.SlotSystems.Count; slot++)
            level.Fill(slot, "2 1 2 1 2 1 2 1 2 1");

        var sent = new SentEvents(level.Game);
        // No move was played that could trigger the check, so it is called directly.
        ControlAndCheckManager.Instance!.CheckEmptySlotCountOpenedAndRentable();
        level.WaitFor<NoMoreMovesPanel>();
        // The drill offer is not on the carousel's first page, so its price can be tapped only
        // after turning.
        The<NoMoreMovesSpecialOfferCarousel>()!.ShowNextPage();
        level.TapPrice(IAPProductType.drill_offer_dolphin);
        level.Pay();
        level.Tap("CONTINUE");
        // The purchase has to end the stuck state: the panel goes away and the level is playable
        // again.
        Assert.True(level.Game.AdvanceUntil(static () => !HomeTurn.IsOpen<NoMoreMovesPanel>() && GameStateManager.Instance!.CheckGameState(GameStates.PLAYING)));
        Assert.True(Offer.IsPremiumUnlocked);
        Assert.Equal("loss_window", Assert.Single(sent.Named("GoldRush_ES", "Purchased"))["TriggerSource"]);
    }

    /// <summary>
    /// Looks up the visible rows anew at each use, so an index is only valid while the page is
    /// open. Row 0 is the first milestone.
    /// </summary>
    static List<DrillOfferMilestoneRow> Rows => Scenes.All<DrillOfferMilestoneRow>(hidden: false);
}
