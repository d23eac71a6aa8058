/*
 * Paints a gear from one closed outline: two strokes for the rims, a metal fill, then a dark disc
 * and the golden hub on top.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>An enamel gear with a golden hub.</summary>
sealed record GearArt(float Radius, int Teeth, SKColor Color) : Art
{
    public override SKSize Size => new(2 * Radius, 2 * Radius);

    public override SKRect Bounds => Grown(8);

    public override void Paint(SKCanvas canvas)
    {
        var (root, tip) = (Radius - 26, Radius - 4);
        // Four points per tooth, as fractions of the tooth spacing: 0.52 wide at the root and 0.28
        // at the tip.
        var outline = "M" + string.Join(" L", Enumerable.Range(0, Teeth).Select(tooth =>
            $"{Point(tooth - 0.26f, root)} L{Point(tooth - 0.14f, tip)} L{Point(tooth + 0.14f, tip)} L{Point(tooth + 0.26f, root)}")) + " Z";
        using var place = canvas.Moved(Radius, Radius);
        canvas.StrokeContour(outline, 16, Color.Dark(0.48f));
        canvas.StrokeContour(outline, 7, Brush.Down(Color.Light(0.8f), Color));
        canvas.FillContour(outline, Brush.Metal(Color));
        canvas.Fill(Shape.Disc(0, 0, 0.8f * root), Brush.Down(Color.Dark(0.4f), Color.Dark(0.08f)));
        canvas.Fill(Shape.Disc(0, 0, 0.36f * root), Brush.Metal(Palette.Gold));
    }

    /// <summary>
    /// Tooth 0 points straight up; with 8 teeth, tooth 2 points right. Invariant formatting keeps
    /// decimal commas out of the path text.
    /// </summary>
    string Point(float tooth, float reach)
    {
        var (sin, cos) = MathF.SinCos(2 * MathF.PI * tooth / Teeth);
        return FormattableString.Invariant($"{reach * sin:F1} {-reach * cos:F1}");
    }
}
