namespace Quenmarsh.Leaderboard;

/// <summary>Finds the player's country on the device; nothing is looked up online.</summary>
public static class CountryDetector
{
    public const string DefaultFallbackCountryCode = "US";

    /// <summary>Replaces the device language as the source while set.</summary>
    public static Func<string?>? CountryCodeProvider { get; set; }

    public static string DetectCountry() => CountryCodeProvider?.Invoke() is { Length: > 0 } code
        ? code.ToUpperInvariant()
        : MapDeviceLanguageToCountryCode(Runtime.Current.Host.Device.Language);

    public static string MapDeviceLanguageToCountryCode(string language) => language switch
    {
        "zh" => "CN",
        "fr" => "FR",
        "de" => "DE",
        "it" => "IT",
        "ja" => "JP",
        "ko" => "KR",
        "pt" => "BR",
        "ru" => "RU",
        "es" => "ES",
        "tr" => "TR",
        _ => DefaultFallbackCountryCode,
    };
}
