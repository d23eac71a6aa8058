/*
 * Plays the adventure event from the home page: joining, hops for won levels, the fall after a
 * lost one, the tiles of a won stage, their gold and the change of day. A test starts a
 * PlayedLevel from a prepared save, often through Joined, which writes the wins straight into the
 * record. Then it taps, moves the clock, restarts or kills the program, and compares the record in
 * Data with what the home page shows. The state is reached through singletons, so a level has to
 * run before Join, Data or Manager are used.
 */
using LiveOpCalendar;
using Quenmarsh.AncientAdventure;
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.CloudSave;
using static Quenmarsh.Vellacor.Endless.HomeTurn;

namespace Game.Tests.Features;

public sealed class AdventureTests
{
    /// <summary>
    /// Many expected sums start from this gold: 100 means nothing was paid, and 170 means one
    /// reward of 70.
    /// </summary>
    static readonly PreparedSave player = new(30, "Monday 14:00", Gold: 100);

    /// <summary>All tiles pay the same.</summary>
    static readonly PreparedSave tiles =
        player.Serve("AncientAdventure", new AncientAdventureSetup { IsActive = true, UnlockLevel = 27, StageRewards = [new(70, 70, 70)] });

    /// <summary>
    /// These look the instance up at each use, so a test can go on with them after a restart or a
    /// kill without holding on to an old record.
    /// </summary>
    static AncientAdventureSaveManager Save => AncientAdventureSaveManager.Instance!;
    static AncientAdventureSaveData Data => Save.CurrentData;
    static AncientAdventureManager Manager => AncientAdventureManager.Instance!;
    static AncientAdventureButtonHomePage HomeButton => AncientAdventureButtonHomePage.Instance!;
    static int Gold => GetSetPlayerDataValues.GetMoney();

    [Fact]
    public void Joining_explains_the_way_and_frees_the_home_page()
    {
        using var level = new PlayedLevel(player);
        level.Advance(2);
        Assert.Equal(HomeFace.Ready, HomeButton.Face);

        level.Tap(HomeButton.Button);
        level.Tap("START");
        level.WaitFor<AncientAdventureCanvasMain>();
        level.Advance(3);
        // Taps an empty place near the top to go on with the explanation. The waits between the
        // taps give each step time to appear.
        level.Tap(new System.Numerics.Vector2(540, 60));
        level.Advance(3);
        level.Tap(new System.Numerics.Vector2(540, 60));
        level.Advance(5);
        level.Tap(new System.Numerics.Vector2(540, 60));
        level.Advance(1);
        Assert.Equal((true, HomeFace.Running, 1), (level.IsHomeFree, HomeButton.Face, Data.AnalyticsMissionID));
    }

    [Fact]
    public void The_rules_open_over_the_way_and_close_with_their_button()
    {
        // Joined marks the explanations as seen, so none lies over the page when the corner is
        // tapped.
        using var level = Joined(player, wins: 2);
        level.Tap(HomeButton.Button);
        level.WaitFor<AncientAdventureCanvasMain>();
        level.Tap(new System.Numerics.Vector2(60, 1840));
        level.Advance(3);
        Assert.True(IsOpen<InfoPopup>());

        level.Tap("CONTINUE");
        level.Advance(1);
        Assert.Equal((false, true), (IsOpen<InfoPopup>(), IsOpen<AncientAdventureCanvasMain>()));
    }

    /// <summary>
    /// Level 27 is the first that unlocks the event; at 26 the button stays locked and no offer may
    /// come at any of the three returns.
    /// </summary>
    [Theory]
    [InlineData(27, true)]
    [InlineData(26, false)]
    public void It_offers_itself_after_a_level_and_a_refusal_holds_for_half_an_hour(int stage, bool isOffered)
    {
        using var level = new PlayedLevel(player with { Level = stage, OfferedEvents = [LiveOpKey.AncientAdventure] });
        level.Advance(2);
        EventTypes.ReturnedMainMenuAfterCheckPointReached.Raise();
        level.Advance(2);
        Assert.Equal(isOffered, IsOpen<AncientAdventureCanvasOffer>());
        Assert.Equal(isOffered ? HomeFace.Ready : HomeFace.Locked, HomeButton.Face);
        // Closing the offer this way counts as the refusal from which the half hour runs.
        level.PressBack();

        // The minutes add up: 20 after the refusal the offer stays away, and 11 later, at 31, it
        // is back if the level allows it.
        foreach (var (minutes, returns) in new[] { (20, false), (11, isOffered) })
        {
            level.Host.Utc += TimeSpan.FromMinutes(minutes);
            EventTypes.ReturnedMainMenuAfterCheckPointReached.Raise();
            level.Advance(2);
            Assert.Equal(returns, IsOpen<AncientAdventureCanvasOffer>());
        }
    }

