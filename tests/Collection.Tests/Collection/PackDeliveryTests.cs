/*
 * Plays through the ways a pack or chest can be interrupted, such as a level start, a kill, the
 * end of a season or a disk that refuses writes, and checks that packs, cards and boosters still
 * arrive once. A test builds a PlayedLevel from the shared save, enters a season and gets packs
 * through CollectionPackRewardHelper, LiveOpsCollectionPackQueue or a bonus chest. OpenPacks then
 * opens what is ready and returns the number of packs, while CardsDrawn and Hammers read the
 * outcome from album and stock. Where a tuple holds OpenPacks, it stands before the values it
 * changes, because tuple elements are evaluated from left to right.
 */
using Quenmarsh.Collection;
using Quenmarsh.Vellacor.Endless;
using static Engine.Instances;
using static Game.Tests.CardPacks;

namespace Game.Tests;

public sealed class PackDeliveryTests
{
    static readonly PreparedSave player = new(45, "Monday 12:00");

    /// <summary>
    /// Looked up anew at each use, as is Pipeline, so a test that kills or restarts the game does
    /// not keep hold of an earlier instance.
    /// </summary>
    static CollectionUIManager Flow => CollectionUIManager.Instance!;

    static MainPageEventPipelineManager Pipeline => MainPageEventPipelineManager.Instance!;

    /// <summary>
    /// Adds the repeats to the owned cards, so the sum does not depend on the luck of the draw: a
    /// pack of 3 with one repeat counts 2 + 1.
    /// </summary>
    static int CardsDrawn => Album.ownedCardIDs.Count + Album.totalDuplicateCardsInCurrentCycle;

    /// <summary>
    /// Tests compare this with a value taken beforehand, so the stock in the prepared save does not
    /// matter.
    /// </summary>
    static int Hammers => BoosterInfo.All.First(booster => booster.Item == ItemName.hammer).GetStock();

    [Fact]
    public void A_sequence_skips_delivered_packs_and_sequences_follow_each_other()
    {
        // Pack "b" counts as delivered, so the first call opens only brown (2 cards) and blue (3).
        // The second adds green (4). The third, with one pack but two ids, draws no cards, yet its
        // closing callback must still run, which is why closed reaches 3.
        using var level = new PlayedLevel(player);
        EnterSeason(album => album.persistedPackDeliveryIds = ["b"]);
        var closed = 0;

        CollectionPackRewardHelper.OpenPackFromItemNames(
            [ItemName.pack_brown, ItemName.pack_legend, ItemName.pack_blue], true, "Test", null, () => closed++, null, ["a", "b", "c"]);
        CollectionPackRewardHelper.OpenPackFromItemNames([ItemName.pack_green], true, "Test", null, () => closed++);
        CollectionPackRewardHelper.OpenPackFromItemNames([ItemName.pack_green], true, "Test", null, () => closed++, null, ["d", "e"]);
        level.Tap(Texts.Get("Collection_Open"));
        Assert.True(level.Game.AdvanceUntil(() => PackScreen!.CanClaim));
        level.Tap(Texts.Get("Collection_Claim"));

        // One of the three packs was opened and claimed by the taps above, which leaves 2 for
        // OpenPacks.
        Assert.Equal((2, 3, 2 + 3 + 4), (level.OpenPacks(), closed, CardsDrawn));
        Assert.True(Flow.CanAcceptPackSequence);
    }

