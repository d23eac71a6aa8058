/*
 * Paints a name's backing from back to front: shadow, golden rim, cream face.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>A cream pill in a golden rim.</summary>
public sealed record NamePlateArt(float Width, float Height) : Art
{
    public override SKSize Size => new(Width, Height);
    public override SKRect Bounds => Grown(20, below: 10);

    public override void Paint(SKCanvas canvas)
    {
        var plate = Shape.Pill(0, 0, Width, Height);
        canvas.Shadow(plate, 9, 6, 0.45f);
        // The negative inset grows the pill by 6, and the face painted next leaves that margin
        // visible as the rim.
        canvas.Fill(plate.Inset(-6), Brush.Metal(Palette.Gold));
        canvas.Fill(plate, Brush.Down(SKColors.White, Palette.DeepCream));
    }
}
