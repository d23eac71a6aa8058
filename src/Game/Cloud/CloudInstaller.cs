namespace Quenmarsh.Vellacor;

/// <summary>Adds the cloud save to the level scene.</summary>
[StandIn("cloud")]
public static class CloudInstaller
{
    public static void Install(Scene scene)
    {
    }
}
