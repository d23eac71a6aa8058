/*
 * Paints a pale disc over a coloured one that lies 3 lower and is 2 larger in radius, which shows
 * as a lip 5 deep at the foot.
 */
using SkiaSharp;

namespace Quenmarsh.Collection;

/// <summary>The cream disc behind a set's reward.</summary>
sealed record MedallionArt(float Diameter, SKColor Edge) : Art
{
    public override SKSize Size => new(Diameter, Diameter);

    public override SKRect Bounds => Grown(3, below: 3);

    public override void Paint(SKCanvas canvas)
    {
        var radius = Diameter / 2;
        canvas.Fill(Shape.Disc(radius, radius + 3, radius + 2), Edge);
        canvas.Fill(Shape.Disc(radius, radius, radius), Brush.Down(SKColors.White, Palette.DeepCream));
    }
}
