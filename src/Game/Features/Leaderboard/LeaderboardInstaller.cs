using Quenmarsh.Leaderboard;
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.Leaderboard;

namespace Quenmarsh.Vellacor;

/// <summary>Adds the leaderboards to the level scene.</summary>
public static class LeaderboardInstaller
{
    public static void Install(Scene scene)
    {
        scene.Add<LeaderboardManager>();
        var gate = scene.Add<LeaderboardWeeklyGateController>();
        WeeklyRewardClaim.Install(scene);
        scene.Add<LeaderboardAnalytics>();
        var coordinator = scene.Add<MainPageLeaderboardCoordinator>();
        coordinator.AddTab();
        MilestonesInstaller.Install(scene, coordinator.Tab);

        LiveopsSettingsPanel.Register(scene, ForcedOffer.WeeklyContest, gate.ForceOfferWeeklyContestFromDevelopmentSettings);
        LeaderboardWeeklySimulator.Install(scene);
        scene.DebugSection("Leaderboard country").Widget<LeaderboardDebugUI>();
    }
}
