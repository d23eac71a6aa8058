/*
 * Paints a white disc, a smaller green one and a centred check glyph in that order, leaving only a
 * white rim visible around the green.
 */
namespace UiKit;

/// <summary>A small green check mark.</summary>
public sealed record DoneArt(float Length) : Art
{
    public override SKSize Size => new(Length, Length);

    /// <summary>
    /// The white disc reaches 2.5 past each side of the size, so 3 leaves room for it.
    /// </summary>
    public override SKRect Bounds => Grown(3);

    public override void Paint(SKCanvas canvas)
    {
        var middle = Length / 2;
        canvas.Fill(Shape.Disc(middle, middle, middle + 2.5f), SKColors.White);
        canvas.Fill(Shape.Disc(middle, middle, middle), Palette.Green);
        canvas.DrawCentred(new GlyphArt(Glyph.Check, 0.76f * Length, SKColors.White, 20), middle, middle);
    }
}
