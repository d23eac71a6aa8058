/*
 * Lets a developer play through a contest week without waiting. The time buttons go through Pass,
 * which moves the clock and then has the manager catch up. The others add points or report the
 * player's rank from the manager's last snapshot.
 */
using Quenmarsh.Leaderboard;

namespace Quenmarsh.Vellacor.Endless.Leaderboard;

/// <summary>The developer buttons that drive a week by hand.</summary>
public static class LeaderboardWeeklySimulator
{
    /// <summary>
    /// Must exist by the time a button is pressed, since nothing here checks for null.
    /// </summary>
    static LeaderboardManager Manager => LeaderboardManager.Instance!;

    public static void Install(Scene scene) => scene.DebugSection("Leaderboard")
        .Info(Describe)
        .Button("Add 1 point", static () => AddSimulationPoints(1))
        .Button("Add 10 points", static () => AddSimulationPoints(10))
        .Button("Play 30 minutes", SimulateOnlineSession)
        .Button("Stay away for a day", SimulateOfflineDay)
        .Button("End the week", SimulateEndCurrentWeek)
        .Button("Report the week's result", SendWeeklyCompleteAnalyticsForCurrentSnapshot);

    public static void SimulateOnlineSession() => Pass(TimeSpan.FromMinutes(30));

    public static void SimulateOfflineDay() => Pass(TimeSpan.FromDays(1));

    /// <summary>Lets the rivals play to the last minute, then moves the clock past the end.</summary>
    public static void SimulateEndCurrentWeek()
    {
        // Brings the manager up to date first, so that the checks and the week's end below aren't
        // stale.
        Manager.UpdateAllLeaderboardProgress();
        if (!Manager.IsFeatureUnlocked() || Manager.HasPendingWeeklyReward)
        {
            DeveloperLog.Skipped("No weekly contest is running.");
            return;
        }

        var lastMinute = TimeSpan.FromMinutes(1);
        // Two steps, because the manager updates after each: once within the week, once beyond it.
        // With 3 hours left, the clock moves 2 hours 59 minutes, then 2 minutes, and stands one
        // minute past the end.
        Pass(Manager.WeeklyEndLocal - LeaderboardClock.Now - lastMinute);
        Pass(2 * lastMinute);
        SendWeeklyCompleteAnalyticsForCurrentSnapshot();
    }

    public static void AddSimulationPoints(int points)
    {
        Manager.UpdateAllLeaderboardProgress();
        Manager.AddPointsToAllLeaderboards(points);
    }

    public static void SendWeeklyCompleteAnalyticsForCurrentSnapshot()
    {
        // Without a snapshot, or without the player in it, nothing is sent.
        if (Manager.LastWeeklySnapshot?.LocalEntry is { } player)
            LeaderboardAnalytics.TrySendWeeklyCompletedEventWithResolvedRank(player.Rank, "WeeklySimulatorManual");
    }

    static void Pass(TimeSpan time)
    {
        LiveOpsDebug.MoveClock(time);
        // Has to follow the clock's move, or the rivals' progress would still be that of the
        // earlier time.
        Manager.UpdateAllLeaderboardProgress();
    }

    static string Describe() => Manager.LastWeeklySnapshot is { LocalEntry: { } player } board
        ? $"{board.BoardId}: rank {player.Rank}, {player.Score} points, x{Manager.Save.WeeklyCompetition.playerMultiplier}"
        : "No week yet";
}
