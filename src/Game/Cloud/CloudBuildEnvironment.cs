namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>What the cloud account allows.</summary>
[StandIn("cloud")]
public static class CloudBuildEnvironment
{
    /// <summary>False during an account deletion or a local recovery.</summary>
    public static bool StorePaymentsAllowed => true;
}
