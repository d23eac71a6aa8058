/*
 * Plays through the moments when the weekly contest calls for attention: its announcement at
 * unlock, the popup for a new top rank, the badge on the footer tab and the result of a finished
 * week. Tests start from a PreparedSave, win levels through the real game flow, then advance time
 * until a page or popup appears. The popup's state lives in the player's data as a list of pending
 * ranks and a mask of shown ones, which the tests also read or write directly. SentEvents records
 * the analytics, so that a report sent twice shows up.
 */
using LiveOpCalendar;
using Quenmarsh.Leaderboard;
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.Leaderboard;
using static Quenmarsh.Vellacor.Endless.GetSetPlayerDataValues;

namespace Game.Tests;

public sealed class MilestoneTests
{
    const string Monday = "Monday 12:00";

    static LeaderboardManager Manager => LeaderboardManager.Instance!;
    static MainPageFooterItem Tab => MainPageFooterUIController.Instance!.ItemOf(MainPageStates.Leaderboard);
    /// <summary>
    /// Goes by the badge's text, so it says which sign is set and not whether the footer is in
    /// view.
    /// </summary>
    static bool HasBadge => Tab.Badge.Text == "!";
    static bool IsPopupVisible => LeaderboardWeeklyRankPopupController.IsAnyVisible;
    /// <summary>
    /// A tutorial that was not created yet gives null, which the pattern counts as not visible.
    /// </summary>
    static bool IsTutorialVisible => TheCreated<LeaderboardWeeklyUnlockTutorialController>() is { Object.IsActive: true };

    [Fact]
    public void The_contest_is_announced_once_at_its_level_and_the_next_level_is_the_first_to_score()
    {
        using var level = new PlayedLevel(new PreparedSave(24, Monday) { InLevel = true });
        // Without this key the announcement counts as not yet seen.
        Preferences.Delete(LeaderboardWeeklyUnlockTutorialController.TutorialShownKey);
        var sent = new SentEvents(level.Game);
        WinLevel(level);
        Assert.True(level.Game.AdvanceUntil(static () => IsTutorialVisible));
        Assert.False(MainPageEventPipelineManager.Instance!.CanSkip);

        level.Tap("LET’S GO");
        level.Advance(1);
        Assert.Equal(MainPageStates.Leaderboard, MainPageController.Instance!.MainPageState);
        // Winning level 24 unlocks the contest but earns nothing in it, so there are no points and
        // no report yet.
        Assert.Equal(0, Manager.CurrentWeeklyPoints);
        Assert.Empty(sent.Named("Leaderboard_ES"));

        MainPageFooterUIController.Instance!.OnClickHomeButton();
        Assert.True(level.AdvanceUntil(static () => GameStateManager.Instance!.CheckGameState(GameStates.PLAYING)));
        level.Advance(2);
        WinLevel(level);
        level.Advance(4);
        Assert.False(IsTutorialVisible);
        // The values follow the order of the requested names: a step in contest 1 with score 1 at
        // difficulty 10, and no result rank because the week still runs.
        Assert.Equal("Step 1 1 10 -", sent.Values("Leaderboard_ES", "Type", "WeeklyContestID", "WeeklyCurrentScore", "Difficulty", "WeeklyResultRank"));
        // The world score follows the level reached, 24 plus two wins, while the contest counted
        // only the second win.
        Assert.Equal(26, Manager.LastGlobalSnapshot!.LocalEntry!.Score);
    }

    [Fact]
    public void The_contest_is_announced_soon_also_if_other_events_have_news()
    {
        using var level = new PlayedLevel(new PreparedSave(30, "Thursday 12:00") { InLevel = true, OfferedEvents = [LiveOpKey.LavaQuest] });
        Preferences.Delete(LeaderboardWeeklyUnlockTutorialController.TutorialShownKey);
        // MostVisits is the limit under test: another event may take some visits home, but the
        // announcement has to come within that many. The loop stops at the first visit that shows
        // it.
        for (var visit = 1; visit <= EventIntroductions.MostVisits && !IsTutorialVisible; visit++)
        {
            level.Win();
            // A visit ends either with the announcement or with the next level starting, so
            // waiting for just one of them could time out.
            Assert.True(level.AdvanceUntil(static () => IsTutorialVisible || GameStateManager.Instance!.CheckGameState(GameStates.PLAYING)));
            level.Advance(2);
        }

        Assert.True(IsTutorialVisible);
    }

