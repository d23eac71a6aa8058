/*
 * Decides which language to start with and keeps that decision in the preferences. InitLanguage
 * first converts a choice stored in the legacy form, then prefers a manual choice that is still
 * enabled over the device's language. The result goes through SetLanguage, which calls Store and
 * loads the texts.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The choice of language at start, and its stored state.</summary>
partial class LocalizationManager
{
    const string LegacyLanguagePrefsKey = "SelectedLanguage";

    static void Store(string code, bool isManual)
    {
        var becomesManual = isManual && !IsLanguageManuallyChanged;
        // An unchanged code is written again only if the choice turns manual, which spares a flush
        // at most starts.
        if (!becomesManual && Preferences.GetText(SelectedLanguageCodePrefsKey) == code)
            return;

        if (becomesManual)
            Preferences.SetInt(IsLanguageManuallyChangedPrefsKey, 1);

        Preferences.SetText(SelectedLanguageCodePrefsKey, code);
        SavePreferences();
    }

    static void SavePreferences()
    {
        if (!Preferences.Flush())
            Log.Warning("[LocalizationManager] The language choice could not be saved.");
    }

    void InitLanguage()
    {
        if (!IsLocalizationEnabled())
        {
            // Set directly, because SetLanguage returns at once while localisation is off.
            currentLanguageCode = English;
            LoadActiveDictionary(force: false);
            return;
        }

        MigrateLegacyChoice();
        var stored = Preferences.GetText(SelectedLanguageCodePrefsKey);
        SetLanguage(IsLanguageManuallyChanged && IsLanguageEnabled(stored) ? stored : ChooseDeviceLanguage(), notify: false);
    }

    void MigrateLegacyChoice()
    {
        if (Preferences.Has(SelectedLanguageCodePrefsKey) || !Preferences.Has(LegacyLanguagePrefsKey))
            return;

        var code = LocalizationSetup.GetLanguageCodeFromLegacyPreference(Preferences.GetInt(LegacyLanguagePrefsKey));
        if (code is null || !IsLanguageEnabled(code))
            return;

        // Deleted before Store, so that the flush there comes after both changes.
        Preferences.Delete(LegacyLanguagePrefsKey);
        Store(code, isManual: true);
    }

    /// <summary>An English interface counts last: many people keep it although they speak another language.</summary>
    string ChooseDeviceLanguage()
    {
        var device = Runtime.Current.Host.Device;
        // Order decides. With the interface set to "en" and formats to "de", the first entry is
        // null and German wins if it is enabled; "en" gets its turn at the end. Fonts aren't
        // checked here: SetLanguage turns to the fallback language if the result has none.
        string?[] candidates =
        [
            AreEqual(device.Language, English) ? null : device.Language,
            device.FormatLanguage,
            device.InstalledLanguage,
            Setup.GetLanguageForSystemLanguage(LocalizationSetup.GetSystemLanguage(device.Language))?.Code,
            device.Language,
        ];
        return candidates.Select(code => GetLanguage(code, requireEnabled: true)?.Code).FirstOrDefault(static code => code is not null)
            ?? GetFallbackLanguageCode();
    }
}
