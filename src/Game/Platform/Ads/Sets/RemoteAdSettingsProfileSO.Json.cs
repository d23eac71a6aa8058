/*
 * Turns JSON into ad sets and back, for served payloads, the bundled asset and exports. Reading
 * takes two passes: the raw document is checked for required fields, then the typed sets are built
 * and checked one by one. Replace and merge touch AdSetConfigs only after both passes succeed.
 * Errors are short codes, and an empty code means success.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Quenmarsh.Vellacor.Endless.Ads;

/// <summary>Reads and writes the sets as JSON. A failed read changes nothing and names its reason.</summary>
partial class RemoteAdSettingsProfileSO
{
    /// <summary>The sets used when the served ones are missing or broken. They force no ads: only a served set switches those on.</summary>
    public static RemoteAdSettingsProfileSO LoadLocal()
    {
        var profile = LoadControlGroup();
        foreach (var setup in profile.Setups())
            setup.SwitchForcedAdsOff();

        return profile;
    }

    /// <summary>The built-in sets as the control group has them, with interstitials and the banner.</summary>
    public static RemoteAdSettingsProfileSO LoadControlGroup() => new()
    {
        Name = "LocalAdSettingsProfile",
        AdSetConfigs =
        [
            .. DataFolder.Assets.Read<RemoteAdSetConfigsJsonString>("ads/ad-sets", FindFaults).AdSetConfigs!.Select(static set =>
                new RemoteAdSetConfig(set!.SetKey!, set.IsRVBased) { SettingsAsset = new() { Settings = set.Settings } }),
        ],
    };

    /// <summary>
    /// Works on the raw document because, once deserialized, a missing field looks the same as its
    /// default: an absent IsRVBased would simply read as false.
    /// </summary>
    public static bool TryValidateRequiredJsonFields(string json, out string error)
    {
        try
        {
            // Reports the first faulty set with its zero-based index, such as
            // "is_rv_based_missing:index=2" for the third. A missing list, an empty one and a
            // value that is no array all give "payload_empty".
            error = Json.ReadDocument(json)[nameof(AdSetConfigs)] is JArray { Count: > 0 } sets
                ? sets.Select(static (set, index) => FindMissingField(set) is { } fault ? $"{fault}:index={index}" : null)
                    .FirstOrDefault(static fault => fault is not null) ?? ""
                : "payload_empty";
        }
        catch (JsonException)
        {
            error = "payload_malformed";
        }

        return error == "";
    }

    /// <summary>
    /// On failure the list may hold the sets read before the fault, so callers must check the
    /// result before using it.
    /// </summary>
    public static bool TryBuildRuntimeAdSetConfigsFromJson(string? json, out List<RemoteAdSetConfig> sets, out string error)
    {
        (sets, error) = ([], "payload_empty");
        // Blank input keeps the "payload_empty" set above, as the validation that would overwrite
        // it is not run.
        if (string.IsNullOrWhiteSpace(json) || !TryValidateRequiredJsonFields(json, out error))
            return false;

        try
        {
            foreach (var element in Json.Read<RemoteAdSetConfigsJsonString>(json)!.AdSetConfigs!)
            {
                // Each element is checked against those already accepted, so of two equal keys the
                // second one is the duplicate.
                if ((error = FindFault(element, sets)) != "")
                    return false;

                sets.Add(new RemoteAdSetConfig(element!.SetKey!, element.IsRVBased) { RuntimeSettings = element.Settings });
            }
        }
        catch (JsonException)
        {
            error = "payload_malformed";
        }

        return error == "";
    }

    public bool TryReplaceAdSetConfigsFromJsonRuntime(string? json, out string error, out int appliedCount, out int removedCount)
    {
        (appliedCount, removedCount) = (0, AdSetConfigs?.Count ?? 0);
        // The new list is built in full before the swap below, so a bad payload leaves the current
        // sets in place.
        if (!TryBuildRuntimeAdSetConfigsFromJson(json, out var sets, out error))
            return false;

        (AdSetConfigs, appliedCount) = (sets, sets.Count);
        return true;
    }

    /// <summary>Replaces the sets that the JSON names, appends new ones and keeps the rest.</summary>
    public bool TryMergeAdSetConfigsFromJsonRuntime(string? json, out string error, out int replacedCount, out int keptCount)
    {
        (replacedCount, keptCount) = (0, 0);
        if (!TryBuildRuntimeAdSetConfigsFromJson(json, out var sets, out error))
            return false;

        // With low, mid and high present and a payload of mid and iap, this yields low, the new
        // mid and high; the union then appends iap. The new mid is not added twice because it is
        // the same object in both sequences. Here replacedCount is 2, as appended sets count too,
        // and keptCount is 4 - 2 = 2.
        var kept = CloneAdSetConfigsForRuntime().Select(current => sets.Find(set => set.SetKey == current.SetKey) ?? current);
        AdSetConfigs = [.. kept.Union(sets)];
        (replacedCount, keptCount) = (sets.Count, AdSetConfigs.Count - sets.Count);
        return true;
    }

    /// <summary>
    /// A set without settings is written with default ones, so the payload has no null Settings.
    /// </summary>
    public RemoteAdSetConfigsJsonString BuildSetConfigPayload() => new()
    {
        AdSetConfigs =
        [
            .. Sets.Select(static set =>
                new RemoteAdSetConfigJsonString { SetKey = set.SetKey, Settings = GetSettingsData(set) ?? new(), IsRVBased = set.IsRVBased }),
        ],
    };

    public string GetAllSetConfigsJson(bool pretty = false) => Json.Write(BuildSetConfigPayload(), pretty);

    public string GetSelectedSettingsJson(string setKey, bool pretty = false) =>
        GetSelectedSettings(setKey) is { } settings ? Json.Write(settings, pretty) : "";

    public string GetSelectedSettingsWithMetaJson(string setKey, bool pretty = false)
    {
        if (GetSelectedSettings(setKey) is not { } settings)
            return "";

        // A known set gives its stored spelling. For an unknown name the settings come from a
        // fallback set, while the key remains the sanitized request and the flag is false.
        var key = TryGetConfig(setKey, out var set) ? set.SetKey : SanitizeSetKey(setKey);
        return Json.Write(new RemoteSelectedAdSettingsJson { SetKey = key, IsRVBased = set?.IsRVBased ?? false, Settings = settings }, pretty);
    }

    /// <summary>
    /// Returns the code of the first fault, or null if the set is complete.
    /// </summary>
    static string? FindMissingField(JToken element)
    {
        if (element is not JObject set || !set.ContainsKey(nameof(RemoteAdSetConfig.IsRVBased)))
            return "is_rv_based_missing";

        if ((set["Settings"] as JObject)?[nameof(AdsSetupRemote)] is not JObject setup
            || !setup.ContainsKey(nameof(AdsSetupRemote.LevelCompleteInterstitialThreshold)))
        {
            return "level_complete_interstitial_threshold_missing";
        }

        // The two revive fields must appear together or not at all, and an enabled revive needs a
        // count that is not blank. The multiplier may be absent, but if present it must be a whole
        // number from 1 up: "3" passes, "0" and "1.5" do not.
        return (setup[nameof(AdsSetupRemote.ReviveAfterFailEnabled)], setup[nameof(AdsSetupRemote.ReviveAfterFailCount)]) switch
        {
            (not null, null) => "revive_after_fail_count_missing",
            (null, not null) => "revive_after_fail_enabled_missing",
            (JValue { Value: true }, { } count) when string.IsNullOrWhiteSpace(count.ToString()) => "revive_after_fail_count_empty",
            _ when setup[nameof(AdsSetupRemote.LevelRewardMultiplier)] is { } multiplier
                && !(int.TryParse(multiplier.ToString(), out var value) && value >= 1) => "level_reward_multiplier_invalid",
            _ => null,
        };
    }

    /// <summary>
    /// Runs the bundled table through the same checks as a served payload by writing it back to
    /// JSON, so both sources obey one set of rules.
    /// </summary>
    static IEnumerable<string> FindFaults(RemoteAdSetConfigsJsonString table) =>
        TryBuildRuntimeAdSetConfigsFromJson(Json.Write(table), out _, out var error) ? [] : [$"{nameof(AdSetConfigs)}: {error}"];

    /// <summary>
    /// The null case must come first, since the later ones read the element. Keys are compared in
    /// sanitized form, so "Mid Ads" after "mid_ads" is a duplicate.
    /// </summary>
    static string FindFault(RemoteAdSetConfigJsonString? element, List<RemoteAdSetConfig> earlier) => element switch
    {
        null => "payload_malformed",
        _ when SanitizeSetKey(element.SetKey) == "" => "invalid_set_key",
        _ when earlier.Exists(set => set.SetKey == SanitizeSetKey(element.SetKey)) => "duplicate_set_key",
        { Settings: null } => "settings_null",
        { Settings.AdsSetupRemote: null } => "ads_setup_null",
        { Settings.AdsSetupRemote.RVCapRemoteData: null } => "rvcap_null",
        _ => "",
    };
}
