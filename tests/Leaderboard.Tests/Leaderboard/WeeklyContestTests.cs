/*
 * Follows the weekly contest from its calendar to its prize: when a week turns, how the last rank
 * sets the multiplier, how rivals gain points and how a result is claimed. Tests win levels
 * without playing them and move the clock, either with the game open through Pass or closed
 * through StayAway. After a week ends, its result waits and the manager stays on that week until
 * WeeklyRewardClaim.TryClaim closes it. Several tests set the clock back, change the time zone,
 * stop the program or block a write, and check that points and gold neither get lost nor count
 * twice.
 */
using Quenmarsh.Leaderboard;
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.Leaderboard;
using static Game.Tests.Leaderboards.Ranks;

namespace Game.Tests.Leaderboards;

public sealed class WeeklyContestTests
{
    static int Gold => GetSetPlayerDataValues.GetMoney();

    static float Multiplier => Manager.Save.WeeklyCompetition.playerMultiplier;

    /// <summary>
    /// A week is named after the year and day of the year of its Monday: 21 December 2026 is day
    /// 355, the 28th is day 362. Monday 00:30 comes before the start hour and still belongs to 355,
    /// and 3 January 2027 keeps the id from 2026.
    /// </summary>
    [Theory]
    [InlineData("2026-12-23T15:00", "weekly_2026_355")]
    [InlineData("2026-12-28T00:30", "weekly_2026_355")]
    [InlineData("2026-12-28T01:00", "weekly_2026_362")]
    [InlineData("2027-01-03T12:00", "weekly_2026_362")]
    public void Weeks_turn_on_Monday_at_the_start_hour(string time, string id)
    {
        var settings = new WeeklyContestSettingsSO { WeeklyStartHourLocal = 1 };
        var week = ContestWeek.At(PreparedSave.ParseTime(time)!.Value, settings);
        Assert.Equal(id, week.Id);
        // The id alone must lead back to the same week.
        Assert.Equal(week, ContestWeek.FromId(id, settings));
    }

    /// <summary>
    /// Rank 3 lifts 0.7 to 1.3, and rank 5 brings 1.3 back to 1. A first week at rank 8 gives 1 and
    /// counts a failure; the second in a row takes 0.3 off and resets the count. From 0.3 that step
    /// would reach 0, so the result stops at 0.1. Rank 0 gives 1 and no failure.
    /// </summary>
    [Theory]
    [InlineData(0, 1, 0.7f, 1, 0)]
    [InlineData(3, 1, 0.7f, 1.3f, 0)]
    [InlineData(5, 1, 1.3f, 1, 0)]
    [InlineData(8, 0, 1.3f, 1, 1)]
    [InlineData(8, 1, 1, 0.7f, 0)]
    [InlineData(16, 1, 0.3f, 0.1f, 0)]
    public void Last_weeks_rank_sets_the_multiplier(int rank, int failures, float multiplier, float expected, int expectedFailures)
    {
        var next = new PlayerMultiplierConfig().CalculatePlayerMultiplier(rank, new() { consecutiveFailures = failures, playerMultiplier = multiplier });
        Assert.Equal(expected, next.Multiplier, 0.001f);
        Assert.Equal(expectedFailures, next.Failures);
    }

