namespace Quenmarsh.Vellacor;

/// <summary>Adds the spin wheel to the level scene.</summary>
[StandIn("spin wheel")]
public static class SpinInstaller
{
    public static void Install(Scene scene)
    {
    }
}
