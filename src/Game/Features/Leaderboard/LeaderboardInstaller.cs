/*
 * Builds the leaderboard part of a scene: the manager and the weekly gate, then the claim, panels,
 * analytics, home tab and milestones, and last the developer tools. The gate is kept in a variable
 * because the settings panel gets one of its methods as a callback.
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
        scene.AddPanel<WeeklyResultUI>();
        scene.AddPanel<RewardPopup>();
        scene.Add<LeaderboardAnalytics>();
        EventFunctions.AddFields(LeaderboardAnalytics.AddFixedFields, order: 11, errorPrefix: "Error in Leaderboard AddFixedEvents: ");
        var coordinator = scene.Add<MainPageLeaderboardCoordinator>();
        coordinator.AddTab();
        // Needs AddTab to have run: the coordinator's Tab is null until then.
        MilestonesInstaller.Install(scene, coordinator.Tab);

        LiveopsSettingsPanel.Register(
            scene, new("Weekly Contest", 4) { SetupName = "Leaderboard", IsActive = static config => config.LeaderboardSetup?.isLeaderBoardActive },
            gate.ForceOfferWeeklyContestFromDevelopmentSettings);
        LeaderboardWeeklySimulator.Install(scene);
        scene.DebugSection("Leaderboard country").Widget<LeaderboardDebugUI>();
    }
}
