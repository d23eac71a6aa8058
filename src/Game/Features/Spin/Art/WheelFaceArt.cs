/*
 * Paints the wheel's disc for a given number of sectors. All drawing is relative to the hub:
 * PaintSector turns the canvas to the sector's middle and draws it pointing up, then Paint adds
 * the shading and the pegs on top.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The turning disc: coloured sectors with a peg between them. Sector 0 is at the top, the others follow clockwise.</summary>
public sealed record WheelFaceArt(int Sectors) : Art
{
    public const float Radius = 392;

    static readonly SKColor[] colors =
        [Palette.Gold, Palette.Blue, Fairground.Candy, SKColor.Parse("#FFEFD2"), Palette.Purple, Palette.Green, Palette.Red, Fairground.Aqua];

    public override SKSize Size => new(2 * Radius, 2 * Radius);

    public override SKRect Bounds => Grown(16);

    /// <summary>
    /// Needs at least one sector; SpinCreatorUI.ShowSectors raises a count of zero to one.
    /// </summary>
    float Step => 360f / Sectors;

    public override void Paint(SKCanvas canvas)
    {
        using var place = canvas.Moved(Radius, Radius);
        for (var i = 0; i < Sectors; i++)
            PaintSector(canvas, i);

        canvas.InnerShadow(Shape.Disc(0, 0, Radius), 0, 12, Fairground.Night.Fade(0.5f));
        for (var i = 0; i < Sectors; i++)
        {
            // Sectors are centred on multiples of Step, so their borders lie half a step on: with
            // eight sectors, at 22.5, 67.5 and so forth.
            using var turn = canvas.Moved(0, 0, turn: Step * (i + 0.5f));
            canvas.Line(0, 0, 0, -Radius, 13, Palette.Gold.Dark(0.4f));
            canvas.Line(0, 0, 0, -Radius, 8, Palette.Glow);
            canvas.Fill(Shape.Disc(0, 2 - Radius, 15), Palette.Gold.Dark(0.45f));
            canvas.Fill(Shape.Disc(0, 2 - Radius, 12), Fairground.Metal);
        }
    }

    void PaintSector(SKCanvas canvas, int index)
    {
        var color = colors[index % colors.Length];
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(Step / 2));
        var (x, y) = (Radius * sin, -Radius * cos);
        using var turn = canvas.Moved(0, 0, turn: Step * index);
        // Two arcs meet at the top so that a single sector still works: its ends coincide at the
        // bottom, where one arc would collapse to nothing. The invariant format keeps decimal
        // points in the path text in every culture.
        using var sector = Contour.Of(FormattableString.Invariant($"M0 0 L{-x} {y} A{Radius} {Radius} 0 0 1 0 {-Radius} A{Radius} {Radius} 0 0 1 {x} {y} Z"));
        canvas.Fill(sector, Brush.Around(0, 0, Radius, (color.Dark(0.3f), 0.15f), (color, 0.5f), (color.Light(0.22f), 1)));
        using var clip = canvas.Within(sector);
        canvas.DrawCentred(index == 0 ? new RaysArt(220, SKColors.White, 0.7f) : new GlowArt(128, SKColors.White.Fade(0.7f), 0.25f), 0, -282);
    }
}
