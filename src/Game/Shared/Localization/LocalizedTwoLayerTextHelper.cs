using System.Globalization;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Shows one word of a sentence in another style, with two labels that lie on top of each other.</summary>
public static class LocalizedTwoLayerTextHelper
{
    const string Hide = "<color=#00000000>";
    const string Show = "</color>";

    public static void SetTwoLayerText(Label? normalText, Label? highlightedText, string? rawFormat, string highlightedWord)
    {
        if (string.IsNullOrEmpty(rawFormat))
            return;

        var (normal, highlighted) = GetTwoLayerStrings(rawFormat, highlightedWord);
        normalText?.Text = normal;
        highlightedText?.Text = highlighted;
    }

    /// <summary>The labels keep this language; call it again from <see cref="ILanguageChanged"/>.</summary>
    public static void SetTwoLayerTextByKey(Label? normalText, Label? highlightedText, string formatKey, string highlightedWord) =>
        SetTwoLayerText(normalText, highlightedText, Texts.Get(formatKey), highlightedWord);

    public static (string Normal, string Highlighted) GetTwoLayerStringsByKey(string formatKey, string highlightedWord) =>
        GetTwoLayerStrings(Texts.Get(formatKey), highlightedWord);

    /// <summary>The sentence with the word transparent, and the sentence with everything else transparent.</summary>
    public static (string Normal, string Highlighted) GetTwoLayerStrings(string? rawFormat, string highlightedWord) => string.IsNullOrEmpty(rawFormat)
        ? ("", "")
        : (string.Format(CultureInfo.InvariantCulture, rawFormat, Hide + highlightedWord + Show),
            Hide + string.Format(CultureInfo.InvariantCulture, rawFormat, Show + highlightedWord + Hide) + Show);
}