    /// <summary>After two packs without a new card, a missing one takes the place of the one with many stars.</summary>
    [Fact]
    public void A_pack_promises_many_stars_only_if_it_holds_them()
    {
        using var level = new PlayedLevel(player);
        var promise = Texts.Get("Collection_PackStarsHint", 5, 4).ToString();
        // Either outcome of a draw is fine; what counts is that the label and the cards agree for
        // each of the eight packs.
        for (var pack = 0; pack < 8; pack++)
        {
            // The album is put back before each pack: only cards with the lowest star count are
            // missing, and the counter stands at 2 again.
            EnterSeason(static album =>
            {
                album.ownedCardIDs = [.. Season.AllCards.Where(static card => card.starCount > 1).Select(static card => card.id)];
                album.packsOpenedWithoutNewCard = 2;
            });
            CollectionPackRewardHelper.OpenPackFromItemNames([ItemName.pack_purple], false, "Test");
            Assert.True(level.Game.AdvanceUntil(static () => PackScreen is { CanOpen: true }));

            // The cards are already drawn while the pack is still closed, so the promise can be
            // compared with them before anything is opened.
            var holdsThem = PackScreen!.ActiveCards.Any(static card => card.Result.CardInfo.starCount >= 4);
            // Fails in both directions: for a promise without such a card, and for such a card
            // without the promise.
            Assert.Equal(holdsThem, PackScreen.Object.AllInChildren<Label>().Any(label => label.Text == promise));
            Assert.Equal(1, level.OpenPacks(waitSeconds: 0.5f));
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_pack_that_a_level_start_drops_from_the_pipeline_opens_on_the_next_visit_home(bool isKilled)
    {
        using var level = new PlayedLevel(player);
        EnterSeason();
        var closed = 0;
        // Queued ahead of the pack, so that the pack is still waiting in the pipeline when the
        // level starts.
        Pipeline.AddAsyncActionToQueue(new MainPageEventPipelineAction(null, 0, "Other", forced: false));
        CollectionPackRewardHelper.OpenPackFromItemNames([ItemName.pack_blue], true, "Test", null, () => closed++);

        GameStateManager.Instance!.ChangeState(GameStates.PLAYING);
        Assert.Equal(0, level.OpenPacks());
        GameStateManager.Instance.ChangeState(GameStates.MAIN_MENU);
        if (isKilled)
            level.Kill();

        // The pack itself outlives a kill, but the callback is a delegate in memory and is gone
        // with the old run, so closed stays 0 then.
        Assert.Equal((1, 3, isKilled ? 0 : 1), (level.OpenPacks(), CardsDrawn, closed));
    }

    /// <summary>
    /// The page arrives at four moments, a quarter of a second apart, because the order of pack and
    /// level must not depend on the timing.
    /// </summary>
    [Theory]
    [InlineData(3)]
    [InlineData(3.25f)]
    [InlineData(3.5f)]
    [InlineData(3.75f)]
    public void A_mission_chests_waiting_pack_opens_before_the_level_that_the_player_asked_for(float pageSeconds)
    {
        using var level = new PlayedLevel(player);
        EnterSeason();
        // The claim is marked as applied but still lists its pack. It is put into the save before
        // the restart, so the new run has to find and deliver it.
        GlobalVariables.GameData.MissionChestClaims = [new() { EventId = "week", ChestId = 2, Packs = [ItemName.pack_blue], Applied = true }];
        level.Game.Restart();
        var popups = UIShowController.Instance!;
        // Holds offers back until the page is in place. The same object must be passed when the
        // blocker is removed below.
        popups.RegisterOfferPresentationBlocker(popups.Object);
        level.Advance(pageSeconds);

        var page = new MainPageEventPipelineAction(static () => { }, 0, "page", forced: true);
        Pipeline.AddAsyncActionToQueue(page);
        Pipeline.ShowForcedNow();
        Pipeline.RemoveOwnedAsyncAction(page);
        popups.UnregisterOfferPresentationBlocker(popups.Object);
        // The state is read after OpenPacks, so this demands both: the pack opens, and the level
        // still follows.
        Assert.Equal((1, GameStates.PLAYING), (level.OpenPacks(), GameStateManager.Instance!.GetCurrentGameState()));
    }

    [Fact]
    public void After_a_long_way_to_a_level_a_pack_waits_for_the_next_visit_home_and_never_longer()
    {
        using var level = new PlayedLevel(player);
        EnterSeason();
        List<int> opened = [];
        // Visit 0 puts its pack off and opens none, visit 1 opens that one together with its own,
        // and visit 2 starts over with none, hence 0, 2, 0. A pack therefore waits for one visit
        // at most.
        for (var visit = 0; visit < 3; visit++)
        {
            EarnPackOnLongVisit(level, $"{visit}");
            opened.Add(level.OpenPacks());
            Assert.False(GameStateManager.IsAtHome);
        }

        Assert.Equal([0, 2, 0], opened);
    }

    [Fact]
    public void A_pack_that_was_put_off_opens_without_a_tap()
    {
        using var level = new PlayedLevel(player);
        EnterSeason();
        EarnPackOnLongVisit(level, "prize");
        Assert.True(level.Game.AdvanceUntil(static () => !GameStateManager.IsAtHome));
        GameStateManager.Instance!.ChangeState(GameStates.MAIN_MENU);
        // No tap is sent before this, so CanClaim can only become true if the pack opened by
        // itself.
        Assert.True(level.Game.AdvanceUntil(static () => TheCreated<CollectionPackOpeningCanvas>() is { CanClaim: true }));

        // Whoever has asked for something else since opens the next one with a tap.
        level.OpenPacks();
        Pipeline.AllowsTap();
        Earn("later");
        Assert.True(level.Game.AdvanceUntil(static () => TheCreated<CollectionPackOpeningCanvas>() is { Object.IsActive: true }));
        // Something that must not happen cannot be waited for with AdvanceUntil, so a fixed time
        // passes before the check.
        level.Advance(5);
        Assert.False(TheCreated<CollectionPackOpeningCanvas>()!.CanClaim);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void After_a_long_way_to_a_level_the_next_album_offers_itself_once_the_player_has_time(bool staysAtHome)
    {
        using var level = new PlayedLevel(player);
        EventOffers.Allow(LiveOpCalendar.LiveOpKey.Collection);
        EnterSeason();
        GameStateManager.Instance!.ChangeState(GameStates.PLAYING);
        // Enqueued during a level, so the pack is still undelivered when the clock moves on and
        // the visit home begins with the change of season.
        Assert.True(new LiveOpsCollectionPackQueue("WinStreak").Enqueue("run", "win", [ItemName.pack_blue], ["win:pack:0"]));
        level.Host.Utc = new DateTime(2027, 1, 1, 3, 0, 1, DateTimeKind.Utc);
        GameStateManager.Instance.ChangeState(GameStates.MAIN_MENU);
        Pipeline.ShowForcedNow();
        Assert.True(level.Game.AdvanceUntil(HomeTurn.IsOpen<CollectionSeasonTransitionCanvas>));
        level.Advance(13);
        TheCreated<CollectionSeasonTransitionCanvas>()!.OnClickContinueButton();
        Assert.True(level.Game.AdvanceUntil(static () => Pipeline.CanSkip));
        // Going back keeps the player at home; without it the pipeline goes on to the level that
        // ShowForcedNow leads to.
        if (staysAtHome)
            level.PressBack();

        level.Advance(3);
        // The offer may open only where the player stayed at home. In the other case it has to
        // wait for the next visit, which starts below.
        Assert.Equal((staysAtHome, staysAtHome), (GameStateManager.IsAtHome, HomeTurn.IsOpen<CollectionOfferCanvas>()));
        if (!staysAtHome)
            GameStateManager.Instance.ChangeState(GameStates.MAIN_MENU);

        Assert.True(level.Game.AdvanceUntil(HomeTurn.IsOpen<CollectionOfferCanvas>));
        TheCreated<CollectionOfferCanvas>()!.OnClickCloseButton();
        Assert.Equal(2, level.OpenPacks());
    }

    [Fact]
    public void A_direct_pack_does_not_wait_for_one_that_waits_for_the_pipeline()
    {
        using var level = new PlayedLevel(player);
        EnterSeason();
        // This forced action occupies the pipeline until the direct pack closes and releases it.
        // If the direct pack queued behind the blue one, each would wait for the other and neither
        // would open.
        Pipeline.AddAsyncActionToQueue(new MainPageEventPipelineAction(null, 0, "Caller", forced: true));
        CollectionPackRewardHelper.OpenPackFromItemNames([ItemName.pack_blue], true, "Test");

        CollectionPackRewardHelper.OpenPackFromItemNames([ItemName.pack_brown], false, "Test", null, () => Flow.Release("Caller"));

        Assert.Equal((2, 5), (level.OpenPacks(), CardsDrawn));
    }

    [Fact]
    public void Packs_earned_as_the_season_ends_open_in_the_next_one()
    {
        using var level = new PlayedLevel(player);
        EnterSeason();
        level.Host.Utc = new DateTime(2027, 1, 2, 12, 0, 0, DateTimeKind.Utc);

        Assert.True(new LiveOpsCollectionPackQueue("WinStreak").Enqueue("run", "prize", [ItemName.pack_blue], ["prize:pack:0"]));
        CollectionPackRewardHelper.OpenPackFromItemNames([ItemName.pack_brown], false, "Test");
        Assert.Equal(0, level.OpenPacks());
        // The packs stay shut because the season has ended; the change of season has to come first
        // and is waiting in the pipeline.
        Assert.True(Pipeline.HasAsyncAction(CollectionUIManager.SEASON_TRANSITION_ACTION_ID));

        CollectionManager.Instance!.TransitionToNextSeason();
        EnterSeason();
        // Marks the hot deal as already shown today, so it does not come between the restart and
        // the packs.
        Preferences.SetText(HotDealController.ShownDateKey, HotDealController.Today);
        level.Restart();
        Assert.Equal((2, 5), (level.OpenPacks(), CardsDrawn));
        // Integer division leaves the season number of a card id: 40101 would give 4 and fail, as
        // the cards must come from season 1.
        Assert.All(Album.ownedCardIDs, id => Assert.Equal(1, id / 10000));
    }

    [Fact]
    public void Packs_won_before_the_next_season_is_offered_wait_for_it()
    {
        using var level = new PlayedLevel(player);
        EnterSeason();
        // The save moves on to the loop season before the player has entered it. Packs won in
        // between are kept through the kill but draw no cards until EnterSeason below.
        CollectionSaveManager.Instance!.StartLoopSeason();
        Assert.True(new ItemReward(ItemName.pack_blue, 1).IsVisible);
        CollectionPackRewardHelper.OpenPackFromItemNames([ItemName.pack_brown], true, "Test");
        Assert.True(new LiveOpsCollectionPackQueue("WinStreak").Enqueue("run", "prize", [ItemName.pack_blue], ["prize:pack:0"]));
        level.Kill();
        Assert.Equal((0, 0), (level.OpenPacks(), CardsDrawn));

        EnterSeason();
        Assert.Equal((2, 5), (level.OpenPacks(), CardsDrawn));
    }

    [Fact]
    public void The_welcome_pack_is_given_once_even_if_the_game_ends_before_it_is_drawn()
    {
        using var level = new PlayedLevel(player);
        CollectionManager.Instance!.UpdateSeasonFromCalendar();
        var flushes = 0;
        // Lets the first save through and refuses later ones: flushes++ yields 0 once and calls
        // Flush, then 1 or more, which returns false without writing. The kill thus finds the
        // accepted offer on disk, but no cards.
        CollectionSaveManager.Instance!.SavePreferences = () => flushes++ == 0 && Preferences.Flush();

        Flow.AcceptOffer();
        level.Game.Kill();
        level.Frame();
        Assert.Equal((true, 0), (Album.IsOfferShown, CardsDrawn));
        Assert.Equal(1, level.OpenPacks(waitSeconds: 4));
        Assert.Equal(CollectionUIManager.OFFER_ACTION_ID, MainPageEventPipelineManager.Instance!.CurrentAsyncAction?.ActionID);
        Instances.TheCreated<CollectionTutorialCanvas>()!.OnClickCloseButton();
        // Accepting a second time must bring nothing: no pack opens and the album stays at five
        // cards.
        Flow.AcceptOffer();

        Assert.Equal((0, 5), (level.OpenPacks(), Album.ownedCardIDs.Count));
    }

    /// <summary>
    /// The chest holds three packs of 2, 3 and 4 cards, so the kill comes before the first, before
    /// the last, or after all of them with only the booster outstanding.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(2)]
    [InlineData(3)]
    public void A_bonus_chest_is_finished_after_a_kill_and_holds_back_backups_until_then(int packsClaimed)
    {
        using var level = new PlayedLevel(player);
        EnterSeason(album => album.starBalance = 260);
        var hammers = Hammers;

        Assert.True(Buy(BonusChestTier.Medium));
        Assert.False(Buy(BonusChestTier.Medium));
        for (var i = 0; i < packsClaimed; i++)
        {
            level.Tap(Texts.Get("Collection_Open"));
            Assert.True(level.Game.AdvanceUntil(() => PackScreen!.CanClaim));
            PackScreen!.OnClickClaimButton();
            // Also true when PackScreen is null, so the loop goes on both when the next pack is
            // ready and when the last one has closed the screen.
            Assert.True(level.Game.AdvanceUntil(() => PackScreen is not { CanOpen: false }));
        }

        // A backup taken now would hold a half-finished chest, so it must be refused, even when
        // all three packs are claimed. The same call has to succeed at the end.
        Assert.Throws<InvalidOperationException>(CollectionSaveManager.Instance!.FlushCloudBackup);
        level.Kill();
        level.OpenPacks();

        Assert.Equal((2 + 3 + 4, hammers + 1), (CardsDrawn, Hammers));
        Assert.InRange(Album.starBalance, 10, 60);
        CollectionSaveManager.Instance!.FlushCloudBackup();
    }

    /// <summary>
    /// Packs hammers and cards into one number: 1 hammer and 2 cards make 21, while a hammer paid
    /// twice would give 22 and cards drawn twice 41.
    /// </summary>
    [Fact]
    public void A_bonus_chest_pays_its_boosters_once() => ClaimHarness.PaysOnce(
        player, BuyAndOpenSmallChest, () => Hammers + 10 * CardsDrawn, 21, _ => EnterSeason(album => album.starBalance = 100));

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_bonus_chests_boosters_wait_while_the_preferences_cannot_be_written(bool isKilled)
    {
        using var level = new PlayedLevel(player);
        EnterSeason(album => album.starBalance = 100);
        var hammers = Hammers;
        Buy(BonusChestTier.Small);
        level.OpenPacks(waitSeconds: 0.25f);

        // A folder with the name of the temporary file makes each attempt to write the preferences
        // fail until it is deleted.
        var blocker = Directory.CreateDirectory(Path.Combine(level.Host.Folder, "preferences.json.tmp"));
        level.Advance(5);
        Assert.Equal(hammers, Hammers);
        // The kill comes before the folder is removed, so the new run knows only what was stored
        // before the disk was blocked.
        if (isKilled)
            level.Game.Kill();

        blocker.Delete();
        level.Advance(2);
        level.IgnoreErrors();
        Assert.Equal(hammers + 1, Hammers);
        Assert.True(CollectionOwedRewards.Instance!.IsEmpty);
    }

    [Fact]
    public void Cards_drawn_on_a_full_disk_are_stored_as_soon_as_it_has_room()
    {
        using var level = new PlayedLevel(player);
        EnterSeason();
        var blocker = Directory.CreateDirectory(Path.Combine(level.Host.Folder, "preferences.json.tmp"));
        CollectionDropManager.Instance!.TryOpenPack(CollectionPackData.Of(ItemName.pack_blue));
        level.Advance(1);
        blocker.Delete();
        // Nothing here asks for another save, so the game itself must try again within these
        // seconds; the kill then shows whether the cards reached the disk.
        level.Advance(2);
        level.IgnoreErrors();
        level.Game.Kill();
        level.Advance(1);
        Assert.Equal(3, CardsDrawn);
    }

    [Fact]
    public void A_pack_that_the_disk_refuses_opens_as_soon_as_it_has_room()
    {
        using var level = new PlayedLevel(player);
        EnterSeason();
        CollectionOwedRewards.Instance!.AddPacks([ItemName.pack_blue], "test");
        // The debt must be on disk before the folder blocks it; the test is about the opening
        // being refused, not the debt.
        Assert.True(Preferences.Flush());
        var blocker = Directory.CreateDirectory(Path.Combine(level.Host.Folder, "preferences.json.tmp"));
        level.Advance(8);
        blocker.Delete();
        Assert.Equal((1, 3), (level.OpenPacks(waitSeconds: 12), CardsDrawn));
        level.IgnoreErrors();
    }

    [Fact]
    public void The_tour_of_the_album_waits_for_a_welcome_pack_that_the_disk_refuses()
    {
        using var level = new PlayedLevel(player);
        CollectionManager.Instance!.UpdateSeasonFromCalendar();
        var blocker = Directory.CreateDirectory(Path.Combine(level.Host.Folder, "preferences.json.tmp"));
        Flow.AcceptOffer();
        level.Advance(4);
        level.IgnoreErrors();
        // Also holds if the tour has not been created at all, as the pattern does not match null.
        Assert.False(Instances.TheCreated<CollectionTutorialCanvas>() is { Object.ActiveSelf: true });

        blocker.Delete();
        Assert.Equal((1, 5), (level.OpenPacks(waitSeconds: 12), Album.ownedCardIDs.Count));
        Assert.True(level.AdvanceUntil(static () => Instances.TheCreated<CollectionTutorialCanvas>() is { Object.IsActive: true }));
        level.IgnoreErrors();
    }

    [Fact]
    public void A_bonus_chests_popup_leaves_the_pipeline_alone()
    {
        using var level = new PlayedLevel(player);
        EnterSeason(album => album.starBalance = 100);
        Pipeline.AddAsyncActionToQueue(new MainPageEventPipelineAction(null, 0, "Other", forced: false));

        BuyAndOpenSmallChest(level);

        // The chest must pay out fully without using up or removing the action that another
        // feature has queued.
        Assert.True(CollectionOwedRewards.Instance!.IsEmpty && Pipeline.HasAsyncAction("Other"));
    }

    [Fact]
    public void A_pack_left_by_the_reward_popup_is_granted_once()
    {
        using var level = new PlayedLevel(player);
        EnterSeason();
        // Imitates a popup that was cut off and left its reward in the preferences. The first kill
        // has to grant it and clear the entry; otherwise the second would grant it again and give
        // 6 cards.
        Preferences.SetText(GiftBox.Common.GiveRewardPopup.RecoveryKey, """{ "Rewards": [{ "ItemName": "pack_blue", "Amount": 1 }] }""");
        Assert.True(Preferences.Flush());

        level.Kill();
        level.Kill();

        Assert.Equal(3, CardsDrawn);
    }

    [Fact]
    public void A_tap_on_the_waiting_pack_opens_it_and_claims_nothing()
    {
        using var level = new PlayedLevel(player);
        EnterSeason();
        CollectionPackRewardHelper.OpenPackFromItemNames([ItemName.pack_blue], true, "Test");
        Assert.True(level.Game.AdvanceUntil(() => PackScreen is { CanOpen: true }));
        var pack = Scenes.Find<CollectionAnimatedPack>(hidden: false)!;

        level.Tap(pack.OnScreen());
        Assert.True(level.Game.AdvanceUntil(() => PackScreen!.CanClaim));
        // The same spot is tapped again once the cards can be claimed; the pack must not take this
        // for a claim.
        level.Tap(pack.OnScreen());
        level.Advance(1);

        Assert.Equal((true, 3), (PackScreen!.CanClaim, CardsDrawn));
    }

    [Fact]
    public void An_owed_pack_whose_cards_were_lost_with_the_album_leaves_one_set_of_cards()
    {
        using var level = new PlayedLevel(player);
        EnterSeason();
        CollectionPackRewardHelper.OpenPackFromItemNames([ItemName.pack_blue], true, "Test");
        Assert.True(level.Game.AdvanceUntil(() => PackScreen is { CanOpen: true }));
        // Unreadable JSON destroys the album after the cards were drawn, while the owed pack is
        // stored elsewhere. The pack has to draw again, 3 cards in all, and the kill after that
        // must not bring it back.
        Preferences.SetText(CollectionSaveManager.SAVE_KEY, "{");
        Assert.True(Preferences.Flush());

        level.Game.Kill();
        EnterSeason();
        Assert.Equal((0, 0), (CardsDrawn, Album.starBalance));
        Assert.Equal((1, 3), (level.OpenPacks(), CardsDrawn));
        level.Kill();
        Assert.Equal((0, 3), (level.OpenPacks(), CardsDrawn));
    }

    static bool Buy(BonusChestTier tier) =>
        CollectionBonusChest.TryBuy(tier, Season.GetActiveBonusChestCost(tier), Season.GetActiveBonusChestRewards(tier));

    static void BuyAndOpenSmallChest(PlayedLevel level)
    {
        Buy(BonusChestTier.Small);
        level.OpenPacks();
    }

    /// <summary>
    /// Starts a new visit home and holds it open for 13 seconds with a forced page. The pack is
    /// earned while the page still stands, and removing the page then lets the pipeline go on to
    /// the level. Earning it earlier would not test a long visit.
    /// </summary>
    static void EarnPackOnLongVisit(PlayedLevel level, string name)
    {
        GameStateManager.Instance!.ChangeState(GameStates.PLAYING);
        GameStateManager.Instance.ChangeState(GameStates.MAIN_MENU);
        var page = new MainPageEventPipelineAction(static () => { }, 0, "page", forced: true);
        Pipeline.AddAsyncActionToQueue(page);
        Pipeline.ShowForcedNow();
        level.Advance(13);
        Earn(name);
        Pipeline.RemoveOwnedAsyncAction(page);
    }

    /// <summary>
    /// The name becomes part of the pack id, so each call within a test needs its own.
    /// </summary>
    static void Earn(string name) =>
        Assert.True(new LiveOpsCollectionPackQueue("WinStreak").Enqueue("run", name, [ItemName.pack_blue], [$"{name}:pack:0"]));
}