    [Fact]
    public void The_best_rank_reached_in_a_level_is_celebrated_once_at_home_and_lights_the_tab()
    {
        using var level = new PlayedLevel(new PreparedSave(30, Monday) { InLevel = true });
        // Enough points to pass the rivals in one step, which queues ranks 1, 2 and 3 together.
        // The popup must wait, since the player is still in a level.
        Manager.AddPointsToAllLeaderboards(500);
        level.Advance(3);
        Assert.Equal("1,2,3", GetLeaderboardWeeklyRankPopupPendingRanks());
        Assert.False(IsPopupVisible);

        WinLevel(level);
        Assert.True(level.Game.AdvanceUntil(static () => IsPopupVisible));
        Assert.Equal(1, The<LeaderboardWeeklyRankPopupController>()!.LastShownRank);
        // Showing the best rank settles the lesser ones too: the queue is empty and the mask has a
        // bit for each of the three ranks, 1 + 2 + 4 = 7.
        Assert.Equal(("", 7), (GetLeaderboardWeeklyRankPopupPendingRanks(), GetLeaderboardWeeklyRankPopupShownRanksMask()));
        level.Advance(3.6f);
        // A refresh computes the rank again and must not bring back a popup that was shown.
        Manager.RefreshWeeklyBoard();
        level.Advance(1);
        Assert.False(IsPopupVisible);
        Assert.True(HasBadge);

        level.Tap(Tab);
        level.Advance(1);
        MainPageFooterUIController.Instance!.OnClickHomeButton();
        level.Advance(1.5f);
        // The visit to the tab has put the badge out.
        Assert.False(HasBadge);
    }

    [Fact]
    public void A_player_who_taps_play_at_once_sees_the_new_rank_before_the_level()
    {
        using var level = new PlayedLevel(new PreparedSave(30, Monday) { InLevel = true });
        Manager.AddPointsToAllLeaderboards(500);
        WinLevel(level);
        // A short wait, so the tap on Play comes before the popup has had its turn. The popup must
        // still appear at home, and the level starts after it without a second tap.
        level.Advance(0.2f);
        level.Tap(MainPageUIController.Instance!.PlayButton);
        level.Advance(1);
        Assert.Equal((true, true), (IsPopupVisible, GameStateManager.IsAtHome));
        Assert.True(level.Game.AdvanceUntil(static () => !GameStateManager.IsAtHome, atMost: 3));
        Assert.Equal(7, GetLeaderboardWeeklyRankPopupShownRanksMask());
    }

    [Fact]
    public void Pending_ranks_ignore_damaged_pieces_and_what_was_shown_and_end_with_the_week()
    {
        using var player = new PlayingPlayer();
        // Only one 3 remains: x is no number, the second 3 is a repeat and 5 is no rank that is
        // celebrated.
        SetLeaderboardWeeklyRankPopupPendingRanks("3,x,3,5");
        Assert.Equal([3], WeeklyRankMilestones.Pending);

        // Marking 3 as shown takes it out of the queue. Rank 4 is ignored like 5 above, so only 2
        // is left waiting.
        WeeklyRankMilestones.MarkShown(3);
        WeeklyRankMilestones.Enqueue(4);
        WeeklyRankMilestones.Enqueue(2);
        Assert.Equal([2], WeeklyRankMilestones.Pending);

        // A new week id returns true and clears both the queue and the shown ranks, so the same
        // ranks can be celebrated again.
        Assert.True(WeeklyRankMilestones.TrackWeek("next"));
        Assert.False(WeeklyRankMilestones.HasPending || WeeklyRankMilestones.IsShown(3));
    }

