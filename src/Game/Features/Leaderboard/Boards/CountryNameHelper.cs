namespace Quenmarsh.Leaderboard;

/// <summary>The names of countries, in the player's language.</summary>
public static class CountryNameHelper
{
    const string CountryNameKeyPrefix = "Leaderboard_CountryName_";

    /// <summary>An empty or unknown code gives the default country's name.</summary>
    public static Phrase GetName(string? countryCode) => NameOr(countryCode, CountryNameKeyPrefix + CountryDetector.DefaultFallbackCountryCode);

    /// <summary>An unknown code gives the word "Country".</summary>
    public static Phrase GetTabName(string? countryCode) => NameOr(countryCode, "Leaderboard_CountryTab");

    static Phrase NameOr(string? countryCode, string fallbackKey)
    {
        var key = CountryNameKeyPrefix + countryCode?.Trim().ToUpperInvariant();
        return Texts.Get(Texts.Has(key) ? key : fallbackKey);
    }
}
