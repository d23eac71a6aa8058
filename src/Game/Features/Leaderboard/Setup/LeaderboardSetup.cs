/*
 * Holds the tunable numbers of the leaderboards, with field initialisers as defaults, and brings
 * them into valid ranges. Normalize does the checking: it replaces the legacy prizes, clamps
 * negative numbers, repairs the list of rival paces and orders each minimum and maximum. The
 * constructor with prizes and Clone both run it, whereas the parameterless constructor and direct
 * field writes do not, so call it after changing fields by hand.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The weekly contest's rewards and the pace of the simulated rivals.</summary>
public sealed class LeaderboardSetup
{
    public const int DefaultWeeklyFirstPlaceReward = 1000;
    public const int DefaultWeeklySecondPlaceReward = 500;
    public const int DefaultWeeklyThirdPlaceReward = 250;
    public const int LegacyWeeklyFirstPlaceReward = 200;
    public const int LegacyWeeklySecondPlaceReward = 100;
    public const int LegacyWeeklyThirdPlaceReward = 50;
    /// <summary>
    /// The upper bound that each pace row's Normalize applies to both of its multipliers.
    /// </summary>
    public const float MaximumWeeklyOfflineMultiplier = 5;

    public bool isLeaderBoardActive;
    public int leaderboard_weekly_first_place_reward = DefaultWeeklyFirstPlaceReward;
    public int leaderboard_weekly_second_place_reward = DefaultWeeklySecondPlaceReward;
    public int leaderboard_weekly_third_place_reward = DefaultWeeklyThirdPlaceReward;
    public List<LeaderboardWeeklyOfflineMultiplierSetup> leaderboard_weekly_offline_multipliers = CreateDefaultWeeklyOfflineMultipliers();
    public int leaderboard_weekly_failure_rank_threshold = 5;
    public float leaderboard_weekly_multiplier_decrease_step = 0.3f;
    public float leaderboard_global_score_base_min = 5000;
    public float leaderboard_global_score_base_max = 25000;
    public float leaderboard_country_score_base_min = 2500;
    public float leaderboard_country_score_base_max = 15000;
    public float leaderboard_global_daily_growth_min = 50;
    public float leaderboard_global_daily_growth_max = 150;

    public LeaderboardSetup() { }

    /// <summary>
    /// Passing the legacy prizes 200, 100 and 50 yields 1000, 500 and 250, because Normalize treats
    /// that triple as outdated. The other fields keep their initial values, so the setup stays
    /// inactive.
    /// </summary>
    public LeaderboardSetup(int firstPlaceReward, int secondPlaceReward, int thirdPlaceReward)
    {
        PlaceRewards = (firstPlaceReward, secondPlaceReward, thirdPlaceReward);
        Normalize();
    }

    (int First, int Second, int Third) PlaceRewards
    {
        get => (leaderboard_weekly_first_place_reward, leaderboard_weekly_second_place_reward, leaderboard_weekly_third_place_reward);
        set => (leaderboard_weekly_first_place_reward, leaderboard_weekly_second_place_reward, leaderboard_weekly_third_place_reward) = value;
    }

    /// <summary>
    /// Builds a new list with new rows on each call, so changing one setup's rows leaves other
    /// setups alone. The position gives the rank: the first pair is for rank 1, the ninth for rank
    /// 9.
    /// </summary>
    public static List<LeaderboardWeeklyOfflineMultiplierSetup> CreateDefaultWeeklyOfflineMultipliers() =>
        ByRank((2.2f, 2.6f), (1.9f, 2.1f), (1.5f, 1.8f), (1.2f, 1.4f), (0.9f, 1.2f), (0.7f, 0.9f), (0.5f, 0.7f), (0.3f, 0.5f), (0.1f, 0.2f));

    /// <summary>The built-in setup: active, with slower rivals than the constructor's.</summary>
    public static LeaderboardSetup CreateLiveopsOptimizationSetup() => new()
    {
        isLeaderBoardActive = true,
        leaderboard_weekly_offline_multipliers =
            ByRank((1.5f, 1.9f), (1.3f, 1.4f), (1.1f, 1.2f), (0.9f, 1), (0.7f, 0.8f), (0.5f, 0.6f), (0.3f, 0.4f), (0.2f, 0.2f), (0.1f, 0.1f)),
        leaderboard_weekly_failure_rank_threshold = 7,
        leaderboard_weekly_multiplier_decrease_step = 0.15f,
        leaderboard_country_score_base_min = 1000,
        leaderboard_global_daily_growth_min = 18,
        leaderboard_global_daily_growth_max = 25,
    };

    /// <summary>
    /// All three prizes must match; 200, 100 and 60 counts as a deliberate choice and is kept.
    /// </summary>
    public bool HasLegacyDefaultRewards() => PlaceRewards == (LegacyWeeklyFirstPlaceReward, LegacyWeeklySecondPlaceReward, LegacyWeeklyThirdPlaceReward);

    public void ApplyDefaultWeeklyRewards() =>
        PlaceRewards = (DefaultWeeklyFirstPlaceReward, DefaultWeeklySecondPlaceReward, DefaultWeeklyThirdPlaceReward);

    /// <summary>A normalised deep copy.</summary>
    public LeaderboardSetup Clone()
    {
        // The copy is made first, so normalising it leaves this setup's own values unchanged.
        var copy = BuiltInSetups.Clone(this);
        copy.Normalize();
        return copy;
    }

    public void Normalize()
    {
        if (HasLegacyDefaultRewards())
            ApplyDefaultWeeklyRewards();
        // A negative prize becomes 0, which LeaderboardRemoteBalanceApplier takes as no reward for
        // that place.
        PlaceRewards = (Math.Max(0, PlaceRewards.First), Math.Max(0, PlaceRewards.Second), Math.Max(0, PlaceRewards.Third));

        // Only a missing list gets the defaults. An empty one stays empty, and then the brackets
        // keep their authored pace.
        leaderboard_weekly_offline_multipliers ??= CreateDefaultWeeklyOfflineMultipliers();
        // Null rows must go before the next step, which calls a method on each row.
        leaderboard_weekly_offline_multipliers.RemoveAll(static row => row is null);
        leaderboard_weekly_offline_multipliers.ForEach(static row => row.Normalize());

        // At least 1, so that a rank of 1 can never count as a failure.
        leaderboard_weekly_failure_rank_threshold = Math.Max(1, leaderboard_weekly_failure_rank_threshold);
        leaderboard_weekly_multiplier_decrease_step = Math.Max(0, leaderboard_weekly_multiplier_decrease_step);
        NormalizeRange(ref leaderboard_global_score_base_min, ref leaderboard_global_score_base_max);
        NormalizeRange(ref leaderboard_country_score_base_min, ref leaderboard_country_score_base_max);
        NormalizeRange(ref leaderboard_global_daily_growth_min, ref leaderboard_global_daily_growth_max);
    }

    /// <summary>
    /// Raises a maximum below its minimum instead of swapping the two: 300 and 150 become 300 and
    /// 300, while -5 and -10 become 0 and 0.
    /// </summary>
    static void NormalizeRange(ref float min, ref float max)
    {
        min = Math.Max(0, min);
        max = Math.Max(min, max);
    }

    /// <summary>
    /// Ranks come from the zero-based position plus 1, so the order of the arguments matters and no
    /// rank can be left out in between.
    /// </summary>
    static List<LeaderboardWeeklyOfflineMultiplierSetup> ByRank(params (float Min, float Max)[] ranges) =>
        [.. ranges.Select(static (range, index) => new LeaderboardWeeklyOfflineMultiplierSetup(index + 1, range.Min, range.Max))];
}