    [Fact]
    public void Four_weeks_with_a_win_an_absence_a_clock_set_back_and_a_journey()
    {
        using var level = new PlayedLevel(Player(45, "Monday 12:00"));
        WinLevels(139);

        // Monday 00:30 still belongs to the first week.
        level.Pass(6.52);
        WinLevels(1);
        // 6.52 and 0.48 days make seven, so it is Monday noon and the first week is over. The
        // result keeps its 140 points, and the next two wins don't touch it.
        level.Pass(0.48);
        WinLevels(2);
        Assert.Equal((140, "weekly_2026_341"), (Manager.CurrentWeeklyPoints, Manager.CurrentWeeklyId));
        Assert.Equal(1, Claim());
        // The two levels won before the claim belong to the second week.
        Assert.Equal((1100, 1.3f, 2), (Gold, Multiplier, Manager.CurrentWeeklyPoints));

        // The second week ends, and the third passes, while the game is closed.
        WinLevels(4);
        level.StayAway(5);
        // Six levels are worth 7 points, which fits the multiplier of 1.3: 6 × 1.3 = 7.8, cut to a
        // whole number. Cutting per level would give 6.
        Assert.Equal(7, Manager.CurrentWeeklyPoints);
        level.StayAway(9);
        // Two turns were missed, but the manager stays on the second week until its result is
        // claimed.
        Assert.Equal("weekly_2026_348", Manager.CurrentWeeklyId);
        Assert.InRange(Claim(), 9, 16);
        // No prize was due, so the gold is unchanged. The multiplier falls from 1.3 to 1, and this
        // is the first failure.
        Assert.Equal((1100, 1, 1), (Gold, Multiplier, Manager.Save.WeeklyCompetition.consecutiveFailures));

        // A time zone doesn't end the fourth week.
        WinLevels(3);
        level.Host.Zone = TimeZoneInfo.CreateCustomTimeZone("West", TimeSpan.FromHours(-12), "West", "West");
        // No time passes here; the restart alone meets the new zone.
        level.StayAway(0);
        WinLevels(1);
        Assert.Equal((4, "weekly_2026_362", false), (Manager.CurrentWeeklyPoints, Manager.CurrentWeeklyId, Manager.HasPendingWeeklyReward));

        // A clock that is back in the week before brings that one meanwhile.
        level.StayAway(-3);
        WinLevels(1);
        Assert.Equal((1, "weekly_2026_355"), (Manager.CurrentWeeklyPoints, Manager.CurrentWeeklyId));
        level.StayAway(4);
        // Closes the week that ran meanwhile, after which the fourth week returns with its four
        // points.
        Claim();
        Assert.Equal((4, "weekly_2026_362"), (Manager.CurrentWeeklyPoints, Manager.CurrentWeeklyId));

        // A week that ended only because the clock was ahead goes on.
        level.Pass(10);
        Assert.True(Manager.HasPendingWeeklyReward);
        // Back within the fourth week, the waiting result is withdrawn and the points count on.
        level.Pass(-7);
        Assert.Equal((4, "weekly_2026_362", false), (Manager.CurrentWeeklyPoints, Manager.CurrentWeeklyId, Manager.HasPendingWeeklyReward));

        // Claims the waiting result and returns its rank. The second attempt with the same result
        // has to be refused, which guards against a double payment at each claim of the journey.
        static int Claim()
        {
            var result = Manager.CheckWeeklyReward()!;
            Assert.Equal(16, result.Board.Entries.Count);
            Assert.True(WeeklyRewardClaim.Instance!.TryClaim(result));
            Assert.False(WeeklyRewardClaim.Instance.TryClaim(result));
            return result.Rank;
        }
    }

    [Fact]
    public void A_prize_taken_while_the_clock_was_ahead_is_paid_once_and_the_next_week_lasts_seven_days()
    {
        using var level = new PlayedLevel(Player(45, "Monday 12:00"));
        WinLevels(140);
        level.Pass(16);
        Assert.True(WeeklyRewardClaim.Instance!.TryClaim(Manager.CheckWeeklyReward()!));
        level.Pass(-15);
        // Sixteen days ahead and fifteen back leave the clock one day into the first week, whose
        // prize is already paid. The contest rests, and these wins earn no points.
        WinLevels(3);
        Assert.Equal((1100, 0, false), (Gold, Manager.CurrentWeeklyPoints, Manager.IsWeeklyContestActive));

        level.Pass(6);
        // Seven days after the start the second week begins on its normal date, with only these
        // two levels.
        WinLevels(2);
        Assert.Equal((2, "weekly_2026_348", true), (Manager.CurrentWeeklyPoints, Manager.CurrentWeeklyId, Manager.IsWeeklyContestActive));
    }

    [Fact]
    public void A_won_level_counts_once_wherever_the_program_is_killed() =>
        WinHarness.CountsOnce(Player(45, "Monday 12:00"), static () => { }, static () => (int)Manager.CurrentWeeklyPoints);

    [Fact]
    public void Levels_won_while_a_result_waits_count_from_the_last_turn_of_the_week()
    {
        using var level = new PlayedLevel(Player(45, "Monday 12:00"));
        WinLevels(1);
        level.StayAway(7);
        // These five levels fall in a week that ends while the first result still waits, so they
        // are gone after the claim. Only the three won after the last turn remain.
        WinLevels(5);
        level.StayAway(7);
        WinLevels(3);
        Assert.True(WeeklyRewardClaim.Instance!.TryClaim(Manager.CheckWeeklyReward()!));
        Assert.Equal((3, "weekly_2026_355"), (Manager.CurrentWeeklyPoints, Manager.CurrentWeeklyId));
    }

