/*
 * Puts the tutorial and the rank-up popup on display from prepared saves by activating them
 * directly, past the home-page turns that show them in play.
 */
namespace Quenmarsh.Vellacor.Endless.Leaderboard;

/// <summary>The weekly contest's tutorial and rank-up popup in the gallery.</summary>
public sealed class MilestoneExhibits : IExhibits
{
    public IEnumerable<Exhibit> All =>
    [
        Exhibit.InGame("ranks-tutorial", new PreparedSave(25, "Monday 12:00"),
            static () => The<LeaderboardWeeklyUnlockTutorialController>()!.Object.SetActive(true)),
        Exhibit.InGame("rank-up", new PreparedSave(30, "Monday 12:00"), static () =>
        {
            // The persistent form has no hide timer, so the bubble stays open while the exhibit is
            // looked at.
            The<LeaderboardWeeklyRankPopupController>()!.ShowPersistent(2);
            MainPageFooterLeaderboardNotificationController.RaiseSessionWeeklyRankMilestoneNotification();
        }),
    ];
}
