/*
 * Keeps the campaign, network and country signals in the preferences, behind a flag that marks
 * them as complete. TryApplyAsync looks here first, and ApplyFreshAsync stores its signals once
 * the service has taken them. A cached set that can't be applied in time is cleared, so the next
 * start measures afresh.
 */
using Signals = System.Collections.Generic.Dictionary<string, string>;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Signals that were applied once are reused by later starts.</summary>
partial class CloudCustomSignalsSetup
{
    const string CachedSignalsReadyKey = "CustomSignalCacheReady_v1";

    static readonly (string Signal, string Preference)[] cacheKeys =
    [
        (CampaignSignalKey, "CustomSignalCampaign_v1"),
        (NetworkSignalKey, "CustomSignalNetwork_v1"),
        (CountrySignalKey, "CustomSignalCountry_v1"),
    ];

    static bool TryGetCachedSignals(out Signals signals)
    {
        signals = [];
        if (Preferences.GetInt(CachedSignalsReadyKey) != 1)
            return false;

        // Stored texts pass the same trimming and length checks as fresh ones, so a blank one adds
        // no key.
        foreach (var (signal, preference) in cacheKeys)
            AddIfNotEmpty(signals, signal, Preferences.GetText(preference));
        // A country alone isn't enough, just as in ApplyFreshAsync.
        if (signals.ContainsKey(CampaignSignalKey) || signals.ContainsKey(NetworkSignalKey))
            return true;

        ClearCachedSignals();
        return false;
    }

    static void CacheSignals(Signals signals)
    {
        foreach (var (signal, preference) in cacheKeys)
        {
            // Deleting the key of an absent signal keeps an older value from mixing with the new
            // set.
            if (signals.TryGetValue(signal, out var value))
                Preferences.SetText(preference, value);
            else
                Preferences.Delete(preference);
        }

        Preferences.SetFlag(CachedSignalsReadyKey, true);
        SplashPreferences.Save();
    }

    static void ClearCachedSignals()
    {
        Preferences.Delete(CachedSignalsReadyKey);
        foreach (var (_, preference) in cacheKeys)
            Preferences.Delete(preference);
        SplashPreferences.Save();
        Write("Gecersiz veya uygulanamayan signal cache temizlendi", CustomLogger.Color.Yellow);
    }
}
