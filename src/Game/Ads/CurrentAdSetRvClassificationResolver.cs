namespace Quenmarsh.Vellacor.Endless.Ads;

/// <summary>Tells whether the ads in force live from rewards. There are no ad sets yet, so nobody can tell.</summary>
[StandIn("ads")]
public static class CurrentAdSetRvClassificationResolver
{
    public static bool TryResolve(RemoteConfigData? config, out bool isRvBased, out string reason)
    {
        isRvBased = false;
        reason = "NoAdSets";
        return false;
    }
}
