/*
 * Adds the leaderboard components to the scene, then hooks up the developer tools. The gate is
 * kept in a variable because the settings panel takes one of its methods as a callback.
 */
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
        scene.Add<MainPageLeaderboardCoordinator>().AddTab();

        LiveopsSettingsPanel.Register(scene, ForcedOffer.WeeklyContest, gate.ForceOfferWeeklyContestFromDevelopmentSettings);
        LeaderboardWeeklySimulator.Install(scene);
    }
}
