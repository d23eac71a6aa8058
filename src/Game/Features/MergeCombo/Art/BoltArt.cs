/*
 * Draws a lightning bolt from one outline on a grid of 200 units, scaled to Length and turned
 * about its middle. The strokes go from the widest to the narrowest and the fill comes last, so
 * each layer leaves a border of the one below.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>A bolt of lightning, the combo rush's points.</summary>
public sealed record BoltArt(float Length, float Turn = 0) : Art
{
    const float GridLength = 200;
    const string Outline = "M18 -100 L-56 14 H-10 L-34 100 L62 -30 H14 L52 -100 Z";

    public override SKSize Size => new(Length, Length);

    public override SKRect Bounds => Grown(0.28f * Length);

    public override void Paint(SKCanvas canvas)
    {
        var scale = Length / GridLength;
        // Keeps the rim from growing without end: at Length 80 it is 20 units, or 8 on the canvas,
        // but from about 235 on it stays near 23.5 on the canvas.
        var rim = 20 / MathF.Max(1, 0.85f * scale);
        using var place = canvas.Moved(Length / 2, Length / 2, scale, Turn);
        canvas.StrokeContour(Outline, 34, SKColor.Parse("#FFE95A").Fade(0.7f), 16);
        using (canvas.Moved(0, 0.35f * rim))
            canvas.StrokeContour(Outline, rim, SKColor.Parse("#7A3A00"));

        canvas.StrokeContour(Outline, rim, SKColor.Parse("#8A4A00"));
        canvas.StrokeContour(Outline, 0.3f * rim, SKColor.Parse("#FFC21A"));
        canvas.FillContour(Outline, Brush.Down(SKColor.Parse("#FFF9C4"), SKColor.Parse("#FFE13A"), SKColor.Parse("#FFA81A")));
        canvas.StrokeContour("M18 -86 L-38 2", 7, SKColors.White.Fade(0.85f));
    }
}
