using System.Globalization;

/// <summary>Reads and writes stored dates like "2026/3/7/9/5/0": year, month, day, hour, minute and second, without a time zone.</summary>
public static class SlashDate
{
    /// <summary>Stored for a date that was never set.</summary>
    public const string NotSet = "0/0/0/0/0/0";

    const string Pattern = "yyyy'/'M'/'d'/'H'/'m'/'s";

    public static string Write(DateTime date) => date.ToString(Pattern, CultureInfo.InvariantCulture);

    /// <returns>False if the date was never set or the text is damaged.</returns>
    public static bool TryRead(string? text, out DateTime date) =>
        DateTime.TryParseExact(text, Pattern, CultureInfo.InvariantCulture, DateTimeStyles.None, out date);
}
