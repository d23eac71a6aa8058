using System.Globalization;

namespace Engine;

/// <summary>Reads and writes stored dates. The patterns are fixed, because culture patterns change with the system language and version.</summary>
public static class Dates
{
    public const string Usual = "M/d/yyyy h:mm:ss tt";

    // Some systems wrote this before AM and PM.
    const char NarrowBlank = '\u202f';

    public static string Write(DateTime date, string pattern = Usual) => date.ToString(pattern, CultureInfo.InvariantCulture);

    public static bool TryRead(string? text, out DateTime date, string pattern = Usual) =>
        DateTime.TryParseExact(text?.Replace(NarrowBlank, ' '), pattern, CultureInfo.InvariantCulture, DateTimeStyles.None, out date);
}
