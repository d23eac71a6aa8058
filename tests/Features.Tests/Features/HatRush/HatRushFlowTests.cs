/*
 * Plays the hat rush from its offer through rules and standings to the result, mostly by taps on
 * the real pages. Monday starts five minutes short of two days before a cycle's end, so
 * SkipHours(48) lands five minutes after it. StartRace with WinningHats puts the player first, in
 * a race that begins in the Medium league. WaitFor blocks until a page is active and gives it
 * another half second, so a tap that follows it meets an open page. Expected gold is the 500 of
 * the save plus the first prize.
 */
using System.Numerics;
using GiftBox.Common;
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.HatRush;
using Scripts.HatRush.HatRushLeague;
using static Game.Tests.HatRushPlay;
using static Quenmarsh.Vellacor.Endless.HomeTurn;

namespace Game.Tests;

/// <summary>The offer, the pages and the end of a race, as the player goes through them.</summary>
public sealed class HatRushFlowTests
{
    /// <summary>
    /// Enough hats to beat the 49 rivals, so that the player ends at rank 1.
    /// </summary>
    const int WinningHats = 900;

    static int FirstPrizeGold => HatRushTables.Current.Rewards.GetRewardData(1)!.Rewards[0].Amount;

    [Fact]
    public void The_first_offer_leads_through_the_rules_to_the_standings()
    {
        using var level = Offered(Monday);
        var sent = new SentEvents(level.Game);
        level.WaitFor<HatRushStartPanelUIController>();
        level.Advance(2);

        level.Tap("START");
        level.WaitFor<HatRushInfoPanelUIController>();
        // A tap this soon after the rules have opened must not close them. The race itself already
        // runs, because START began it.
        level.Tap(Screen.Size / 2);
        Assert.True(Race.IsHatRushSessionActive() && IsOpen<HatRushInfoPanelUIController>());

        level.Advance(2);
        level.Tap("CONTINUE");
        level.WaitFor<HatRushPlayPanelUIController>();
        Assert.False(level.IsHomeFree);

        level.PressBack();
        level.Advance(0.5f);
        Assert.True(level.IsHomeFree);
        Assert.Equal("Started Medium 0", sent.Values("HatRush_ES", "Type", "HatRushDifType", "TotalHats"));
        Assert.Equal(2, Preferences.GetText("HatRush_Notifications").Split(',').Length);
    }

    [Fact]
    public void The_rules_of_the_first_race_lead_on_to_the_level_that_the_player_asked_for()
    {
        using var level = Offered(Monday);
        // Waits until the offer holds the home page's queue, so that the tap on Play comes while
        // the offer is on its way. The game must remember that wish until the rules are closed.
        Assert.True(level.Game.AdvanceUntil(static () => !MainPageEventPipelineManager.Instance!.CanSkip));
        level.Tap(MainPageUIController.Instance!.PlayButton);
        level.WaitFor<HatRushStartPanelUIController>();
        level.Advance(2);
        level.Tap("START");
        level.WaitFor<HatRushInfoPanelUIController>();
        level.Advance(3);
        // By now the rules have been open for over three seconds, so a tap anywhere closes them,
        // and the level opens without a second tap on Play.
        level.Tap(Screen.Size / 2);
        Assert.True(level.Game.AdvanceUntil(static () => !GameStateManager.IsAtHome, atMost: 2) && Race.IsHatRushSessionActive());
    }

    /// <summary>
    /// The cycle ends on Friday at 02:00, so three hours are left at 23:00 on Thursday: 22:58 is in
    /// time and 23:01 is too late. On Saturday noon no race is on offer, and stage 28 is one short
    /// of the first that gets one.
    /// </summary>
    [Theory]
    [InlineData(29, "Thursday 22:58", true)]
    [InlineData(29, "Thursday 23:01", false)]
    [InlineData(29, "Saturday 12:00", false)]
    [InlineData(28, "Monday 12:00", false)]
    public void A_race_is_offered_from_its_level_on_while_three_hours_are_left(int stage, string time, bool isOffered)
    {
        using var level = Offered(new PreparedSave(stage, time));

        Assert.Equal(isOffered, level.Game.AdvanceUntil(IsOpen<HatRushStartPanelUIController>, atMost: 4));
    }

