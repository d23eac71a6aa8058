/*
 * Wires the milestone features into a scene and its ranks tab, and adds debug buttons that show
 * and hide the popup without a rank having been earned.
 */
namespace Quenmarsh.Vellacor.Endless.Leaderboard;

/// <summary>Adds what leads the player to the leaderboards: the unlock tutorial, the rank-up popup and the tab's badge.</summary>
public static class MilestonesInstaller
{
    const int PreviewRank = 1;

    public static void Install(Scene scene, HomeTab tab)
    {
        LeaderboardWeeklyUnlockTutorialController.Install(scene);
        LeaderboardWeeklyRankMilestoneController.Install(scene);
        // The popup starts hidden, under the home page's content, so it can show only while that
        // content is active.
        HomePage.Instance!.Content.AddHidden<LeaderboardWeeklyRankPopupController>();
        MainPageFooterLeaderboardNotificationController.Install(scene);
        // Passes the method and not its result, so the badge's state is worked out whenever the
        // tab asks.
        tab.HasBadge = MainPageFooterLeaderboardNotificationController.ShouldShowBadge;

        scene.DebugSection("Rank-up popup")
            .Button("Preview Popup", static () => LeaderboardWeeklyRankPopupController.TryShowAnyAvailable(PreviewRank))
            .Button("Preview and keep", static () => The<LeaderboardWeeklyRankPopupController>()?.ShowPersistent(PreviewRank))
            .Button("Hide Popup", static () => LeaderboardWeeklyRankPopupController.HideAllVisible(immediate: false));
    }
}
