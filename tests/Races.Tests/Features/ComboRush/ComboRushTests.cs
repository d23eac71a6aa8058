/*
 * Plays the weekend's combo rush from the offer to the prize, with the race against rivals and, in
 * the WithoutRace save, with a prize for each full bar. Merges score points in the level, a won
 * level carries them to the bar at home, full bars become cups, and the cups rank the player when
 * the cycle ends. Tests reach the state they need with StartCycle and PointsFor or by setting
 * saved values, then move the clock and restart. State, Race and the values of
 * MergeComboSaveLoadController show the outcome, and ClaimHarness and WinHarness cover interrupted
 * payments and wins.
 */
using LiveOpCalendar;
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.HatRush;
using static Game.Tests.ComboRushPlay;
using static Quenmarsh.Vellacor.Endless.HomeTurn;
using static Quenmarsh.Vellacor.Endless.MergeComboSaveLoadController;

namespace Game.Tests;

/// <summary>The combo rush as the player goes through it: offer, combos, race, end and prizes.</summary>
public sealed class ComboRushTests
{
    /// <summary>
    /// Ten equal cards make a slot that the merge button accepts; the number of such slots decides
    /// the score.
    /// </summary>
    const string Mergeable = "3 3 3 3 3 3 3 3 3 3";

    static int Gold => GetSetPlayerDataValues.GetMoney();

    [Fact]
    public void The_first_offer_leads_through_the_rules_and_the_home_bar_to_the_race()
    {
        using var level = new PlayedLevel(Saturday with { InLevel = true, OfferedEvents = [LiveOpKey.ComboRush] });
        var sent = new SentEvents(level.Game);
        JoinAfterWin(level);
        Assert.True(level.IsHomeFree);

        level.Tap(MergeComboBarInMenuCanvas.Instance!);
        level.WaitFor<MergeComboRewardsCanvas>();
        level.PressBack();
        level.Advance(1);

        Assert.True(level.IsHomeFree);
        // The recorder was created before the offer, so a single Started event here shows that
        // visiting the page doesn't report the start again.
        Assert.Equal("Started True 2 0", sent.Values("ComboRush_ES", "Status", "ComboRushStatus", "ComboRushType", "ComboRushTotalPoints"));
        // Both reminders, before the end and at the end, must be planned as soon as the player has
        // joined.
        Assert.True(Preferences.Has(MergeComboPushNotificationController.ComboRushBeforeEndPPKey) && Preferences.Has(MergeComboPushNotificationController.ComboRushFinishPPKey));
    }

    [Fact]
    public void Closing_the_program_on_the_first_offer_brings_the_rules_at_the_next_start_once()
    {
        using var level = new PlayedLevel(Saturday with { InLevel = true, OfferedEvents = [LiveOpKey.ComboRush] });
        level.Win();
        level.Tap("CLAIM");
        level.WaitFor<MergeComboOfferCanvas>();
        // The offer is on screen but START hasn't been tapped. The player still counts as joined,
        // so the next start goes directly to the rules.
        level.Kill();
        // The kill starts a new game, so the events have to be recorded from that one.
        var sent = new SentEvents(level.Game);
        level.WaitFor<InfoPopup>();
        level.Advance(1);
        level.Tap("CONTINUE");
        level.WaitFor<MergeComboTutorialOnHomepage>();
        Assert.True(level.IsHomeFree);
        Assert.Equal("Started", sent.Values("ComboRush_ES", "Status"));

        // The rules and the hint have been seen, so another start brings neither.
        level.Restart();
        level.Advance(2);
        Assert.True(level.IsHomeFree);
        Assert.False(IsOpen<InfoPopup>());
    }

    [Fact]
    public void The_hint_on_the_home_bar_never_lies_over_the_calendar()
    {
        using var level = new PlayedLevel(Saturday with { InLevel = true, OfferedEvents = [LiveOpKey.ComboRush] });
        JoinAfterWin(level);

        // Finishing a level for the calendar brings the calendar up, and the hint has to make way
        // for it.
        Quenmarsh.Calendar.CalendarManager.Instance!.OnLevelComplete();
        level.Advance(1);
        Assert.False(IsOpen<MergeComboTutorialOnHomepage>());
    }

