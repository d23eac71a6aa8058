using System.Globalization;

namespace Scripts.Utility;

/// <summary>Validates player names: letters, digits and combining marks of any script.</summary>
public static class InputTextUtility
{
    public static bool IsValidName(string? text) =>
        !string.IsNullOrEmpty(text) && text.Any(char.IsLetterOrDigit) && text.All(IsAllowedNameChar);

    public static bool IsAllowedNameChar(char c)
    {
        if (char.IsLetter(c) || char.IsDigit(c))
            return true;

        var isSymbolMark = c is (>= '\u20D0' and <= '\u20FF') or (>= '\uFE00' and <= '\uFE0F');
        return !isSymbolMark
            && CharUnicodeInfo.GetUnicodeCategory(c) is (UnicodeCategory.NonSpacingMark or UnicodeCategory.SpacingCombiningMark);
    }

    /// <summary>An input field's character filter; the field drops the character 0.</summary>
    public static char ValidateChar(string text, int charIndex, char addedChar) => IsAllowedNameChar(addedChar) ? addedChar : '\0';
}
