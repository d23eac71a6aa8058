using System.Globalization;
using System.Text.RegularExpressions;

namespace Engine;

/// <summary>Upper and lower case as a language has it: a Turkish "i" becomes "İ". Tags stay as they are.</summary>
public static partial class LetterCase
{
    public static string Upper(string text, string language, bool tags = true) => Change(text, tags, Culture(language).TextInfo.ToUpper);

    public static string Lower(string text, string language, bool tags = true) => Change(text, tags, Culture(language).TextInfo.ToLower);

    static string Change(string text, bool tags, Func<string, string> change) =>
        tags && text.Contains('<') ? TagOrWords().Replace(text, piece => piece.Value is ['<', .., '>'] ? piece.Value : change(piece.Value)) : change(text);

    static CultureInfo Culture(string language)
    {
        try
        {
            return CultureInfo.GetCultureInfo(language.Length == 0 ? "en" : language);
        }
        catch (CultureNotFoundException)
        {
            return CultureInfo.GetCultureInfo("en");
        }
    }

    [GeneratedRegex("<[^>]*>|[^<]+|<")]
    private static partial Regex TagOrWords();
}