    /// <summary>The main save is written, but the leaderboards' own file isn't.</summary>
    [Fact]
    public void A_prize_whose_week_cannot_be_closed_on_the_disk_is_paid_once()
    {
        using var level = new PlayedLevel(Player(45, "Monday 12:00"));
        WinLevels(139);
        level.StayAway(7);
        // A directory under the name of the temporary file makes the write of the leaderboard save
        // fail.
        var blocker = Directory.CreateDirectory(Path.Combine(level.Host.Folder, "leaderboardsaveso.qmar.tmp"));
        var result = Manager.CheckWeeklyReward()!;
        // The claim returns false because the week could not be closed, yet the gold is already in
        // the main save. Paying again on a later attempt is what must not happen.
        Assert.False(WeeklyRewardClaim.Instance!.TryClaim(result));
        Assert.Equal((1100, false), (Gold, SaveLoadController.Instance!.RequiresApplicationRestart));

        level.Kill();
        // If the new session offers no result, the old one is used, so the refusal is tested in
        // both cases.
        Assert.False(WeeklyRewardClaim.Instance!.TryClaim(Manager.CheckWeeklyReward() ?? result));
        blocker.Delete();
        // With the way clear, these seconds let the game close the week on the disk before it is
        // killed again.
        level.Advance(3);
        level.Kill();
        Assert.Equal((1100, false), (Gold, Manager.HasPendingWeeklyReward));
        // The blocked writes are expected to log errors, which would otherwise count against the
        // test.
        level.IgnoreErrors();
    }

    [Fact]
    public void The_rivals_of_past_weeks_are_forgotten()
    {
        using var level = new PlayedLevel(Player(45, "Monday 12:00"));
        // Half a day of play makes the rivals store their pace, which gives the count to compare
        // with.
        level.Pass(0.5);
        var stored = Preferences.Keys.Count(IsOfRival);
        Assert.True(stored > 0);
        for (var week = 0; week < 3; week++)
        {
            level.Pass(7);
            if (Manager.CheckWeeklyReward() is { } result)
                WeeklyRewardClaim.Instance!.TryClaim(result);

            level.Pass(0.5);
        }

        // At least one key shows that the current rivals store theirs. No more than in the first
        // week shows that those of past weeks were removed.
        Assert.InRange(Preferences.Keys.Count(IsOfRival), 1, stored);

        static bool IsOfRival(KeyValuePair<string, PreferenceKind> preference) =>
            preference.Key.StartsWith("LeaderboardWeeklyBotPaceLimiter", StringComparison.Ordinal);
    }

    [Fact]
    public void A_week_started_on_a_wrong_date_is_dropped_when_the_clock_is_corrected()
    {
        using var level = new PlayedLevel(Player(45, "2030-03-06T12:00"));
        // The save starts in 2030, and the corrected clock is years earlier. The old week must not
        // hold the contest back until its own date comes again.
        level.Host.Utc = new DateTime(2026, 12, 9, 12, 0, 0, DateTimeKind.Utc);
        level.Restart();
        Assert.Equal(("weekly_2026_341", true), (Manager.CurrentWeeklyId, Manager.IsWeeklyContestActive));
    }

    [Fact]
    public void A_week_that_ended_some_hours_early_without_a_prize_goes_on()
    {
        using var level = new PlayedLevel(Player(45, "Sunday 20:00"));
        WinLevels(3);
        // 0.4 days are 9.6 hours, so Sunday 20:00 becomes Monday 05:36, past the turn. Three
        // levels win no prize, and the claim closes the week.
        level.StayAway(0.4);
        Assert.True(WeeklyRewardClaim.Instance!.TryClaim(Manager.CheckWeeklyReward()!));
        level.StayAway(-0.4);
        WinLevels(1);
        // Since nothing was paid, the reopened week keeps its three points and adds one. A week
        // whose prize was paid stays closed instead.
        Assert.Equal((4, "weekly_2026_341", true), (Manager.CurrentWeeklyPoints, Manager.CurrentWeeklyId, Manager.IsWeeklyContestActive));
    }

