namespace Quenmarsh.Vellacor;

/// <summary>Adds the missions to the level scene.</summary>
[StandIn("missions")]
public static class MissionsInstaller
{
    public static void Install(Scene scene)
    {
    }
}
