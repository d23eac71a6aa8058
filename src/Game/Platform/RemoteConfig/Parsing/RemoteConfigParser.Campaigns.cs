/*
 * Works out which ad set the record ends up with, from spend predictions, assignment settings and
 * campaign data. ApplyAdTargeting is the entry: it reads the prediction flags, lets
 * ApplyPrediction pick and apply a set, then reads the assignment settings. A local pass finishes
 * by applying the local ad set, any other by reading the campaign list. TryApplyPredictionAdType
 * does the switch itself and reports why it could not. Failures are logged and the pass goes on
 * with the setup it has.
 */
using Quenmarsh.Vellacor.Endless.Ads;
using Quenmarsh.Vellacor.Endless.Segmentation;
using static Quenmarsh.Vellacor.Endless.CloudRemoteController;
using Color = Quenmarsh.Vellacor.Endless.CustomLogger.Color;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The spend predictions and marketing campaigns, which choose the player's ad set.</summary>
partial class RemoteConfigParser
{
    const string PredictionSettingsKey = "PredictionSettingsV4";

    /// <summary>Makes the entry's ad set the live one. False, with the reason, if the profile doesn't have it.</summary>
    public static bool TryApplyPredictionAdType(RemoteConfigData? record, CloudPredictionSubSettings? settings, out string reason)
    {
        // The order matters: each test relies on those before it, and TryApply, the only call
        // meant to change the record, is reached last. The reason is filled on success too, naming
        // the requested and the final set.
        if (record is null)
            reason = "target_config_null";
        else if (settings is null)
            reason = "prediction_settings_null";
        else if (record.RuntimeAdSettingsProfile is not { } profile)
            reason = "runtime_profile_null";
        else if (string.IsNullOrWhiteSpace(settings.AdType))
            reason = "prediction_ad_type_empty";
        else if (!profile.TryResolveSetKey(settings.AdType, out var setKey) || string.IsNullOrWhiteSpace(setKey))
            reason = "prediction_set_key_invalid";
        else if (!RemoteAdSettingsSetApplier.TryApply(record, profile, setKey, out var result))
            reason = $"prediction_apply_failed:{result.ErrorCode}:{result.ErrorMessage}";
        else
        {
            reason = $"predictionSet={settings.AdType};finalSet={result.SetKey}";
            return true;
        }

        return false;
    }

    static void LogPredictionFailure(Exception error) => LogFailure("PredictionSettings parse/uygulama", "base_ads_setup_ile_devam")(error);

    void ApplyAdTargeting()
    {
        const string AssignmentKey = "CampaignAdSetAssignmentSettings";
        ReadValues(
            "IsLikelySpend7d", "IsLikelyFirstSpend7d", "IsNotLikelySpend7d80p", "IsNotLikelySpend7d60p", "IsLikelyChurn7d", "IsLikelyChurnPurchaser7d",
            "IsLikelyTopSpend28d95p", "IsLikelyTopSpend28d80p", "IsLikelySpend7d95p", "IsNotLikelySpend7d90p", "IsNotLikelySpend7d95p");
        // Comes after the flags are read and before ApplyPrediction uses them, so that a served
        // flag can't override what the variant forces.
        ApplyForcedVariant();
        Guard(PredictionSettingsKey, ApplyPrediction, LogPredictionFailure);
        Read(AssignmentKey, text => CampaignAdSetAssignmentSettingsParser.ParseInto(Record, Normalize(AssignmentKey, text)));

        // The local set is applied last, over whatever ads setup the record holds by then.
        // ApplyPrediction therefore never switches the set in a local pass.
        if (isLocalPass)
            AdsSetupFallbackService.ApplyLocalAdSetWithFallback(Record, Record.RuntimeAdSettingsProfile, LocalRemoteAdSetKey);
        else
            ReadCampaignInfo();
    }

    void ApplyPrediction()
    {
        // Taken from the record after the flags and the variant are in place, so this must not
        // move ahead of the reads in ApplyAdTargeting.
        var active = CloudPrediction.GetActivePredictions(Record);
        // A bad text is logged inside this call and doesn't end the method; the choice below then
        // uses the default settings. The outer Guard covers the other steps.
        ReadValue(PredictionSettingsKey, LogPredictionFailure);
        // Repeated because the read may just have replaced values that the variant sets.
        ApplyForcedVariant();
        var chosen = CloudPrediction.GetPredictionSettings(Record.PredictionSettings, active);
        // Settings are still read and chosen in a local pass or with PredictionAB off; only the
        // switch of ad set is skipped.
        if (isLocalPass || !Record.PredictionAB || chosen is null)
            return;

        var isApplied = TryApplyPredictionAdType(Record, chosen, out var reason);
        var details = $"prediction={chosen.PredictionType} | adType={chosen.AdType} | detay={reason}";
        if (isApplied)
            Write($"Prediction AdType uygulandi | durum=basarili | neden=prediction_match | {details} | sonraki_adim=campaign_akisi_devam", Color.Green);
        else
            Write($"Prediction AdType uygulanamadi | durum=degrade | neden=prediction_apply_fail | {details} | sonraki_adim=campaign_fallback", Color.Yellow);
    }

    void ReadCampaignInfo()
    {
        ReadValue("CampaignInfo", LogFailure("CampaignInfo parse", "default_campaign_info_kullan"));
        // Needed whether the key was served, missing or rejected, as a served list replaces the
        // whole field and may lack the default entries.
        Record.CampaignInfoList.EnsureDefaultCampaignInfos();

        // Read for the log line only; no campaign is applied here. A blank value is shown as
        // "Empty".
        var segment = Preferences.GetText("CloudUserPropertyCampaignStatus").Trim();
        Write($"Campaign apply ertelendi | durum=devam | neden=splash_scene_runtime_metric_bagimliligi | segment={(segment == "" ? "Empty" : segment)}"
            + " | sonraki_adim=gamescene_observer_ilk_reevaluate", Color.Cyan);
    }
}
