using Newtonsoft.Json;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Chooses the language and hands its texts to <see cref="Texts"/>. It lives as long as the program.</summary>
public sealed partial class LocalizationManager : Component
{
    public const string SelectedLanguageCodePrefsKey = "SelectedLanguageCode";
    public const string IsLanguageManuallyChangedPrefsKey = "IsLanguageManuallyChanged";

    const string English = "en";

    readonly LocalizationSetup defaultSetup = new();
    string currentLanguageCode = English;

    /// <summary>The engine starts with the English texts.</summary>
    (string Language, string Fallback) loaded = (English, English);

    (string Setup, string Language, string? Font)? notified;

    /// <summary>Raised after the labels have been updated.</summary>
    public static event Action? OnLanguageChanged;

    public static LocalizationManager? Instance => The<LocalizationManager>();

    public static bool IsLanguageManuallyChanged => Preferences.GetInt(IsLanguageManuallyChangedPrefsKey) == 1;

    public LocalizationSetup Setup => GlobalVariables.RemoteConfigRecord?.LocalizationSetup ?? defaultSetup;

    public LocalizationSettingsSO? Settings => field ??= LocalizationSettingsSO.Load();

    public string CurrentLanguageCode => IsLocalizationEnabled() ? currentLanguageCode : English;

    public bool IsFontSwappingEnabled => IsLocalizationEnabled() || Setup.FontChange;

    public string? CurrentFont => GetFontForLanguage(CurrentLanguageCode);

    public bool IsLocalizationEnabled() => Setup.IsEnabled;

    /// <summary>A language without a font is never offered or set.</summary>
    public bool IsLanguageEnabled(string? languageCode) =>
        GetLanguage(languageCode, requireEnabled: true) is { } language && Settings?.GetFont(language.Code) is not null;

    public LocalizationLanguageDefinition? GetLanguage(string? code, bool requireEnabled) =>
        Setup.GetLanguage(code, requireEnabled) is { } language && Texts.IsLanguageCode(language.Code) ? language : null;

    public List<LocalizationLanguageDefinition> GetEnabledLanguages() =>
        IsLocalizationEnabled() ? Setup.Languages?.FindAll(language => language is { Enabled: true } && IsLanguageEnabled(language.Code)) ?? [] : [];

    public string GetFallbackLanguageCode() =>
        IsLocalizationEnabled() ? GetLanguage(Setup.FallbackLanguageCode, requireEnabled: true)?.Code ?? English : English;

    public string? GetFontForLanguage(string languageCode)
    {
        var code = IsLocalizationEnabled() ? GetLanguage(languageCode, requireEnabled: false)?.Code : English;
        return IsFontSwappingEnabled && code is not null ? Settings?.GetFont(code) : null;
    }

    /// <summary>The name under which a language is listed.</summary>
    public string GetLanguageName(string code) => GetLanguage(code, requireEnabled: false)?.GetActiveDisplayName(Setup.UseNativeDisplayNames) ?? code;

    public bool IsCurrentLanguage(string code) => AreEqual(code, CurrentLanguageCode);

    /// <summary>Sets a language, or the fallback language if it isn't offered.</summary>
    /// <param name="notify">True for the player's own choice, which outranks the device's language from now on.</param>
    public void SetLanguage(string? languageCode, bool notify = true)
    {
        if (!IsLocalizationEnabled())
            return;

        var code = GetLanguage(IsLanguageEnabled(languageCode) ? languageCode : GetFallbackLanguageCode(), requireEnabled: false)?.Code ?? English;
        var hasChanged = !AreEqual(code, currentLanguageCode);
        currentLanguageCode = code;
        Store(code, isManual: notify);
        LoadActiveDictionary(force: notify);
        if (notify && hasChanged)
            OnLanguageChanged?.Invoke();
    }

    public void ResetToDeviceLanguage()
    {
        if (!IsLocalizationEnabled())
            return;

        var previous = currentLanguageCode;
        Preferences.Delete(IsLanguageManuallyChangedPrefsKey);
        SavePreferences();
        InitLanguage();
        if (!AreEqual(previous, currentLanguageCode))
            OnLanguageChanged?.Invoke();
    }

    /// <summary>Called by the splash after each pass over the configuration.</summary>
    public void RefreshFromRemoteConfig()
    {
        InitLanguage();
        var previous = notified;
        notified = IsFontSwappingEnabled ? (JsonConvert.SerializeObject(Setup), CurrentLanguageCode, CurrentFont) : null;
        if (notified is not null && notified != previous)
            OnLanguageChanged?.Invoke();
    }

    /// <summary>Looks a key up in one language, without the fallback.</summary>
    public bool TryGetFromLanguage(string languageCode, string key, [NotNullWhen(true)] out string? value)
    {
        value = IsCurrentLanguage(languageCode)
            ? Texts.Has(key) ? Texts.Get(key).ToString() : null
            : Texts.ReadLanguage(languageCode).Find(entry => AreEqual(entry.Key, key)).Value;
        return value is not null;
    }

    protected override void WhenCreated() => Object.Survive();

    protected override void WhenStarted() => InitLanguage();

    static bool AreEqual(string? a, string? b) => string.Equals(a, b, StringComparison.OrdinalIgnoreCase);

    void LoadActiveDictionary(bool force)
    {
        var wanted = (Language: currentLanguageCode, Fallback: GetFallbackLanguageCode());
        if (!force && wanted == loaded)
            return;

        // The engine keeps English below every language, so it only has to be read to cover another fallback.
        loaded = wanted;
        var layers = new[] { wanted.Fallback, wanted.Language }.Distinct().SkipWhile(static code => code == English);
        Texts.ChangeLanguage(wanted.Language, layers.SelectMany(Texts.ReadLanguage));
    }
}