    /// <summary>The home page asks every second, which would fill the log.</summary>
    [Fact]
    public void The_time_left_for_a_race_is_logged_only_when_it_has_become_too_short()
    {
        using var level = new PlayedLevel(new PreparedSave(29, "Thursday 22:57"));
        Assert.True(HatRushOfferController.IsEventActiveAndCloseToEnd());
        List<LogLine> lines = [];
        Log.Written += lines.Add;
        // Six checks run from 22:58 to 23:03 and cross the limit at 23:00 once. The later checks
        // also find the time too short, but must not log it again.
        for (var minute = 0; minute < 6; minute++)
        {
            level.Host.Utc += TimeSpan.FromMinutes(1);
            HatRushOfferController.IsEventActiveAndCloseToEnd();
        }

        // Log.Written outlives this test, so the handler has to be taken off. A second lines.Add
        // delegate equals the first, which is why this removes it.
        Log.Written -= lines.Add;
        Assert.Single(lines, static line => line.Text.Contains("Event End Time", StringComparison.Ordinal));
    }

    [Fact]
    public void A_declined_offer_returns_after_half_an_hour_and_four_times_at_most()
    {
        using var level = Offered(Monday);

        // The waits are 0, 24, 12, 36, 36 and 36 minutes. The second try comes too early, the
        // third comes 36 minutes after the first offer, and the last is refused because four
        // offers have been shown. Select is lazy, so the steps run in order when string.Concat
        // reads them.
        var shown = ((double[])[0, 0.4, 0.2, 0.6, 0.6, 0.6]).Select(hours =>
        {
            level.SkipHours(hours);
            HatRushOfferController.Instance!.OfferHatRushStart();
            var isShown = level.Game.AdvanceUntil(IsOpen<HatRushStartPanelUIController>, atMost: 3);
            // Close is also called when the offer wasn't shown. That must neither block the home
            // page nor start the half hour again, or the third try would fail.
            The<HatRushStartPanelUIController>()!.OnClickCloseButton();
            level.Advance(0.3f);
            Assert.True(level.IsHomeFree);
            return isShown ? 'y' : 'n';
        });

        Assert.Equal("ynyyyn", string.Concat(shown));
    }

    [Fact]
    public void No_race_starts_once_the_cycle_has_ended_behind_the_offer()
    {
        using var level = new PlayedLevel(Monday with { Time = "Friday 01:50" });
        level.Advance(1.5f);
        level.Tap(HomePageHatRushUIController.Instance!.Button);
        level.WaitFor<HatRushStartPanelUIController>();
        // The clock goes from 01:50 to 02:50, past the end at 02:00, while the offer stays open.
        // START must then close it without beginning a race.
        level.SkipHours(1);

        level.Tap("START");
        level.Advance(0.5f);

        Assert.True(level.IsHomeFree && !Race.IsHatRushSessionActive());
    }

    [Fact]
    public void The_standings_list_a_prize_on_a_tap_and_pin_the_player_who_is_out_of_view()
    {
        using var level = new PlayedLevel(Monday);
        // As the first in the standings, the player is in view at the top and needs no pinned row
        // until the drag scrolls the list away.
        StartRace(WinningHats);
        HatRushOfferController.OfferHatRushPlay();
        level.Advance(1.5f);
        var standings = The<HatRushPlayPanelOrderUI>()!;
        var prize = standings.Object.GetInChildren<RankPrize>()!;
        level.Tap(prize);
        var tooltip = prize.Object.Get<RewardTooltip>()!;
        Assert.True(tooltip.IsOpen && !standings.IsPlayerPinned);

        level.Game.Drag(standings, by: new Vector2(0, 400));
        level.Advance(0.2f);

        Assert.True(standings.IsPlayerPinned && !tooltip.IsOpen);
    }

