namespace Engine;

/// <summary>The game's texts by key. They are in <c>assets/texts</c>: a folder per language, a file per subject.</summary>
public static class Texts
{
    internal static TextTable Table => Runtime.Current.Part<TextTable>();

    /// <summary>
    /// The text for a key, with the arguments in place of {0}, {1} and so on. A label that is given the result follows changes
    /// of language. A missing text logs an error and shows as its key.
    /// </summary>
    public static Phrase Get(string key, params ReadOnlySpan<object?> arguments) => new(key, arguments);

    /// <summary>The text for a key, with each value in place of its name in braces, such as {player}.</summary>
    public static Phrase Get(string key, IReadOnlyDictionary<string, object?> namedArguments) => new(key, [namedArguments]);

    public static bool Has(string key) => Table.Find(key) is not null;

    /// <summary>Codes come from settings and name a folder, so only letters, digits, "-" and "_" are accepted.</summary>
    public static bool IsLanguageCode(string? code) =>
        !string.IsNullOrEmpty(code) && code.All(static character => char.IsAsciiLetterOrDigit(character) || character is '-' or '_');

    /// <summary>All entries of a language's files in file order, duplicates included.</summary>
    public static List<KeyValuePair<string, string>> ReadLanguage(string language) => TextTable.Read(language);

    /// <summary>Switches the language and updates all labels. Keys without a translation stay English.</summary>
    /// <param name="translations">If null, they are read from the language's folder.</param>
    public static void ChangeLanguage(string language, IEnumerable<KeyValuePair<string, string>>? translations = null)
    {
        Table.Translate(language, translations ?? ReadLanguage(language));
        TextSettings.Current.Language = language;

        // Labels go first, because other components measure them.
        foreach (var label in Scenes.All<Label>())
            label.RefreshText();

        foreach (var listener in Scenes.All<ILanguageChanged>())
            listener.LanguageChanged();
    }
}
