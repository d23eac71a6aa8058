/*
 * Exercises the win streak event from its offer to its end: joining, climbing, falling to a
 * checkpoint, paying gifts, expiring, and recovering from kills, clock changes and damaged values.
 * Many tests start from Offered, where the event presents itself on the home page, or from Joined,
 * which puts wins and claimed steps straight into the save. They drive the game through a
 * PlayedLevel by taps, frames and clock moves, then read the outcome from Save, Gold and the state
 * of the home page. CloseLadder waits until the ladder can be closed, so gold is compared after
 * its gifts are paid.
 */
using LiveOpCalendar;
using Quenmarsh.Collection;
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.WinStreak;
using static Quenmarsh.Vellacor.Endless.HomeTurn;
using StreakSave = Quenmarsh.Vellacor.Endless.WinStreak.SaveLoadController;

namespace Game.Tests.Features;

public sealed class WinStreakTests
{
    /// <summary>
    /// The gold for step 2: a save with 2 or 3 wins and nothing claimed is owed exactly this much.
    /// </summary>
    const int FirstGiftGold = 20;

    /// <summary>
    /// These properties read Instance anew at each use, so a test that restarts or kills the game
    /// does not go on with an object from before.
    /// </summary>
    static WinStreakManager Manager => WinStreakManager.Instance!;
    static WinStreakEndlessAdapter Adapter => WinStreakEndlessAdapter.Instance!;
    static StreakSave Save => StreakSave.Instance!;
    static int Gold => GetSetPlayerDataValues.GetMoney();
    /// <summary>
    /// Being on the main page is not enough, because a queued page action still blocks it. A
    /// missing pipeline manager fails the pattern and counts as not free.
    /// </summary>
    static bool IsHomeFree => HomeTurn.IsOnMainPage && MainPageEventPipelineManager.Instance is { AnyActionInAsyncQueue: false };

    [Fact]
    public void The_first_offer_leads_through_the_rules_to_the_ladder_and_frees_the_home_page()
    {
        using var level = new PlayedLevel(Offered("Monday 12:00"));
        level.Tap("START");
        level.Advance(2);
        Assert.True(IsOpen<InfoPopup>());
        level.PressBack();
        level.PressBack();
        Assert.True(IsOpen<WinStreakUI>());
        Assert.False(MainPageEventPipelineManager.Instance!.CanSkip);

        CloseLadder(level);
        Assert.True(IsHomeFree && Adapter.WinStreakIsActiveForLevelComplete());
        // The cycle ends on Friday at 02:00 by the calendar, not a fixed time after the player
        // joined on Monday at 12:00.
        Assert.Equal(new DateTime(2026, 12, 11, 2, 0, 0), Save.GetWinStreakDurationTime());
        Assert.True(Preferences.Has(WinStreakPushNotificationController.WinStreakBeforeEndPPKey));
    }

    [Fact]
    public void An_offer_without_rules_leads_on_to_the_level_that_the_player_asked_for()
    {
        using var level = new PlayedLevel(Offered("Monday 12:00"));
        // With this flag set beforehand, START skips the rules and the ladder and carries out the
        // tap on play that the offer interrupted.
        Preferences.SetFlag(WinStreakOfferCanvas.ViewShownKey, true);
        // Waits until the pipeline holds the page, so that the tap on play meets an offer that is
        // already due.
        Assert.True(level.Game.AdvanceUntil(static () => !MainPageEventPipelineManager.Instance!.CanSkip));
        level.Tap(MainPageUIController.Instance!.PlayButton);
        level.WaitFor<WinStreakOfferCanvas>();
        level.Advance(1);
        level.Tap("START");
        Assert.True(level.Game.AdvanceUntil(static () => !GameStateManager.IsAtHome, atMost: 2) && Adapter.WinStreakIsActiveForLevelComplete());
    }