    /// <summary>
    /// The four places share one ending, since the prize must not depend on where the player was.
    /// Only a race that ended while the game was closed is reported as Offline.
    /// </summary>
    [Theory]
    [InlineData("at home", "Online")]
    [InlineData("on the standings", "Online")]
    [InlineData("in a level", "Online")]
    [InlineData("while closed", "Offline")]
    public void The_winner_is_paid_and_promoted_wherever_the_race_ends(string where, string subType)
    {
        using var level = new PlayedLevel(Monday with { InLevel = where == "in a level" });
        StartRace(WinningHats);
        level.Advance(1.5f);
        if (where == "on the standings")
            level.Tap(HomePageHatRushUIController.Instance!.Button);

        level.SkipHours(48);
        // Marks the hot deal as already shown for the day, after the clock has moved, so that it
        // can't come up in front of the result.
        Preferences.SetText(HotDealController.ShownDateKey, HotDealController.Today);
        if (where == "while closed")
            level.Restart();

        if (where == "in a level")
        {
            // Inside a level the result has to hold back; it opens only after the player has quit
            // to the home page.
            level.Advance(3);
            Assert.False(IsOpen<HatRushRaceCompletedUIController>());
            RestartController.Instance!.OnClickQuitLevelButton(RestartLocation.Settings);
        }

        level.WaitFor<HatRushRaceCompletedUIController>();
        // Listening starts once the result is open, so the events checked below belong to the
        // claim.
        var sent = new SentEvents(level.Game);
        level.Tap("CLAIM");
        level.Advance(1);
        Assert.Equal(ChestTier.Royal, GiveRewardPopup.Instance!.Object.GetInChildren<TreasureChest>()!.Tier);
        level.Tap(Screen.Size / 2);
        Assert.True(level.Game.AdvanceUntil(() => !GiveRewardPopup.IsShowing && level.IsHomeFree));

        Assert.Equal((500 + FirstPrizeGold, 1), (GetSetPlayerDataValues.GetMoney(), GlobalVariables.GameData.HatRushWinCount));
        // The race was run in Medium, and rank 1 moves the player up one league.
        Assert.Equal(HatRushLeagueDifficulty.Hard, HatRushTables.Current.Leagues.SavedLeague);
        Assert.Equal($"Completed {subType} 1 {WinningHats}", sent.Values("HatRush_ES", "Type", "SubType", "PlayerRank", "TotalHats"));
        Assert.Contains("hat_rush_1 50 1",
            sent.Values("mission_complete", "missionName", "missionID", "additionalData.additional_data.rank"), StringComparison.Ordinal);
        Assert.Contains("hat_rush1", sent.Values("economy", "transaction.name"), StringComparison.Ordinal);
        Assert.Equal((0, 0), (Race.GetPlayerRankValue(), Race.GetScoreValue()));
        // Sets the stored offer value by hand. A new race may then be offered after the offline
        // ending, but not after the online ones.
        Preferences.SetInt("HatRushEndless_Offered", 1);
        level.Advance(1);
        Assert.Equal(subType == "Offline", HatRushOfferController.CanOfferNewHatRushRace());
    }

    [Fact]
    public void The_rules_lead_to_the_result_if_the_race_ends_behind_them()
    {
        using var level = new PlayedLevel(Monday);
        StartRace(WinningHats);
        level.Advance(1.5f);
        level.Tap(HomePageHatRushUIController.Instance!.Button);
        level.WaitFor<HatRushPlayPanelUIController>();
        // Puts the rules on top of the standings, so that two pages are open when the time runs
        // out. Going back must skip the standings, which are out of date, and lead to the result.
        HatRushPlayPanelUIController.Instance!.OnClickInfoButton();
        level.WaitFor<HatRushInfoPanelUIController>();
        level.SkipHours(48);
        level.Advance(3);
        level.PressBack();
        level.Advance(1);
        Assert.False(IsOpen<HatRushPlayPanelUIController>());
        level.WaitFor<HatRushRaceCompletedUIController>();
    }

    [Fact]
    public void A_very_short_race_pays_by_hats_and_not_by_the_random_first_rank()
    {
        using var level = new PlayedLevel(Monday);
        Assert.True(Race.StartHatRush(durationSeconds: 2));

        level.WaitFor<HatRushRaceCompletedUIController>();
        // A running race shows a made-up rank at its start. With no hats the player must end as
        // last of 50, win no gold and drop from Medium to Easy.
        Assert.Equal(50, Race.GetPlayerRankValue());
        level.Tap("CONTINUE");
        level.Advance(0.5f);

        Assert.True(level.IsHomeFree);
        Assert.Equal((500, HatRushLeagueDifficulty.Easy), (GetSetPlayerDataValues.GetMoney(), HatRushTables.Current.Leagues.SavedLeague));
    }

