/*
 * Paints a shaded band with a shadow and a row of stitches, clipped to the inside of the sheet's
 * frame.
 */
using SkiaSharp;

namespace Quenmarsh.Calendar;

/// <summary>The stitched band across the top of a sheet of the same width.</summary>
public sealed record CalendarHeaderArt(float Width, SKColor Color) : Art
{
    const float Height = 122;
    const float Frame = 18;

    public override SKSize Size => new(Width, Height + 16);

    public override void Paint(SKCanvas canvas)
    {
        var band = Shape.Box(0, 0, Width, Height);
        // The clip reaches down to y 418, far below the band's 122, so its rounding shows only at
        // the upper corners.
        using var paper = canvas.Within(Shape.Box(Frame, Frame, Width - 2 * Frame, 400, 44));
        canvas.Shadow(band, 4, 5, 0.35f);
        canvas.Fill(band, Brush.Down(Color.Light(0.25f), Color, Color.Dark(0.15f)));
        canvas.Stitches(26, Width - 26, Height - 10, 3, SKColors.White.Fade(0.4f));
    }
}