    /// <summary>
    /// Level 22 gets the offer and 21 does not at the same hour. Friday 02:00 is the end of the
    /// cycle and no longer belongs to it.
    /// </summary>
    [Theory]
    [InlineData(22, "Thursday 23:00", true)]
    [InlineData(21, "Thursday 23:00", false)]
    [InlineData(22, "Friday 02:00", false)]
    public void It_is_offered_from_its_level_while_the_calendar_runs_it(int stage, string time, bool isOffered)
    {
        using var level = new PlayedLevel(Offered(time) with { Level = stage });
        level.Advance(1);
        Assert.Equal(isOffered, IsOpen<WinStreakOfferCanvas>());

        level.PressBack();
        level.Advance(2);
        Assert.Equal((true, isOffered), (IsHomeFree, Manager.IsHomeButtonVisible));
    }

    [Fact]
    public void A_game_left_open_is_offered_the_cycle_when_it_begins()
    {
        using var level = new PlayedLevel(Offered("Monday 01:30"));
        Assert.False(IsOpen<WinStreakOfferCanvas>());
        // 01:30 plus 31 minutes is 02:01, just past the start at 02:00, so the running game has to
        // notice the new cycle without a restart.
        level.Host.Utc += TimeSpan.FromMinutes(31);
        Assert.True(level.Game.AdvanceUntil(IsOpen<WinStreakOfferCanvas>, atMost: 3));
    }

    [Fact]
    public void A_tap_on_the_home_button_opens_the_pending_offer()
    {
        using var level = new PlayedLevel(new PreparedSave(30, "Monday 12:00"));
        level.Advance(1.1f);
        // This save lists no offered events, so the offer is released only here; the button then
        // shows Ready.
        EventOffers.Allow(LiveOpKey.WinStreak);
        Manager.ActivationMainMenuButton();
        level.Frame();
        Assert.Equal(HomeFace.Ready, WinStreakButtonController.Instance!.Face);
        level.Tap(WinStreakButtonController.Instance.Button);
        level.WaitFor<WinStreakOfferCanvas>();
        // The event counts as active once the offer is open, before any tap on START.
        Assert.True(Adapter.WinStreakIsActiveForLevelComplete());
    }

    [Fact]
    public void A_won_level_counts_once_wherever_the_program_is_killed() => WinHarness.CountsOnce(
        new PreparedSave(30, "Tuesday 12:00"), static () => Manager.DebugJoin(wins: 3, claimedUpTo: 2), static () => Save.GetWinCount());

    [Fact]
    public void A_player_who_taps_play_at_once_gets_the_gifts_of_an_ended_cycle()
    {
        using var level = Joined(wins: 6, claimedUpTo: 0, inLevel: true);
        // Tuesday 12:00 plus 72 hours is Friday 12:00, ten hours after the cycle ended, while the
        // level is still being played and the gifts of 6 wins are unpaid.
        level.SkipHours(72);
        level.Win();
        level.Tap("CLAIM");
        Assert.True(level.Game.AdvanceUntil(static () => GameStateManager.IsAtHome && UIShowController.Instance is { IsShowingUI: false }));
        level.Advance(1);
        level.Tap(MainPageUIController.Instance!.PlayButton);
        level.Advance(3);
        Assert.Equal((false, false), (Manager.OwesGift, WinStreakTimeController.Instance!.HasExpired));
    }

    [Fact]
    public void A_won_level_climbs_and_its_gift_is_paid_on_the_way_home()
    {
        using var level = Joined(wins: 1, claimedUpTo: 0, inLevel: true);
        var sent = new SentEvents(level.Game);
        level.Win();
        Assert.Equal([0, 2, 5], TheCreated<WinStreakLevelEndUI>()!.ShownSteps);

        level.Tap("CLAIM");
        Assert.True(level.Game.AdvanceUntil(IsOpen<WinStreakUI>));
        // Read only now, so that whatever the level itself paid stays out of the difference.
        var before = Gold;
        CloseLadder(level);
        Assert.Equal((2, before + FirstGiftGold, true), (Save.GetWinCount(), Gold, Save.IsGiftClaimed(2)));
        Assert.True(level.Game.AdvanceUntil(static () => IsHomeFree));
        // The mission event names the step being worked on, one above the wins, so 2 wins report
        // 3. The payment and the ladder event name the step reached, 2.
        Assert.Contains("win_streak 3", sent.Values("mission_step", "missionName", "additionalData.mission_data.step_count"), StringComparison.Ordinal);
        Assert.Contains("winstreak2", sent.Values("economy", "transaction.name"), StringComparison.Ordinal);
        Assert.Contains("Step 2", sent.Values("WinStreak_ES", "Type", "StepId"), StringComparison.Ordinal);
    }

