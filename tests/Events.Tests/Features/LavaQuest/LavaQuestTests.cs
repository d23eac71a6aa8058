/*
 * Plays LavaQuest in a simulated game and checks the saved quest, the gold, the open page and the
 * reported events. A test first creates a PlayedLevel from a prepared save, since the static
 * Quest, Gold and Instance members are read from the running game. It then jumps to the wanted
 * point with LavaQuestDebug.Join, often followed by LavaQuestManagerState.Set, and drives the game
 * with wins, taps, restarts and clock changes. An attempt goes from Activated or Offered to
 * Started, and from there to Completed, StageComplete, Failed or Finished. Most expected times
 * rest on a quest day that ends at 02:00.
 */
using LavaQuest;
using LiveOpCalendar;
using Quenmarsh.Vellacor.Endless;
using static LavaQuest.LavaQuestStates;
using static Quenmarsh.Vellacor.Endless.HomeTurn;

namespace Game.Tests.Features;

public sealed class LavaQuestTests
{
    /// <summary>
    /// Looked up at each access, so an assertion after a restart sees the quest loaded then and not
    /// an object from before it.
    /// </summary>
    static LavaQuestSave Quest => LavaQuestManagerSaveLoad.Quest;
    static int Gold => GetSetPlayerDataValues.GetMoney();

    [Fact]
    public void The_first_quest_is_offered_explained_and_frees_the_home_page()
    {
        using var level = new PlayedLevel(Saturday with { Level = 15, OfferedEvents = [LiveOpKey.LavaQuest] });
        level.WaitFor<LavaQuestCanvasOffer>();
        Accept(level);
        level.WaitFor<LavaQuestCanvasUser>();
        level.WaitFor<LavaQuestCanvasMain>();
        TapThroughTutorial(level);
        level.Advance(1);
        // Accepted at Saturday noon, the quest ends at 02:00 on Sunday the 13th, not at midnight
        // and not 24 hours later.
        Assert.Equal((true, Started, true, "2026/12/13/2/0/0"), (level.IsHomeFree, Quest._lavaQuestState, Quest.tutorialShowed, Quest.eventEndTime));
        Assert.True(Preferences.Has("LavaQuest_BeforeEnd_Notifications"));
    }

    [Fact]
    public void It_can_begin_in_the_first_hour_of_a_run_that_comes_twice_as_summer_time_ends()
    {
        using var level = new PlayedLevel(Saturday with { OfferedEvents = [LiveOpKey.LavaQuest] });
        // In a zone two hours ahead of UTC that falls back at 01:00 UTC, this is 02:05 for the
        // first time, and 02:05 comes again an hour later. The new quest day must count from the
        // first pass, which gives an end on the 26th.
        level.Host.Utc = new DateTime(2026, 10, 25, 0, 5, 0, DateTimeKind.Utc);
        level.Restart();
        level.WaitFor<LavaQuestCanvasOffer>();
        level.Advance(2);
        Accept(level);
        level.WaitFor<LavaQuestCanvasMain>();
        Assert.Equal((Started, "2026/10/26/2/0/0"), (Quest._lavaQuestState, Quest.eventEndTime));
    }

    [Theory]
    [InlineData(15, "Saturday 12:00", true)]
    [InlineData(14, "Saturday 12:00", false)]
    public void It_is_offered_from_its_level(int stage, string time, bool isOffered)
    {
        using var level = new PlayedLevel(new PreparedSave(stage, time) { OfferedEvents = [LiveOpKey.LavaQuest] });
        level.Advance(3);
        // Stage 15 is the first that gets the offer; one stage lower, the home button is present
        // but locked.
        Assert.Equal((isOffered, isOffered ? HomeFace.Ready : HomeFace.Locked), (IsOpen<LavaQuestCanvasOffer>(), LavaQuestButtonInMenu.Instance!.Face));

        level.PressBack();
        level.Advance(1);
        Assert.True(level.IsHomeFree);
    }

    [Fact]
    public void A_refused_offer_returns_after_a_won_level_but_not_within_half_an_hour()
    {
        using var level = new PlayedLevel(Saturday with { OfferedEvents = [LiveOpKey.LavaQuest] });
        level.WaitFor<LavaQuestCanvasOffer>();
        level.PressBack();
        // This win asks for the offer again at once, while the refusal is just seconds old, so
        // nothing may open.
        LavaQuestController.DebugWin();
        level.Advance(3);
        Assert.False(IsOpen<LavaQuestCanvasOffer>());

        // 36 minutes put the refusal past the half hour. The clock alone does not bring the offer
        // back here: another win follows.
        level.SkipHours(0.6);
        LavaQuestController.DebugWin();
        level.WaitFor<LavaQuestCanvasOffer>();
    }

