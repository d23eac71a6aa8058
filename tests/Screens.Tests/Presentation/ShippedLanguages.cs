using Quenmarsh.Vellacor.Endless;

namespace Game.Tests.Presentation;

/// <summary>The languages that the game offers, with their texts read once for all tests.</summary>
static class ShippedLanguages
{
    public const string English = "en";

    static readonly Dictionary<string, List<KeyValuePair<string, string>>> texts = [];

    public static IEnumerable<string> Translations => new LocalizationSetup().Languages!
        .Select(static language => language.Code)
        .Where(static code => code != English);

    /// <summary>Changes the language and lays out the screen without letting time pass.</summary>
    public static void Show(string language)
    {
        Texts.ChangeLanguage(language, TextsOf(language));
        Layout.Now();
    }

    public static List<KeyValuePair<string, string>> TextsOf(string language) =>
        texts.TryGetValue(language, out var entries) ? entries : texts[language] = Texts.ReadLanguage(language);
}