    [Fact]
    public void A_flight_west_right_after_the_turn_costs_the_new_week_nothing()
    {
        using var level = new PlayedLevel(Player(45, "Sunday 20:00"));
        level.StayAway(0.4);
        Assert.True(WeeklyRewardClaim.Instance!.TryClaim(Manager.CheckWeeklyReward()!));
        WinLevels(2);
        // The new zone puts the local time back on Sunday, before the turn. The week that has
        // begun must go on, with both earlier points.
        level.Host.Zone = TimeZoneInfo.FindSystemTimeZoneById("America/Los_Angeles");
        level.StayAway(0.01);
        WinLevels(1);
        Assert.Equal((3, "weekly_2026_348"), (Manager.CurrentWeeklyPoints, Manager.CurrentWeeklyId));
    }

    [Fact]
    public void One_session_with_the_clock_far_behind_costs_no_points()
    {
        using var level = new PlayedLevel(Player(45, "Monday 12:00"));
        WinLevels(5);
        var (week, rivals) = (Manager.CurrentWeeklyId, Manager.Save.WeeklyCompetition.bots.Count);
        // 400 days back and then 401 forward leave the clock one day after the start. The two
        // levels won in between join the five from before, and the same week and number of rivals
        // return.
        level.StayAway(-400);
        WinLevels(2);
        Assert.NotEqual(week, Manager.CurrentWeeklyId);

        level.StayAway(401);
        Assert.Equal((week, 7, rivals), (Manager.CurrentWeeklyId, Manager.CurrentWeeklyPoints, Manager.Save.WeeklyCompetition.bots.Count));
    }

    [Fact]
    public void Points_count_from_the_level_after_the_unlock_and_earlier_weeks_end_silently()
    {
        using var level = new PlayedLevel(Player(20, "Friday 12:00"));
        var sent = new SentEvents(level.Game);
        // Raises the level without reporting a win, so the contest has to notice the change by
        // itself.
        GlobalVariables.GameData.Player.CheckPointRealStage = 22;
        level.Pass(4);
        Assert.Equal("0 0", sent.Values("Weekly_Points_Added", "pointsAdded", "totalWeekly"));
        // A week that ended before the unlock leaves no result to claim and counts as no failure.
        Assert.Equal(("weekly_2026_348", false, 0), (Manager.CurrentWeeklyId, Manager.HasPendingWeeklyReward, Manager.Save.WeeklyCompetition.consecutiveFailures));

        // WinLevels raises the level before it reports it, so these three wins reach 25 and earn
        // nothing. The next one reaches 26 and is the first to score.
        WinLevels(3);
        Assert.Equal(0, Manager.CurrentWeeklyPoints);
        WinLevels(1);
        Assert.Equal((1, 26), (Manager.CurrentWeeklyPoints, Manager.GetSavedScore(LeaderboardType.Global)));
    }

    /// <summary>
    /// Three days in one absence and 24 steps of an eighth of a day must give the same scores. In
    /// the open game no rival may fall back or jump by more than 3 points in a step.
    /// </summary>
    [Fact]
    public void Rivals_keep_the_same_pace_whether_the_game_is_open_or_closed()
    {
        var closed = ScoresAfter(static level => level.StayAway(3));
        var open = ScoresAfter(static level =>
        {
            for (var step = 0; step < 24; step++)
            {
                var before = RivalScores;
                level.Pass(0.125);
                Assert.All(RivalScores.Zip(before), static score => Assert.InRange(score.First - score.Second, 0, 3));
            }
        });
        Assert.Equal(closed, open);
        Assert.InRange(open[0], 45, 57);
        Assert.InRange(open[7], 5, 6);

        static long[] ScoresAfter(Action<PlayedLevel> wait)
        {
            // Ten minutes after the Monday turn, so the rivals have hardly begun.
            using var level = new PlayedLevel(Player(45, "Monday 01:10"));
            Assert.All(RivalScores, static score => Assert.InRange(score, 0, 2));
            wait(level);
            return RivalScores;
        }
    }

