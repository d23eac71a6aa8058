/*
 * Paints a shadowed white plate 12 wider and higher than a DayArt, so a day centred on it shows a
 * rim of 6 all round.
 */
using SkiaSharp;

namespace Quenmarsh.Calendar;

/// <summary>The white plate behind the selected day.</summary>
public sealed record DayRingArt : Art
{
    public override SKSize Size => new(DayArt.Width + 12, DayArt.Height + 12);

    public override SKRect Bounds => new(-20, -20, Size.Width + 20, Size.Height + 28);

    public override void Paint(SKCanvas canvas)
    {
        var plate = Shape.Box(0, 0, Size.Width, Size.Height, 36);
        canvas.Shadow(plate, 7, 6, 0.4f);
        canvas.Fill(plate, SKColors.White);
    }
}
