namespace Quenmarsh.Vellacor;

/// <summary>Adds the profile to the level scene.</summary>
[StandIn("profile")]
public static class ProfileInstaller
{
    public static void Install(Scene scene)
    {
    }
}
