/*
 * Draws a coin as it stands in a slot, in two coordinate systems. Paint first puts the origin at
 * the face centre in CoinHull's units, where the edge and the rope ends are drawn. It then
 * squashes the canvas and lets CoinArt.PaintFace cover the lower part of the hull, so the edge
 * must come before the face.
 */
namespace UiKit;

/// <summary>A coin standing in a slot: a tilted face with the edge visible above it.</summary>
public sealed record StandingCoinArt(int Value, bool Front, CoinKind Kind = CoinKind.Plain, float Diameter = CoinHull.Diameter) : Art
{
    const int Ribs = 25;

    /// <summary>Relative to the upper left corner.</summary>
    public SKPoint FaceCentre => new(Diameter / 2, Size.Height - CoinHull.Lean * Diameter / 2);

    /// <summary>
    /// Keeps the proportions of the full-size coin: a diameter of 78 gives a height of about 71.
    /// </summary>
    public override SKSize Size => new(Diameter, Diameter * CoinHull.Height / CoinHull.Diameter);

    public override SKRect Bounds => Grown(2, below: Kind == CoinKind.Tied ? 0.05f * Diameter : 0);

    public override void Paint(SKCanvas canvas)
    {
        using var place = canvas.Moved(FaceCentre.X, FaceCentre.Y, Diameter / CoinHull.Diameter);
        PaintEdge(canvas, CoinLook.Of(Value, Kind));
        if (Kind == CoinKind.Tied)
            PaintRopesOverEdge(canvas);

        // Maps the face's radius of 100 to 79 across and 66.36 up, the ellipse that CoinHull.Path
        // uses.
        canvas.Scale(CoinHull.Diameter / 200, CoinHull.Lean * CoinHull.Diameter / 200);
        CoinArt.PaintFace(canvas, Value, Kind, standing: true, Front);
    }

    static void PaintEdge(SKCanvas canvas, CoinLook look)
    {
        var color = look.Edge;
        var dark = color.Dark(0.58f);
        using var hull = CoinHull.Path(1);
        // The fill that follows covers the inner half of this line.
        canvas.Outline(hull, 3, dark);
        canvas.Fill(hull, Brush.Across(
            (color.Dark(0.34f), 0), (color.Light(0.06f), 0.2f), (color.Light(0.5f), 0.45f),
            (color.Light(0.06f), 0.8f), (color.Dark(0.34f), 1)));

        using var clip = canvas.Within(hull);
        // The angles run between 180 and 360 degrees, the upper half of the face. Rib 13 stands at
        // 270, the top centre.
        for (var i = 1; i <= Ribs; i++)
            PaintRib(canvas, MathF.PI * (1 + i / (Ribs + 1f)), dark.Fade(0.14f));
    }

    static void PaintRib(SKCanvas canvas, float angle, SKColor color)
    {
        var (sin, cos) = MathF.SinCos(angle);
        var x = CoinHull.Diameter / 2 * cos;
        var y = CoinHull.Lean * CoinHull.Diameter / 2 * sin;
        canvas.Line(x, y, x, y - CoinHull.Edge, 2.5f, color);
    }

    static void PaintRopesOverEdge(SKCanvas canvas)
    {
        // These are the face's rope positions and width in hull units: 54 × 0.79 is about 42.7,
        // and 17 × 0.79 about 13.4. The face hides the lower ends, and its own ropes carry on from
        // there.
        foreach (var x in (float[])[-42.7f, 42.7f])
        {
            using var course = Contour.Of($"M{x} -66 V-44");
            Rope.Paint(canvas, course, 13.4f);
        }
    }
}
