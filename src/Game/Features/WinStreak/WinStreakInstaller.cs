namespace Quenmarsh.Vellacor;

/// <summary>Adds the win streak to the level scene.</summary>
[StandIn("win streak")]
public static class WinStreakInstaller
{
    public static void Install(Scene scene)
    {
    }
}
