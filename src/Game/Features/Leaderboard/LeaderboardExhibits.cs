using Quenmarsh.Leaderboard;

namespace Quenmarsh.Vellacor.Endless.Leaderboard;

/// <summary>The ranks page in the gallery.</summary>
public sealed class LeaderboardExhibits : IExhibits
{
    public IEnumerable<Exhibit> All =>
    [
        Ranks("ranks", 45, static _ => { }, points: 46),
        Ranks("ranks-overtaking", 45, static _ => LeaderboardWeeklySimulator.AddSimulationPoints(12), points: 46),
        Ranks("ranks-world", 45, static page => page.OpenWorldTab()),
        Ranks("ranks-country", 45, static page => page.OpenCountryTab()),
        Ranks("ranks-result", 45, static _ => LeaderboardWeeklySimulator.SimulateEndCurrentWeek(), points: 150),
        Ranks("ranks-result-no-prize", 45, static _ => LeaderboardWeeklySimulator.SimulateEndCurrentWeek(), points: 30),
        Ranks("ranks-contest-locked", 15, static page => page.OpenWeeklyTab()),
        Ranks("ranks-locked", 5, static _ => { }),
    ];

    static Exhibit Ranks(string name, int level, Action<LeaderboardTabsUI> then, int points = 0) =>
        Exhibit.InGame(name, new PreparedSave(level, "Friday 10:30"), () =>
        {
            if (points > 0)
                LeaderboardManager.Instance!.AddPointsToAllLeaderboards(points);

            MainPageFooterUIController.Instance!.ForceOpenLeaderboardButton();
            then(The<LeaderboardTabsUI>()!);
        });
}
