using SkiaSharp;

namespace Quenmarsh.RollingOffer;

/// <summary>A golden disc whose arrow leads to the next card.</summary>
/// <param name="Turn">Degrees clockwise; 0 points to the right.</param>
public sealed record StepArrowArt(float Turn) : Art
{
    const float Radius = 37;

    public override SKSize Size => new(2 * Radius, 2 * Radius);

    public override SKRect Bounds => Grown(2, below: 8);

    public override void Paint(SKCanvas canvas)
    {
        using var place = canvas.Moved(Radius, Radius);
        canvas.Fill(Shape.Disc(0, 6, 37), Palette.Gold.Dark(0.55f));
        canvas.Fill(Shape.Disc(0, 0, 36), Brush.Metal(Palette.Gold));
        canvas.Fill(Shape.Disc(0, 0, 28), Brush.Down(Palette.Orange, Palette.Red));
        canvas.RotateDegrees(Turn);
        canvas.DrawCentred(new GlyphArt(Glyph.Next, 48, SKColors.White, 20), 2, 0);
    }
}