    [Fact]
    public void A_won_level_brings_one_hop_at_home()
    {
        using var level = Joined(player with { InLevel = true }, wins: 2);
        level.Win();
        level.Tap("CLAIM");
        level.WaitFor<AncientAdventureCanvasMain>();
        // The streak goes from 2 to 3, and LastSeenStreak follows it once the page has shown the
        // hop. As both are equal, the restart below has no hop left to show and must not open the
        // page.
        Assert.Equal((3, 3), (Data.CurrentStreakCount, Data.LastSeenStreak));

        level.PressBack();
        level.Advance(1);
        Assert.True(level.IsHomeFree);
        level.Restart();
        level.Advance(4);
        Assert.Equal((false, 3), (IsOpen<AncientAdventureCanvasMain>(), Data.CurrentStreakCount));
    }

    [Fact]
    public void A_restart_warns_and_then_plays_the_fall_on_the_new_board()
    {
        using var level = FallenOnTheBoard();
        level.PressBack();
        level.Advance(1);
        // Closing the page settles the fall: the streak is 0, no offer to try again is left open,
        // and the player is still in the level instead of at home.
        Assert.Equal((0, false, GameStates.PLAYING), (Data.CurrentStreakCount, Data.HasPendingFailOffer, GameStateManager.Instance!.GetCurrentGameState()));
        Assert.False(IsOpen<AncientAdventureCanvasOffer>() || IsOpen<AncientAdventureCanvasMain>());

        // The level on the new board counts from the start again, so this win makes the streak 1
        // and not 4.
        level.Win();
        level.Advance(1);
        Assert.Equal(1, Data.CurrentStreakCount);
    }

    /// <summary>The next start goes on with the level, so its win has to count.</summary>
    [Fact]
    public void Closing_the_window_on_the_fall_costs_no_win()
    {
        using var level = FallenOnTheBoard();
        level.Restart();
        level.Advance(2);
        // The page may or may not come back after the restart. Either is accepted, as the test is
        // about the win that follows.
        if (IsOpen<AncientAdventureCanvasMain>())
            level.PressBack();

        level.Win();
        Assert.Equal(1, Data.CurrentStreakCount);
    }

    /// <summary>
    /// The harness gets the save, a way to join with one win already made, and the streak as the
    /// number to read.
    /// </summary>
    [Fact]
    public void Each_won_level_is_one_hop_wherever_the_program_is_killed() =>
        WinHarness.CountsOnce(player, static () => Join(wins: 1), static () => Data.CurrentStreakCount);

    [Fact]
    public void Wins_on_a_won_stage_do_not_win_it_again()
    {
        // A stage takes five wins. Starting at 4, the first win completes it, and the next two
        // raise the streak to 7 without completing it a second time.
        using var level = Joined(player, wins: 4);
        var wonStages = 0;
        AncientAdventureEventManager.Instance!.Subscribe(AncientAdventureEventTypes.OnStageCompleted, _ => wonStages++);
        for (var win = 0; win < 3; win++)
            AncientAdventureDebug.Win();

        Assert.Equal((7, 1), (Data.CurrentStreakCount, wonStages));
    }

    [Fact]
    public void The_way_from_a_won_stage_to_its_tiles_can_not_be_left()
    {
        using var level = Joined(player, wins: 5);
        Manager.RefreshMainMenuState();
        level.WaitFor<AncientAdventureCanvasMain>();
        // Going back from the page must not lead home: the tiles still have to open by themselves.
        level.PressBack();
        level.WaitFor<AncientAdventureMiniGamePanel>();
    }

