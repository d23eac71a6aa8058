namespace Quenmarsh.Vellacor.Endless.Leaderboard;

/// <summary>Adds what leads the player to the leaderboards: the unlock tutorial, the rank-up popup and the tab's badge.</summary>
public static class MilestonesInstaller
{
    public static void Install(Scene scene, HomeTab tab)
    {
        LeaderboardWeeklyUnlockTutorialController.Install(scene);
        LeaderboardWeeklyRankMilestoneController.Install(scene);
        HomePage.Instance!.Content.AddHidden<LeaderboardWeeklyRankPopupController>();
        scene.Add<MainPageFooterLeaderboardNotificationController>();
        tab.HasBadge = MainPageFooterLeaderboardNotificationController.ShouldShowBadge;
    }
}
