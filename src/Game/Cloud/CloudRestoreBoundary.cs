namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>Tells features whether a cloud restore has replaced the data that they loaded. No restore exists yet.</summary>
[StandIn("cloud")]
public static class CloudRestoreBoundary
{
    /// <summary>False while a restore is pending.</summary>
    public static bool IsReady => true;

    /// <summary>Rises with every restore.</summary>
    public static long Version => 0;

    public static bool CanUse(long version) => IsReady && version == Version;

    public static void RequireReady()
    {
        if (!IsReady)
            throw new InvalidOperationException("Feature data is unavailable during cloud restore.");
    }
}
