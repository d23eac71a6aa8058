/*
 * Shows how the game's fonts draw several scripts. Creation adds a button, two sliders and then
 * two labels per sample, and keeps the labels in a list that the size slider and the button use
 * later. The button swaps each heading sample for the characters its language's font contains.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Shows a sample line per script, in the heading font and the text font, at an adjustable size and spacing.</summary>
public sealed class FontMaterialPreviewer : Component
{
    const float InitialSize = 30;

    static readonly (string LanguageCode, string Text)[] samples =
    [
        ("en", "VELLACOR - BONUS LEVEL 123! MERGE / DEAL / START & CONTINUE (99/100)"),
        ("ru", "БОНУСНЫЙ УРОВЕНЬ 123! СЛИЯНИЕ / СДЕЛКА - СТАРТ И ПРОДОЛЖИТЬ (99/100)"),
        ("ja", "ボーナスステージ 123! マージ / ディール - スタート & つづける (99/100)"),
        ("zh", "太空競賽！ 繼續遊戲，領取每日獎勵！ (99/100)"),
        ("ko", "보너스 레벨 123! 머지 / 딜 - 스타트 & 계속하기 (99/100)"),
    ];

    static readonly string[] faces = ["display", "text"];

    /// <summary>
    /// Holds the labels sample by sample, in the order of faces. FillAllFontCharacters depends on
    /// that order.
    /// </summary>
    readonly List<Label> lines = [];

    /// <summary>The printable characters that a shipped font has.</summary>
    public static string ExtractCharactersFromFont(string fontName)
    {
        using var typeface = SKTypeface.FromFile(AssetFiles.Find($"fonts/{fontName}.ttf"));
        using var font = new SKFont(typeface);
        // Covers codes 33 to 65535, leaving out the space. Surrogates are skipped because half a
        // pair is no character, so characters above 65535 are not listed.
        return string.Concat(Enumerable.Range(' ' + 1, char.MaxValue - ' ').Select(static code => (char)code)
            .Where(character => !char.IsControl(character) && !char.IsSurrogate(character) && font.ContainsGlyph(character)));
    }

    /// <summary>Replaces the heading line of each script with all characters of its language's font.</summary>
    public void FillAllFontCharacters()
    {
        foreach (var (index, sample) in samples.Index())
        {
            if (LocalizationManager.Instance?.Settings?.GetFont(sample.LanguageCode) is { } fontName)
                lines[index * faces.Length].Text = ExtractCharactersFromFont(fontName);
        }
    }

    protected override void WhenCreated()
    {
        DeveloperKit.Button(Object, "All characters", FillAllFontCharacters);
        // The list is still empty here, but the handler reads it on each change and so reaches the
        // labels added below.
        SliderBinder.Add(Object, "Font size", InitialSize, new(16, 100), size => lines.ForEach(line => line.FontSize = size));
        SliderBinder.Add(Object, "Spacing", DeveloperKit.Spacing, new(0, 80), spacing => Object.Get<VerticalLayout>()?.Spacing = spacing);
        foreach (var sample in samples)
        {
            foreach (var face in faces)
            {
                lines.Add(DeveloperKit.Paragraph(Object, sample.Text));
                // Starts at the same size as the slider, so the two agree before the first change.
                lines[^1].Style = new TextStyle(face, InitialSize, SKColors.White);
            }
        }
    }
}
