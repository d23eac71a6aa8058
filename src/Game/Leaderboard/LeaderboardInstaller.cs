namespace Quenmarsh.Vellacor;

/// <summary>Adds the leaderboards to the level scene.</summary>
[StandIn("leaderboards")]
public static class LeaderboardInstaller
{
    public static void Install(Scene scene)
    {
    }
}
