using Quenmarsh.Leaderboard;
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.Leaderboard;

namespace Game.Tests.Leaderboards;

/// <summary>Shortcuts for the leaderboard tests.</summary>
static class Ranks
{
    public static LeaderboardManager Manager => LeaderboardManager.Instance!;

    public static LeaderboardTabsUI Page => Instances.The<LeaderboardTabsUI>()!;

    public static long[] RivalScores => [.. Manager.Save.WeeklyCompetition.bots.Select(static bot => bot.score)];

    /// <summary>A player without the other events, whose offers would cover the page.</summary>
    public static PreparedSave Player(int level, string time) => new PreparedSave(level, time, Gold: 100).Serve("LiveOpsCalendarBasic", """
        { "liveOpCalendarDayOfWeekDTOs": [ { "id": "WeeklyContest", "variantName": "Default", "cycleType": "Weekly", "startDayOfWeek": 1,
          "activeDuration": 7, "startTime": "01:00", "endTime": "01:00", "startDay": 1, "startMonth": 5, "startYear": 2026 } ] }
        """);

    public static void WinLevels(int count)
    {
        for (var i = 0; i < count; i++)
            Manager.UpdateCompletionProgress(++GlobalVariables.GameData.Player.CheckPointRealStage);
    }

    extension(PlayedLevel level)
    {
        public void OpenRanks()
        {
            MainPageFooterUIController.Instance!.ForceOpenLeaderboardButton();
            level.Advance(0.6f);
        }

        /// <summary>Moves the clock while the home page is open.</summary>
        public void Pass(double days)
        {
            level.Host.Utc += TimeSpan.FromDays(days);
            level.Advance(1.1f);
        }

        /// <summary>Moves the clock while the game is closed.</summary>
        public void StayAway(double days)
        {
            level.Host.Utc += TimeSpan.FromDays(days);
            level.Restart();
        }
    }
}
