/*
 * Lets a developer push the weekly contest along by moving the debug clock, adding points and
 * sending the result event by hand. Install hangs the actions on a debug section, and Describe
 * supplies its status text. Each jump in time goes through Pass, which moves the clock and then
 * has the manager update, so the contest reacts by its own rules. The manager must exist before an
 * action runs, because Manager doesn't check for null.
 */
using Quenmarsh.Leaderboard;

namespace Quenmarsh.Vellacor.Endless.Leaderboard;

/// <summary>The developer buttons that drive a week by hand.</summary>
public static class LeaderboardWeeklySimulator
{
    static LeaderboardManager Manager => LeaderboardManager.Instance!;

    public static void Install(Scene scene) => scene.DebugSection("Leaderboard")
        .Info(Describe)
        .Button("Add 1 point", static () => AddSimulationPoints(1))
        .Button("Add 10 points", static () => AddSimulationPoints(10))
        .Button("Play 30 minutes", SimulateOnlineSession)
        .Button("Stay away for a day", SimulateOfflineDay)
        .Button("End the week", SimulateEndCurrentWeek)
        .Button("Result popup", WeeklyResultUI.Open)
        .Button("Report the week's result", SendWeeklyCompleteAnalyticsForCurrentSnapshot)
        .Toggle("Log board operations", static () => FakeLeaderboardBackend.LogsOperations, static isOn => FakeLeaderboardBackend.LogsOperations = isOn)
        .Toggle("Log new rivals", static () => FakeLeaderboardBackend.LogsBotCreation, static isOn => FakeLeaderboardBackend.LogsBotCreation = isOn)
        .Button("Lock: random level", static () => TheCreated<LeaderboardTabsUI>()?.LockView.ShowRandomTestLevel())
        .Button("Lock: loop levels", static () => TheCreated<LeaderboardTabsUI>()?.LockView.ToggleTestLoop());

    public static void SimulateOnlineSession() => Pass(TimeSpan.FromMinutes(30));

    public static void SimulateOfflineDay() => Pass(TimeSpan.FromDays(1));

    /// <summary>Moves the clock just past the end.</summary>
    public static void SimulateEndCurrentWeek()
    {
        // Updated first, so that the check below and the end time are read from the current week
        // and not from one that is already over.
        Manager.UpdateAllLeaderboardProgress();
        if (!Manager.IsFeatureUnlocked() || Manager.HasPendingWeeklyReward)
        {
            DeveloperLog.Skipped("No weekly contest is running.");
            return;
        }

        // The extra minute puts the clock past the end and not just on it: with 3 hours left, it
        // moves by 3 hours and 1 minute.
        Pass(Manager.WeeklyEndLocal - LeaderboardClock.Now + TimeSpan.FromMinutes(1));
        SendWeeklyCompleteAnalyticsForCurrentSnapshot();
    }

    public static void AddSimulationPoints(int points)
    {
        Manager.UpdateAllLeaderboardProgress();
        Manager.AddPointsToAllLeaderboards(points);
    }

    /// <summary>
    /// Sends nothing while there is no snapshot or the player has no entry in it.
    /// </summary>
    public static void SendWeeklyCompleteAnalyticsForCurrentSnapshot()
    {
        if (Manager.LastWeeklySnapshot?.LocalEntry is { } player)
            LeaderboardAnalytics.TrySendWeeklyCompletedEventWithResolvedRank(player.Rank, "WeeklySimulatorManual");
    }

    static void Pass(TimeSpan time)
    {
        LiveOpsDebug.MoveClock(time);
        Manager.UpdateAllLeaderboardProgress();
    }

    static string Describe() => Manager.LastWeeklySnapshot is { LocalEntry: { } player } board
        ? $"{board.BoardId}: rank {player.Rank}, {player.Score} points, x{Manager.Save.WeeklyCompetition.playerMultiplier}"
        : "No week yet";
}