    /// <summary>
    /// The streak falls to the checkpoint at or below it: 7 becomes 5 after a warning, and 5 has
    /// nothing to lose and gets none. 4 falls to 0, because step 2 pays a gift but holds no streak.
    /// </summary>
    [Theory]
    [InlineData(7, 5, true, false)]
    [InlineData(7, 5, true, true)]
    [InlineData(5, 5, false, false)]
    [InlineData(4, 0, true, true)]
    public void Giving_up_warns_and_falls_back_to_the_last_checkpoint(int wins, int left, bool isWarned, bool quits)
    {
        using var level = Joined(wins, claimedUpTo: wins, inLevel: true);
        RestartUIController.Instance!.Ask(RestartLocation.MainScreen);
        Assert.Equal(isWarned, IsOpen<WinstreakSubSectionUIController>());

        if (quits)
            RestartController.Instance!.OnClickQuitLevelButton(RestartLocation.MainScreen);
        else
            RestartController.Instance!.RestartButtonClicked();

        level.Advance(1);
        level.Kill();
        // The claimed mark of step 2 outlives even a fall to 0, so a second climb does not find
        // that gift open again.
        Assert.Equal((left, true), (Save.GetWinCount(), Save.IsGiftClaimed(2)));
    }

    /// <summary>Somebody else signs in, whose streak is lower.</summary>
    [Fact]
    public void The_ladder_shows_no_fall_of_another_player()
    {
        using var level = Joined(wins: 20, claimedUpTo: 20);
        level.Tap(WinStreakButtonController.Instance!.Button);
        level.Advance(2);
        // Count and last shown step drop together, so the ladder of the newly loaded scene finds
        // no difference that it would have to play as a fall.
        Save.SetWinCount(5);
        Save.SetLastShownLevel(5);
        Scenes.Load("Level");
        level.Advance(2);

        var falls = 0;
        AudioEventManager.Instance!.Subscribe(AudioEnum.WinStreakFalling, _ => falls++);
        level.Tap(WinStreakButtonController.Instance!.Button);
        level.Advance(2);
        Assert.Equal((true, 0), (IsOpen<WinStreakUI>(), falls));
    }

    /// <summary>The tour through the ladder blocks the page for seconds.</summary>
    [Fact]
    public void A_restarted_level_does_not_repeat_the_tour_through_an_empty_ladder()
    {
        using var level = Joined(wins: 0, claimedUpTo: 0);
        level.Tap(WinStreakButtonController.Instance!.Button);
        // Six seconds let the first tour run out. After the reload, half a second must be enough
        // for the ladder to be closable, which a second tour would prevent.
        level.Advance(6);
        CloseLadder(level);
        Scenes.Reload();
        level.Advance(2);
        level.Tap(WinStreakButtonController.Instance!.Button);
        level.Advance(0.5f);
        Assert.True(WinStreakUI.Instance!.CanClose);
    }

    [Fact]
    public void A_full_ladder_pays_every_open_step_and_then_rests_until_the_next_cycle()
    {
        using var level = Joined(wins: 49, claimedUpTo: 25);
        EventOffers.Allow(LiveOpKey.WinStreak);
        var (sent, before) = (new SentEvents(level.Game), Gold);
        // The first call reaches step 50, the top; the second meets a full ladder and must add
        // nothing.
        Manager.OnLevelComplete();
        Manager.OnLevelComplete();
        level.Tap(WinStreakButtonController.Instance!.Button);
        CloseLadder(level);
        level.Advance(2);

        // The open steps from 26 to 40 pay 400 together and those above 40 pay 1000. Once the full
        // ladder is closed, the win count is back at 0.
        Assert.Equal((before + 400 + 1000, 0, 1), (Gold, Save.GetWinCount(), GlobalVariables.GameData.WinstreakWinCount));
        Assert.Equal(30, Math.Round(HeartController.Instance!.EndlessRemaining.TotalMinutes));
        Assert.Equal((true, false, false), (IsHomeFree, Manager.IsHomeButtonVisible, Save.IsGiftClaimed(2)));
        Assert.Contains("Completed 50", sent.Values("WinStreak_ES", "Type", "StepId"), StringComparison.Ordinal);

        level.Host.Utc += TimeSpan.FromDays(7);
        Assert.True(level.Game.AdvanceUntil(IsOpen<WinStreakOfferCanvas>, atMost: 3));
    }

