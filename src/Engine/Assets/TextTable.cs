using System.Globalization;
using Newtonsoft.Json;

namespace Engine;

/// <summary>The texts of the language in use.</summary>
sealed class TextTable
{
    const string Language = "en";

    readonly Dictionary<string, string> texts = new(StringComparer.OrdinalIgnoreCase);
    readonly HashSet<string> missing = [];

    public TextTable()
    {
        var folder = AssetFiles.Find($"texts/{Language}");
        if (!Directory.Exists(folder))
        {
            Log.Error($"All texts are missing: there is no folder {folder}");
            return;
        }

        foreach (var file in Directory.GetFiles(folder, "*.json").Order(StringComparer.Ordinal))
            Add(file);
    }

    public string? Find(string key) => texts.GetValueOrDefault(key);

    public string Get(string key, ReadOnlySpan<object?> arguments)
    {
        if (Find(key) is not { } text)
        {
            if (missing.Add(key))
                Log.Warning($"There is no text '{key}'");

            return key;
        }

        try
        {
            return arguments.IsEmpty ? text : string.Format(CultureInfo.InvariantCulture, text, arguments);
        }
        catch (FormatException error)
        {
            Log.Error($"The text '{key}' doesn't fit its {arguments.Length} values: {error.Message}");
            return text;
        }
    }

    void Add(string file)
    {
        try
        {
            using var json = new JsonTextReader(new StreamReader(file)) { DateParseHandling = DateParseHandling.None };
            while (json.Read())
            {
                if (json.TokenType == JsonToken.PropertyName)
                    texts[(string)json.Value!] = json.ReadAsString()!;
            }

            if (json.Depth > 0)
                throw new JsonReaderException("The file ends too early.");
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or JsonException)
        {
            Log.Error($"The texts in {file} are missing: {error.Message}");
        }
    }
}
