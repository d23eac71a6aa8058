namespace VrelStudios;

/// <summary>Picks the privacy notice's texts for the device's language.</summary>
public static class PrivacyPolicyUpdateUtils
{
    const string English = "EN";

    public static string GetDeviceLanguageCode() =>
        Runtime.Current.Host.Device.Language.ToUpperInvariant() is ("ZH" or "FR" or "DE" or "JA" or "KO" or "PT" or "RU" or "ES") and var code ? code : English;

    /// <summary>The text in this language, otherwise in English; null if there is neither.</summary>
    public static string? GetLocalizedValue(Dictionary<string, string>? texts, string code) =>
        texts?.GetValueOrDefault(code) ?? texts?.GetValueOrDefault(English);
}