    /// <summary>An offer to join was refused before, and the home page has just brought other pages.</summary>
    [Fact]
    public void The_offer_to_try_again_never_waits_until_it_is_refused()
    {
        using var level = Joined(player with { InLevel = true }, wins: 3);
        // Quitting a level that was begun breaks the streak of 3, and the page shows the fall at
        // home. The kill comes before the offer to try again was answered.
        RestartController.Instance!.OnClickQuitLevelButton(RestartLocation.Settings);
        level.WaitFor<AncientAdventureCanvasMain>();
        level.Kill();
        for (var visit = 0; visit < 3; visit++)
        {
            level.WaitFor<AncientAdventureCanvasOffer>();
            // The player goes into a level while the offer is open, and the offer is closed by
            // code and not by a refusal. It therefore has to be there again at each return.
            GameStateManager.Instance!.ChangeState(GameStates.PLAYING);
            AncientAdventureCanvasOffer.Instance!.ChangeActivation(false);
            level.Advance(1);
            GameStateManager.Instance.ChangeState(GameStates.MAIN_MENU);
        }

        level.WaitFor<AncientAdventureCanvasOffer>();
        // This time the offer is refused. The record still says that one is pending, but the next
        // visit home must not open it again.
        level.PressBack();
        level.Advance(1);
        GameStateManager.Instance!.ChangeState(GameStates.PLAYING);
        GameStateManager.Instance.ChangeState(GameStates.MAIN_MENU);
        level.Advance(3);
        Assert.Equal((true, false, false), (Data.HasPendingFailOffer, Manager.IsStageRunning(), IsOpen<AncientAdventureCanvasOffer>()));
    }

    [Fact]
    public void A_stage_won_yesterday_shows_its_tiles_by_itself_and_then_frees_the_new_day()
    {
        using var level = Joined(player, wins: 5);
        // Marks the hops as seen, so that the stage is won and shown but its tiles are still to be
        // opened when the day ends.
        Data.LastSeenStreak = 5;
        Save.SaveData();
        level.SkipHours(24);
        level.Restart();
        ClaimFromTiles(level);
        level.Advance(8);
        // What the tiles pay depends on which reward they reveal, so the test asks for more than
        // the 100 at the start and not for an exact sum.
        Assert.Equal((true, false, 0, HomeFace.Ready), (Gold > 100, Data.IsOfferShown, Data.CurrentStageIndex, HomeButton.Face));
    }

    /// <summary>The end was put off, as the visit brings a reward.</summary>
    [Fact]
    public void A_tap_on_the_finished_day_shows_its_end_and_leads_on_to_the_new_one()
    {
        using var level = Joined(player with { OfferedEvents = [LiveOpKey.AncientAdventure] }, wins: 3);
        Manager.RefreshMainMenuState();
        level.WaitFor<AncientAdventureCanvasMain>();
        level.PressBack();
        GameStateManager.Instance!.ChangeState(GameStates.PLAYING);
        // The day ends while the player is in a level, so its end can be shown no sooner than on
        // the return home.
        level.SkipHours(24);
        level.Advance(3);
        // A forced page that asks for its turn on arrival stands for the reward. Its routine is
        // empty and shows nothing, but its request is enough to put the end page off until the
        // button is tapped.
        HomeTurn.Install(Manager.Object.Scene!, "Reward", OfferPriorities.LiveOpsCompletePriority, forced: true, static () => true, static () => Enumerable.Empty<Wait>().GetEnumerator())
            .RequestsOnArrival = true;
        GameStateManager.Instance.ChangeState(GameStates.MAIN_MENU);
        level.Advance(3);
        Assert.Equal((HomeFace.Finished, false), (HomeButton.Face, IsOpen<AncientAdventureCanvasEnd>()));

        level.Tap(HomeButton.Button);
        level.WaitFor<AncientAdventureCanvasEnd>();
        level.Tap("CONTINUE");
        level.WaitFor<AncientAdventureCanvasOffer>();
    }

