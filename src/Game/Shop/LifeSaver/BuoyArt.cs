/*
 * Paints the ring twice, first whole and then only its front half, so that the gold drawn in
 * between seems to sit inside it. Coordinates are relative to the ring's middle, which Paint moves
 * and tilts.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>A ring buoy full of gold.</summary>
public sealed record BuoyArt : Art
{
    /// <summary>
    /// The outer ellipse and the hole run in opposite directions, so a fill leaves the hole open.
    /// </summary>
    const string Ring = "M-148 0 a148 76 0 1 0 296 0 a148 76 0 1 0 -296 0Z M-88 -12 a88 32 0 1 1 176 0 a88 32 0 1 1 -176 0Z";
    const string Stripes = "M0 -20 L-190 56 L-96 116Z M0 -20 L190 56 L96 116Z M0 -4 L-170 -66 L-80 -116Z M0 -4 L170 -66 L80 -116Z";

    public override SKSize Size => new(320, 280);

    public override void Paint(SKCanvas canvas)
    {
        using var tilted = canvas.Moved(160, 166, 1, -7);
        canvas.Fill(Shape.Oval(0, -12, 90, 34), SKColor.Parse("#8A3A1C"));
        PaintRing(canvas);
        var gold = new CoinPileArt(170, 3);
        canvas.Draw(gold, -gold.Size.Width / 2, -54 - gold.Size.Height / 2);

        // The front half is drawn again, over the gold.
        using var front = canvas.Within(Shape.Box(-200, -12, 400, 212));
        // The clip starts at -12, the height of the hole's middle, so the back rim stays behind
        // the gold.
        PaintRing(canvas);
    }

    static void PaintRing(SKCanvas canvas)
    {
        using var ring = Contour.Of(Ring);
        canvas.Outline(ring, 7, SKColor.Parse("#8E1A30"));
        canvas.Fill(ring, Brush.Down(SKColor.Parse("#FF7A68"), Palette.Red, SKColor.Parse("#D02A3C")));

        // Keeps the stripes, shade and gloss on the ring and out of its hole. The outline is drawn
        // before, as this clip would cut off its outer half.
        using var clip = canvas.Within(ring);
        using var stripes = Contour.Of(Stripes);
        canvas.Fill(stripes, Brush.Down(SKColors.White, SKColors.White, SKColor.Parse("#E6DCEC")));
        using var shade = Contour.Of("M-150 14 A150 72 0 0 0 150 14");
        canvas.Outline(shade, 22, Palette.Shadow.Fade(0.25f), 7);
        using var gloss = Contour.Of("M-112 6 A116 44 0 0 0 60 34");
        canvas.Outline(gloss, 8, SKColors.White.Fade(0.6f), 2);
    }
}