    [Theory]
    [InlineData(21, "Sunday 22:58", true)]
    [InlineData(20, "Sunday 22:58", false)]
    [InlineData(21, "Sunday 23:05", false)]
    [InlineData(21, "Tuesday 12:00", false)]
    public void It_is_offered_after_a_win_from_its_level_on_while_three_hours_are_left(int level, string time, bool isOffered)
    {
        // The cycle ends on Monday at 02:00. At 22:58 on Sunday three hours and two minutes are
        // left, which is enough, while at 23:05 it is too late. Level 20 is one too low, and on
        // Tuesday no cycle runs.
        using var played = new PlayedLevel(new PreparedSave(level, time) { InLevel = true, OfferedEvents = [LiveOpKey.ComboRush] });
        played.Win();
        played.Tap("CLAIM");

        Assert.Equal(isOffered, played.Game.AdvanceUntil(IsOpen<MergeComboOfferCanvas>, atMost: 8));
    }

    /// <summary>Three slots score 40 points, times the multiplier.</summary>
    [Theory]
    [InlineData("won", 120, 3)]
    [InlineData("killed on the panel", 120, 3)]
    [InlineData("given up", 0, 0)]
    public void Lightning_counts_with_the_multiplier_once_the_level_is_won(string ending, int pointsAtHome, int streak)
    {
        using var level = new PlayedLevel(Saturday with { InLevel = true }, Mergeable, Mergeable, Mergeable);
        StartCycle();
        // A streak of 2 means a multiplier of 3, so the three slots give 40 * 3 = 120 points.
        MergeComboStreakCount = 2;
        level.Tap(GamePlayUIController.Instance!.MergeButton);
        level.Advance(3);
        // Until the level is won the points belong to the level, and the bar at home stays at 0.
        Assert.Equal((120, 0), (PointsInLevel, MergeComboPointsInMenuBar));

        if (ending == "given up")
        {
            // Giving up loses the points and sets the streak back to 0.
            RestartController.Instance!.OnClickQuitLevelButton(RestartLocation.Settings);
        }
        else
        {
            level.Win();
            Assert.True(IsOpen<MergeComboRewardStrip>());
            if (ending == "won")
                level.Tap("CLAIM");
            else
                level.Kill();
        }

        level.Advance(8);
        Assert.Equal((pointsAtHome, pointsAtHome, streak), (MergeComboPointsInMenuBar, MergeComboTotalPointsInMenu, MergeComboStreakCount));
    }

    /// <summary>The merge comes back with the board, and so can be made again.</summary>
    [Fact]
    public void An_undone_combo_counts_once()
    {
        using var level = new PlayedLevel(Saturday with { InLevel = true }, Mergeable, Mergeable, Mergeable);
        StartCycle();
        // Scores 16 points apart from the board, so that the undo has something it must leave
        // alone.
        MergeComboPointsController.Score(slots: 2);
        Merge();
        Assert.True(UndoBoosterController.Instance!.Undo());
        // Only the 40 points of the undone merge are gone. The repeated merge brings them back
        // once: 16 + 40 = 56.
        Assert.Equal(16, PointsInLevel);

        level.Advance(1);
        Merge();
        Assert.Equal((56, 56), (PointsInLevel, MergeComboTotalPoints));

        void Merge()
        {
            level.Tap(GamePlayUIController.Instance!.MergeButton);
            level.Advance(3);
        }
    }

    [Fact]
    public void Each_won_level_raises_the_multiplier_once() =>
        WinHarness.CountsOnce(Saturday, static () => StartCycle(), static () => MergeComboStreakCount);

