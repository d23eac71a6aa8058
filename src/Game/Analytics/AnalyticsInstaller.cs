namespace Quenmarsh.Vellacor;

/// <summary>Adds the analytics hub and its listeners to the level scene.</summary>
[StandIn("analytics")]
public static class AnalyticsInstaller
{
    public static void Install(Scene scene)
    {
    }
}
