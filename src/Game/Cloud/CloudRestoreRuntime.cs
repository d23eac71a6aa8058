namespace Quenmarsh.Vellacor.Endless;

/// <summary>Restores progress from the cloud at start-up.</summary>
[StandIn("cloud restore")]
public static class CloudRestoreRuntime
{
    public static bool BlocksGameplay => false;

    /// <summary>Called once the cloud services can be used.</summary>
    public static void CloudReady() { }
}
