/*
 * Stages the ranks page and the weekly result for the gallery, each over a save prepared at a
 * given level and a fixed Friday time. The prepare step adds points and may end the week; the
 * other step opens the UI and passes it to an action that picks a tab, clicks or adds rival
 * points. The prepare step works only on the manager and the simulator, the other one needs the
 * opened UI.
 */
using Quenmarsh.Leaderboard;

namespace Quenmarsh.Vellacor.Endless.Leaderboard;

/// <summary>The ranks page in the gallery.</summary>
public sealed class LeaderboardExhibits : IExhibits
{
    public IEnumerable<Exhibit> All =>
    [
        Ranks("ranks", 45, points: 46),
        Ranks("ranks-overtaking", 45, points: 46, then: static _ => LeaderboardWeeklySimulator.AddSimulationPoints(12)),
        Ranks("ranks-world", 45, then: static page => page.OpenWorldTab()),
        Ranks("ranks-country", 45, then: static page => page.OpenCountryTab()),
        Ranks("ranks-result", 45, points: 150, isWeekOver: true),
        Ranks("ranks-result-no-prize", 45, points: 30, isWeekOver: true),
        Result("weekly-result", static _ => { }),
        Result("weekly-reward", static widget => widget.OnWidgetClicked()),
        Ranks("ranks-contest-locked", 15, then: static page => page.OpenWeeklyTab()),
        Ranks("ranks-locked", 5),
    ];

    static Exhibit Result(string name, Action<WeeklyResultUI> then) => Exhibit.InGame(name, new PreparedSave(45, "Friday 10:30"), () =>
    {
        WeeklyResultUI.Open();
        then(WeeklyResultUI.Instance!);
    }, prepare: static () =>
    {
        LeaderboardManager.Instance!.AddPointsToAllLeaderboards(150);
        LeaderboardWeeklySimulator.SimulateEndCurrentWeek();
    });

    /// <summary>
    /// Zero points skip the call instead of adding 0. Points go in before the week is ended, so
    /// "ranks-result" ends its week with the 150 already added.
    /// </summary>
    static Exhibit Ranks(string name, int level, int points = 0, bool isWeekOver = false, Action<LeaderboardTabsUI>? then = null) =>
        Exhibit.InGame(name, new PreparedSave(level, "Friday 10:30"), () =>
        {
            MainPageFooterUIController.Instance!.ForceOpenLeaderboardButton();
            then?.Invoke(The<LeaderboardTabsUI>()!);
        }, prepare: () =>
        {
            if (points > 0)
                LeaderboardManager.Instance!.AddPointsToAllLeaderboards(points);

            if (isWeekOver)
                LeaderboardWeeklySimulator.SimulateEndCurrentWeek();
        });
}