    /// <summary>
    /// Only steps above claimedUpTo are open, so 20 wins with 16 claimed are owed 150. That amount
    /// must arrive once, wherever the claim is cut off.
    /// </summary>
    [Theory]
    [InlineData(20, 16, 150)]
    [InlineData(50, 40, 1000)]
    public void A_gift_is_paid_once_whichever_write_is_interrupted(int wins, int claimedUpTo, int gold) => ClaimHarness.PaysOnce(
        new PreparedSave(30, "Tuesday 12:00"), static level => Manager.TryClaimNextGift(out _),
        GetSetPlayerDataValues.GetMoney, gold, _ => Manager.DebugJoin(wins, claimedUpTo), gold);

    [Theory]
    [InlineData(1)]
    [InlineData(4)]
    [InlineData(5)]
    public void A_ladder_closed_in_the_middle_of_a_claim_pays_once_and_frees_the_home_page(float seconds)
    {
        using var level = Joined(wins: 2, claimedUpTo: 0);
        var before = Gold;
        // The opened ladder pays without a further tap, and each delay cuts it off at another
        // moment. After the second opening the total must still be a single 20.
        level.Tap(WinStreakButtonController.Instance!.Button);
        level.Advance(seconds);
        WinStreakUI.Instance!.ChangeActivation(false);
        level.Advance(0.5f);
        Assert.True(IsHomeFree);

        level.Tap(WinStreakButtonController.Instance.Button);
        CloseLadder(level);
        Assert.Equal(before + FirstGiftGold, Gold);
        Assert.Empty(GlobalVariables.GameData.EventClaims!);
    }

    /// <summary>
    /// Expiry pays what is open: 8 wins with 5 claimed bring 40, with 8 claimed nothing. In the
    /// last two rows the program restarts after the end, so the start has to settle the old cycle.
    /// </summary>
    [Theory]
    [InlineData(8, 5, 40, false)]
    [InlineData(8, 8, 0, true)]
    [InlineData(50, 40, 1000, true)]
    public void An_expired_cycle_pays_its_open_gifts_and_the_next_one_starts_fresh(int wins, int claimedUpTo, int gold, bool whileClosed)
    {
        using var level = Joined(wins, claimedUpTo);
        var before = Gold;
        level.Host.Utc += TimeSpan.FromDays(7);
        if (whileClosed)
            level.Restart();

        EventOffers.Allow(LiveOpKey.WinStreak);
        Assert.True(level.Game.AdvanceUntil(static () => Adapter.ShouldShowPendingInitialOfferIcon()));
        // The claimed marks of the old cycle are gone as well, so step 2 can be earned again.
        Assert.Equal((before + gold, 0, 0, false), (Gold, Save.GetWinCount(), Save.GetLastCheckpoint(), Save.IsGiftClaimed(2)));
    }

    /// <summary>
    /// A streak of 8 runs out of time and fails on the step it was working on, 9. One of 50 has no
    /// step above it and is reported complete with 50.
    /// </summary>
    [Theory]
    [InlineData(8, "", "win_streak 9")]
    [InlineData(50, "win_streak 50", "")]
    public void A_streak_is_reported_once_as_completed_or_as_out_of_time(int wins, string completed, string failed)
    {
        const string Step = "additionalData.mission_data.step_count";
        // Joins one win short, so that the last win goes through OnLevelComplete while the events
        // are being recorded.
        using var level = Joined(wins - 1, claimedUpTo: 5);
        var sent = new SentEvents(level.Game);
        Manager.OnLevelComplete();
        level.Host.Utc += TimeSpan.FromDays(7);
        Assert.True(level.Game.AdvanceUntil(static () => !Adapter.HasJoined));
        // The cycle is closed by now; a level failed afterwards must not add a second report.
        Adapter.OnLevelFailed();
        Assert.Equal((completed, failed), (sent.Values("mission_complete", "missionName", Step), sent.Values("mission_fail", "missionName", Step)));
    }