    /// <summary>The player joins a cycle while the clock is a year ahead.</summary>
    [Fact]
    public void A_cycle_of_next_year_gives_way_to_this_weeks_and_comes_back()
    {
        // Whole weeks keep the day of the week, so both times fall into a cycle.
        const int Weeks = 52;
        using var level = new PlayedLevel(Saturday);
        level.SkipHours(Weeks * 7 * 24);
        StartCycle(cups: 3);
        var until = MergeComboTargetTimer;

        level.SkipHours(-Weeks * 7 * 24);
        level.Advance(3);
        // The cycle of next year is put aside, not ended, so this week's can begin.
        Assert.Equal((0, true), (MergeComboOffered, MergeComboTimeController.Instance!.Runs.CanBegin));
        StartCycle(cups: 1);

        level.SkipHours(Weeks * 7 * 24);
        // Marks today's hot deal as shown, so that its popup doesn't come between the restart and
        // the result.
        Preferences.SetText(HotDealController.ShownDateKey, HotDealController.Today);
        level.Restart();
        level.WaitFor<MergeComboRaceCompleteCanvas>();
        // This week's cycle ended long ago by that clock, and its result must be closed before the
        // other cycle can return with its old end time and its 3 cups.
        Assert.True(MergeComboRewardController.Instance!.TryCloseResult());
        level.Advance(3);
        Assert.Equal((MergeComboStates.STARTED, until, 3), (State, MergeComboTargetTimer, Race.PlayerScore));
    }

    /// <summary>A prize that was paid while the clock was ahead ends its cycle for good.</summary>
    [Fact]
    public void A_paid_cycle_stays_over()
    {
        using var level = new PlayedLevel(Saturday);
        StartCycle(cups: 30);
        level.SkipHours(48);
        level.WaitFor<MergeComboRaceCompleteCanvas>();
        // Closing the result pays the prize and marks the cycle as finished. With the clock 48
        // hours back it would still be running, but it may neither go on nor begin again.
        Assert.True(MergeComboRewardController.Instance!.TryCloseResult());
        level.SkipHours(-48);
        level.Restart();
        level.Advance(3);
        Assert.Equal((MergeComboStates.DISABLED, false), (State, MergeComboTimeController.Instance!.Runs.CanBegin));
    }

    /// <summary>The page was open before the developer switches the tabs on.</summary>
    [Fact]
    public void The_tabs_lead_from_the_race_to_the_cups_still_to_win_and_back()
    {
        using var level = new PlayedLevel(Saturday);
        StartCycle(cups: 2);
        // The page is opened three times, so the tabs have to appear and also disappear again when
        // the setting changes. It opens on the standings each time.
        foreach (var hasTabs in new[] { false, true, false })
        {
            MergeComboController.Instance!.MergeComboAchievementActive = hasTabs;
            EventTypesMergeCombo.MergeComboRewardsPanelOpen.Raise();
            level.WaitFor<MergeComboRewardsCanvas>();
            level.Advance(1);
            Assert.Equal((true, false), Lists());
            if (hasTabs)
            {
                TapTab("Cups");
                Assert.Equal((false, true), Lists());
                TapTab("Race");
                Assert.Equal((true, false), Lists());
            }

            Assert.Equal(hasTabs, Labels().Exists(static label => label.Text == "Cups"));
            level.PressBack();
            level.Advance(1);
        }

        // Exactly one of the two lists may be open at a time.
        static (bool Standings, bool Cups) Lists() => (IsOpen<StandingsList>(), IsOpen<MergeComboRewardsPanel>());

        static List<Label> Labels() => [.. MergeComboRewardsCanvas.Instance!.Object.AllInChildren<Label>()];

        void TapTab(string name) => level.Tap(Labels().Find(label => label.Text == name)!);
    }

    [Fact]
    public void A_developers_cycle_runs_on_any_day()
    {
        using var level = new PlayedLevel(Saturday with { OfferedEvents = [LiveOpKey.ComboRush] });
        MergeComboOfferController.Instance!.ForceOfferMergeComboStart();
        level.WaitFor<MergeComboOfferCanvas>();
        level.Advance(3);
        // The forced cycle lasts 72 hours from now and ignores Monday's end. A few seconds have
        // already passed, so the rest is rounded up.
        Assert.Equal((MergeComboStates.STARTED, 72), (State, (int)Math.Ceiling(MergeComboTimeController.TimeLeft.TotalHours)));
    }

