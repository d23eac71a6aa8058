/*
 * Combines a LeaderboardSetup with the authored weekly and simulated board settings. Each public
 * method clones its authored object, overwrites the fields that the setup controls and returns the
 * clone; other settings keep their authored values. The weekly method also rebuilds the reward
 * table and changes the pace of the placement brackets.
 */
using Quenmarsh.Leaderboard;

namespace Quenmarsh.Vellacor.Endless.Leaderboard;

/// <summary>Lays the remote setup over copies of the authored settings, which stay as they are.</summary>
public static class LeaderboardRemoteBalanceApplier
{
    const int RemotePlaces = 3;
    const string GoldRewardId = "vudo";

    public static WeeklyContestSettingsSO ApplyWeeklyContestBalance(WeeklyContestSettingsSO authored, LeaderboardSetup setup)
    {
        var settings = BuiltInSetups.Clone(authored);
        settings.PlayerMultiplier.FailureRankThreshold = setup.leaderboard_weekly_failure_rank_threshold;
        settings.PlayerMultiplier.MultiplierDecreaseStep = setup.leaderboard_weekly_multiplier_decrease_step;
        settings.WeeklyRewards = BuildTopThreeWeeklyRewards(settings.WeeklyRewards, setup);
        // Fills only an empty list, and must come before the loop, which can change brackets but
        // not create them.
        settings.Competition.EnsureDefaultBrackets();
        // A row whose rank lies in no bracket is skipped. Rows apply in list order, so when
        // several ranks share a bracket, such as 4 to 6, the last of them sets its pace.
        foreach (var row in setup.leaderboard_weekly_offline_multipliers)
        {
            if (settings.Competition.FindBracketForRank(row.rank) is { } bracket)
                (bracket.MinMultiplier, bracket.MaxMultiplier) = (row.min_multiplier, row.max_multiplier);
        }

        return settings;
    }

    public static FakeLeaderboardSettingsSO ApplyFakeBackendBalance(FakeLeaderboardSettingsSO authored, LeaderboardSetup setup)
    {
        var settings = BuiltInSetups.Clone(authored);
        settings.GlobalScoreBaseRange = new(setup.leaderboard_global_score_base_min, setup.leaderboard_global_score_base_max);
        settings.CountryScoreBaseRange = new(setup.leaderboard_country_score_base_min, setup.leaderboard_country_score_base_max);
        settings.GlobalDailyIncreaseRange = new(setup.leaderboard_global_daily_growth_min, setup.leaderboard_global_daily_growth_max);
        return settings;
    }

    /// <summary>The setup decides places 1 to 3; authored rows keep only the ranks below them.</summary>
    static List<RankRewardConfig> BuildTopThreeWeeklyRewards(List<RankRewardConfig> authored, LeaderboardSetup setup)
    {
        int[] gold = [setup.leaderboard_weekly_first_place_reward, setup.leaderboard_weekly_second_place_reward, setup.leaderboard_weekly_third_place_reward];
        // The index counts from 0, so place 0 becomes rank 1. A place with an amount of 0 or less
        // gets no row and pays nothing.
        var top = gold.Index().Where(static place => place.Item > 0).Select(static place => new RankRewardConfig
        {
            MinRank = place.Index + 1,
            MaxRank = place.Index + 1,
            Rewards = [new() { RewardType = RewardType.Currency, RewardId = GoldRewardId, Amount = place.Item }],
        });
        // An authored row for ranks 2 to 5 is cut to 4 to 5, and one for 1 to 3 is dropped, so no
        // authored row overlaps the places above.
        var rest = authored.Where(static row => row.MaxRank > RemotePlaces).Select(static row => row with { MinRank = Math.Max(row.MinRank, RemotePlaces + 1) });
        return [.. top.Concat(rest).OrderBy(static row => row.MinRank).ThenBy(static row => row.MaxRank)];
    }
}