    [Fact]
    public void A_cycle_joined_while_the_clock_was_a_year_ahead_gives_way_to_todays_and_a_full_ladder_stays_over()
    {
        using var level = new PlayedLevel(new PreparedSave(30, "Tuesday 12:00"));
        // 52 whole weeks keep the day a Tuesday, so the join falls into the matching cycle a year
        // on.
        level.SkipHours(52 * 7 * 24);
        Manager.DebugJoin(wins: 12, claimedUpTo: 8);
        level.SkipHours(-52 * 7 * 24);
        level.Restart();
        EventOffers.Allow(LiveOpKey.WinStreak);
        Assert.True(level.Game.AdvanceUntil(IsOpen<WinStreakOfferCanvas>));
        // The 12 wins from the year ahead do not carry over: the present cycle starts at 0 and
        // ends on its own Friday.
        Assert.Equal((0, new DateTime(2026, 12, 11, 2, 0, 0)), (Save.GetWinCount(), Save.GetWinStreakDurationTime()));

        Manager.DebugJoin(wins: 50, claimedUpTo: 40);
        Assert.True(Manager.TryClaimNextGift(out _));
        level.SkipHours(52 * 7 * 24);
        level.Restart();
        // The 12 wins still belong to the later cycle; completing the ladder of the present one
        // has not touched them.
        Assert.Equal(12, Save.GetWinCount());
        level.SkipHours(-52 * 7 * 24);
        level.Restart();
        // Back in the week whose ladder was completed, the event is neither offered nor active
        // again.
        Assert.False(Adapter.ShouldShowPendingInitialOfferIcon() || Adapter.WinStreakIsActiveForLevelComplete());
    }

    [Fact]
    public void Wins_count_at_once_in_a_cycle_joined_while_the_clock_was_hours_ahead()
    {
        using var level = new PlayedLevel(new PreparedSave(30, "Tuesday 12:00"));
        // Seven hours after Tuesday 12:00 is still the same cycle, so turning the clock back must
        // not make wins wait until it catches up.
        level.SkipHours(7);
        Manager.DebugJoin(wins: 1, claimedUpTo: 0);
        level.SkipHours(-7);
        Assert.True(Adapter.WinStreakIsActiveForLevelComplete());
    }

    [Fact]
    public void A_gift_that_waits_after_a_crash_opens_the_ladder()
    {
        using var level = Joined(wins: 2, claimedUpTo: 0);
        var before = Gold;
        // Writes the join to storage first, so that the kill cannot take the 2 wins with it.
        Assert.True(Preferences.Flush());
        level.Kill();
        // Nothing taps the home button here: CloseLadder waits for the ladder to open on its own
        // because of the unpaid gift.
        CloseLadder(level);
        Assert.Equal((before + FirstGiftGold, true), (Gold, IsHomeFree));
    }

    [Fact]
    public void Entering_the_collection_switches_to_the_ladder_with_packs_which_a_damaged_queue_does_not_block()
    {
        using var level = new PlayedLevel(new PreparedSave(45, "Tuesday 12:00").Serve("CollectionSetup", new CollectionSetup(true, 32)));
        Manager.DebugJoin(wins: 2, claimedUpTo: 0);
        var switches = 0;
        Manager.RewardProfileChanged += () => switches++;
        CollectionSaveManager.Instance!.CurrentData.IsOfferShown = true;
        CollectionEventTypes.NEW_SEASON_STARTED.Raise();
        // Puts unparsable text into the queue before the claim writes to it. The text must be
        // moved to the damaged key while the new pack is still stored.
        Preferences.SetText("WinStreak_PendingCollectionPacks", "{ broken");

        Assert.True(Manager.TryClaimNextGift(out _));
        Assert.True(Manager.Payout.Packs.TryGetPending(out var packs, out _));
        Assert.Equal((1, ItemName.pack_brown), (switches, Assert.Single(packs)));
        Assert.Equal("{ broken", Preferences.GetText("WinStreak_PendingCollectionPacks_Damaged"));
    }

