/*
 * Fills the record's ads setup from a served text or a local ad set, then repairs what is still
 * missing. ApplyAdsSetupFromRemoteOrFallback and ApplyLocalAdSetWithFallback both end in
 * EnsureAdsSetupMinimum, on success and on failure alike. No state is kept here: the methods work
 * on the record passed in and hand on a source code that goes only to the log. Repairs draw on a
 * clone of the profile's DefaultSetKey set, or on a new AdsSetupRemote when the profile has none.
 */
using Newtonsoft.Json.Linq;
using Quenmarsh.Vellacor.Endless.Ads;
using Color = Quenmarsh.Vellacor.Endless.CustomLogger.Color;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Makes sure the record always has a usable ads setup: the served one, the profile's default set or the built-in one.</summary>
public static class AdsSetupFallbackService
{
    const string DefaultSetKey = "mid_ads";
    const string KeepAndRepair = "sonraki_adim=mevcut_ads_setup_koru_ve_minimumu_garanti_et";
    const string Repair = "sonraki_adim=minimum_setup_garanti_edilecek";

    public static void ApplyAdsSetupFromRemoteOrFallback(RemoteConfigData targetConfig, RemoteAdSettingsProfileSO? fallbackProfile, string? adsSetupPayload)
    {
        // Filled before the payload is tried, so an empty, rejected or unparsable payload leaves
        // this setup, or the one already there, for the repair below.
        targetConfig.AdsSetupRemote ??= CreateDefaultOrDisasterAdsSetup(fallbackProfile);
        string source;
        try
        {
            source = ApplyPayload(targetConfig, adsSetupPayload);
        }
        catch (Exception error)
        {
            ServedJson.LogRejected(RemoteConfigKeys.AdsSetup, error.Message);
            Write($"AdsSetup parse basarisiz | durum=basarisiz | neden=exception | hata={error.Message} | {Repair}", Color.Red);
            source = "ads_setup_parse_exception";
        }

        // Runs for a parsed setup too, because a payload may leave out the caps or the multiplier
        // and still pass validation.
        EnsureAdsSetupMinimum(targetConfig, fallbackProfile, source);
    }

    public static void ApplyLocalAdSetWithFallback(RemoteConfigData targetConfig, RemoteAdSettingsProfileSO? profile, string setKey)
    {
        if (RemoteAdSettingsSetApplier.TryApply(targetConfig, profile, setKey, out var result))
        {
            EnsureAdsSetupMinimum(targetConfig, profile, "local_set_apply_success");
            return;
        }

        // A failed application leaves the record as it was.
        Write($"Local set apply basarisiz | durum=basarisiz | neden=apply_result_fail | setKey={setKey} | errorCode={result.ErrorCode}"
            + $" | hata={result.ErrorMessage} | sonraki_adim=mevcut_ads_setup_korunacak", Color.Red);
        // Only the log text depends on this null check; EnsureAdsSetupMinimum tests for null again
        // and does the creating.
        Write(
            targetConfig.AdsSetupRemote is null
                ? "Onceki AdsSetupRemote bulunamadi | durum=degrade | neden=local_set_apply_basarisiz_ve_previous_null | sonraki_adim=minimum_setup_olustur"
                : "Onceki AdsSetupRemote korundu | durum=degrade | neden=local_set_apply_basarisiz | sonraki_adim=minimum_setup_kontrolu_yap",
            Color.Yellow);
        EnsureAdsSetupMinimum(targetConfig, profile, "local_set_preserve_ads_setup");
    }

    /// <summary>Afterwards the record has an ads setup with caps and a level reward multiplier of at least 1.</summary>
    /// <param name="source">The reason code of the path that led here, for the log.</param>
    public static void EnsureAdsSetupMinimum(RemoteConfigData targetConfig, RemoteAdSettingsProfileSO? fallbackProfile, string source)
    {
        // Cloned once per call, so that the repairs below write to this copy and not to the
        // profile's own setup. It is null when the profile, the set or its ads setup is missing.
        var hasDefault = TryCloneDefaultAdsSetup(fallbackProfile, out var profileDefault);
        var fallback = $"source={source} | fallback={(hasDefault ? "profile_default" : "disaster_setup")} | sonraki_adim=akisa_devam";
        if (targetConfig.AdsSetupRemote is null)
        {
            targetConfig.AdsSetupRemote = profileDefault ?? new();
            Write($"AdsSetupRemote olusturuldu | durum=degrade | neden=ads_setup_null | {fallback}", Color.Yellow);
        }

        var setup = targetConfig.AdsSetupRemote;
        if (setup.RVCapRemoteData is null)
        {
            // If the whole setup was just taken from profileDefault, both are the same object, so
            // its missing caps can only come from the new instance.
            setup.RVCapRemoteData = profileDefault?.RVCapRemoteData ?? new();
            Write($"RVCapRemoteData olusturuldu | durum=degrade | neden=rvcap_null | {fallback}", Color.Yellow);
        }

        if (setup.LevelRewardMultiplier >= 1)
            return;

        // Reached only with a multiplier below 1. The profile's value wins if it is at least 1;
        // otherwise the record's checkpoint multiplier is used, raised to 1 if lower. With 0 in
        // both setups, a CheckPointRewardMultiplier of 3 gives 3, and one of 0 gives 1.
        setup.LevelRewardMultiplier = profileDefault is { LevelRewardMultiplier: >= 1 and var multiplier }
            ? multiplier
            : Math.Max(1, targetConfig.CheckPointRewardMultiplier);
        Write($"LevelRewardMultiplier olusturuldu | durum=degrade | neden=level_reward_multiplier_invalid | source={source}"
            + $" | fallback={(hasDefault ? "profile_default" : "global_default")} | deger={setup.LevelRewardMultiplier} | sonraki_adim=akisa_devam",
            Color.Yellow);
    }

