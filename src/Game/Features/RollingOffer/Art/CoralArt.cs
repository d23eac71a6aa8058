/*
 * Strokes one set of branches three times, from wide and dark to narrow and pale, which gives
 * outline, body and shine.
 */
using SkiaSharp;

namespace Quenmarsh.RollingOffer;

/// <summary>A branch of coral. Its foot is in the middle of the lower edge.</summary>
public sealed record CoralArt(float Height, SKColor Color) : Art
{
    const float Grid = 170;
    const string Branches = "M0 0 C-4 -60 -2 -90 4 -150 M0 -50 C-40 -70 -50 -90 -48 -128 M2 -80 C40 -92 50 -110 50 -144 "
        + "M-34 -76 C-62 -84 -72 -92 -74 -108 M36 -92 C62 -96 72 -100 78 -116";

    public override SKSize Size => new(1.2f * Height, Height);

    public override SKRect Bounds => Grown(0.12f * Height);

    public override void Paint(SKCanvas canvas)
    {
        // Puts the path's origin near the lower edge. The shift of 0.09 is 15.3 grid units, just
        // over half the widest stroke.
        using var place = canvas.Moved(Size.Width / 2, Height - 0.09f * Height, Height / Grid);
        canvas.StrokeContour(Branches, 30, Color.Dark(0.55f));
        canvas.StrokeContour(Branches, 21, Brush.Down(Color.Light(0.35f), Color));
        canvas.StrokeContour(Branches, 6, SKColors.White.Fade(0.4f));
    }
}
