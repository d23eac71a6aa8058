/*
 * Plays the collection album through its screens: the locked tab, the offer with its welcome pack
 * and tour, new marks, set claims, bonus chests, the grand prize and the season's end. A test
 * starts a PlayedLevel, brings the album into a state with EnterSeason or through the offer, then
 * taps, lets game time pass and compares gold, stars, cards and open canvases. OpenTab, WaitFor,
 * TapWhenReady and WaitForRewardFlights move the game clock, so their order in a test is part of
 * what is tested. Screens, save data and the pipeline are reached through global instances, which
 * belong to the level that is running.
 */
using System.Numerics;
using Quenmarsh.Collection;
using Quenmarsh.Vellacor.Endless;
using static Engine.Instances;
using static Game.Tests.CardPacks;

namespace Game.Tests;

public sealed class AlbumTests
{
    static readonly PreparedSave player = new(45, "Monday 12:00");

    /// <summary>
    /// Looked up anew at each use, so it follows the instance of the running game after a restart.
    /// It needs a started level.
    /// </summary>
    static CollectionMainCanvas Tab => CollectionMainCanvas.Instance!;

    static MainPageEventPipelineManager Pipeline => MainPageEventPipelineManager.Instance!;

    static int Gold => GetSetPlayerDataValues.GetMoney();

    /// <summary>
    /// The locked text names the unlock level 32 to a player at 12, but the player's own level to
    /// one at 45, who has passed it without taking the offer. An inactive collection wins over the
    /// level and shows ComingSoon.
    /// </summary>
    [Theory]
    [InlineData(12, true, CollectionTabFace.Locked, "Level 32")]
    [InlineData(45, true, CollectionTabFace.Locked, "Level 45")]
    [InlineData(45, false, CollectionTabFace.ComingSoon, "")]
    public void Before_the_offer_the_tab_says_when_the_album_opens(int playerLevel, bool isActive, CollectionTabFace face, string text)
    {
        using var level = new PlayedLevel(player with { Level = playerLevel });
        // Set after the level has started, so the tab has to take up the value when it is opened.
        GlobalVariables.RemoteConfigRecord.CollectionSetup.isCollectionActive = isActive;

        OpenTab(level);

        Assert.Equal((face, text), (Tab.Face, Tab.Object.GetInChildren<CollectionLockedScreenUI>()!.LevelText));
    }

    [Fact]
    public void A_tap_on_the_locked_tab_shows_the_offer_that_waits()
    {
        using var level = new PlayedLevel(player);
        // The offer is allowed here but not shown. The tap inside OpenTab has to bring it up,
        // which the next wait proves.
        EventOffers.Allow(LiveOpCalendar.LiveOpKey.Collection);

        OpenTab(level);
        TapWhenReady(level, WaitFor<CollectionOfferCanvas>(level).Button);
        Assert.Equal(1, level.OpenPacks(waitSeconds: 1));
        WaitFor<CollectionTutorialCanvas>(level).OnClickCloseButton();
        OpenTab(level);
        Assert.Equal(CollectionTabFace.Unlocked, Tab.Face);
    }

    [Fact]
    public void The_offer_leads_through_the_welcome_pack_and_the_tour_to_the_first_set()
    {
        using var level = new PlayedLevel(player);
        var sent = new SentEvents(level.Game);
        CollectionUIManager.Instance!.ShowOfferCanvas();
        var offer = WaitFor<CollectionOfferCanvas>(level);
        // The pipeline is started again while the offer is already open. That must not run the
        // offer twice, which the one pack and the single Start event confirm.
        Pipeline.StartFirstAsync();
        TapWhenReady(level, offer.Button);
        Assert.Equal(1, level.OpenPacks(waitSeconds: 1));

        var tour = WaitFor<CollectionTutorialCanvas>(level);
        // The tour moves its target with each step, so tour.Target is read again for each tap:
        // first to the tab, then to the info canvas, last to the set pages.
        TapWhenReady(level, tour.Target);
        Assert.Equal(CollectionTabFace.Unlocked, Tab.Face);
        TapWhenReady(level, tour.Target);
        var info = WaitFor<CollectionInfoCanvas>(level);
        // The back button must not skip this step of the tour. The info canvas stays until
        // CONTINUE is tapped.
        level.PressBack();
        Assert.True(info.Object.IsActive);
        Assert.Contains(info.Object.AllInChildren<Label>(), static label => label.Text == CollectionManager.Instance!.ActiveSeason!.GetLocalizedSeasonName());
        level.Advance(1);
        level.Tap("CONTINUE");
        TapWhenReady(level, tour.Target);

        var page = Assert.IsType<CollectionSetPageItem>(WaitFor<CollectionSetPagesCanvas>(level).CurrentPage);
        Assert.Contains(page.Cards, card => card.IsNew);
        Assert.False(tour.Object.IsActive || Pipeline.HasAsyncAction(CollectionUIManager.OFFER_ACTION_ID));
        Assert.Single(sent.Named("Collection_ES", "Start"));
    }

