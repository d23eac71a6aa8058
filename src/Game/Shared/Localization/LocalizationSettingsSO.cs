using Newtonsoft.Json;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Names the font file that each language needs. The engine picks among the shipped fonts by the characters of a text.</summary>
public sealed class LocalizationSettingsSO
{
    const string FileName = "data/localization.json";

    public Dictionary<string, string> Fonts { get; } = new(StringComparer.OrdinalIgnoreCase);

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
    public string? GetFont(string code) => Fonts.TryGetValue(code, out var font) && File.Exists(AssetFiles.Find($"fonts/{font}.ttf")) ? font : null;
}
