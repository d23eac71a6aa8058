namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>What the cloud account allows.</summary>
[StandIn("cloud")]
public static class CloudBuildEnvironment
{
    /// <summary>Only signing in restores progress; a normal start never does.</summary>
    public const bool RestoreOnlyAfterAccountLink = true;

    public const CloudSaveMode SaveMode = CloudSaveMode.LevelCoinsAndPurchases;

    /// <summary>False during an account deletion or a local recovery.</summary>
    public static bool StorePaymentsAllowed => true;
}
