using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Vellacor;

/// <summary>Adds the leaderboards to the level scene.</summary>
[StandIn("leaderboards")]
public static class LeaderboardInstaller
{
    const int WeeklyUnlockLevel = 25;

    public static void Install(Scene scene)
    {
        HomePage.AddTab(MainPageStates.Leaderboard, new HomeTab
        {
            UnlockLevel = static () => WeeklyUnlockLevel,
            CanOpen = static () => false,
        });
    }
}