    [Fact]
    public void A_tap_opens_a_result_that_waits_for_a_quiet_visit()
    {
        using var level = new PlayedLevel(Monday);
        StartRace();
        level.Advance(1.5f);
        level.SkipHours(48);

        // Before the next run has offered itself, the result wouldn't wait.
        EventIntroductions.MarkShown(LiveOpCalendar.LiveOpKey.HatRush);
        // Two pages are queued and taken out at once. They are enough to make this visit a busy
        // one, so a result that may wait does so.
        for (var page = 0; page < 2; page++)
        {
            var action = new MainPageEventPipelineAction(static () => { }, 0, $"Page{page}", forced: false) { CanWait = true };
            MainPageEventPipelineManager.Instance!.AddAsyncActionToQueue(action);
            MainPageEventPipelineManager.Instance.RemoveOwnedAsyncAction(action);
        }

        level.Advance(5);
        // The result hasn't opened by itself after five seconds, but the button shows that the
        // race is over, and a tap on it needs no quiet visit.
        Assert.Equal((false, HomeFace.Finished), (IsOpen<HatRushRaceCompletedUIController>(), HomePageHatRushUIController.Instance!.Face));
        level.Tap(HomePageHatRushUIController.Instance.Button);
        level.WaitFor<HatRushRaceCompletedUIController>();
    }

    [Fact]
    public void A_pending_offer_that_a_tap_has_opened_does_not_come_again()
    {
        using var level = new PlayedLevel(Monday);
        level.Advance(1.5f);
        // Leaves an offer pending, which the tap then shows first. Asking for it again after it
        // was closed must open nothing.
        EventOffers.Allow(LiveOpCalendar.LiveOpKey.HatRush);
        level.Tap(HomePageHatRushUIController.Instance!.Button);
        level.WaitFor<HatRushStartPanelUIController>();
        level.PressBack();
        level.Advance(0.5f);
        HatRushOfferController.Instance!.OfferHatRushStart();
        Assert.False(level.Game.AdvanceUntil(IsOpen<HatRushStartPanelUIController>, atMost: 3));
    }

    [Fact]
    public void A_race_joined_while_the_clock_was_a_year_ahead_gives_way_to_todays_and_a_paid_one_stays_over()
    {
        // Counted in hours and made of whole weeks, so that the jump lands on the same weekday and
        // at the same point of a cycle.
        const int Year = 52 * 7 * 24;
        using var level = new PlayedLevel(Monday);
        level.SkipHours(Year);
        StartRace(hats: 20);
        level.SkipHours(-Year);
        level.Restart();
        level.Advance(1);
        // The race from the year ahead is still stored, but it must neither count as running nor
        // stop today's race from beginning.
        Assert.True(!Race.IsHatRushSessionActive() && Race.Runs.CanBegin);

        StartRace(WinningHats);
        level.SkipHours(48);
        level.WaitFor<HatRushRaceCompletedUIController>();
        level.Tap("CLAIM");
        // Returns to the Monday of a race that was already paid. It must not open again, and no
        // second race may begin in the same cycle.
        level.SkipHours(-48);
        level.Restart();
        level.Advance(2);
        Assert.Equal((false, false, HomeFace.Hidden), (Race.IsHatRushSessionActive(), Race.Runs.CanBegin, HomePageHatRushUIController.Instance!.Face));

        level.SkipHours(Year);
        level.Advance(2);
        // The 20 hats are those of the race joined first, which comes back once its own time has
        // come.
        Assert.Equal(20, Race.GetScoreValue());
    }