    [Fact]
    public void A_day_joined_while_the_clock_was_ahead_gives_way_to_today_and_a_finished_one_never_comes_back()
    {
        using var level = new PlayedLevel(player);
        // The adventure is joined 400 days ahead. Once the clock is right again, that day lies in
        // the future, and its two wins must not block the offer of today.
        level.SkipHours(400 * 24);
        level.Restart();
        Join(wins: 2);
        level.SkipHours(-400 * 24);
        level.Advance(2);
        Assert.Equal((false, 0, HomeFace.Ready), (Data.IsOfferShown, Data.CurrentStreakCount, HomeButton.Face));

        Join(wins: 0);
        // Now the other direction: today is finished, tomorrow starts fresh, and going back a day
        // must find today finished again. Otherwise moving the clock to and fro would open a day
        // twice.
        Data.IsEventCompleted = true;
        Save.SaveData();
        level.SkipHours(24);
        level.Advance(2);
        Assert.False(Data.IsEventCompleted);
        level.SkipHours(-24);
        level.Advance(2);
        Assert.Equal((false, true), (Data.IsOfferShown, Data.IsEventCompleted));
    }

    [Fact]
    public void A_fall_at_home_leads_to_the_offer_to_try_again()
    {
        using var level = Joined(player with { InLevel = true }, wins: 3);
        RestartController.Instance!.OnClickQuitLevelButton(RestartLocation.Settings);
        level.WaitFor<AncientAdventureCanvasMain>();
        level.PressBack();
        // Accepting the offer clears the pending fall, starts the streak at 0 and counts one more
        // attempt at the stage.
        level.Tap("TRY AGAIN");
        level.WaitFor<AncientAdventureCanvasMain>();
        level.PressBack();
        level.Advance(1);
        Assert.Equal((false, 0, 1, true), (Data.HasPendingFailOffer, Data.CurrentStreakCount, Data.AnalyticsStageAttempt, level.IsHomeFree));
    }

    [Fact]
    public void An_interstitial_that_was_due_but_never_comes_holds_the_page_for_seconds_only()
    {
        using var level = Joined(player with { InLevel = true }, wins: 3);
        // The settings make an interstitial due at this return home, which the wait below confirms
        // before the level is quit. Without that check the test could pass with no ad expected at
        // all.
        TestAds.Configure(static setup => (setup.LevelCompleteInterstitialThreshold, setup.LevelThresholdForInter, setup.SettingsMenuTimerThreshold) = (1, 3, 1000));
        GlobalVariables.GameData.HomePageEntryCount = 5;
        GlobalVariables.RemoteConfigRecord.NoAdsOfferType = 0;
        Assert.True(level.Game.AdvanceUntil(static () => Quenmarsh.Vellacor.Endless.Ads.AdsController.Instance!.CanShowInterstitialOnLevelUpPanelClosed()));
        RestartController.Instance!.OnClickQuitLevelButton(RestartLocation.Settings);
        level.Advance(2);
        // After two seconds the page is still held back for the ad, although none is showing.
        Assert.Equal((false, false), (TestAds.IsShowing, IsOpen<AncientAdventureCanvasMain>()));

        // No ad was shown or closed in between, so the wait for it has to run out by itself before
        // the page can come.
        level.WaitFor<AncientAdventureCanvasMain>();
        level.PressBack();
        level.WaitFor<AncientAdventureCanvasOffer>();
        level.PressBack();
        level.Advance(1);
        Assert.True(level.IsHomeFree);
    }

    [Fact]
    public void A_reward_can_be_left_while_the_disk_refuses_and_comes_again()
    {
        using var level = Joined(player, wins: 5);
        OpenTiles(level);
        // The reward is written straight into the record and the end of the celebration is raised
        // by hand, so the test reaches the reward page without revealing tiles.
        Data.SetPendingReward(AncientAdventureTileTypes.Crown, 100);
        Save.SaveData();
        AncientAdventureEventTypes.OnMiniGameCelebrationComplete.Raise();
        level.WaitFor<AncientAdventureCanvasReward>();
        Assert.True(level.Game.AdvanceUntil(static () => AncientAdventureCanvasReward.Instance!.CanClaim));
        level.LeaveRefused<AncientAdventureCanvasMain>(() => level.Tap("CLAIM"));
        // The refused claim must leave the reward pending, or this page would not open a second
        // time.
        level.WaitFor<AncientAdventureCanvasReward>();

        // The page takes no claim right after it opens, so the tap has to wait for CanClaim.
        Assert.True(level.Game.AdvanceUntil(static () => AncientAdventureCanvasReward.Instance!.CanClaim));
        level.ClaimWhileDiskFillsUp<AncientAdventureCanvasReward>(100, () => level.Tap("CLAIM"));
    }

