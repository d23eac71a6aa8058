/*
 * Replaces each plural group in a text with the form that fits the count and language; the number
 * of forms in the group selects the rule.
 */
using System.Text.RegularExpressions;

namespace Engine;

/// <summary>Resolves groups such as <c>{plural:day|days}</c> in a text.</summary>
public static partial class PluralForms
{
    public static string Choose(string text, long count, string language) =>
        text.Contains("{plural:", StringComparison.Ordinal) ? ReplaceGroups(text, count, language) : text;

    static string ReplaceGroups(string text, long count, string language) => Group().Replace(text, match =>
    {
        var forms = match.Groups[1].Value.Split('|');
        // With two forms, 0 takes the second, "0 days", but the first in French.
        var index = forms.Length switch
        {
            2 => count == 1 || (count == 0 && language.Equals("fr", StringComparison.OrdinalIgnoreCase)) ? 0 : 1,
            3 => SlavicForm(count, language),
            _ => 0,
        };
        return forms[index].Trim();
    });

    static int SlavicForm(long count, string language)
    {
        var (lastDigit, isTeen) = (Math.Abs(count % 10), Math.Abs(count % 100) is >= 10 and <= 19);
        var isSingular = language.Equals("pl", StringComparison.OrdinalIgnoreCase) ? count is 1 or -1 : lastDigit == 1 && !isTeen;
        // 22 gives form 1, while 12 and 25 give form 2. 21 gives form 0, but in Polish form 2.
        return isSingular ? 0 : lastDigit is >= 2 and <= 4 && !isTeen ? 1 : 2;
    }

    [GeneratedRegex(@"\{plural:([^}]+)\}")]
    private static partial Regex Group();
}