    [Fact]
    public void A_won_level_is_a_step_that_shows_at_home()
    {
        using var level = new PlayedLevel(Saturday with { InLevel = true });
        LavaQuestDebug.Join(level: 2, players: 78);
        level.Win();
        // The step is saved with the win itself, before the reward panel is claimed; the page at
        // home merely shows it.
        Assert.Equal(3, Quest.level);

        level.Tap("CLAIM");
        level.WaitFor<LavaQuestCanvasMain>();
        // The number who drop out varies, so the count is reduced to a range check inside the
        // tuple: from 78 players, 58 to 66 may remain.
        Assert.Equal((3, true), (Quest.level, Quest.totalUserCount is >= 58 and < 67));
        level.Advance(3);
        level.Tap("CONTINUE");
        level.Advance(1);
        Assert.True(level.IsHomeFree);
    }

    [Theory]
    [InlineData(1, "1 2 4 6")]
    [InlineData(2, "2 4 6")]
    public void Beside_the_results_of_other_events_every_second_step_shows_and_the_very_first(int quest, string shownSteps)
    {
        using var level = Joined(step: 0, players: 100);
        // The mission number decides whether step 1 is shown: quest 1 shows 1 2 4 6, a later quest
        // drops the 1.
        Quest.missionID = quest;
        var states = GameStateManager.Instance!;
        // A rival page that is ready at each arrival at home. Without it the steps would have no
        // competitor, and the rule of every second step would not be tested.
        Install(states.Object.Scene!, "result", OfferPriorities.LiveOpsCompletePriority, forced: true, static () => true, static () => Popup(null)).RequestsOnArrival = true;
        List<int> shown = [];
        for (var step = 1; step <= 6; step++)
        {
            states.ChangeState(GameStates.PLAYING);
            // The step is applied while the state is PLAYING, so the return to the menu finds
            // something new to show.
            LavaQuestController.ApplyPendingLevelUpProgression();
            states.ChangeState(GameStates.MAIN_MENU);
            level.Advance(6);
            // A step without a page still counts; it is just left out of the list, as steps 3 and
            // 5 are.
            if (!IsOpen<LavaQuestCanvasMain>())
                continue;

            shown.Add(step);
            level.Tap("CONTINUE");
            level.Advance(1);
        }

        Assert.Equal(shownSteps, string.Join(' ', shown));
    }

    [Fact]
    public void The_bubble_at_a_step_goes_before_the_steps_move()
    {
        using var level = Joined(step: 1, players: 90);
        LavaQuestController.DebugWin();
        level.WaitFor<LavaQuestCanvasMain>();
        level.Advance(2);
        // The win has already moved the saved step from 1 to 2, so the picture of step 4 is two
        // wins away. Counting from the old step would give 3.
        level.Tap(Scenes.All<Picture>(hidden: false).Find(static picture => picture.Art is QuestStepArt { Number: 4 })!);
        level.Advance(0.5f);
        Assert.Equal("Win 2 levels in a row to get here!", Scenes.All<SpeechBubble>(hidden: false).Single().Text.ToString());

        // By now 1.8 seconds have passed since the tap, and the bubble must have closed by itself.
        level.Advance(1.3f);
        Assert.Empty(Scenes.All<SpeechBubble>(hidden: false));
    }

    /// <summary>
    /// The harness receives the starting save, the arrangement and the number to watch. Quest.level
    /// serves as that number because a lost or doubled win shows up in it directly.
    /// </summary>
    [Fact]
    public void Each_won_level_is_one_step_wherever_the_program_is_killed() =>
        WinHarness.CountsOnce(Saturday, static () => LavaQuestDebug.Join(level: 1, players: 90), static () => Quest.level);