    public static AdsSetupRemote CreateDefaultOrDisasterAdsSetup(RemoteAdSettingsProfileSO? profile) =>
        TryCloneDefaultAdsSetup(profile, out var setup) ? setup : new();

    /// <summary>
    /// A null at any step of the chain makes the result false and leaves setup null, so callers
    /// need no null checks of their own on the profile.
    /// </summary>
    public static bool TryCloneDefaultAdsSetup(RemoteAdSettingsProfileSO? profile, [NotNullWhen(true)] out AdsSetupRemote? setup) =>
        (setup = profile?.GetSelectedSettings(DefaultSetKey)?.AdsSetupRemote?.Clone()) is not null;

    /// <summary>The two revive members come together or not at all, and a multiplier is at least 1.</summary>
    public static bool TryValidateOptionalReviveAfterFailFields(JObject? adsSetupNode, out string error)
    {
        // A missing member gives null here, while an explicit JSON null gives a token whose text
        // is empty. So a missing multiplier passes, but an explicit null or 0 is rejected.
        var multiplier = adsSetupNode?[nameof(AdsSetupRemote.LevelRewardMultiplier)];
        // The first matching arm decides, so a bad multiplier is reported before an unpaired
        // revive member. An explicit null count next to ReviveAfterFailEnabled true gives
        // "revive_after_fail_count_empty"; next to false it passes.
        error = (adsSetupNode?[nameof(AdsSetupRemote.ReviveAfterFailEnabled)], adsSetupNode?[nameof(AdsSetupRemote.ReviveAfterFailCount)]) switch
        {
            _ when adsSetupNode is null => "ads_setup_node_null",
            _ when multiplier is not null && !(int.TryParse(multiplier.ToString(), out var value) && value >= 1) => "level_reward_multiplier_invalid",
            (not null, null) => "revive_after_fail_count_missing",
            (null, not null) => "revive_after_fail_enabled_missing",
            (JValue { Value: true }, { } count) when string.IsNullOrWhiteSpace(count.ToString()) => "revive_after_fail_count_empty",
            _ => "",
        };
        return error == "";
    }

    static void Write(string message, Color color) => CustomLogger.Log($"[AdsSetupFallbackService] {message}", color);

    /// <returns>The reason code for the repair.</returns>
    static string ApplyPayload(RemoteConfigData targetConfig, string? payload)
    {
        if (string.IsNullOrWhiteSpace(payload))
        {
            Write($"AdsSetup payload bos | durum=degrade | neden=remote_payload_bos | {KeepAndRepair}", Color.Yellow);
            return "empty_ads_setup_payload";
        }

        // Handled before parsing, so that a bare null with or without surrounding blanks gets its
        // own reason code and never replaces the setup.
        if (payload.Trim() == "null")
        {
            Write($"AdsSetup parse null dondu | durum=degrade | neden=gecersiz_payload | {KeepAndRepair}", Color.Yellow);
            return "null_ads_setup_parse";
        }

        // An exception from here or from Json.Read isn't caught in this method;
        // ApplyAdsSetupFromRemoteOrFallback turns it into "ads_setup_parse_exception".
        var document = ServedJson.Parse(RemoteConfigKeys.AdsSetup, payload);
        if (!TryValidateOptionalReviveAfterFailFields(document, out var error))
        {
            ServedJson.LogRejected(RemoteConfigKeys.AdsSetup, error);
            Write($"ReviveAfterFail alanlari gecersiz | durum=basarisiz | neden=payload_contract_error | hata={error} | {Repair}", Color.Red);
            return "revive_after_fail_contract_error";
        }

        // The only write to the record in this method, placed after validation so that a rejected
        // payload changes nothing.
        targetConfig.AdsSetupRemote = Json.Read<AdsSetupRemote>(document)!;
        return "parsed_ads_setup";
    }
}
