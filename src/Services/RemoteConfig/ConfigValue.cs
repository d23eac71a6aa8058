using System.Globalization;

namespace Services;

/// <summary>The value of one configuration key. A reading that doesn't fit the text throws a <see cref="FormatException"/>.</summary>
public readonly struct ConfigValue(ConfigValueSource source, Func<string> readText)
{
    public ConfigValueSource Source => source;

    public string Text => readText();

    public static bool ParseBool(string text) => text.Trim().ToLowerInvariant() switch
    {
        "true" or "1" or "yes" or "on" => true,
        "false" or "0" or "no" or "off" => false,
        _ => throw new FormatException("It is neither true nor false."),
    };

    public static long ParseLong(string text) =>
        long.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? number : throw new FormatException("It is not an integer.");
}

/// <summary>Where a configured value comes from: nowhere, the server, or the registered defaults.</summary>
public enum ConfigValueSource { Static, Remote, Default }