    [Theory]
    [InlineData(2, Started)]
    [InlineData(6, Completed)]
    public void A_step_is_shown_at_the_next_start_if_the_program_ends_on_the_reward_panel(int step, LavaQuestStates state)
    {
        using var level = new PlayedLevel(Saturday with { InLevel = true });
        LavaQuestDebug.Join(step, players: 22);
        level.Win();
        // The kill comes before CLAIM is tapped, so the step and the state must already be stored:
        // 2 becomes 3 and stays Started, 6 becomes 7, the last step, and is Completed.
        level.Kill();
        Assert.Equal((step + 1, state), (Quest.level, Quest._lavaQuestState));
        level.WaitFor<LavaQuestCanvasMain>();
        // A completed quest goes on to its payout instead of back to an ordinary home page, so the
        // rest applies to the running one.
        if (state != Started)
            return;

        level.Advance(3);
        level.Tap("CONTINUE");
        // The second kill comes after the page was closed. The step must be remembered as seen, or
        // it would open at each start.
        level.Kill();
        level.Advance(3);
        Assert.False(IsOpen<LavaQuestCanvasMain>());
    }

    [Fact]
    public void The_last_step_leads_to_the_share_that_is_shown_and_paid_and_reported()
    {
        using var level = Joined(step: 6, players: 22);
        // Both are taken before the win: the recorder must be there when the events are sent, and
        // the gold is the base for the payout check.
        var (sent, before) = (new SentEvents(level.Game), Gold);
        LavaQuestController.DebugWin();
        level.WaitFor<LavaQuestCanvasReward>();
        var share = LavaQuestCanvasReward.Instance!.Amount;
        // The prize is divided by the remaining players and rounded down to tens. With 13 left,
        // 4000 / 13 gives 307, which becomes a share of 300.
        Assert.Equal((4000 / Quest.totalUserCount / 10 * 10, true), (share, Quest.totalUserCount is >= 8 and <= 16));

        level.Advance(2);
        level.Tap("CLAIM");
        level.Advance(4);
        Assert.Equal((before + share, Disabled, 1, true), (Gold, Quest._lavaQuestState, GlobalVariables.GameData.LavaQuestWinCount, level.IsHomeFree));
        Assert.Equal(HomeFace.Hidden, LavaQuestButtonInMenu.Instance!.Face);
        // A dash marks a value that the event does not carry: the stage result has no total, and
        // the end event has no single gain.
        Assert.Equal($"StageResult Win 7 {share} - | EventEnded Win 7 - {share}", sent.Values("LavaQuest_ES", "Status", "Result", "StepID", "GainedCurrency", "TotalGainedCurrency"));
        Assert.Contains("lava_quest", sent.Values("economy", "transaction.name"), StringComparison.Ordinal);

        // A won quest stays Disabled for the rest of its day. At noon on Sunday a new quest day
        // has begun, so the button is ready again.
        level.SkipHours(24);
        level.Advance(2);
        Assert.Equal((Activated, HomeFace.Ready), (Quest._lavaQuestState, LavaQuestButtonInMenu.Instance.Face));
    }

    [Fact]
    public void The_share_can_be_left_while_the_disk_refuses_and_comes_again()
    {
        using var level = Joined(step: 6, players: 22);
        LavaQuestController.DebugWin();
        level.WaitFor<LavaQuestCanvasReward>();
        level.Advance(2);
        level.LeaveRefused<LavaQuestCanvasReward>(() => level.Tap("CLAIM"));

        level.Advance(2);
        // This second claim needs the page to have come back by itself with the unpaid share after
        // the first was left.
        level.ClaimWhileDiskFillsUp<LavaQuestCanvasReward>(LavaQuestCanvasReward.Instance!.Amount, () => level.Tap("CLAIM"));
    }

