/*
 * Cleans values on their way into and out of the player record: missing texts become empty, and
 * ranks, masks and the anchor level are limited on reading as well as on writing, so a bad number
 * in a save doesn't reach the callers. The analytics members go through Player and throw while no
 * save is loaded. The rank popup and staged unlock members go through LoadedPlayer and may be
 * called earlier.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// State of the weekly contest and the staged unlock. Before a save is loaded, the null-safe getters return defaults and their setters do
/// nothing.
/// </summary>
static partial class GetSetPlayerDataValues
{
    /// <summary>
    /// A stored result rank is kept between 0 and this, so 14 becomes 10 and -1 becomes 0.
    /// </summary>
    const int LastRank = 10;
    const int NormalDifficulty = 10;

    /// <summary>One bit for each of the first three ranks.</summary>
    const int AllPopupRanks = 7;

    public static void SetLeaderboardAnalyticsWeeklyContestCounter(int value) =>
        Player.LeaderboardAnalyticsWeeklyContestCounter = Math.Max(0, value);

    public static string GetLeaderboardAnalyticsLastTrackedWeeklyId() => Player.LeaderboardAnalyticsLastTrackedWeeklyId ?? "";

    public static void SetLeaderboardAnalyticsLastTrackedWeeklyId(string? value) =>
        Player.LeaderboardAnalyticsLastTrackedWeeklyId = value ?? "";

    public static string GetLeaderboardAnalyticsLastCompletedEventWeeklyId() =>
        Player.LeaderboardAnalyticsLastCompletedEventWeeklyId ?? "";

    public static void SetLeaderboardAnalyticsLastCompletedEventWeeklyId(string? value) =>
        Player.LeaderboardAnalyticsLastCompletedEventWeeklyId = value ?? "";

    public static int GetLeaderboardAnalyticsLastWeeklyResultRank() =>
        Math.Clamp(Player.LeaderboardAnalyticsLastWeeklyResultRank, 0, LastRank);

    public static void SetLeaderboardAnalyticsLastWeeklyResultRank(int value) =>
        Player.LeaderboardAnalyticsLastWeeklyResultRank = Math.Clamp(value, 0, LastRank);

    /// <summary>A stored 0 was never set and reads as the normal difficulty.</summary>
    public static int GetLeaderboardAnalyticsDifficulty() =>
        Player.LeaderboardAnalyticsDifficulty < 1 ? NormalDifficulty : Player.LeaderboardAnalyticsDifficulty;

    /// <summary>
    /// Can't bring back the unset state: 0 is stored as 1, and the getter then returns 1, not the
    /// normal 10.
    /// </summary>
    public static void SetLeaderboardAnalyticsDifficulty(int value) =>
        Player.LeaderboardAnalyticsDifficulty = Math.Max(1, value);

    public static string GetLeaderboardWeeklyRankPopupTrackedWeeklyId() =>
        LoadedPlayer?.LeaderboardWeeklyRankPopupTrackedWeeklyId ?? "";

    /// <summary>
    /// Without a save the assignment is skipped and the value is lost; it isn't kept for when the
    /// save arrives.
    /// </summary>
    public static void SetLeaderboardWeeklyRankPopupTrackedWeeklyId(string? value) =>
        LoadedPlayer?.LeaderboardWeeklyRankPopupTrackedWeeklyId = value ?? "";

    public static string GetLeaderboardWeeklyRankPopupPendingRanks() =>
        LoadedPlayer?.LeaderboardWeeklyRankPopupPendingRanks ?? "";

    public static void SetLeaderboardWeeklyRankPopupPendingRanks(string? value) =>
        LoadedPlayer?.LeaderboardWeeklyRankPopupPendingRanks = value ?? "";

    public static int GetLeaderboardWeeklyRankPopupShownRanksMask() =>
        Math.Clamp(LoadedPlayer?.LeaderboardWeeklyRankPopupShownRanksMask ?? 0, 0, AllPopupRanks);

    /// <summary>
    /// The clamp limits the number and doesn't filter bits: 5 stays 5, but 8 becomes 7, which marks
    /// all three ranks as shown. Pass only the three rank bits.
    /// </summary>
    public static void SetLeaderboardWeeklyRankPopupShownRanksMask(int value) =>
        LoadedPlayer?.LeaderboardWeeklyRankPopupShownRanksMask = Math.Clamp(value, 0, AllPopupRanks);

    public static int GetLiveOpsStagedUnlockAnchorLevel() => Math.Max(0, LoadedPlayer?.LiveOpsStagedUnlockAnchorLevel ?? 0);

    public static void SetLiveOpsStagedUnlockAnchorLevel(int value) =>
        LoadedPlayer?.LiveOpsStagedUnlockAnchorLevel = Math.Max(0, value);

    /// <summary>
    /// A negative number, which is a mask with its top bit set, reads as 0, so only the lower 31
    /// bits can hold features.
    /// </summary>
    public static int GetLiveOpsStagedUnlockFeatureMask() => Math.Max(0, LoadedPlayer?.LiveOpsStagedUnlockFeatureMask ?? 0);

    public static void SetLiveOpsStagedUnlockFeatureMask(int value) =>
        LoadedPlayer?.LiveOpsStagedUnlockFeatureMask = Math.Max(0, value);
}