    /// <summary>An empty battery starts the clock in 2010, when there were no seasons.</summary>
    [Theory]
    [InlineData(2027, 1)]
    [InlineData(2010, 4)]
    public void An_offer_that_was_open_over_the_seasons_end_opens_the_new_season(int year, int seasonId)
    {
        using var level = new PlayedLevel(player);
        CollectionUIManager.Instance!.ShowOfferCanvas();
        var offer = WaitFor<CollectionOfferCanvas>(level);
        // The clock jumps while the offer is on the screen, so the tap has to pick the season
        // anew. 2027 leads to season 1, while 2010 has no season of its own and stays with season
        // 4.
        level.Host.Utc = new DateTime(year, 1, 1, 3, 0, 1, DateTimeKind.Utc);
        TapWhenReady(level, offer.Button);

        // Tuple elements are evaluated from left to right: the pack is opened first, and the
        // season and its 5 cards are read afterwards.
        Assert.Equal((1, seasonId, 5), (level.OpenPacks(waitSeconds: 1), Season.seasonID, Album.ownedCardIDs.Count));
    }

    [Fact]
    public void New_marks_go_with_a_closed_card_and_with_a_page_that_was_left()
    {
        using var level = new PlayedLevel(player);
        // All four cards are owned and unseen: 40101 and 40102 lie in the first set, 40201 in the
        // second and 40301 in the third. The first badge therefore counts 2.
        EnterSeason(album => (album.ownedCardIDs, album.unseenCardIDs) = ([40101, 40102, 40201, 40301], [40101, 40102, 40201, 40301]));
        OpenTab(level);
        Assert.Equal("2", Tab.Sets!.Items[0].Badge.Text);

        level.Tap(Tab.Sets.Items[0]);
        var pages = WaitFor<CollectionSetPagesCanvas>(level);
        level.Advance(0.5f);
        var first = (CollectionSetPageItem)pages.CurrentPage!;
        level.Tap(first.Cards[0]);
        Assert.False(WaitFor<CollectionCardDetailCanvas>(level).ShowsLockedText);
        level.PressBack();
        level.Advance(0.5f);
        // Closing the detail view clears the mark of the card that was looked at, while its
        // neighbour on the same page stays new.
        Assert.Equal((false, true), (first.Cards[0].IsNew, first.Cards[1].IsNew));

        // Dragging 700 to the left turns to the second set. Leaving the first page clears 40102
        // too, though that card was not opened.
        level.Game.Drag(new Vector2(900, 900), new Vector2(200, 900));
        level.Advance(0.5f);
        Assert.Equal([40201, 40301], Album.unseenCardIDs);

        // Leaving the pages counts as leaving the second set, so 40201 goes as well. The third set
        // was not visited and keeps its badge of 1.
        level.PressBack();
        Assert.Equal([40301], Album.unseenCardIDs);
        Assert.Equal(["", "", "1"], Tab.Sets.Items.Take(3).Select(item => item.Badge.Text.ToString()));
    }

