/*
 * Opens the same file once for Skia and once for HarfBuzz, so that both use the same glyphs.
 */
using HarfBuzzSharp;

namespace Engine;

/// <summary>One font file: HarfBuzz shapes with it, Skia draws with it.</summary>
sealed class FontFile
{
    public FontFile(string path)
    {
        Typeface = SKTypeface.FromFile(path) ?? throw new FileNotFoundException("No font to be read", path);
        using var blob = Blob.FromFile(path);
        using var face = new Face(blob, 0);
        UnitsPerEm = face.UnitsPerEm;
        Shaper = new Font(face);
        // One em equals UnitsPerEm units, so HarfBuzz gives its measures in the font's own units.
        Shaper.SetScale(UnitsPerEm, UnitsPerEm);
        Shaper.SetFunctionsOpenType();
    }

    public SKTypeface Typeface { get; }

    public Font Shaper { get; }

    public int UnitsPerEm { get; }

    public bool Has(int character) => Shaper.TryGetNominalGlyph(character, out _);
}
