using HarfBuzzSharp;
using SkiaSharp.HarfBuzz;

namespace Engine;

/// <summary>One font file: HarfBuzz shapes with it, Skia draws with it.</summary>
sealed class FontFile
{
    /// <summary>An empty font without glyphs.</summary>
    public static readonly FontFile Blank = new(SKTypeface.Default, Face.Empty);

    readonly Font shaper;

    public FontFile(string path) : this(SKTypeface.FromFile(path) ?? throw new InvalidDataException($"'{path}' is no font that can be read"))
    {
    }

    FontFile(SKTypeface typeface) : this(typeface, FaceOf(typeface))
    {
    }

    FontFile(SKTypeface typeface, Face face)
    {
        Typeface = typeface;
        UnitsPerEm = face.UnitsPerEm;
        shaper = new Font(face);
        shaper.SetScale(UnitsPerEm, UnitsPerEm);
        shaper.SetFunctionsOpenType();
    }

    public SKTypeface Typeface { get; }

    public int UnitsPerEm { get; }

    public bool Has(int character) => shaper.TryGetNominalGlyph(character, out _);

    public void Shape(HarfBuzzSharp.Buffer characters, Feature[] features) => shaper.Shape(characters, features);

    /// <summary>Shares the file that Skia has mapped; HarfBuzz would read all of it into memory.</summary>
    static Face FaceOf(SKTypeface typeface)
    {
        using var blob = typeface.OpenStream().ToHarfBuzzBlob();
        return new Face(blob, 0);
    }

    /// <summary>The inked part of a glyph at size 1, seen from its origin, y down.</summary>
    public SKRect Ink(ushort glyph)
    {
        if (!shaper.TryGetGlyphExtents(glyph, out var ink))
            return default;

        float unit = UnitsPerEm;
        return SKRect.Create(ink.XBearing / unit, -ink.YBearing / unit, ink.Width / unit, -ink.Height / unit);
    }
}
