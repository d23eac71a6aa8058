/*
 * Paints a chain, a cone over its lower end and three wavy rows of scales, in coordinates whose
 * origin lies at (40, 60).
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>A golden pine cone on its chain.</summary>
public sealed record ClockWeightArt : Art
{
    public override SKSize Size => new(80, 140);

    public override void Paint(SKCanvas canvas)
    {
        using var place = canvas.Moved(40, 60);
        canvas.Line(0, -56, 0, 0, 8, Palette.DeepGold);
        // The tip lands at 60 + 74 = 134, which leaves 6 of the 140 units for the outline.
        canvas.FillContour(
            "M0 -6 C44 -6 36 46 0 74 C-36 46 -44 -6 0 -6 Z", Brush.Down(Palette.Gold.Light(0.4f), Palette.DeepGold), Palette.Gold.Dark(0.55f), 6);
        canvas.StrokeContour(
            "M-28 14 q9 14 19 2 q9 14 18 0 q10 12 19 -2 M-22 36 q11 12 22 0 q11 12 22 0 M-10 54 q10 10 20 0", 3.5f, Palette.Gold.Dark(0.42f));
    }
}
