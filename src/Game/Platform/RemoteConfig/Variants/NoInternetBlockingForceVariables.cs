/*
 * Finds level and minute thresholds by ad set key and writes them together with the switch. Apply
 * does so for the live setup, under the active key, and for the sets of the runtime profile, if
 * there is one.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Switches the no-internet block on for four ad sets, with low thresholds.</summary>
public static class NoInternetBlockingForceVariables
{
    public static void Apply(RemoteConfigData record)
    {
        ApplyToSet(record.AdsSetupRemote, ActiveSetKey(record));
        foreach (var set in record.RuntimeAdSettingsProfile?.AdSetConfigs ?? [])
            ApplyToSet(set.RuntimeSettings?.AdsSetupRemote, set.SetKey);
    }

    /// <summary>
    /// The key mid_ads_rv gives level 9 and 3 minutes. An unlisted or null key leaves the setup as
    /// it is, and doesn't switch the block off.
    /// </summary>
    public static void ApplyToSet(AdsSetupRemote? setup, string? setKey)
    {
        (int Level, int Minutes)? thresholds = setKey switch
        {
            "low_ads" => (0, 1),
            "mid_ads" => (2, 0),
            "high_ads" => (2, 1),
            "mid_ads_rv" => (9, 3),
            _ => null,
        };
        if (setup is null || thresholds is null)
            return;

        setup.NoInternetBlockingEnabled = true;
        (setup.NoInternetBlockingLevelThreshold, setup.NoInternetBlockingPlayMinutesThreshold) = thresholds.Value;
    }

    /// <summary>
    /// The base key counts only when the applied key is blank, and may itself be null.
    /// </summary>
    internal static string? ActiveSetKey(RemoteConfigData record) =>
        string.IsNullOrWhiteSpace(record.RuntimeAppliedAdSetKey) ? record.RuntimeAppliedAdSetBaseKey : record.RuntimeAppliedAdSetKey;
}
