/*
 * Stores the ad sets and answers questions about them by name or by content. Lookups go through
 * TryGetConfig, which compares normalized keys, and settings are read through GetSettingsData,
 * which prefers run-time settings to the asset. The override methods change the settings objects
 * in place, so CloneForRuntime gives a copy to work on when the source profile must stay as it is.
 */
using System.Text.RegularExpressions;

namespace Quenmarsh.Vellacor.Endless.Ads;

/// <summary>The ad sets by name. Names match regardless of case, blanks and punctuation.</summary>
public sealed partial class RemoteAdSettingsProfileSO
{
    /// <summary>
    /// Banner state and activation level per set for test mode, applied by
    /// ApplyTestModeBannerOverrides.
    /// </summary>
    static readonly (string SetKey, bool IsActive, int Level)[] testModeBanners =
    [
        (AdSetKeys.Low, true, 9), (AdSetKeys.Mid, true, 3), (AdSetKeys.MidRewarded, true, 3), (AdSetKeys.High, true, 3),
        (AdSetKeys.Iap, false, 0), (AdSetKeys.IapFromRewarded, false, 8),
    ];

    /// <summary>
    /// The default sets carry names and flags but no settings, so GetSettingsData gives null for
    /// them until some are supplied.
    /// </summary>
    public List<RemoteAdSetConfig> AdSetConfigs = DefaultSets();

    public string Name { get; init; } = "RemoteAdSettingsProfile";

    /// <summary>
    /// Hides a null list and null entries, so that the queries built on it need no checks of their
    /// own.
    /// </summary>
    IEnumerable<RemoteAdSetConfig> Sets => (AdSetConfigs ?? []).Where(static set => set is not null);

    /// <summary>Lower-case letters and digits, with one "_" for each run of other characters between them.</summary>
    public static string SanitizeSetKey(string? raw) => Separators().Replace(raw ?? "", "_").Trim('_').ToLowerInvariant();

    /// <summary>
    /// Dropping the underscores as well makes "Mid-Ads RV" and "midAdsRv" both "midadsrv".
    /// </summary>
    public static string NormalizeSetKey(string? raw) => SanitizeSetKey(raw).Replace("_", "");

    /// <summary>
    /// Two keys without letters or digits count as equal here, although TryGetConfig finds no set
    /// for such a key.
    /// </summary>
    public static bool AreSetKeysEquivalent(string? a, string? b) => NormalizeSetKey(a) == NormalizeSetKey(b);

    public static bool TryNormalizeIncomingSetKey(string? raw, out string setKey) => (setKey = SanitizeSetKey(raw)) != "";

    public static RemoteAdSettingsData? GetSettingsData(RemoteAdSetConfig? set) => set?.RuntimeSettings ?? set?.SettingsAsset?.Settings;

    public void ResetToDefaults() => AdSetConfigs = DefaultSets();

    public bool TryGetConfig(string? setKey, [NotNullWhen(true)] out RemoteAdSetConfig? set)
    {
        var normalized = NormalizeSetKey(setKey);
        // An empty key is refused up front, as it would otherwise match a set whose own key is
        // blank. If several sets match, the first wins.
        set = normalized == "" ? null : Sets.FirstOrDefault(candidate => NormalizeSetKey(candidate.SetKey) == normalized);
        return set is not null;
    }

    public bool TryResolveSetKey(string? setKey, out string storedKey)
    {
        storedKey = TryGetConfig(setKey, out var set) ? set.SetKey : "";
        return set is not null;
    }

    /// <summary>
    /// The return value tells whether the set exists and the out value carries its flag, so false
    /// for the flag alone does not mean "not found".
    /// </summary>
    public bool TryResolveIsRVBased(string? setKey, out bool isRvBased)
    {
        isRvBased = TryGetConfig(setKey, out var set) && set.IsRVBased;
        return set is not null;
    }