    [Fact]
    public void A_finished_week_lights_the_tab_is_reported_once_and_moves_the_difficulty()
    {
        using var level = new PlayedLevel(new PreparedSave(30, Monday));
        var sent = new SentEvents(level.Game);
        LeaderboardWeeklySimulator.SimulateEndCurrentWeek();
        level.Advance(1.5f);
        Assert.True(HasBadge);
        level.Tap(Tab);
        level.Advance(2);
        // Opening the tab has already reported this week, so a second attempt sends nothing and
        // returns false.
        Assert.False(LeaderboardAnalytics.TrySendWeeklyCompletedEventWithResolvedRank(1, "Test"));

        // The first result has to be claimed before points can go to the second contest.
        Manager.ClaimWeeklyReward(Manager.CurrentWeeklyId);
        Manager.Save.WeeklyCompetition.playerMultiplier = 2;
        Manager.AddPointsToAllLeaderboards(5000);
        LeaderboardWeeklySimulator.SimulateEndCurrentWeek();

        // One report for each contest: the first ends at rank 10 with difficulty 10, the second at
        // rank 1 with difficulty 11.
        Assert.Equal("Complete 1 10 10 | Complete 2 1 11", sent.Values("Leaderboard_ES", "Type", "WeeklyContestID", "WeeklyResultRank", "Difficulty"));
    }

    /// <summary>
    /// Runs with a winning score and with none, since a result without a prize must open the tab as
    /// well.
    /// </summary>
    [Theory]
    [InlineData(500)]
    [InlineData(0)]
    public void A_weekly_result_opens_the_tab_once_also_for_a_player_who_taps_play_at_once(int points)
    {
        using var level = new PlayedLevel(new PreparedSave(30, Monday) { OfferedEvents = [LiveOpKey.WeeklyContest] });
        level.Tap(Tab);
        level.Advance(1);
        MainPageFooterUIController.Instance!.OnClickHomeButton();
        Manager.AddPointsToAllLeaderboards(points);
        Assert.True(level.AdvanceUntil(static () => GameStateManager.Instance!.CheckGameState(GameStates.PLAYING)));
        level.Advance(2);
        // The week ends in the middle of a level, so the result is first met on the way home.
        level.SkipHours(7 * 24);
        WinLevel(level);
        level.Advance(0.2f);
        level.Tap(MainPageUIController.Instance!.PlayButton);
        Assert.True(level.Game.AdvanceUntil(static () => TheCreated<WeeklyRewardUIHandler>() is { Object.IsActive: true }, atMost: 3));

        MainPageFooterUIController.Instance!.OnClickHomeButton();
        Assert.True(level.Game.AdvanceUntil(() => level.IsHomeFree, atMost: 6));
        level.Advance(2);
        // The tab doesn't open by itself again in this session, but the badge stays because the
        // result is still unclaimed.
        Assert.Equal((true, true), (level.IsHomeFree, HasBadge));

        // An unclaimed result is brought up again by the next start.
        level.Restart();
        Assert.True(level.Game.AdvanceUntil(static () => TheCreated<WeeklyRewardUIHandler>() is { Object.IsActive: true }, atMost: 5));
    }

    /// <summary>Otherwise no level would count for the week that runs.</summary>
    [Fact]
    public void A_week_without_a_prize_gives_way_to_other_events_for_a_day_only()
    {
        using var level = new PlayedLevel(new PreparedSave(30, Monday) { InLevel = true, OfferedEvents = [LiveOpKey.WeeklyContest, LiveOpKey.LavaQuest] });
        // Eight days from Monday noon lead to Tuesday noon, more than a day after the Monday turn,
        // so the result no longer has to wait behind the other event.
        level.SkipHours(8 * 24);
        WinLevel(level);
        level.Advance(0.2f);
        level.Tap(MainPageUIController.Instance!.PlayButton);
        Assert.True(level.Game.AdvanceUntil(static () => TheCreated<WeeklyRewardUIHandler>() is { Object.IsActive: true }, atMost: 3));
    }

    [Fact]
    public void A_forced_country_puts_the_player_on_that_board()
    {
        using var level = new PlayedLevel(new PreparedSave(30, Monday));

        LeaderboardDebugUI.OnCountryClicked("JP");

        Assert.EndsWith("JP", Manager.LastCountrySnapshot!.BoardId, StringComparison.Ordinal);
        Assert.Equal("JP", Manager.LastCountrySnapshot.LocalEntry!.CountryCode);
    }

    /// <summary>
    /// Wins through the real game flow and returns once the main menu is reached, so callers
    /// continue at home. WinLevels in Ranks only raises the level count and plays nothing.
    /// </summary>
    static void WinLevel(PlayedLevel level)
    {
        level.Win();
        Assert.True(level.AdvanceUntil(static () => GameStateManager.Instance!.CheckGameState(GameStates.MAIN_MENU)));
    }
}
