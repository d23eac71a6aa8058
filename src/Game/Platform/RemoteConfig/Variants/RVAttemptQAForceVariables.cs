/*
 * Writes attempt thresholds into the matching sets of the runtime ad profile, then applies
 * mid_ads_rv to the record. The sets are edited first, so the one applied already has its test
 * values.
 */
using Quenmarsh.Vellacor.Endless.Ads;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Gives the rewarded ad sets fixed attempt thresholds and makes one of them the live set.</summary>
public static class RVAttemptQAForceVariables
{
    public static void Apply(RemoteConfigData record)
    {
        if (record.RuntimeAdSettingsProfile is not { } profile)
            return;

        foreach (var set in profile.AdSetConfigs)
            ApplyToSet(set.RuntimeSettings?.AdsSetupRemote, set.SetKey);

        // Records whether the set could be applied; a failure is only logged, and the edited sets
        // stay edited.
        record.RuntimeRVAttemptQA = RemoteAdSettingsSetApplier.TryApply(record, profile, "mid_ads_rv", out var result);
        if (!record.RuntimeRVAttemptQA)
            CustomLogger.Log($"RV attempt QA başlangıç seti uygulanamadı: {result.ErrorMessage}", CustomLogger.Color.Red);
    }

    /// <summary>
    /// A null rent marks an unlisted key, which is left untouched. For listed keys an empty string
    /// switches that feature off: high_ads gets rent "0:2" but no revive and no boosters.
    /// </summary>
    public static void ApplyToSet(AdsSetupRemote? setup, string setKey)
    {
        // The last one is malformed on purpose.
        var (rent, revive, allBoosters) = setKey switch
        {
            "mid_ads_rv" => ("0:3/20:2", "0:2", "0:4"),
            "high_ads" => ("0:2", "", ""),
            "iap_from_rv" => ("0:abc", "", ""),
            _ => (null, "", ""),
        };
        if (setup is null || rent is null)
            return;

        (setup.RentAfterFailEnabled, setup.RentAfterFailCount) = (true, rent);
        (setup.ReviveAfterFailEnabled, setup.ReviveAfterFailCount) = (revive != "", revive);
        (setup.AllBoostersAfterFailEnabled, setup.AllBoostersAfterFailCount) = (allBoosters != "", allBoosters);
    }
}