    [Fact]
    public void A_won_stage_leads_through_the_tiles_to_its_gold_and_the_next_stage()
    {
        using var level = Joined(player, wins: 5);
        OpenTiles(level);
        // Kept from before the kill, to show that the same tiles are dealt again and that the
        // first one is still open.
        var tiles = Data.MiniGameTiles!;
        level.Tap(Tiles[0]);
        level.Advance(2);
        level.Kill();
        Assert.Equal(tiles, Data.MiniGameTiles);
        Assert.Equal([0], Enumerable.Range(0, 12).Where(static index => Data.MiniGameRevealed![index]));

        level.WaitFor<AncientAdventureCanvasMain>();
        // The query is lazy and reads MiniGameRevealed. ToList below runs it once before the first
        // tap, as each tap changes what the filter sees.
        var crowns = Enumerable.Range(0, 12).Where(index => tiles[index] == AncientAdventureTileTypes.Crown && !Data.MiniGameRevealed![index]).Take(3);
        level.Advance(3);
        foreach (var crown in crowns.ToList())
        {
            // Three crowns win. If the tile opened before the kill was a crown, two more are
            // enough, and the last round must not tap again.
            if (!Data.HasPendingReward)
                level.Tap(Tiles[crown]);

            level.Advance(1.5f);
        }

        level.WaitFor<AncientAdventureCanvasReward>();
        level.Advance(4);
        level.Tap("CLAIM");
        level.Advance(8);
        // The crowns of the first stage pay 200 on top of the 100. The kill after it shows that
        // gold and stage were stored together and not just shown.
        Assert.Equal((300, 1, 0, true), (Gold, Data.CurrentStageIndex, Data.CurrentStreakCount, level.IsHomeFree));
        level.Kill();
        Assert.Equal((300, 1), (Gold, Data.CurrentStageIndex));
    }

    /// <summary>The level's gold waits on the home page until the adventure's pages are closed.</summary>
    [Fact]
    public void The_gold_counter_never_falls_while_the_gold_of_a_stage_and_of_its_last_level_arrive()
    {
        // The save has four wins and a level under way, so winning it brings the gold of the level
        // and completes the stage at the same time.
        using var level = Joined(tiles with { InLevel = true }, wins: 4);
        level.Win();
        level.Tap("CLAIM");
        ClaimFromTiles(level);
        // Takes the first counter with a value above 0, as pills that show nothing could not
        // reveal a fall.
        var counter = MainPageUIController.Instance!.Object.AllInChildren<ResourcePill>().First(static pill => pill.Value > 0);
        List<long> shown = [counter.Value];
        for (var frame = 0; frame < 400; frame++)
        {
            level.Frame();
            shown.Add(counter.Value);
        }

        Assert.Equal(Gold, shown[^1]);
        // The list equals its sorted copy just when no value is lower than the one before it.
        Assert.Equal(shown.Order(), shown);
    }

    [Fact]
    public void Other_pages_wait_for_the_banner_of_the_next_stage_but_a_level_does_not()
    {
        using var level = new PlayedLevel(player);
        level.Advance(2);
        // A second page that also wants to open at home. It asks for its turn during the level, so
        // at the return it competes with the banner.
        var page = HomeTurn.Install(
            Manager.Object.Scene, "Other", OfferPriorities.OfferPriority, forced: true, static () => true, static () => Popup(AncientAdventureCanvasOffer.Instance));
        GameStateManager.Instance!.ChangeState(GameStates.PLAYING);
        page.Request();
        AncientAdventureEventTypes.OnStageUpCelebration.Raise(2);
        GameStateManager.Instance.ChangeState(GameStates.MAIN_MENU);
        level.Advance(2.5f);
        Assert.Equal((true, false), (IsBannerShown(), IsOpen<AncientAdventureCanvasOffer>()));
        level.WaitFor<AncientAdventureCanvasOffer>();
        Assert.False(IsBannerShown());

        // The banner is raised while a page is open and has to appear after that page is closed. A
        // tap on the home button then ends it early and opens the offer at once.
        AncientAdventureEventTypes.OnStageUpCelebration.Raise(3);
        level.Advance(3);
        level.PressBack();
        level.Advance(1);
        Assert.True(IsBannerShown());
        level.Tap(HomeButton.Button);
        level.Advance(0.1f);
        Assert.Equal((false, true), (IsBannerShown(), IsOpen<AncientAdventureCanvasOffer>()));
        level.PressBack();
        level.Advance(1);

        AncientAdventureEventTypes.OnStageUpCelebration.Raise(4);
        level.Advance(1);
        Assert.True(IsBannerShown());
        // Starting a level takes the banner away as well, instead of waiting until it has run its
        // time.
        level.Tap(MainPageUIController.Instance!.PlayButton);
        level.Advance(1);
        Assert.Equal((GameStates.PLAYING, false), (GameStateManager.Instance.GetCurrentGameState(), IsBannerShown()));

        static bool IsBannerShown() => Scenes.All<Picture>(hidden: false).Exists(static picture => picture.Art is StageBannerArt);
    }

