using Newtonsoft.Json;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The table of all languages that the game knows.</summary>
public sealed class LocalizationSettingsSO
{
    const string FileName = "data/localization.json";

    public List<KnownLanguage> Languages { get; } = [];

    /// <summary>Null if the file can't be read.</summary>
    public static LocalizationSettingsSO? Load()
    {
        try
        {
            return JsonConvert.DeserializeObject<LocalizationSettingsSO>(File.ReadAllText(AssetFiles.Find(FileName)));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or JsonException)
        {
            Log.Error($"[LocalizationManager] LocalizationSettings asset missing at {FileName}");
            return null;
        }
    }

    /// <summary>Null if the language has no font or its file isn't shipped.</summary>
    public string? GetFont(string code) =>
        Languages.Find(language => string.Equals(language.Code, code, StringComparison.OrdinalIgnoreCase)) is { Font: { } font }
        && File.Exists(AssetFiles.Find($"fonts/{font}.ttf")) ? font : null;
}

/// <summary>One row of the table.</summary>
public sealed class KnownLanguage
{
    public string Code = "";
    public string DisplayName = "";

    /// <summary>The name in the language itself.</summary>
    public string NativeName = "";

    /// <summary>The English name by which a device's language is recognised.</summary>
    public string SystemLanguage = "";

    /// <summary>The font that the language needs. The engine picks among the shipped fonts by the characters of a text.</summary>
    public string? Font;

    /// <summary>Its number in the preferences of old versions; null for a newer language.</summary>
    public int? LegacyNumber;

    /// <summary>Whether it is offered if the configuration lists no languages.</summary>
    public bool IsEnabledByDefault = true;
}
