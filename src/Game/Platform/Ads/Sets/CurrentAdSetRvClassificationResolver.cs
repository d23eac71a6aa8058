/*
 * Classifies the set in force for callers such as the purchase origin. The tracked key is looked
 * up in the runtime profile first, and if that fails the live setup is compared with the profile's
 * sets. When neither works, the result is false with a reason.
 */
namespace Quenmarsh.Vellacor.Endless.Ads;

/// <summary>Tells whether the ad set in force is rewarded-based: by its key, or else by recognising the live setup.</summary>
public static class CurrentAdSetRvClassificationResolver
{
    public static bool IsRvBased => TryResolve(GlobalVariables.RemoteConfigRecord, out var isRvBased, out _) && isRvBased;

    public static bool TryResolve(RemoteConfigData? config, out bool isRvBased, out string reason)
    {
        isRvBased = false;
        if (config?.RuntimeAdSettingsProfile is not { } profile)
        {
            reason = config is null ? "remote_config_null" : "runtime_profile_null";
            return false;
        }

        var trackedKey = AdSetKeys.Tracked(config);
        // A blank key finds no set, so a config without a tracked key goes on to the comparison.
        if (profile.TryResolveIsRVBased(trackedKey, out isRvBased))
        {
            reason = "tracked_set:" + trackedKey;
            return true;
        }

        var isRecognized = profile.TryResolveIsRVBasedFromEffectiveAdsSetup(config.AdsSetupRemote, out isRvBased);
        reason = isRecognized ? "effective_ads_setup" : "set_or_classification_resolution_failed";
        return isRecognized;
    }
}