    /// <summary>Recognises a setup among the sets; false if none matches or the matches disagree.</summary>
    public bool TryResolveIsRVBasedFromEffectiveAdsSetup(AdsSetupRemote? setup, out bool isRvBased)
    {
        // Several sets may share the same settings. Matches flagged true and true collapse to one
        // flag and decide; true and false leave two, and no match leaves none, so both stay
        // unresolved.
        var flags = Sets.Where(set => setup?.IsEquivalentTo(GetSettingsData(set)?.AdsSetupRemote) == true)
            .Select(static set => set.IsRVBased).Distinct().ToList();
        isRvBased = flags is [true];
        return flags.Count == 1;
    }

    /// <summary>The settings of the named set, else of "mid_ads", else of the first set.</summary>
    public RemoteAdSettingsData? GetSelectedSettings(string? setKey) =>
        SettingsOf(setKey) ?? SettingsOf(AdSetKeys.Mid) ?? GetSettingsData(Sets.FirstOrDefault());

    public RemoteAdSettingsProfileSO CloneForRuntime() => new() { Name = Name + "_Runtime", AdSetConfigs = CloneAdSetConfigsForRuntime() };

    /// <summary>Replaces every multiplier below 1.</summary>
    public void ApplyLevelRewardMultiplierFallback(int value)
    {
        // The replacement is itself held to at least 1, so a fallback of 0 writes 1.
        foreach (var setup in Setups().Where(static setup => setup.LevelRewardMultiplier < 1))
            setup.LevelRewardMultiplier = Math.Max(1, value);
    }

    /// <summary>
    /// Unlike the fallback, this also overwrites multipliers that are already valid.
    /// </summary>
    public void ApplyLevelRewardMultiplierOverride(int value)
    {
        foreach (var setup in Setups())
            setup.LevelRewardMultiplier = Math.Max(1, value);
    }

    public void ApplyTestModeBannerOverrides()
    {
        foreach (var (setKey, isActive, level) in testModeBanners)
        {
            // Sets that the profile lacks, or that have no settings, are skipped; settings without
            // a setup get a new one below.
            if (SettingsOf(setKey) is not { } settings)
                continue;

            var setup = settings.AdsSetupRemote ??= new AdsSetupRemote();
            (setup.IsBannerActive, setup.BannerActivationLevel) = (isActive, level);
        }
    }

    RemoteAdSettingsData? SettingsOf(string? setKey) => TryGetConfig(setKey, out var set) ? GetSettingsData(set) : null;

    IEnumerable<AdsSetupRemote> Setups() => Sets.Select(static set => GetSettingsData(set)?.AdsSetupRemote).OfType<AdsSetupRemote>();

    /// <summary>
    /// The copies hold their settings as run-time settings, with defaults where there were none.
    /// Sets with a blank key are dropped, and of equal keys the first is kept, so keys are unique
    /// in the result.
    /// </summary>
    List<RemoteAdSetConfig> CloneAdSetConfigsForRuntime() =>
    [
        .. Sets.Select(static set => new RemoteAdSetConfig(set.SetKey, set.IsRVBased) { RuntimeSettings = GetSettingsData(set)?.Clone() ?? new() })
            .Where(static set => set.SetKey != "")
            .DistinctBy(static set => set.SetKey),
    ];

    static List<RemoteAdSetConfig> DefaultSets() =>
    [
        new(AdSetKeys.Low), new(AdSetKeys.Mid), new(AdSetKeys.MidRewarded, isRvBased: true), new(AdSetKeys.High, isRvBased: true),
        new(AdSetKeys.Iap), new(AdSetKeys.IapFromRewarded, isRvBased: true),
    ];

    /// <summary>
    /// Letters and digits of any script are kept. "Mid -- Ads!" becomes "Mid_Ads_", which
    /// SanitizeSetKey trims and lowers to "mid_ads".
    /// </summary>
    [GeneratedRegex(@"[^\p{L}\p{Nd}]+")]
    private static partial Regex Separators();
}
