/*
 * Turns keys into display text for the current language. Read collects a language's entries from
 * its files, Index makes them a lookup, and Translate swaps in the translations together with the
 * number format. Get finds a text, first among the translations and then in the English base, and
 * fills in its arguments. The base is read once, when the table is created.
 */
using System.Globalization;
using Newtonsoft.Json;

namespace Engine;

/// <summary>The texts of the language in use.</summary>
sealed class TextTable
{
    const string BaseLanguage = "en";
    const string NoBreakSpace = "\u00A0";

    readonly Dictionary<string, string> baseTexts = Index(Read(BaseLanguage));
    /// <summary>
    /// Keys already reported, so that a label which is read again and again logs its missing text
    /// once.
    /// </summary>
    readonly HashSet<string> missing = [];
    Dictionary<string, string> translations = [];
    NumberFormatInfo numbers = NumberFormatInfo.InvariantInfo;

    public static List<KeyValuePair<string, string>> Read(string language)
    {
        List<KeyValuePair<string, string>> entries = [];
        if (language == PseudoLanguage.Code)
            return [.. Read(BaseLanguage).Select(static entry => KeyValuePair.Create(entry.Key, PseudoLanguage.Translate(entry.Value)))];
        if (!Texts.IsLanguageCode(language))
            return entries;

        var folder = AssetFiles.Find($"texts/{language}");
        if (!Directory.Exists(folder))
        {
            // Any other language may be untranslated.
            if (language == BaseLanguage)
                Log.Error($"All texts are missing: there is no folder {folder}");

            return entries;
        }

        // Sorted because the last of two equal keys wins, so file order decides the result.
        foreach (var file in Directory.GetFiles(folder, "*.json").Order(StringComparer.Ordinal))
            ReadFile(file, entries);

        return entries;
    }

    public void Translate(string language, IEnumerable<KeyValuePair<string, string>> entries)
    {
        translations = Index(entries);

        // Some cultures use a narrow blank, which the fonts lack.
        var separator = Cultures.Of(language).NumberFormat.NumberGroupSeparator;
        // A blank separator becomes an ordinary no-break space, which also keeps a number on one
        // line. With "." as separator, 12450 reads 12.450.
        numbers = new() { NumberGroupSeparator = string.IsNullOrWhiteSpace(separator) ? NoBreakSpace : separator };
    }

    public string Format(long number) => number.ToString("N0", numbers);

    public string? Find(string key) => translations.GetValueOrDefault(key) ?? baseTexts.GetValueOrDefault(key);

    public string Get(string key, ReadOnlySpan<object?> arguments)
    {
        if (Find(key) is not { } text)
        {
            if (missing.Add(key))
                Log.Error($"There is no text '{key}'");

            return key;
        }

        // A dictionary as the sole argument means named values, which are replaced one after
        // another without plural forms.
        if (arguments is [IReadOnlyDictionary<string, object?> named])
            return named.Aggregate(text, WithNamedValue);

        try
        {
            // Plural groups go first, because string.Format would reject their braces. The first
            // argument is the count. Without arguments the text is returned as it is, braces
            // included.
            return arguments.IsEmpty ? text : string.Format(CultureInfo.InvariantCulture, WithPluralForms(text, arguments[0]), arguments);
        }
        catch (FormatException error)
        {
            Log.Error($"The text '{key}' doesn't fit its {arguments.Length} values: {error.Message}");
            return text;
        }
    }

    static string WithNamedValue(string text, KeyValuePair<string, object?> named) =>
        text.Replace($"{{{named.Key}}}", Convert.ToString(named.Value, CultureInfo.InvariantCulture), StringComparison.Ordinal);

    static string WithPluralForms(string text, object? count) => count switch
    {
        int number => PluralForms.Choose(text, number, TextSettings.Current.Language),
        long number => PluralForms.Choose(text, number, TextSettings.Current.Language),
        _ => text,
    };

    /// <summary>The last of two equal keys wins. A blank text counts as missing.</summary>
    static Dictionary<string, string> Index(IEnumerable<KeyValuePair<string, string>> entries)
    {
        // Keys ignore case, so "Shop.Title" and "shop.title" are one entry.
        var index = new Dictionary<string, string>(StringComparer.OrdinalIgnoreCase);
        foreach (var (key, text) in entries)
        {
            if (key.Length > 0 && !string.IsNullOrWhiteSpace(text))
                index[key] = text;
        }

        return index;
    }

    static void ReadFile(string file, List<KeyValuePair<string, string>> entries)
    {
        try
        {
            // Without this setting, the reader could turn a text that looks like a date into a
            // date.
            using var json = new JsonTextReader(new StreamReader(file)) { DateParseHandling = DateParseHandling.None };
            while (json.Read())
            {
                if (json.TokenType == JsonToken.PropertyName)
                    entries.Add(new((string)json.Value!, json.ReadAsString()!));
            }

            // The reader can reach the end of a cut-off file without an error; a depth above 0
            // shows that a bracket is still open.
            if (json.Depth > 0)
                throw new JsonReaderException("The file ends too early.");
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or JsonException)
        {
            // Entries read before the error stay in the list, so a damaged file loses only the
            // rest of its texts.
            Log.Error($"The texts in {file} are missing: {error.Message}");
        }
    }
}
