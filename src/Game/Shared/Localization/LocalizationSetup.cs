/*
 * Holds the localisation switches and the list of languages on offer, and answers lookups in the
 * table of known languages. The static methods search that table, whereas the instance methods
 * search this setup's own list, which may differ from it. Codes and names are compared without
 * regard to case.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Whether the game is localised, and the languages on offer.</summary>
public sealed class LocalizationSetup
{
    /// <summary>
    /// Loaded once per run. If the file can't be read, the table is empty, the default list offers
    /// nothing and display names fall back to the code.
    /// </summary>
    static readonly KnownLanguage[] known = [.. LocalizationSettingsSO.Load()?.Languages ?? []];

    public bool IsEnabled;

    /// <summary>Swaps fonts per language even while localisation is off.</summary>
    public bool FontChange;

    public bool UseNativeDisplayNames = true;
    public string FallbackLanguageCode = "en";

    public List<LocalizationLanguageDefinition> Languages =
        [.. known.Select(static language => new LocalizationLanguageDefinition { Code = language.Code, Enabled = language.IsEnabledByDefault })];

    public static string GetDisplayName(string? code) => Find(code)?.DisplayName ?? (string.IsNullOrWhiteSpace(code) ? "" : code);

    public static string GetNativeDisplayName(string? code) => Find(code)?.NativeName ?? GetDisplayName(code);

    public static string GetSystemLanguage(string? code) => Find(code)?.SystemLanguage ?? "";

    public static string? GetLanguageCodeFromLegacyPreference(int number) => Array.Find(known, language => language.LegacyNumber == number)?.Code;

    /// <summary>The entry with this code, otherwise the one of its base language: "en-GB" finds "en", "pt" finds "pt-BR".</summary>
    public LocalizationLanguageDefinition? GetLanguage(string? code, bool requireEnabled)
    {
        if (string.IsNullOrWhiteSpace(code) || Languages is null)
            return null;
        // An exact match ends the search even if it is disabled: with "en-GB" listed but disabled,
        // a request for an enabled language gives null and not "en".
        if (Languages.Find(language => AreEqual(language?.Code, code)) is { } exact)
            return exact.Enabled || !requireEnabled ? exact : null;

        // "pt_PT" is cut to "pt" and then looked up as "pt-BR", while "de-AT" is looked up as
        // "de".
        var baseCode = code.Split('-', '_')[0];
        var wanted = AreEqual(baseCode, "pt") ? "pt-BR" : baseCode;
        return Languages.Find(language => language is not null && (language.Enabled || !requireEnabled) && AreEqual(language.Code, wanted));
    }

    /// <param name="systemLanguage">The English name of the device's language.</param>
    public LocalizationLanguageDefinition? GetLanguageForSystemLanguage(string systemLanguage)
    {
        // Variants such as "Chinese (Simplified)" are reduced to one name before the comparison.
        var wanted = systemLanguage.StartsWith("Chinese", StringComparison.OrdinalIgnoreCase) ? "Chinese" : systemLanguage;
        // An empty name has to be refused, since a listed language missing from the table also has
        // an empty system name and would match.
        return wanted == "" ? null : Languages?.Find(language => language is { Enabled: true } && AreEqual(language.SystemLanguage, wanted));
    }

    static KnownLanguage? Find(string? code) => Array.Find(known, language => AreEqual(language.Code, code));

    static bool AreEqual(string? a, string? b) => string.Equals(a, b, StringComparison.OrdinalIgnoreCase);
}
