/*
 * Paints a square green button without a shadow directly in its own coordinates, then draws an
 * outlined plus glyph over it.
 */
namespace UiKit;

/// <summary>The small green plus button.</summary>
public sealed record PlusArt(float Length) : Art
{
    public override SKSize Size => new(Length, Length);

    public override void Paint(SKCanvas canvas)
    {
        new ButtonArt(Length, Length, Palette.Green) { Radius = 0.32f * Length, Lip = 5, CastsShadow = false }.Paint(canvas);

        var plus = new GlyphArt(Glyph.Plus, 0.58f * Length, SKColors.White, 20)
        {
            Outline = Palette.Green.Dark(0.5f),
            OutlineWidth = 2,
            Depth = 0,
        };
        // Raised by half the lip of 5, so the plus is centred on the part above the lip.
        canvas.DrawCentred(plus, Length / 2, Length / 2 - 2.5f);
    }
}
