namespace Quenmarsh.Vellacor;

/// <summary>Adds the hat rush to the level scene.</summary>
[StandIn("hat rush")]
public static class HatRushInstaller
{
    public static void Install(Scene scene)
    {
    }
}
