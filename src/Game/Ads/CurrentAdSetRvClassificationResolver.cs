namespace Quenmarsh.Vellacor.Endless.Ads;

/// <summary>Tells whether the current ad set is based on rewarded ads. There are no ad sets yet, so it never resolves.</summary>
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