    /// <summary>The page closes with the tap that ends the explanation.</summary>
    [Fact]
    public void The_first_look_at_the_way_shows_the_wins_while_it_is_explained()
    {
        using var level = Joined(player, wins: 1);
        // Joined has marked the explanations as seen; emptying the list brings the first look
        // back.
        Data.CompletedTutorials = [];
        Manager.RefreshMainMenuState();
        level.WaitFor<AncientAdventureCanvasMain>();
        level.Advance(3);
        Assert.True(Scenes.All<AncientAdventureTutorial>(hidden: false).Exists(static tutorial => tutorial.IsPlaying));
        Assert.Contains("1 / 5", Scenes.All<Label>(hidden: false).Select(static label => label.Text.ToString()));
    }

    /// <summary>A player on the way to a level joins without the page, and others can go before it until the stage is won.</summary>
    [Fact]
    public void A_player_who_sees_the_way_for_the_first_time_after_winning_the_stage_gets_one_explanation_at_a_time()
    {
        using var level = Joined(player, wins: 5);
        Data.CompletedTutorials = [];
        Manager.RefreshMainMenuState();
        level.WaitFor<AncientAdventureCanvasMain>();
        // Looks once a second, for up to 40 seconds, until the tiles are open. No tap is made up
        // to second 15, so two explanations that start by themselves would be seen together.
        for (var second = 0; second < 40 && !IsOpen<AncientAdventureMiniGamePanel>(); second++)
        {
            level.Advance(1);
            Assert.InRange(Scenes.All<AncientAdventureTutorial>(hidden: false).Count(static tutorial => tutorial.IsPlaying), 0, 1);
            if (second > 15)
                level.Tap(new System.Numerics.Vector2(540, 60));
        }

        level.WaitFor<AncientAdventureMiniGamePanel>();
        level.Advance(1);
        // The tiles have an explanation of their own, which has to play now that the one of the
        // way is over.
        Assert.Single(Scenes.All<AncientAdventureTutorial>(hidden: false), static tutorial => tutorial.IsPlaying);
    }

    [Fact]
    public void Tiles_opened_by_a_developer_pay_nothing()
    {
        using var level = Joined(player, wins: 2);
        AncientAdventureDebug.TryTiles();
        level.Advance(3);
        // Read from the running session and not from Data, since tiles opened this way are not
        // recorded, as the last line of the test checks.
        var tiles = Manager.MiniGame.CurrentSession!.Tiles;
        foreach (var crown in Enumerable.Range(0, 12).Where(index => tiles[index] == AncientAdventureTileTypes.Crown).Take(3))
        {
            level.Tap(Tiles[crown]);
            level.Advance(1);
        }

        level.Advance(8);
        // Three crowns would pay in a real stage. Here the gold stays at 100, the two wins are
        // kept, and no reward is left pending.
        Assert.Equal((100, 2, false, false), (Gold, Data.CurrentStreakCount, Data.HasPendingReward, IsOpen<AncientAdventureCanvasMain>()));
        Assert.Null(Data.MiniGameTiles);
    }

    /// <summary>
    /// Each tile pays 70 in this save, so the harness can expect 70 whichever reward TakeTiles
    /// happens to reveal first.
    /// </summary>
    [Fact]
    public void The_tiles_are_paid_once_whatever_interrupts_them() =>
        ClaimHarness.PaysOnce(tiles, TakeTiles, GetSetPlayerDataValues.GetMoney, 70, static _ => Join(wins: 5));

    [Fact]
    public void Tiles_of_a_day_that_comes_back_are_not_shown_again() =>
        ClaimHarness.IgnoresOldReceipt(tiles, TakeTiles, static _ => Join(wins: 5));

