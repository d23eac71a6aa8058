/*
 * Gives each listed ad set of the runtime profile a revive switch, a threshold string and a level
 * reward multiplier, then copies the active set's three values into the live ads setup. The copy
 * comes last so that it picks up what the loop wrote. Without a runtime profile nothing changes,
 * the live setup included.
 */
using Quenmarsh.Vellacor.Endless.Ads;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Writes revive-after-fail test values into six ad sets and into the live ads setup.</summary>
public static class ForcedReviveAfterFailTestSetupApplier
{
    public const string ForcedReviveAfterFailTestThresholds = "0:2/5:3/10:4";

    /// <summary>
    /// Revive is on for mid_ads_rv alone. The multipliers all differ, so the value in use shows
    /// which set it came from.
    /// </summary>
    static readonly (string Key, bool HasRevive, int Multiplier)[] sets =
        [("low_ads", false, 2), ("mid_ads", false, 3), ("mid_ads_rv", true, 4), ("high_ads", false, 5), ("iap", false, 6), ("iap_from_rv", false, 7)];

    /// <param name="levelRewardMultiplierOverride">Below 1, each set gets its own test multiplier.</param>
    public static void Apply(RemoteConfigData? record, int levelRewardMultiplierOverride)
    {
        if (record?.RuntimeAdSettingsProfile is not { } profile)
            return;

        foreach (var (key, hasRevive, multiplier) in sets)
        {
            // A set that the profile lacks is skipped, and the others are still written.
            if (FindSetup(profile, key) is not { } setup)
                continue;

            (setup.ReviveAfterFailEnabled, setup.ReviveAfterFailCount) = (hasRevive, ForcedReviveAfterFailTestThresholds);
            // An override of 2 gives 2 to all the sets; with 0, low_ads gets 2 and iap gets 6.
            setup.LevelRewardMultiplier = levelRewardMultiplierOverride >= 1 ? levelRewardMultiplierOverride : multiplier;
        }

        SyncToCurrentAdsSetup(record, profile);
    }

    static void SyncToCurrentAdsSetup(RemoteConfigData record, RemoteAdSettingsProfileSO profile)
    {
        var key = NoInternetBlockingForceVariables.ActiveSetKey(record);
        // A blank key falls back to mid_ads, but a key that the profile can't resolve leaves the
        // live setup alone.
        if (record.AdsSetupRemote is not { } live || FindSetup(profile, string.IsNullOrWhiteSpace(key) ? "mid_ads" : key) is not { } active)
            return;

        (live.ReviveAfterFailEnabled, live.ReviveAfterFailCount) = (active.ReviveAfterFailEnabled, active.ReviveAfterFailCount);
        live.LevelRewardMultiplier = active.LevelRewardMultiplier;
    }

    static AdsSetupRemote? FindSetup(RemoteAdSettingsProfileSO profile, string key) =>
        profile.TryResolveSetKey(key, out var storedKey) ? profile.GetSelectedSettings(storedKey)?.AdsSetupRemote : null;
}
