using System.Text.RegularExpressions;

namespace Engine;

/// <summary>English made 40 % longer, to show which labels have no room for a translation.</summary>
public static partial class PseudoLanguage
{
    public const string Code = "pseudo";

    const double Growth = 0.4;

    /// <summary>Repeats the end of each word. Placeholders and tags stay as they are.</summary>
    public static string Translate(string text) => MarkupOrWord().Replace(text, static match =>
        match.Value[0] is '{' or '<' ? match.Value : match.Value + match.Value[^(int)Math.Round(Growth * match.Length)..]);

    [GeneratedRegex(@"\{[^}]*\}|<[^>]*>|\p{L}+")]
    private static partial Regex MarkupOrWord();
}
