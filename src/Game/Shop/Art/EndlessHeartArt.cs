/*
 * Draws a heart icon at full size and strokes a white sign over it, whose path is written on a
 * 100-unit grid.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>A heart with an infinity sign.</summary>
public sealed record EndlessHeartArt(float Length) : Art
{
    public override SKSize Size => new(Length, Length);

    public override SKRect Bounds => Grown(0.15f * Length);

    public override void Paint(SKCanvas canvas)
    {
        canvas.Draw(new IconArt(Icon.Heart, Length), 0, 0);
        // A Length of 200 gives a scale of 2, so the 6.5-unit line becomes 13 wide.
        using var scaled = canvas.Moved(0, 0, Length / 100);
        using var sign = Contour.Of("M50 46 c-10 -15 -25 -9 -25 0 s15 15 25 0 s25 -9 25 0 s-15 15 -25 0");
        canvas.Outline(sign, 6.5f, SKColors.White);
    }
}