    /// <summary>
    /// The clock goes from 01:59 to 02:01. With three wins the day ends, the streak is 0 and the
    /// end page is open; with five the stage keeps its wins and its day.
    /// </summary>
    [Theory]
    [InlineData(3, 0, 1, "a new day, and the end page")]
    [InlineData(5, 5, 0, "the won stage stays open until it is paid")]
    public void The_day_turns_at_two(int wins, int winsLeft, int endPages, string expected)
    {
        using var level = Joined(player with { Time = "Tuesday 01:59" }, wins);
        Data.LastSeenStreak = wins;
        level.Advance(3);
        level.Host.Utc += TimeSpan.FromMinutes(2);
        // With three wins the page has to close by itself. With five it may stay open, so the
        // result of the wait does not matter.
        Assert.True(level.Game.AdvanceUntil(() => !IsOpen<AncientAdventureCanvasMain>(), 1) || wins == 5);
        level.Advance(2);
        Manager.RefreshMainMenuState();
        level.Advance(2);
        Assert.True((winsLeft, endPages) == (Data.CurrentStreakCount, IsOpen<AncientAdventureCanvasEnd>() ? 1 : 0), expected);
        Assert.Equal(wins == 5, Data.IsOfferShown);
    }

    /// <summary>
    /// A player who has not joined is not affected, one on the way has the day closed, and one with
    /// a won stage has it held for review so that the reward is not lost.
    /// </summary>
    [Theory]
    [InlineData(0, false, false)]
    [InlineData(3, true, false)]
    [InlineData(5, false, true)]
    public void A_table_that_changes_during_the_day_closes_or_holds_it(int wins, bool isClosed, bool isHeld)
    {
        using var level = new PlayedLevel(player);
        level.Advance(2);
        if (wins > 0)
            Join(wins);

        // One more crown is enough to make the table differ from the one the player joined with.
        GlobalVariables.RemoteConfigRecord.AncientAdventureSetup.StageRewards[0].CrownReward++;
        Manager.RefreshMainMenuState();
        Assert.Equal((isClosed, isHeld), (Data.IsEventCompleted, Data.CatalogRequiresReview));

        // The next day starts with the new table, so neither the closing nor the review may carry
        // over.
        level.SkipHours(24);
        Manager.RefreshMainMenuState();
        Assert.Equal((false, false, 0), (Data.IsEventCompleted, Data.CatalogRequiresReview, Data.CurrentStreakCount));
    }

    /// <summary>
    /// Three stages have the indexes 0 to 2, so 3 becomes 2 and -1 becomes 0. The day counts as
    /// finished if the rewards are marked as claimed, and can go on if they are not.
    /// </summary>
    [Theory]
    [InlineData(3, true)]
    [InlineData(3, false)]
    [InlineData(-1, true)]
    public void A_stage_that_does_not_exist_is_corrected_and_never_paid_again(int stage, bool isPaid)
    {
        using var level = Joined(player, wins: 2);
        (Data.CurrentStageIndex, Data.StageRewardsClaimed) = (stage, [isPaid, isPaid, isPaid]);
        Save.SaveData();
        level.Restart();
        Assert.Equal((Math.Clamp(stage, 0, 2), isPaid), (Data.CurrentStageIndex, Data.IsEventCompleted));

        // Nor does a cloud copy bring it.
        Data.CurrentStageIndex = stage;
        Assert.Throws<InvalidDataException>(() => EventPayloads.Validate(Data, new("ancient-adventure", AncientAdventureSaveManager.SaveKey, "", EventValueKind.Json), default, []));
    }

    [Fact]
    public void A_paid_stage_counts_as_paid_also_if_its_record_was_changed()
    {
        using var level = Joined(player, wins: 5);
        Data.SetPendingReward(AncientAdventureTileTypes.Bag, 70);
        Save.SaveData();
        Assert.NotNull(AncientAdventureClaimPersistence.TryClaim(0));
        Assert.Equal((170, 1), (Gold, Data.CurrentStageIndex));

        // The record is turned back to the first stage with a large reward pending, as if it had
        // not been paid. After the restart the gold must still be 170 and the stage 1.
        Data.CurrentStageIndex = 0;
        Data.SetPendingReward(AncientAdventureTileTypes.Crown, 5000);
        Save.SaveData();
        SaveLoadController.Instance!.SaveGameData();
        level.Restart();
        level.Advance(2);
        Assert.Equal((170, 1, true), (Gold, Data.CurrentStageIndex, SaveLoadController.IsGameDataReady));
    }

