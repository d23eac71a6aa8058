using System.Text.RegularExpressions;

namespace Engine;

public enum LetterCase
{
    AsWritten,
    Upper,
    Lower,
}

public static partial class LetterCaseExtensions
{
    /// <summary>The text in this case, as a language has it: a Turkish "i" becomes "İ". Tags stay as they are.</summary>
    public static string Apply(this LetterCase letterCase, string text, string language, bool tags = true) => letterCase switch
    {
        LetterCase.Upper => Change(text, tags, words => Cultures.Of(language).TextInfo.ToUpper(words).Replace("ß", "SS", StringComparison.Ordinal)),
        LetterCase.Lower => Change(text, tags, Cultures.Of(language).TextInfo.ToLower),
        _ => text,
    };

    static string Change(string text, bool tags, Func<string, string> change) =>
        tags && text.Contains('<') ? TagOrWords().Replace(text, piece => piece.Value is ['<', .., '>'] ? piece.Value : change(piece.Value)) : change(text);

    [GeneratedRegex("<[^>]*>|[^<]+|<")]
    private static partial Regex TagOrWords();
}
