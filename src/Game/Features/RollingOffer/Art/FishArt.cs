/*
 * Paints the fish on a fixed grid and scales the canvas by Length / Grid, so the contours and
 * stroke widths are in grid units.
 */
using SkiaSharp;

namespace Quenmarsh.RollingOffer;

/// <summary>A small striped fish that swims to the right.</summary>
public sealed record FishArt(float Length, SKColor Color) : Art
{
    const float Grid = 134;

    public override SKSize Size => new(Length, 0.8f * Length);

    public override void Paint(SKCanvas canvas)
    {
        // A Length of 268 gives a scale of 2, which puts the tail's end at 155.44 - 2 * 74 = 7.44.
        using var place = canvas.Moved(0.58f * Length, 0.43f * Length, Length / Grid);
        var ink = Color.Dark(0.6f);
        // Tail and fin come first, so that the body covers their roots.
        canvas.FillContour("M-38 0 L-74 -26 Q-66 0 -74 26 Z M-8 -26 Q6 -48 26 -40 L20 -20 Z", Color.Dark(0.12f), ink);
        canvas.FillContour("M-44 0 Q-8 -46 42 -14 Q52 0 42 14 Q-8 46 -44 0 Z", Brush.Down(Color.Light(0.5f), Color), ink);
        canvas.StrokeContour("M10 -22 Q0 0 10 22", 6, SKColors.White.Fade(0.85f));
        canvas.Fill(Shape.Disc(28, -5, 7), Palette.DeepVelvet);
        canvas.Fill(Shape.Disc(26, -8, 2.6f), SKColors.White);
    }
}
