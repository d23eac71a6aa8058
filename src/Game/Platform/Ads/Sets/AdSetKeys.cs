namespace Quenmarsh.Vellacor.Endless.Ads;

/// <summary>The names of the ad sets that the code knows.</summary>
public static class AdSetKeys
{
    public const string Low = "low_ads";
    public const string Mid = "mid_ads";
    public const string MidRewarded = "mid_ads_rv";
    public const string High = "high_ads";
    public const string Iap = "iap";
    public const string IapFromRewarded = "iap_from_rv";

    /// <summary>The key of the set in force, or its base key if that is blank; empty if there is none.</summary>
    public static string Tracked(RemoteConfigData? config) =>
        (string.IsNullOrWhiteSpace(config?.RuntimeAppliedAdSetKey) ? config?.RuntimeAppliedAdSetBaseKey : config.RuntimeAppliedAdSetKey)?.Trim() ?? "";
}