    /// <summary>
    /// With ten players the shares are easy to check: 4000 / 10 is 400 for the whole quest, and
    /// 2500 / 10 is 250 for the first stage.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_share_is_paid_once_whichever_write_is_interrupted(bool isStage) => ClaimHarness.PaysOnce(
        isStage ? Staged : Saturday, static _ => LavaQuestControllerReward.TryGrant(), GetSetPlayerDataValues.GetMoney, isStage ? 250 : 400,
        _ =>
        {
            LavaQuestDebug.Join(level: 7, players: 10);
            // The state is set directly, without a win, so the claim is the sole step that pays
            // during the test.
            LavaQuestManagerState.Set(isStage ? StageComplete : Completed);
        },
        reportedGold: isStage ? 250 : 400);

    [Fact]
    public void The_share_of_a_quest_that_comes_back_is_not_shown_again() => ClaimHarness.IgnoresOldReceipt(
        Saturday, static _ => LavaQuestControllerReward.TryGrant(),
        static _ =>
        {
            LavaQuestDebug.Join(level: 7, players: 10);
            LavaQuestManagerState.Set(Completed);
        });

    /// <summary>The page that the next start opens, and the state once the pages are closed.</summary>
    [Theory]
    [InlineData(Disabled, null, Disabled)]
    [InlineData(Activated, null, Activated)]
    [InlineData(Offered, null, Offered)]
    [InlineData(Started, null, Started)]
    [InlineData(Failed, null, Activated)]
    [InlineData(Completed, typeof(LavaQuestCanvasMain), Disabled)]
    [InlineData(ShowRewards, null, Disabled)]
    [InlineData(StageComplete, typeof(LavaQuestCanvasReward), Offered)]
    [InlineData(Finished, typeof(LavaQuestCanvasEnd), Offered)]
    public void A_killed_program_goes_on_from_every_state(LavaQuestStates state, Type? page, LavaQuestStates next)
    {
        // StageComplete needs a setup with stages, or there would be no stage prize to pay and no
        // next stage to offer.
        using var level = new PlayedLevel(state == StageComplete ? Staged : Saturday);
        LavaQuestDebug.Join(level: 5, players: 10);
        LavaQuestManagerState.Set(state);
        // Read before the kill, because a quest in ShowRewards is paid without a page being open
        // one second after the start.
        var before = Gold;
        level.Kill();
        level.Advance(1);
        Assert.Equal(page, UIShowController.Instance!.GetCurrentShowingUI()?.GetType());

        // Back presses close whatever follows the first page, such as the reward after the steps.
        // The limit of 12 makes a page that cannot be left fail the assertion below instead of
        // hanging the test.
        for (var taps = 0; taps < 12 && !level.IsHomeFree; taps++)
        {
            level.PressBack();
            level.Advance(2);
        }

        // These three states still owe a share at the time of the kill; in the others the gold
        // must not grow.
        var isPaid = state is Completed or ShowRewards or StageComplete;
        Assert.Equal((true, next, isPaid), (level.IsHomeFree, Quest._lavaQuestState, Gold > before));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Giving_up_a_level_warns_ends_the_run_and_starts_the_wait(bool quits)
    {
        using var level = new PlayedLevel(Saturday with { InLevel = true });
        LavaQuestDebug.Join(level: 2, players: 78);
        var sent = new SentEvents(level.Game);
        // Asking to restart must show the warning first, while the attempt is still intact; the
        // choice below is what ends it.
        RestartUIController.Instance!.Ask(RestartLocation.MainScreen);
        Assert.True(IsOpen<LavaQuestWarning>());

        if (quits)
            RestartController.Instance!.OnClickQuitLevelButton(RestartLocation.MainScreen);
        else
            RestartController.Instance!.RestartButtonClicked();

        level.WaitFor<LavaQuestCanvasMain>();
        // Restarting shows the lost quest inside the level, quitting shows it at home. The state
        // stays Failed until the pages have been passed.
        Assert.Equal((Failed, quits), (Quest._lavaQuestState, GameStateManager.IsAtHome));
        level.WaitFor<LavaQuestCanvasCountdown>();
        // The player had reached step 2, so the attempt was lost on the way to 3; the page shows
        // that step and the one before it.
        Assert.Equal("3 2", ShownSteps());
        level.Tap("CONTINUE");
        level.Advance(1);

        Assert.Equal((Activated, 0, 2), (Quest._lavaQuestState, Quest.level, Quest.attempt));
        // The wait is 30 minutes. A few seconds have passed since it was set, and the cast cuts
        // the fraction, which leaves 29.
        Assert.Equal(29, (int)LavaQuestControllerTime.CooldownLeft.TotalMinutes);
        Assert.Equal("StageResult Lose 3", sent.Values("LavaQuest_ES", "Status", "Result", "StepID"));
        Assert.Contains("lava_quest streak_broken", sent.Values("mission_fail", "missionName", "failReason"), StringComparison.Ordinal);
        Assert.True(!quits || level.IsHomeFree);

        // Quest.level is already back at 0, so the steps shown after a restart must come from what
        // was stored about the fall.
        level.Restart();
        LavaQuestCanvasCountdown.Instance!.ChangeActivation(true);
        Assert.Equal("3 2", ShownSteps());
        LavaQuestCanvasCountdown.Instance.ChangeActivation(false);

        // A later attempt that ends earlier shows its own step.
        LavaQuestDebug.Join(level: 1, players: 90);
        LavaQuestEvents.OnLavaQuestProgressionFail.Raise();
        LavaQuestCanvasCountdown.Instance!.ChangeActivation(true);
        Assert.Equal("2 1", ShownSteps());

        // Reads the numbers of the step pictures that are active on the countdown page, in child
        // order; inactive ones are left out.
        static string ShownSteps() => string.Join(' ', LavaQuestCanvasCountdown.Instance!.Object.AllInChildren<Picture>()
            .Where(static picture => picture.Object.IsActive).Select(static picture => picture.Art).OfType<QuestStepArt>().Select(static step => step.Number));
    }

    /// <summary>
    /// With 02:00 as the end, 23:00 leaves three hours and the usual wait of 30 minutes applies. At
    /// 00:10 less than two hours remain, so the wait lasts the full 110 minutes to the end of the
    /// day.
    /// </summary>
    [Theory]
    [InlineData("Saturday 12:00", 30)]
    [InlineData("Saturday 23:00", 30)]
    [InlineData("Sunday 00:10", 110)]
    public void There_is_no_further_attempt_in_the_last_two_hours(string time, int minutes)
    {
        using var level = new PlayedLevel(Saturday with { Time = time });
        LavaQuestDebug.Join();
        LavaQuestManagerState.Set(Failed, LavaQuestControllerTime.SetCountdownTime);
        Assert.Equal(minutes, Math.Round(LavaQuestControllerTime.CooldownLeft.TotalMinutes));
    }

    [Fact]
    public void A_wait_that_ends_before_the_players_eyes_leads_to_the_next_attempt()
    {
        using var level = Joined(step: 1, players: 90);
        LavaQuestEvents.OnLavaQuestLevelFail.Raise();
        level.WaitFor<LavaQuestCanvasCountdown>();
        // The countdown page is still open when its 30 minutes run out; the offer must follow
        // without a tap.
        level.SkipHours(0.6);
        level.WaitFor<LavaQuestCanvasOffer>();
        Accept(level);
        Assert.Equal((Started, true), (Quest._lavaQuestState, LavaQuestControllerTime.EventLeft > TimeSpan.FromHours(10)));
    }

    [Theory]
    [InlineData("home")]
    [InlineData("level")]
    [InlineData("closed")]
    public void The_end_of_the_day_ends_the_quest_wherever_the_player_is(string place)
    {
        using var level = new PlayedLevel(Saturday with { InLevel = place == "level" });
        LavaQuestDebug.Join(level: 3, players: 60);
        // Noon plus 15 hours is 03:00 on Sunday, one hour past the end of the quest.
        level.SkipHours(15);
        if (place == "closed")
        {
            // A closed game cannot notice the end when it happens, so the next start has to find
            // it and clear the step.
            level.Restart();
            level.WaitFor<LavaQuestCanvasEnd>();
            Assert.Equal((Finished, 0), (Quest._lavaQuestState, Quest.level));
            return;
        }

        level.Advance(2);
        Assert.Equal(Finished, Quest._lavaQuestState);
        // The state changes at once even inside a level, but the page waits until the level has
        // been won and its reward claimed.
        if (place == "level")
        {
            level.Win();
            level.Tap("CLAIM");
        }
        else
        {
            level.Tap(LavaQuestButtonInMenu.Instance!.Button);
        }

        level.WaitFor<LavaQuestCanvasEnd>();
        level.Tap("CONTINUE");
        level.WaitFor<LavaQuestCanvasOffer>();
        level.PressBack();
        level.Advance(1);
        Assert.True(MainPageEventPipelineManager.Instance!.CanSkip);
    }

    /// <summary>Until the next quest is offered, no win counts.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void After_a_fall_or_the_end_of_the_day_the_next_quest_waits_no_longer_than_an_event_that_begins(bool isFall)
    {
        using var level = Joined(step: 3, players: 60);
        EventOffers.Allow(LiveOpKey.LavaQuest);
        // Marked as introduced, so the visits counted are those of a quest the player already
        // knows.
        EventIntroductions.MarkShown(LiveOpKey.LavaQuest);
        // Three rival turns that are forced, ready at each arrival and able to wait. Their
        // sequence is empty, so they take part in the choice without opening a page.
        for (var number = 0; number < 3; number++)
        {
            var other = HomeTurn.Install(
                LavaQuestTurns.Instance!.Object.Scene, $"Other {number}", OfferPriorities.OfferPriority, forced: true, static () => true,
                static () => Enumerable.Empty<Wait>().GetEnumerator());
            (other.RequestsOnArrival, other.CanWait) = (true, static () => true);
        }

        if (isFall)
        {
            LavaQuestEvents.OnLavaQuestLevelFail.Raise();
            level.WaitFor<LavaQuestCanvasCountdown>();
            level.Tap("CONTINUE");
            level.Advance(1);
        }

        VisitHome();
        // 36 minutes outlast the wait after a fall; 24 hours lead into the next quest day.
        level.SkipHours(isFall ? 0.6 : 24);
        var visits = 0;
        // The cap of 20 ends the loop if no page ever opens, and the range check then fails.
        for (; !IsOpen<LavaQuestCanvasEnd>() && !IsOpen<LavaQuestCanvasOffer>() && visits < 20; visits++)
            VisitHome();

        Assert.InRange(visits, 1, EventIntroductions.MostVisits);

        // Leaving for a level and coming back is what makes an arrival; advancing the time at home
        // would not count as a visit.
        void VisitHome()
        {
            GameStateManager.Instance!.ChangeState(GameStates.PLAYING);
            GameStateManager.Instance.ChangeState(GameStates.MAIN_MENU);
            level.Advance(2);
        }
    }

    [Fact]
    public void A_quest_joined_while_the_clock_was_ahead_gives_way_to_todays_and_a_won_one_never_comes_back()
    {
        using var level = new PlayedLevel(Saturday);
        // 364 days are exactly 52 weeks, so it is a Saturday again and the same day setup applies,
        // but the date is another.
        level.SkipHours(364 * 24);
        level.Restart();
        LavaQuestDebug.Join(level: 2, players: 70);
        level.SkipHours(-364 * 24);
        level.Advance(2);
        Assert.Equal((Activated, 0, HomeFace.Ready), (Quest._lavaQuestState, Quest.level, LavaQuestButtonInMenu.Instance!.Face));

        LavaQuestDebug.Join(level: 7, players: 10);
        LavaQuestManagerState.Set(Completed);
        Assert.True(LavaQuestControllerReward.TryGrant());
        // The skips add up. Sunday brings a new quest, the return to Saturday finds the won one
        // still closed, and 364 days later the quest joined there is running again.
        foreach (var (hours, state) in new[] { (24, Activated), (-24, Disabled), (364 * 24, Started) })
        {
            level.SkipHours(hours);
            level.Advance(2);
            Assert.Equal(state, Quest._lavaQuestState);
        }
    }

    /// <summary>In the west it is Friday again, and Friday's quest was won.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(0.6)]
    public void After_a_flight_west_the_next_attempt_waits_for_its_day(double hoursSinceFall)
    {
        using var level = new PlayedLevel(Saturday with { Level = 20, Time = "Friday 20:00" });
        LavaQuestDebug.Join(level: 7, players: 10);
        LavaQuestManagerState.Set(Completed);
        Assert.True(LavaQuestControllerReward.TryGrant());
        // Seven hours after Friday 20:00 it is 03:00 on Saturday, so the next Join belongs to
        // Saturday's quest and not to the one just won.
        level.SkipHours(7);
        level.Restart();
        LavaQuestDebug.Join(level: 3, players: 60);
        LavaQuestEvents.OnLavaQuestLevelFail.Raise();
        level.WaitFor<LavaQuestCanvasCountdown>();
        // With 0 the wait is still running when the zone changes, with 0.6 it is already over.
        // Either way the button must lead to a countdown.
        level.SkipHours(hoursSinceFall);
        level.Advance(2);

        level.Host.Zone = TimeZoneInfo.FindSystemTimeZoneById("America/Los_Angeles");
        level.Restart();
        level.Tap(LavaQuestButtonInMenu.Instance!.Button);
        level.WaitFor<LavaQuestCanvasCountdown>();
        // Ten hours carry the local clock past 02:00 on Saturday. The attempt number 2 and the end
        // on the 13th show that Saturday's quest goes on instead of starting afresh.
        level.SkipHours(10);
        level.WaitFor<LavaQuestCanvasOffer>();
        Accept(level);
        Assert.Equal((Started, 2, "2026/12/13/2/0/0"), (Quest._lavaQuestState, Quest.attempt, Quest.eventEndTime));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_page_of_the_wrong_day_changes_nothing_once_the_clock_is_right(bool isOffer)
    {
        using var level = Joined(step: 3, players: 60);
        level.SkipHours(24);
        level.Advance(2);
        level.Tap(LavaQuestButtonInMenu.Instance!.Button);
        level.WaitFor<LavaQuestCanvasEnd>();
        if (isOffer)
        {
            level.Tap("CONTINUE");
            level.WaitFor<LavaQuestCanvasOffer>();
        }

        // The open page was made for Sunday. Once it is Saturday again, closing it must not finish
        // or replace the running quest, so step and players stay as joined.
        level.SkipHours(-24);
        level.Advance(2);
        level.PressBack();
        level.Advance(2);
        Assert.Equal((Started, true, 3, 60, true), (Quest._lavaQuestState, Quest.started, Quest.level, Quest.totalUserCount, level.IsHomeFree));
    }

    /// <summary>The wait was set seven hours ahead.</summary>
    [Fact]
    public void A_wait_that_a_wrong_clock_has_set_is_over()
    {
        using var level = new PlayedLevel(Saturday);
        LavaQuestDebug.Join(level: 2, players: 70);
        level.SkipHours(7);
        LavaQuestManagerState.Set(Failed, LavaQuestControllerTime.SetCountdownTime);
        Assert.Equal(30, Math.Round(LavaQuestControllerTime.CooldownLeft.TotalMinutes));
        // The wait was set at 19:00 to end at 19:30. Seen from noon that is seven and a half hours
        // away, longer than the 30 minutes it was set for, so it counts as over.
        level.SkipHours(-7);
        Assert.Equal(TimeSpan.Zero, LavaQuestControllerTime.CooldownLeft);
    }

    [Fact]
    public void A_staged_quest_pays_each_stage_and_goes_on_to_the_next()
    {
        using var level = new PlayedLevel(Staged);
        // The first stage has 5 steps, so a single win from step 4 completes it.
        LavaQuestDebug.Join(level: 4, players: 25);
        var sent = new SentEvents(level.Game);
        LavaQuestController.DebugWin();
        level.WaitFor<LavaQuestCanvasMain>();
        level.Advance(3);
        level.Tap("CONTINUE");
        level.WaitFor<LavaQuestCanvasReward>();
        level.Advance(2);
        level.Tap("CLAIM");
        level.WaitFor<LavaQuestCanvasOffer>();
        // The next stage is offered with its own length of 7 and the step back at 0.
        Assert.Equal((2, Offered, 7, 0), (Quest.currentStage, Quest._lavaQuestState, LavaQuestStepCountProvider.Get(), Quest.level));
        Assert.Equal("StageResult 1 5", sent.Values("LavaQuest_ES", "Status", "StageID", "StepID"));

        // The stage must be stored before the offer is accepted, or the kill would send the player
        // back to stage 1.
        level.Kill();
        level.Tap(LavaQuestButtonInMenu.Instance!.Button);
        level.WaitFor<LavaQuestCanvasOffer>();
        Accept(level);
        Assert.Equal((2, Started, 7), (Quest.currentStage, Quest._lavaQuestState, LavaQuestStepCountProvider.Get()));
    }

    [Fact]
    public void A_lost_stage_is_tried_again_but_not_on_the_next_day()
    {
        using var level = new PlayedLevel(Staged);
        LavaQuestDebug.Join();
        LavaQuestManagerSaveLoad.Instance!.Change(static quest => quest.currentStage = 2);
        LavaQuestEvents.OnLavaQuestLevelFail.Raise();
        level.WaitFor<LavaQuestCanvasCountdown>();
        level.PressBack();
        // At 13:00 the wait is over but the quest day is the same, so the second stage is kept for
        // the new attempt.
        level.SkipHours(1);
        level.Advance(2);
        Assert.Equal((Activated, 2), (Quest._lavaQuestState, Quest.currentStage));

        // Fourteen more hours lead to 03:00 on Sunday; a new quest begins at stage 1 with the
        // first attempt.
        level.SkipHours(14);
        level.Advance(2);
        Assert.Equal((Activated, 1, 1), (Quest._lavaQuestState, Quest.currentStage, Quest.attempt));
    }

    [Fact]
    public void A_sequential_quest_moves_on_with_each_prize()
    {
        using var level = new PlayedLevel(Saturday.Serve("LavaQuest", Setup(static setup =>
        {
            (setup.SequentialStepCounts, setup.SequentialRewardCoins) = ([5, 9], [1000, 3000]);
            setup.DayConfigs.ForEach(static day => day.Mode = "sequential");
        })));
        // Ten players share 1000 and then 3000 coins. The index goes from 0 to 1 and, after the
        // last entry, wraps round to 0.
        foreach (var (steps, gold, next) in new[] { (5, 100, 1), (9, 300, 0) })
        {
            LavaQuestDebug.Join(level: 0, players: 10);
            Assert.Equal(steps, LavaQuestStepCountProvider.Get());
            LavaQuestManagerState.Set(Completed);
            var before = Gold;
            Assert.True(LavaQuestControllerReward.TryGrant());
            Assert.Equal((before + gold, next), (Gold, Quest.sequentialIndex));
        }
    }

    [Fact]
    public void A_damaged_quest_is_set_aside_and_the_next_one_can_be_played()
    {
        // The text is written through the second argument so that it is in place when the game
        // first loads the quest. A step of -3 is readable JSON but out of range.
        using var level = new PlayedLevel(Saturday, static () => Preferences.SetText(LavaQuestManagerSaveLoad.StoredKey, "{ \"level\": -3 }"));
        Assert.Equal((Activated, 0), (Quest._lavaQuestState, Quest.level));
        // The rejected text is kept under its own key instead of being lost when the new quest is
        // saved.
        Assert.True(Preferences.Has("LavaQuestJSON_Damaged"));
    }

    [Fact]
    public void A_stage_won_before_rewards_were_recorded_is_held_back_not_paid_twice()
    {
        // Nothing in this save tells whether the finished stage has been paid, so paying could
        // give the gold twice.
        const string OldQuest = """{ "started": true, "cycleMode": "Staged", "eventStartedSent": true, "_lavaQuestState": 7, "currentStage": 1 }""";
        using var level = new PlayedLevel(Staged, static () => Preferences.SetText(LavaQuestManagerSaveLoad.StoredKey, OldQuest));
        var before = Gold;
        level.WaitFor<LavaQuestCanvasReward>();
        Assert.Equal((true, OldQuest), (Quest.LegacyRewardHeld, Quest.LegacyRewardSourceJson));
        // TryGrant reports success although no gold is added: the held reward counts as settled
        // and the quest moves on to stage 2.
        Assert.True(LavaQuestControllerReward.TryGrant());
        Assert.Equal((before, 2, false), (Gold, Quest.currentStage, Quest.LegacyRewardHeld));
    }

    static PreparedSave Saturday => new(45, "Saturday 12:00");

    /// <summary>
    /// The stages apply to every configured day, so tests that cross into Sunday still find a
    /// staged quest.
    /// </summary>
    static PreparedSave Staged => Saturday.Serve("LavaQuest", Setup(static setup => setup.DayConfigs.ForEach(static day =>
        (day.Mode, day.StageStepCounts, day.StageRewardCoins) = ("Staged", [5, 7, 12], [2500, 5000, 10_000]))));

    /// <summary>
    /// Starts from the default setup, so a test names just the values it changes and serves a
    /// complete configuration.
    /// </summary>
    static LavaQuestRemote Setup(Action<LavaQuestRemote> change)
    {
        var setup = LavaQuestRemote.CreateDefault();
        change(setup);
        return setup;
    }

    /// <summary>
    /// The level must exist before Join can change its quest. The caller owns the result and has to
    /// dispose of it.
    /// </summary>
    static PlayedLevel Joined(int step, int players)
    {
        var level = new PlayedLevel(Saturday);
        LavaQuestDebug.Join(step, players);
        return level;
    }

    /// <summary>The home button says START too.</summary>
    static void Accept(PlayedLevel level)
    {
        level.Advance(0.6f);
        // The button is looked up inside the offer page, because a search by its text could hit
        // the one at home.
        level.Tap(LavaQuestCanvasOffer.Instance!.Object.GetInChildren<CandyButton>()!);
    }

    static void TapThroughTutorial(PlayedLevel level)
    {
        // Two taps in the middle of the screen end the tutorial, each after three seconds; the
        // count must match its number of steps.
        for (var step = 0; step < 2; step++)
        {
            level.Advance(3);
            level.Tap(Screen.Size / 2);
        }
    }
}