    [Fact]
    public void A_claimed_set_pays_and_earns_a_coin_that_is_new_until_it_was_looked_at()
    {
        using var level = new PlayedLevel(player);
        // Owning exactly the cards of the third set, with no reward claimed yet, makes that set
        // ready to claim.
        EnterSeason(album => album.ownedCardIDs = Season.allSets[2].Cards.ConvertAll(card => card.id));
        var (gold, sent) = (Gold, new SentEvents(level.Game));
        OpenTab(level);

        level.Tap(Tab.Sets!.Items[2].ClaimButton);
        var claimButton = WaitFor<CollectionSetCompletionCanvas>(level).ClaimButton;
        TapWhenReady(level, claimButton);
        // Calls the handler directly, as a second click that comes before the first one is
        // finished. The gold may still rise by one reward.
        claimButton.Clicked!();
        WaitForRewardFlights(level);
        Assert.Equal(gold + Season.GetSetReward(Season.allSets[2])!.GetAmount(), Gold);
        Assert.Equal("RewardCollected Set3", sent.Values("Collection_ES", "Type", "Subtype"));
        Assert.False(Pipeline.HasAsyncAction(CollectionUIManager.SET_COMPLETION_ACTION_ID));

        OpenTab(level);
        // The list creates its rows as they are scrolled into view. At first there are 9 and the
        // special row is missing, so both the row and Items[14] can be used after the scroll
        // below.
        Assert.Equal((9, null), (Tab.Sets.Items.Count, Tab.Object.GetInChildren<CollectionSpecialVudoSetItem>()));
        Tab.List!.PositionY = 0;
        level.Advance(0.1f);
        var row = Tab.Object.GetInChildren<CollectionSpecialVudoSetItem>()!;
        Assert.Equal((SetItemState.Completed, "1"), (Tab.Sets.Items[2].State, row.Badge.Text.ToString()));
        level.Tap(Tab.Sets.Items[14]);
        var pages = WaitFor<CollectionSetPagesCanvas>(level);
        // The coin page follows the page of the set at index 14. Coins[2] matches the third set,
        // whose reward was claimed above.
        pages.Carousel.GoToNext();
        level.Advance(0.5f);
        var coin = Assert.IsType<CollectionSpecialVudoPageItem>(pages.CurrentPage).Coins[2];
        Assert.True(coin.IsNew);
        level.Tap(coin);
        // The first back closes the coin's view and the second leaves the pages. After both, the
        // coin's mark and the row's badge must be gone.
        level.PressBack();
        level.Advance(0.5f);
        level.PressBack();
        Assert.Equal((false, ""), (coin.IsNew, row.Badge.Text.ToString()));
    }

    [Fact]
    public void A_set_that_is_paid_while_the_disk_fills_up_goes_on_at_the_next_tap()
    {
        using var level = new PlayedLevel(player);
        EnterSeason(album => album.ownedCardIDs = Season.allSets[2].Cards.ConvertAll(card => card.id));
        OpenTab(level);
        level.Tap(Tab.Sets!.Items[2].ClaimButton);
        var claimButton = WaitFor<CollectionSetCompletionCanvas>(level).ClaimButton;
        var paid = Gold + Season.GetSetReward(Season.allSets[2])!.GetAmount();
        // The disk counts as full exactly while the gold equals the paid amount. Writes therefore
        // succeed up to the payment and fail from then on, which leaves the claim half done.
        SaveLoadController.Instance!.Facade = new(files: new FailingFiles { IsFull = () => Gold == paid });
        TapWhenReady(level, claimButton);
        level.Advance(1);
        SaveLoadController.Instance.Facade = new();
        level.Advance(2);
        // The failed writes were provoked, so the errors they caused must not fail the test.
        level.IgnoreErrors();

        // The second tap has to finish the claim that was begun. Gold still equals the amount
        // after one payment, so the reward is not added again.
        TapWhenReady(level, claimButton);
        WaitForRewardFlights(level);
        Assert.Equal(paid, Gold);
        Assert.False(Pipeline.HasAsyncAction(CollectionUIManager.SET_COMPLETION_ACTION_ID));
    }