    [Fact]
    public void A_consolation_prize_is_reported_too()
    {
        using var level = new PlayedLevel(Monday);
        StartRace(WinningHats);
        level.SkipHours(48);
        level.WaitFor<HatRushRaceCompletedUIController>();
        // Overwrites the winner's rank with the first one below the prizes. The expected name ends
        // in 11, so the last winning rank is 10.
        Race.SetPlayerRankValue(HatRushRaceCompleteController.LastWinningRank + 1);
        var sent = new SentEvents(level.Game);
        HatRushRaceCompletedUIController.Instance!.OnClickContinueButton();
        level.Advance(1);
        Assert.Equal("hat_rush11", sent.Values("economy", "transaction.name"));
    }

    [Fact]
    public void A_refused_claim_frees_the_home_page_and_comes_back()
    {
        using var level = new PlayedLevel(Monday);
        StartRace(WinningHats);
        level.SkipHours(48);
        level.WaitFor<HatRushRaceCompletedUIController>();

        // Holds another grant open around the click, which makes the claim fail. The race has to
        // stay active, because the result can come back only from there.
        GrantInProgress.Run(new object(), HatRushRaceCompletedUIController.Instance!.OnClickContinueButton);
        level.Advance(2);
        Assert.True(level.IsHomeFree && Race.IsHatRushSessionActive());

        level.WaitFor<HatRushRaceCompletedUIController>();
        level.Tap("CLAIM");
        Assert.Equal(500 + FirstPrizeGold, GetSetPlayerDataValues.GetMoney());
    }

    [Fact]
    public void A_kill_during_the_reward_popup_still_finishes_the_race_once()
    {
        using var level = new PlayedLevel(Monday);
        StartRace(WinningHats);
        level.SkipHours(48);
        level.WaitFor<HatRushRaceCompletedUIController>();
        level.Tap("CLAIM");

        // The first kill hits the open reward popup, the second comes after the race was finished
        // at the start. A second promotion would show as VeryHard.
        for (var start = 0; start < 2; start++)
        {
            level.Kill();
            level.Advance(2);
            Assert.Equal(HatRushLeagueDifficulty.Hard, HatRushTables.Current.Leagues.SavedLeague);
        }
    }

    [Theory]
    [InlineData("HATRUSH_END_TIME")]
    [InlineData("HATRUSH_START_TIME")]
    public void A_race_with_a_damaged_time_is_settled_by_hats_and_closed(string name)
    {
        using var level = new PlayedLevel(Monday);
        Assert.True(Race.StartHatRush(durationSeconds: 2));
        Preferences.SetText($"HatRushEndless_{name}", "soon");

        level.WaitFor<HatRushRaceCompletedUIController>();
        // With no hats the player is last in the list, so leaving out the last entry gives the
        // rivals alone.
        var rivals = Race.GetGamerDatas().SkipLast(1).ToList();
        Assert.Equal((50, "soon"), (Race.GetPlayerRankValue(), Preferences.GetText($"HatRushEndless_{name}_Damaged")));
        // The list must show a race that was really run: not simply sorted by name, and with a
        // leader who has scored more than 100.
        Assert.NotEqual(rivals.Select(static rival => rival.Name).Order().Take(5), rivals.Select(static rival => rival.Name).Take(5));
        Assert.True(rivals[0].Score > 100);

        level.Tap("CONTINUE");
        level.Advance(0.5f);
        Assert.True(level.IsHomeFree && !Race.IsHatRushSessionActive());
    }

    /// <summary>The win count is added to the gold, so that both must come out exactly once.</summary>
    [Fact]
    public void The_prize_is_paid_once() => ClaimHarness.PaysOnce(
        Monday, static _ => EventTypesHatRush.HatRushCompletePanelContinue.Raise(),
        static () => GetSetPlayerDataValues.GetMoney() + GlobalVariables.GameData.HatRushWinCount, amount: 600 + 1, static level =>
        {
            // Prepares a won race whose result is due, before the claim is tried. The expected 601
            // is the 600 gold of the first prize plus one win; the 500 from the save are no part
            // of it.
            StartRace(WinningHats);
            level.SkipHours(48);
            level.Advance(1.1f);
        },
        reportedGold: 600);

    /// <summary>Only the hat rush offers itself.</summary>
    static PlayedLevel Offered(PreparedSave save) => new(save with { OfferedEvents = [LiveOpCalendar.LiveOpKey.HatRush] });
}