    [Fact]
    public void Rivals_play_on_until_the_weeks_end_while_the_game_is_closed_and_no_further()
    {
        using var level = new PlayedLevel(Player(45, "Monday 01:05"));
        WinLevels(1);
        level.StayAway(20);

        var result = Manager.CheckWeeklyReward()!;
        Assert.InRange(result.Rank, 10, 16);
        Assert.Null(result.Config);
        // Shows that the leader stopped at the week's end. The 45 to 57 points of three days, as
        // checked above, make about 105 to 133 in seven; twenty days would give far more.
        Assert.InRange(result.Board.Entries[0].Score, 104, 133);
        Assert.Equal((13, 6), (RivalScores[7], RivalScores[8]));
        Assert.Equal("You", Manager.Save.CachedWeeklyBoard.Single(static row => row.isLocalPlayer).displayName);

        // While the result waits, a level counts on the other two boards only.
        var sent = new SentEvents(level.Game);
        WinLevels(1);
        // The two wins took the player from level 45 to 47, which the world and country boards
        // receive. The weekly score stays at the one point from before the end.
        Assert.Equal((1, "47", "US 47"), (
            Manager.CurrentWeeklyPoints, sent.Values("Global_Score_Submitted", "score"), sent.Values("Country_Score_Submitted", "country", "score")));
    }

    [Fact]
    public void The_served_setup_sets_prizes_and_pace()
    {
        var setup = new LeaderboardSetup(700, 0, 40) { isLeaderBoardActive = true, leaderboard_weekly_offline_multipliers = [new(1, 4, 4)] };
        using var level = new PlayedLevel(Player(45, "Wednesday 01:00").Serve("LeaderboardSetup", setup));
        // The three numbers are the gold for the first three ranks. A prize of 0 gives no reward
        // at all, just like a rank below the third.
        Assert.Equal([700, null, 40, null], Enumerable.Range(1, 4).Select(static rank => Manager.GetRewardConfigForRank(rank)?.GoldAmount()));
        Assert.Equal(80, RivalScores[0]);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_prize_is_paid_once_whichever_write_is_interrupted(bool inPopup) => ClaimHarness.PaysOnce(
        Player(45, "Monday 12:00"),
        _ =>
        {
            // A run after the prize was settled finds no result and has nothing to do.
            if (Manager.CheckWeeklyReward() is not { } result)
                return;

            if (inPopup)
            {
                WeeklyResultUI.Open();
                WeeklyResultUI.Instance!.OnWidgetClicked();
                RewardPopup.Instance!.OnClaimClicked();
            }
            else
            {
                WeeklyRewardClaim.Instance!.TryClaim(result);
            }
        },
        GetSetPlayerDataValues.GetMoney, 1000,
        static level =>
        {
            // Prepares a first place whose 1000 gold is waiting to be claimed.
            WinLevels(140);
            level.Pass(7);
        },
        reportedGold: 1000);

    [Fact]
    public void The_reward_popup_can_be_left_and_opened_again()
    {
        using var level = new PlayedLevel(Player(45, "Monday 12:00"));
        WinLevels(140);
        level.Pass(7);
        WeeklyResultUI.Open();
        // The first round leaves the popup with the back button, so the result page stays and the
        // gold is unchanged. The second claims, and both panels close.
        foreach (var isClaimed in new[] { false, true })
        {
            Tap("CLAIM", WeeklyResultUI.Instance!);
            Assert.Contains(RewardPopup.Instance!.Object.AllInChildren<Label>(), static label => label.Text == "Rank #1");
            if (isClaimed)
                Tap("CLAIM", RewardPopup.Instance);
            else
                level.PressBack();

            level.Advance(1);
            Assert.Equal((isClaimed ? 1100 : 100, !isClaimed, false), (Gold, WeeklyResultUI.Instance!.Object.IsActive, RewardPopup.Instance.Object.IsActive));
        }

        void Tap(string text, QueuedPanel page)
        {
            level.Advance(1);
            // Looks for the button within the given panel, because the result page and the popup
            // both have one that reads CLAIM.
            level.Tap(page.Object.AllInChildren<CandyButton>().First(button => button.Label.Text == text));
        }
    }

    [Fact]
    public void A_prize_is_paid_once_when_the_leaderboard_file_cannot_be_written()
    {
        using var level = new PlayedLevel(Player(45, "Monday 12:00"));
        WinLevels(140);
        level.Pass(7);
        var blocker = Directory.CreateDirectory(Path.Combine(level.Host.Folder, "leaderboardsaveso.qmar.tmp"));
        Assert.False(WeeklyRewardClaim.Instance!.TryClaim(Manager.CheckWeeklyReward()!));
        // Unlike the test above, the way is clear before the program is killed, so the next start
        // can close the paid week without another claim.
        blocker.Delete();

        level.Kill();
        Assert.Equal((1100, false), (Gold, Manager.HasPendingWeeklyReward));
        level.IgnoreErrors();
    }
}