    [Fact]
    public void A_bonus_chest_costs_its_stars_only_when_its_contents_are_taken()
    {
        using var level = new PlayedLevel(player);
        EnterSeason(album => album.starBalance = 249);
        OpenTab(level);
        var button = Tab.Object.GetInChildren<CollectionBonusChestButtonUI>()!;
        Assert.Equal("!", button.Badge.Text);

        level.Tap(button);
        var shop = WaitFor<CollectionBonusChestCanvas>(level);
        // Calls the handler directly, as the button of the second chest cannot be tapped. With 249
        // stars the purchase must be refused, and the first chest stays the one that can be
        // bought.
        shop.Items[1].OnBuyClicked();
        Assert.Equal([true, false, false], shop.Items.Select(item => item.BuyButton.Interactable));
        TapWhenReady(level, shop.Items[0].BuyButton);
        var opening = WaitFor<CollectionChestOpeningCanvas>(level);
        TapWhenReady(level, opening.OpenButton);
        TapWhenReady(level, opening.ContinueButton);
        // The shop has closed and the chest was opened, but the stars are still there. They are
        // taken together with the contents.
        Assert.Equal((249, false), (Album.starBalance, shop.Object.IsActive));

        Assert.Equal(1, level.OpenPacks(waitSeconds: 1.5f));
        // The chest costs 100, so 249 leaves 149. Duplicates in its pack may give back up to 10
        // stars.
        Assert.InRange(Album.starBalance, 149, 159);
        Assert.False(opening.Object.IsActive);
    }

    [Fact]
    public void A_bonus_chest_that_the_disk_refuses_keeps_its_stars_and_can_be_taken_later()
    {
        using var level = new PlayedLevel(player);
        EnterSeason(static album => album.starBalance = 249);
        OpenTab(level);
        level.Tap(Tab.Object.GetInChildren<CollectionBonusChestButtonUI>()!);
        TapWhenReady(level, WaitFor<CollectionBonusChestCanvas>(level).Items[0].BuyButton);
        var opening = WaitFor<CollectionChestOpeningCanvas>(level);
        TapWhenReady(level, opening.OpenButton);
        // Waits for the button without tapping it, so that the writes up to here succeed and the
        // block below hits the taking of the contents.
        Assert.True(level.Game.AdvanceUntil(() => opening.ContinueButton is { Object.IsActive: true, IsInteractable: true }));

        // A directory under the name of the temporary file keeps the preferences from being
        // written there, so the save fails as on a broken disk.
        var blocker = Directory.CreateDirectory(Path.Combine(level.Host.Folder, "preferences.json.tmp"));
        level.Tap(opening.ContinueButton);
        level.Advance(2);
        // A failed save leaves both sides as they were: the stars are not spent and the canvas
        // stays open for another try.
        Assert.Equal((249, true), (Album.starBalance, opening.Object.IsActive));

        blocker.Delete();
        level.Advance(2);
        level.IgnoreErrors();
        TapWhenReady(level, opening.ContinueButton);
        Assert.Equal(1, level.OpenPacks(waitSeconds: 1.5f));
        Assert.False(opening.Object.IsActive);
    }

    [Fact]
    public void A_refused_grand_prize_keeps_its_button_and_a_granted_one_offers_the_loop_season()
    {
        using var level = new PlayedLevel(player);
        // Each set is marked as paid, which leaves the grand prize open. After the restart its
        // canvas must come up without a tap.
        EnterSeason(album => album.claimedSetRewardIDs = Season.allSets.ConvertAll(set => set.setID));
        level.Restart();
        var (gold, prize) = (Gold, Season.ActiveGrandPrizeRewards[0].GetAmount());
        var screen = WaitFor<CollectionSeasonCompletionCanvas>(level);
        TapWhenReady(level, screen.OpenButton);
        TapWhenReady(level, screen.ContinueButton);

        // Marking the prize as claimed behind the screen's back makes the claim fail. Gold must
        // not change, and the same button has to work once the mark is taken away.
        Album.grandPrizeClaimed = true;
        TapWhenReady(level, screen.ClaimButton);
        level.Advance(2);
        Assert.Equal(gold, Gold);

        Album.grandPrizeClaimed = false;
        TapWhenReady(level, screen.ClaimButton);
        WaitForRewardFlights(level);
        WaitFor<CollectionOfferCanvas>(level);
        Assert.Equal((gold + prize, "Great Space"), (Gold, Season.GetLocalizedSeasonName().ToString()));
    }