    [Fact]
    public void The_pack_of_a_gift_opens_once_the_ladder_has_closed()
    {
        using var level = new PlayedLevel(new PreparedSave(45, "Tuesday 12:00"));
        CardPacks.EnterSeason();
        Manager.DebugJoin(wins: 8, claimedUpTo: 0);
        level.Frame();
        level.Tap(WinStreakButtonController.Instance!.Button);
        CloseLadder(level);

        // Eight wins with nothing claimed hold two packs. They stay pending while the ladder is
        // open, and opening them empties the queue.
        Assert.Equal(2, level.OpenPacks());
        Assert.True(level.IsHomeFree && !Manager.Payout.Packs.TryGetPending(out _, out _));
    }

    [Fact]
    public void A_cycle_that_was_offered_but_never_entered_is_offered_again_without_the_rules()
    {
        using var level = Joined(wins: 0, claimedUpTo: 0);
        // Marks the joined cycle as never entered, so OfferWinstreak queues it under the
        // reactivation action.
        Save.SaveFirstEnter(0);
        level.Restart();
        EventOffers.Allow(LiveOpKey.WinStreak);
        Adapter.OfferWinstreak();
        level.WaitFor<WinStreakOfferCanvas>();
        Assert.True(MainPageEventPipelineManager.Instance!.HasAsyncAction(WinStreakEndlessAdapter.WinstreakReactivationPanelActionId));

        level.Tap("START");
        CloseLadder(level);
        // The flag for the rules is still missing although START led straight to the ladder, so
        // skipping them comes from the reactivation and not from the flag.
        Assert.True(IsHomeFree && Adapter.WinStreakIsActiveForLevelComplete() && !Preferences.Has(WinStreakOfferCanvas.ViewShownKey));
    }

    [Theory]
    [InlineData(3, 0, FirstGiftGold)]
    [InlineData(50, 40, 1000)]
    public void A_finished_cycle_waits_for_the_player_who_collects_its_gifts_and_closes_it(int wins, int claimedUpTo, int gold)
    {
        using var level = Joined(wins, claimedUpTo);
        var before = Gold;
        // With this switch on, an ended cycle stays on the home button as Finished and keeps its
        // wins until the player closes the ladder.
        WinStreakManager.WinStreakShowFinishedState = true;
        level.SkipHours(72);
        level.Advance(2);
        // A level failed after the end must not cut the streak; the next assertion expects the
        // wins unchanged.
        Adapter.OnLevelFailed();
        Assert.Equal((HomeFace.Finished, wins), (WinStreakButtonController.Instance!.Face, Save.GetWinCount()));

        level.Tap(WinStreakButtonController.Instance.Button);
        CloseLadder(level);
        Assert.Equal((before + gold, 0, 1), (Gold, Save.GetWinCount(), Save.GetLevelIndex()));
        Assert.Equal((true, HomeFace.Hidden), (IsHomeFree, WinStreakButtonController.Instance.Face));
    }

    [Fact]
    public void Damaged_values_start_a_new_climb()
    {
        using var level = Joined(wins: 3, claimedUpTo: 2);
        // Neither value is usable: "soon" is no date and -7 no count. The count restarts at 0, and
        // the date text is kept under its _Damaged key.
        Preferences.SetText("WinStreakEndless_WIN_STREAK_DURATION", "soon");
        Preferences.SetInt("WinStreakEndless_WIN_STREAK_LEVEL", -7);
        level.Restart();
        EventOffers.Allow(LiveOpKey.WinStreak);

        Assert.True(level.Game.AdvanceUntil(IsOpen<WinStreakOfferCanvas>));
        Assert.Equal((0, true), (Save.GetWinCount(), Adapter.WinStreakIsActiveForLevelComplete()));
        Assert.Equal("soon", Preferences.GetText("WinStreakEndless_WIN_STREAK_DURATION_Damaged"));
    }

