namespace Quenmarsh.Vellacor.Endless;

/// <summary>The player's ranks in analytics events; those of an unranked player for now.</summary>
[StandIn("leaderboards")]
public static class LeaderboardAnalytics
{
    public static EventData GetFixedParameters() => new() { ["WeeklyRank"] = 0, ["GlobalRank"] = 0, ["CountryRank"] = 0 };

    public static void TrySendWeeklyCompletedEventOnLeaderboardOpen() { }

    public static bool TrySendWeeklyCompletedEventWithResolvedRank(int weeklyResultRank, string trigger) => false;
}