    [Fact]
    public void A_damaged_record_is_set_aside_and_the_adventure_starts_anew()
    {
        using var level = Joined(player, wins: 2);
        // Text that is no JSON takes the place of the record. The restart has to begin an empty
        // one and keep the text under a second key, so nothing is thrown away.
        Preferences.SetText(AncientAdventureSaveManager.SaveKey, "{ broken");
        level.Restart();
        Assert.Equal((0, true), (Data.CurrentStreakCount, Save.CanUseCatalog));
        Assert.Equal("{ broken", Preferences.GetText($"{AncientAdventureSaveManager.SaveKey}_Damaged"));
    }

    /// <summary>
    /// Tests use an index into the recorded tiles for this list too, so the scene has to yield the
    /// tiles in the same order.
    /// </summary>
    static List<AncientAdventureTile> Tiles => [.. Scenes.All<AncientAdventureTile>(hidden: false)];

    /// <summary>Waits for the tiles of a won stage, reveals its reward and claims it.</summary>
    static void ClaimFromTiles(PlayedLevel level)
    {
        level.WaitFor<AncientAdventureMiniGamePanel>();
        // Opens the tiles in turn until enough of one kind are found, which works however they
        // were dealt. The loop ends with the pending reward and has no other limit.
        for (var tile = 0; !Data.HasPendingReward; tile++)
            Manager.MiniGame.RevealTile(tile);

        AncientAdventureEventTypes.OnMiniGameCelebrationComplete.Raise();
        level.WaitFor<AncientAdventureCanvasReward>();
        level.Advance(4);
        level.Tap("CLAIM");
    }

    /// <summary>The player has given the level up and plays it again; over the new board, the page shows the fall.</summary>
    static PlayedLevel FallenOnTheBoard()
    {
        var level = Joined(player with { InLevel = true }, wins: 3);
        RestartUIController.Instance!.Ask(RestartLocation.MainScreen);
        level.WaitFor<AncientAdventureWarning>();
        // It has to be said twice: first to the warning about the adventure, then to the page that
        // follows. Trying again starts the new board, and the fall is shown over it.
        level.Tap("GIVE UP");
        level.Advance(1);
        level.Tap("GIVE UP");
        level.Tap("TRY AGAIN");
        level.WaitFor<AncientAdventureCanvasMain>();
        return level;
    }

    static PlayedLevel Joined(PreparedSave save, int wins)
    {
        var level = new PlayedLevel(save);
        // Gives the home page two seconds to start before Join uses its singletons.
        level.Advance(2);
        Join(wins);
        return level;
    }

    static void Join(int wins)
    {
        // The wins are set after joining and without playing, so no hop and no completed stage is
        // reported for them. Saving makes them outlast a restart or a kill, and the two names keep
        // the explanations out of the way.
        AncientAdventureDebug.Join();
        (Data.CurrentStreakCount, Data.CompletedTutorials) = (wins, ["main", "tiles"]);
        Save.SaveData();
    }

    static void OpenTiles(PlayedLevel level)
    {
        // With five wins recorded, the refresh makes the home page notice the won stage and lead
        // on to its tiles.
        Manager.RefreshMainMenuState();
        level.WaitFor<AncientAdventureMiniGamePanel>();
        level.Advance(1);
    }

    static void TakeTiles(PlayedLevel level)
    {
        level.Advance(3);
        // The harness can call this again after an interruption. Tiles are dealt and opened if the
        // first stage is unpaid and no reward is pending; otherwise it goes straight on to the
        // claim.
        if (Data is { CurrentStageIndex: 0, HasPendingReward: false } && Manager.MiniGame.CreateSession(1, 0) is not null)
        {
            for (var tile = 0; !Data.HasPendingReward; tile++)
                Manager.MiniGame.RevealTile(tile);
        }

        // Tried in either case, also when the stage was paid before, since a second claim is what
        // must not pay.
        AncientAdventureFlowController.Instance!.TryClaimReward(0);
        level.Advance(1);
    }
}