    [Fact]
    public void A_restart_warns_of_the_lightning_that_it_loses()
    {
        using var level = new PlayedLevel(Saturday with { InLevel = true });
        StartCycle();
        // The warning depends on points scored in this level; without them a restart loses none.
        MergeComboPointsController.Score(slots: 3);
        RestartUIController.Instance!.Ask(RestartLocation.MainScreen);
        level.Advance(1);
        Assert.Contains(Scenes.All<MergeComboLightningWarning>(), static warning => warning.Object.IsActive);
    }

    [Fact]
    public void The_multiplier_slides_in_above_the_board_when_a_level_begins()
    {
        using var level = new PlayedLevel(Saturday);
        StartCycle();
        // Raises the multiplier, which is what the strip announces at the start of the level.
        MergeComboPointsController.StepUp();
        level.Tap("PLAY");
        Assert.True(level.AdvanceUntil(static () => Scenes.All<MergeComboMultiplierPanelOnBar>().Exists(static panel => panel.IsShowing)));
        var strip = Scenes.All<MergeComboMultiplierPanelOnBar>().Single(static panel => panel.IsShowing);
        var slotTop = PlayedLevel.Slots.SlotSystems[0].OnScreen().Y + SlotPlan.Height / 2;
        // Y grows upwards: the lower edge of the strip must lie above the upper edge of the first
        // slot, so that it covers no cards. It also has to leave by itself within five seconds.
        Assert.True(strip.MiddleOnScreen().Y - strip.Object.Transform.Height / 2 > slotTop);
        Assert.True(level.Game.AdvanceUntil(static () => !Scenes.All<MergeComboMultiplierPanelOnBar>().Exists(static panel => panel.IsShowing), atMost: 5));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Full_bars_are_cups_whether_they_are_shown_or_not(bool isKilled)
    {
        using var level = new PlayedLevel(Saturday);
        StartCycle();
        // Three full bars and 5 points over, which aren't enough for a fourth cup.
        MergeComboTotalPointsInMenu = PointsFor(3) + 5;
        MergeComboHomePageLastUpdateLevel = 0;
        MergeComboProgress.Instance!.CollectWon();
        if (isKilled)
            level.Kill();

        // The cups count at once, before the home page has filled its bars, so a kill in between
        // loses nothing. The same check after the animation shows that it doesn't add them a
        // second time.
        Assert.Equal(3, Race.PlayerScore);
        Assert.True(level.Game.AdvanceUntil(() => level.IsHomeFree, atMost: 20));
        Assert.Equal(3, Race.PlayerScore);
    }

    [Theory]
    [InlineData("at home", "Online")]
    [InlineData("on the page", "Online")]
    [InlineData("in a level", "Online")]
    [InlineData("while closed", "Offline")]
    [InlineData("days later", "Offline")]
    public void The_winner_is_paid_once_wherever_the_cycle_ends(string where, string status)
    {
        using var level = new PlayedLevel(Saturday with { InLevel = where == "in a level" });
        var sent = new SentEvents(level.Game);
        StartCycle(cups: 30);
        MergeComboPointsController.StepUp();
        level.Advance(1.5f);
        if (where == "on the page")
        {
            level.Tap(MergeComboBarInMenuCanvas.Instance!);
            level.WaitFor<MergeComboRewardsCanvas>();
        }

        // The last level's points become a cup before the race is ranked.
        MergeComboTotalPointsInMenu = PointsFor(31);
        // 39 hours lead just past the end of the cycle, and nine days far beyond it.
        level.SkipHours(where == "days later" ? 24 * 9 : 39);
        Preferences.SetText(HotDealController.ShownDateKey, HotDealController.Today);
        // Offline means that the cycle ends while the program is closed, so the end is found only
        // at the next start.
        if (status == "Offline")
            level.Restart();

        if (where == "in a level")
        {
            // A running level holds up the end of the cycle: it stays STARTED until the player has
            // won and is on the way home.
            level.Advance(3);
            Assert.Equal(MergeComboStates.STARTED, State);
            level.Win();
            level.Tap("CLAIM");
        }

        level.WaitFor<MergeComboRaceCompleteCanvas>();
        // The 31st cup shows that the last points were turned into a cup before the ranking.
        Assert.Equal((MergeComboStates.REWARDSREMAINING, 31, 3), (State, Race.PlayerScore, MergeComboLoopIndex));
        // The result page was open but the prize wasn't claimed, so it has to come again after the
        // restart.
        level.Restart();
        level.WaitFor<MergeComboRaceCompleteCanvas>();
        var gold = Gold;
        level.Tap("CLAIM");
        level.Advance(1);
        // A tap on the middle of the screen takes the reward that is on show.
        level.Tap(Screen.Size / 2);
        Assert.True(level.Game.AdvanceUntil(() => level.IsHomeFree, atMost: 15));

        // First place pays 600 gold and counts one win.
        Assert.Equal((gold + 600, 1, 3, MergeComboStates.DISABLED), (Gold, GlobalVariables.GameData.ComboRushWinCount, MergeComboLoopIndex, State));
        // A single Completed event must be left, although the result was shown twice.
        Assert.Equal($"Completed {status}", sent.Values("ComboRush_ES", "Status", "CompleteStatus"));
        Assert.Contains("combo_rush1", sent.Values("economy", "transaction.name"), StringComparison.Ordinal);
        Assert.NotEqual("1", sent.Named("mission_complete").Single(static end => end["missionName"] == "combo_rush")["additionalData.mission_data.step_count"]);
    }

    [Fact]
    public void Who_hasnt_played_gets_no_prize_and_sees_the_result_until_it_is_closed()
    {
        using var level = new PlayedLevel(Saturday);
        StartCycle();
        // The hours pass one by one and the rivals are updated in each, so they collect cups over
        // the whole cycle while the player has none.
        for (var hour = 0; hour < 39; hour++)
        {
            level.SkipHours(1);
            Race.UpdateRivalRacers();
        }

        level.WaitFor<MergeComboRaceCompleteCanvas>();
        var standings = Race.Racers.Select(static racer => racer.RacerPoint).ToList();
        level.SkipHours(30);
        Preferences.SetText(HotDealController.ShownDateKey, HotDealController.Today);
        level.Restart();
        level.WaitFor<MergeComboRaceCompleteCanvas>();
        // The result is fixed at the end of the cycle. Another 30 hours and a restart must not let
        // the rivals score on.
        Assert.Equal(standings, Race.Racers.Select(static racer => racer.RacerPoint));
        Assert.True(Race.PlayerNumber >= 20);

        level.Tap("CONTINUE");
        level.Advance(1);
        Assert.True(level.IsHomeFree && !MergeComboRewardController.Instance!.IsResultDue);
        // The gold stays at the 500 of the start, and no win is counted.
        Assert.Equal((500, 0), (Gold, GlobalVariables.GameData.ComboRushWinCount));
    }

    [Fact]
    public void A_result_without_a_prize_waits_until_the_next_cycle_is_on_and_no_longer()
    {
        using var level = new PlayedLevel(Saturday);
        var pipeline = MainPageEventPipelineManager.Instance!;
        StartCycle();
        foreach (var result in new[] { "race", "quest" })
            pipeline.AddAsyncActionToQueue(new(static () => { }, 0, result, forced: true));

        for (var hour = 0; hour < 39; hour++)
        {
            level.SkipHours(1);
            Race.UpdateRivalRacers();
        }

        level.Advance(1);
        // Without a prize nothing is owed, so the cycle is DISABLED at once and its result isn't
        // queued.
        Assert.Equal((MergeComboStates.DISABLED, false), (State, pipeline.HasAsyncAction("ComboRushComplete")));

        // The days add up: the request has no effect 2 days after the end, but queues the result
        // after 5.
        foreach (var (days, isShown) in new[] { (2, false), (3, true) })
        {
            level.SkipHours(24 * days);
            MergeComboRewardController.Instance!.RequestResult();
            Assert.Equal(isShown, pipeline.HasAsyncAction("ComboRushComplete"));
        }
    }

    /// <summary>The win count is added to the gold, so that both must come out exactly once.</summary>
    [Fact]
    public void The_prize_is_paid_once() => ClaimHarness.PaysOnce(
        Saturday, static _ => MergeComboRewardController.Instance!.TryCloseResult(),
        static () => Gold + GlobalVariables.GameData.ComboRushWinCount, amount: 600 + 1, static level =>
        {
            StartCycle(cups: 30);
            // Ends the cycle without moving the clock, so that a first place with its prize is
            // ready to be claimed.
            MergeComboTimeController.Instance!.TimeOver();
        },
        reportedGold: 600);

    [Fact]
    public void A_milestone_is_paid_once() => ClaimHarness.PaysOnce(
        WithoutRace, static _ =>
        {
            // Only the first milestone may be claimed. Once it is paid the level has moved on, and
            // repeating the step asks for nothing.
            if (MergeComboLevel == 1)
                MergeComboRewardController.Instance!.TryClaimMilestone();
        },
        static () => Gold, amount: 20, static _ => StartCycle(cups: 1), reportedGold: 20);

    [Fact]
    public void Without_the_race_each_full_bar_pays_and_the_last_one_ends_the_event()
    {
        using var level = new PlayedLevel(WithoutRace);
        StartCycle();
        var milestones = MergeComboSettingsProvider.GetSettings().GetRewardSO().MergeComboRewards;
        // Levels count from 1, so this is the last but one. With the points for all bars, exactly
        // two claims are left.
        MergeComboLevel = milestones.Count - 1;
        MergeComboTotalPointsInMenu = PointsFor(milestones.Count);
        MergeComboHomePageLastUpdateLevel = 0;
        // Turns the points into full bars as on an arrival at home.
        MergeComboProgress.Instance!.CollectWon();

        // The end of the cycle waits for the rewards.
        level.SkipHours(39);
        for (var claim = 0; claim < 2; claim++)
        {
            level.WaitFor<MergeComboRewardClaimCanvas>();
            level.Advance(1.5f);
            level.Tap(Screen.Size / 2);
            level.Advance(1);
        }

        Assert.True(level.Game.AdvanceUntil(() => level.IsHomeFree, atMost: 15));

        // The last one pays a card pack. Without an album the gold of the one before takes its place.
        Assert.Equal((500 + 2 * milestones[^2].RewardAmount, 0, MergeComboStates.DISABLED), (Gold, MergeComboOffered, State));
    }

    /// <summary>The last one also ends the event if the program closed between its payment and the end.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Without_the_race_a_milestone_filled_by_the_last_points_is_paid_before_the_end(bool isLast)
    {
        using var level = new PlayedLevel(WithoutRace);
        StartCycle();
        var gold = Gold;
        if (isLast)
        {
            // One past the last level is the state after the final payment. No prize is left, and
            // the event has to end without any change of the clock.
            MergeComboLevel = MergeComboSettingsProvider.GetSettings().GetRewardSO().MergeComboRewards.Count + 1;
        }
        else
        {
            // One full bar that hasn't been claimed when the cycle runs out. Its 20 gold must be
            // paid before the state becomes DISABLED.
            MergeComboTotalPointsInMenu = PointsFor(1);
            level.SkipHours(39);
            level.WaitFor<MergeComboRewardClaimCanvas>();
            level.Advance(1.5f);
            level.Tap(Screen.Size / 2);
        }

        Assert.True(level.Game.AdvanceUntil(static () => State == MergeComboStates.DISABLED, atMost: 15));
        Assert.Equal(gold + (isLast ? 0 : 20), Gold);
    }

    [Fact]
    public void The_counter_in_a_level_opens_the_race_and_the_level_goes_on()
    {
        using var level = new PlayedLevel(Saturday with { InLevel = true }, Mergeable, Mergeable);
        StartCycle();
        level.Advance(1);
        level.Tap(MergeComboLightningsCanvas.Instance!.ActiveItemFlightTarget.MiddleOnScreen() + new System.Numerics.Vector2(0, 20));
        level.WaitFor<MergeComboRewardsCanvas>();
        // Closing the page must hand the taps back to the board: the merge of two slots then
        // scores its 16 points.
        level.PressBack();
        level.Advance(0.5f);

        level.Tap(GamePlayUIController.Instance!.MergeButton);
        level.Advance(3);
        Assert.Equal((16, false), (PointsInLevel, IsOpen<MergeComboRewardsCanvas>()));
    }

    [Theory]
    [InlineData("CLAIM")]
    [InlineData("back")]
    public void On_Monday_the_prize_comes_beside_the_new_offers_and_PLAY_works(string closedBy)
    {
        using var level = new PlayedLevel(new PreparedSave(45, "Sunday 12:00") { OfferedEvents = [LiveOpKey.ComboRush, LiveOpKey.HatRush] });
        StartCycle(cups: 30);
        // From Sunday 12:00 this leads to 02:06 on Monday, six minutes after the end of the cycle
        // and with the hat rush already on offer.
        level.SkipHours(14.1);
        Preferences.SetText(HotDealController.ShownDateKey, HotDealController.Today);
        level.Restart();
        // The new offer comes first and the result follows once it is closed.
        level.WaitFor<HatRushStartPanelUIController>();
        level.PressBack();
        level.WaitFor<MergeComboRaceCompleteCanvas>();
        if (closedBy == "back")
            level.PressBack();
        else
            level.Tap(closedBy);

        Assert.True(level.AdvanceUntil(static () => GameStateManager.Instance!.CheckGameState(GameStates.PLAYING)));
        // Going back pays the prize just as CLAIM does: either way one win is counted and the
        // cycle is over.
        Assert.Equal((1, 0), (GlobalVariables.GameData.ComboRushWinCount, MergeComboOffered));
    }

    [Fact]
    public void Damaged_values_are_set_aside_and_the_race_goes_on()
    {
        using var level = new PlayedLevel(Saturday);
        StartCycle(cups: 4);
        // A text cut off in the middle, as a broken write would leave it.
        Preferences.SetText(RacersKey, "{\"RacerDatas\":[{");
        Preferences.SetText("MergeCombo_MergeComboRaceLastCheckTime", "soon");
        level.Restart();

        // A new field of 50 racers takes the place of the unreadable one, while the player keeps
        // the 4 cups.
        Assert.Equal((50, 4, MergeComboStates.STARTED), (Race.Racers.Count, Race.PlayerScore, State));
        Assert.Equal("soon", Preferences.GetText("MergeCombo_MergeComboRaceLastCheckTime_Damaged"));
    }

    [Theory]
    [InlineData(0, 1, 0, 0)]
    [InlineData(99, 1, 99, 0)]
    [InlineData(100, 2, 0, 1)]
    [InlineData(449, 3, 199, 2)]
    [InlineData(1000, 3, 200, 3)]
    public void Points_are_located_on_the_milestones(int total, int index, int points, int full)
    {
        var ladder = new MergeComboRewardsSO
        {
            MergeComboRewards = [.. ((int[])[100, 150, 200]).Select(static (size, place) => new MergeComboReward { Index = place + 1, MergeComboPoint = size })],
            MergeComboPointDatas = [new() { ComboCount = 2, Point = 10 }, new() { ComboCount = 4, Point = 45 }],
        };

        // The bars take 100, 150 and 200 points. A total of 449 fills two and leaves 449 - 250 =
        // 199 in the third. Exactly 100 already belongs to the second bar with 0 points, and 1000
        // stops at the full third one.
        var (milestone, inside) = ladder.Locate(total);

        Assert.Equal((index, points, full), (milestone.Index, inside, ladder.CountFull(total)));
        // A combo takes the points of the largest entry that it reaches: 3 counts as 2, and 9 as
        // 4.
        Assert.Equal((10, 45), (ladder.PointsOf(3), ladder.PointsOf(9)));
    }

    /// <summary>From the won level through the offer and the rules to the hint on the home bar.</summary>
    static void JoinAfterWin(PlayedLevel level)
    {
        // The level must be in play and the combo rush among the offered events, or the offer
        // never comes. The home page is free when the method returns, with only the hint on the
        // bar.
        level.Win();
        level.Tap("CLAIM");
        level.WaitFor<MergeComboOfferCanvas>();
        level.Tap("START");
        level.WaitFor<InfoPopup>();
        level.Advance(1);
        level.Tap("CONTINUE");
        level.WaitFor<MergeComboTutorialOnHomepage>();
    }
}
