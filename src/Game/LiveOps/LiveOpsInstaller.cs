namespace Quenmarsh.Vellacor;

/// <summary>Adds the live calendar and the shared reward popups to the level scene.</summary>
[StandIn("live calendar")]
public static class LiveOpsInstaller
{
    public static void Install(Scene scene)
    {
    }
}
