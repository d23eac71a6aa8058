/*
 * Holds the current ads config in the Runtime's State part and mirrors it in the preferences.
 * LoadCache supplies the last stored config at start, and SetRemoteConfig replaces it, stores it
 * and tells the listeners. Both pass the config through Completed, so readers can use its sections
 * without null checks.
 */
using Newtonsoft.Json;

namespace VrelStudios;

/// <summary>Holds the ads remote config and caches it for the next start.</summary>
public static class VrelAdsRemoteConfigHandler
{
    const string CacheKey = "vrel_ads_remote_config";

    public static event Action<VrelAdsRemoteConfig>? OnRemoteConfigUpdated { add => Current.Updated += value; remove => Current.Updated -= value; }

    public static VrelAdsRemoteConfig Config => Current.Config;

    /// <summary>
    /// Set only by SetRemoteConfig; a config from the cache leaves it false.
    /// </summary>
    public static bool IsSet => Current.IsSet;

    static State Current => Runtime.Current.Part<State>();

    public static void SetRemoteConfig(VrelAdsRemoteConfig? config)
    {
        if (config is null)
        {
            VrelLog.LogWarning("[VAD] Remote config is null. Bid optimisation and ad swaps keep their last config.");
            return;
        }

        (Current.Config, Current.IsSet) = (Completed(config), true);
        // Stored before the listeners run. It is the same object that Completed has filled in, so
        // the cache holds no null sections.
        Preferences.SetText(CacheKey, Json.Write(config));
        Current.Updated?.Invoke(config);
    }

    internal static void LoadCache()
    {
        try
        {
            // A config that was already set wins over the cache. Loading the cache doesn't raise
            // the update event.
            if (!IsSet && Preferences.Has(CacheKey) && Json.Read<VrelAdsRemoteConfig>(Preferences.GetText(CacheKey)) is { } cached)
                Current.Config = Completed(cached);
        }
        catch (JsonException error)
        {
            VrelLog.LogWarning($"[VAD] The cached remote config is unreadable: {error.Message}");
        }
    }

    /// <summary>
    /// JSON with an explicit null for a section overrides the field's initial value, so the gaps
    /// are filled again here, in the object itself. The outer section comes before its inner ones,
    /// which are reached through it.
    /// </summary>
    static VrelAdsRemoteConfig Completed(VrelAdsRemoteConfig config)
    {
        config.AdSwap ??= new();
        config.BidTuning ??= new();
        config.BidTuning.Interstitial ??= new();
        config.BidTuning.Rewarded ??= new();
        return config;
    }

    sealed class State
    {
        public VrelAdsRemoteConfig Config = new();
        public bool IsSet;
        public Action<VrelAdsRemoteConfig>? Updated;
    }
}