    /// <summary>The cards are stored when the pack opens, so only the tour is left to do.</summary>
    [Fact]
    public void The_tour_follows_even_if_the_game_ends_during_the_welcome_pack_or_the_tour()
    {
        using var level = new PlayedLevel(player);
        CollectionUIManager.Instance!.ShowOfferCanvas();
        TapWhenReady(level, WaitFor<CollectionOfferCanvas>(level).Button);
        Assert.True(level.Game.AdvanceUntil(static () => CardPacks.PackScreen is { CanOpen: true }));
        // The pack is opened but not claimed, so the game ends after the cards were stored and
        // before the pack screen was finished.
        CardPacks.PackScreen!.OnClickOpenButton();
        Assert.True(level.Game.AdvanceUntil(static () => CardPacks.PackScreen is { CanClaim: true }));

        level.Kill();
        WaitFor<CollectionTutorialCanvas>(level);
        level.Kill();
        WaitFor<CollectionTutorialCanvas>(level).OnClickCloseButton();
        // After the tour was closed, another start must not show it. Six seconds give it the time
        // to appear if it were still waiting.
        level.Kill();
        level.Advance(6);
        Assert.Null(TheCreated<CollectionTutorialCanvas>());
    }

    [Fact]
    public void The_timer_ends_the_season_which_pays_what_is_ready_and_offers_the_next()
    {
        using var level = new PlayedLevel(player);
        EnterSeason(album => album.ownedCardIDs = Season.allSets[2].Cards.ConvertAll(card => card.id));
        var (gold, badge, unlocks) = (Gold, Season.ActiveBadgeID, UserProfileUnlockRuntimeController.Instance!);
        // The badge is made visible first. Otherwise the later check that it is hidden would prove
        // nothing about the season's end.
        unlocks.UnhideById(badge);
        level.Advance(2);
        OpenTab(level);

        level.Tap(Tab.Sets!.Items[0]);
        level.Host.Utc = new DateTime(2027, 1, 1, 3, 0, 1, DateTimeKind.Utc);
        level.Advance(2);
        // The season is over, but a page of the album is open. The transition has to wait until
        // the player has gone back.
        Assert.Null(TheCreated<CollectionSeasonTransitionCanvas>());

        level.PressBack();
        TapWhenReady(level, WaitFor<CollectionSeasonTransitionCanvas>(level).Button);
        Assert.True(Gold > gold && unlocks.IsHidden(badge));
        // The amount shown flying from the page must match the gold that was really added.
        Assert.Equal(Gold - gold, GiftBox.Common.GiveRewardPopup.FlownFromPage?.Sum(static reward => reward.Amount));

        TapWhenReady(level, WaitFor<CollectionOfferCanvas>(level).Button);
        Assert.Equal(1, level.OpenPacks(waitSeconds: 1));
        // The tour belongs to the first season a player enters, so the next season brings its pack
        // without it.
        Assert.Null(TheCreated<CollectionTutorialCanvas>());
        OpenTab(level);
        Assert.Equal("Base Camp", Tab.Sets!.Items[0].CurrentSetData!.setName);
    }

    /// <summary>
    /// Lets half a second pass for running animations, taps the Trophies item in the footer, then
    /// gives the page time to open. It checks nothing itself, so the caller has to verify what has
    /// opened.
    /// </summary>
    static void OpenTab(PlayedLevel level)
    {
        level.Advance(0.5f);
        level.Tap(MainPageFooterUIController.Instance!.ItemOf(MainPageStates.Trophies));
        level.Advance(0.6f);
    }

    /// <summary>
    /// Advances the game until the component exists and its object is active, then returns it. On a
    /// timeout the test fails with the name of the type.
    /// </summary>
    static T WaitFor<T>(PlayedLevel level) where T : Component
    {
        Assert.True(level.Game.AdvanceUntil(() => TheCreated<T>() is { Object.IsActive: true }), $"{typeof(T).Name} did not open.");
        return TheCreated<T>()!;
    }

    /// <summary>
    /// The button is fixed when the call is made, so a button that replaces it meanwhile is not
    /// noticed. Half a second more passes after it first reports ready, and then it is tapped.
    /// </summary>
    static void TapWhenReady(PlayedLevel level, Button button)
    {
        Assert.True(level.Game.AdvanceUntil(() => button is { Object.IsActive: true, IsInteractable: true }));
        level.Advance(0.5f);
        level.Tap(button);
    }

    static void WaitForRewardFlights(PlayedLevel level)
    {
        // The start has to be awaited first. Without this line the wait for the end could succeed
        // at once, before the presentation has begun.
        Assert.True(level.Game.AdvanceUntil(() => CollectionClaimPersistence.IsPresenting));
        Assert.True(level.Game.AdvanceUntil(() => !CollectionClaimPersistence.IsPresenting));
    }
}
