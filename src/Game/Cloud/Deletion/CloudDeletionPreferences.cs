namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>Deletes all preferences but the few that belong to the device rather than to the player.</summary>
public static class CloudDeletionPreferences
{
    const string LanguageCode = "SelectedLanguageCode";

    static readonly string[] numbers = ["SelectedLanguage", "IsLanguageManuallyChanged", "mute_vibration", "ClearGameplayScreen"];

    /// <exception cref="IOException">The disk refuses them; they must not come back at the next start.</exception>
    public static void Clean()
    {
        var kept = numbers.Where(Preferences.Has).Select(static key => (key, Preferences.GetInt(key))).ToList();
        var language = Preferences.Has(LanguageCode) ? Preferences.GetText(LanguageCode) : null;
        foreach (var key in Preferences.Keys.Keys)
            Preferences.Delete(key);

        foreach (var (key, value) in kept)
            Preferences.SetInt(key, value);

        if (language is not null)
            Preferences.SetText(LanguageCode, language);

        if (!Preferences.Flush())
            throw new IOException("The preferences could not be written.");
    }
}