    [Fact]
    public void A_served_ladder_loses_the_gifts_that_cannot_be_paid()
    {
        const string Served = """
            { "GiftList": [null, { "GiftLevelIndex": 2, "GiftList":
                [{ "GiftType": 0, "GiftAmount": -50 }, null, { "GiftType": 99, "GiftAmount": 1 }, { "GiftType": 12, "GiftAmount": 1 }] }] }
            """;
        // The null step, the negative amount, the null gift and type 99 are dropped without
        // failing the whole ladder. Only type 12 is left, which comes out as pack_blue.
        var ladder = WinStreakRewardsRemoteData.FromJson(Served, collectionRewardVersion: 1)!.ToRuntimeTypeProperties(60, "Test");
        Assert.Equal([new ItemReward(ItemName.pack_blue, 1)], ladder.GiftList.SelectMany(static step => step.ToRewards()));
    }

    /// <summary>
    /// The row starts three below the win: 12 gives 9 to 15, and 27 gives 24 to 30, just reaching
    /// the top. 2 would give -1 and is raised to 1.
    /// </summary>
    [Theory]
    [InlineData(12, 9)]
    [InlineData(27, 24)]
    [InlineData(2, 1)]
    public void The_row_of_points_is_centred_on_the_win_and_stays_on_the_ladder(int wins, int start) =>
        Assert.Equal(start, StageCompleteWinstreakBar.GetStartLevel(wins, levelCount: 30, points: 7));

    /// <summary>
    /// 1 January 2021 is a Friday and still counts as week 53; week 1 begins on Monday the 4th. 31
    /// December 2018 stays in week 53 of its own year, where ISO 8601 would make it week 1 of 2019.
    /// </summary>
    [Theory]
    [InlineData(2018, 12, 31, 53)]
    [InlineData(2021, 1, 1, 53)]
    [InlineData(2021, 1, 4, 1)]
    public void The_mission_id_is_the_week_within_its_own_year(int year, int month, int day, int week) =>
        Assert.Equal(week, MergeComboEventListener.GetWeekOfYear(new DateTime(year, month, day)));

    /// <summary>A restore binds the clock to the other device's offset from UTC, here to a later time on the same day.</summary>
    [Fact]
    public void A_finished_ladder_stays_reported_when_the_clock_is_bound()
    {
        using var level = new PlayedLevel(Offered("Monday 12:00"));
        WinstreakEventListener.MarkCurrentCycleCompletedForAnalytics();
        CloudEventClock.Bind("""{"Version":1,"GenerationId":"restored","SourceUtcOffsetMinutes":180}""");
        Assert.True(WinstreakEventListener.IsCurrentCycleCompletedForAnalytics());

        // Marking again stores the cycle with the bound offset, 180 minutes or +03:00. A week
        // later that mark belongs to a past cycle and no longer counts.
        WinstreakEventListener.MarkCurrentCycleCompletedForAnalytics();
        Assert.EndsWith("+03:00", Preferences.GetText(WinstreakEventListener.CompletedCycleKey), StringComparison.Ordinal);
        level.SkipHours(7 * 24);
        level.Frame();
        Assert.False(WinstreakEventListener.IsCurrentCycleCompletedForAnalytics());
    }

    /// <summary>
    /// Level 30 is above the 22 needed for the offer, and listing the event lets the offer appear
    /// by itself.
    /// </summary>
    static PreparedSave Offered(string time) => new(30, time) { OfferedEvents = [LiveOpKey.WinStreak] };

    /// <summary>
    /// Tuesday 12:00 lies inside the cycle from Monday 02:00 to Friday 02:00. Steps up to
    /// claimedUpTo count as paid; those between it and wins stay open.
    /// </summary>
    static PlayedLevel Joined(int wins, int claimedUpTo, bool inLevel = false)
    {
        var level = new PlayedLevel(new PreparedSave(30, "Tuesday 12:00") { InLevel = inLevel });
        Manager.DebugJoin(wins, claimedUpTo);
        // Gives the game a frame to take in the joined state before the test acts.
        level.Frame();
        return level;
    }

    static void CloseLadder(PlayedLevel level)
    {
        // The ladder refuses to close while it is busy, so back is pressed only once CanClose
        // holds. If the ladder does not open, the test fails here.
        Assert.True(level.Game.AdvanceUntil(static () => IsOpen<WinStreakUI>() && WinStreakUI.Instance!.CanClose));
        level.PressBack();
        level.Advance(0.2f);
    }
}
