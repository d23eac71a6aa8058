/*
 * Layers strokes of falling width on one path, so that the dark rim shows only where the lighter
 * fibre doesn't cover it. Paint then stamps slanted grooves along the same path through
 * PaintTwists. PaintBow repeats the layering on a fixed contour, with the knot last to hide where
 * the loops meet.
 */
namespace UiKit;

/// <summary>Draws twisted rope along a path, and bows.</summary>
static class Rope
{
    static readonly SKColor fibre = SKColor.Parse("#E3B36A");
    static readonly SKColor groove = SKColor.Parse("#A8702F");
    static readonly SKColor rim = SKColor.Parse("#6B3E17");

    public static void Paint(SKCanvas canvas, SKPath course, float width)
    {
        // The rim goes first and is 0.18 of the width broader on each side: a width of 50 gives
        // 68, so 9 show on either edge.
        canvas.Outline(course, width * 1.36f, rim);
        canvas.Outline(course, width, fibre);
        PaintTwists(canvas, course, width);
    }

    /// <summary>Two loops and the knot between them; <paramref name="size"/> is a little less than its width.</summary>
    public static void PaintBow(SKCanvas canvas, float x, float y, float size)
    {
        using var place = canvas.Moved(x, y, size / 100);
        using var loops = Contour.Of("M-2 5 A30 25 0 1 0 -62 5 A30 25 0 1 0 -2 5 Z M2 5 A30 25 0 1 0 62 5 A30 25 0 1 0 2 5 Z");
        canvas.Outline(loops, 30, rim);
        canvas.Outline(loops, 20, fibre);
        canvas.Fill(Shape.Disc(0, 5, 25), rim);
        canvas.Fill(Shape.Disc(0, 5, 20), Brush.Down(SKColor.Parse("#F4CF8E"), SKColor.Parse("#C98F45")));
    }

    static void PaintTwists(SKCanvas canvas, SKPath course, float width)
    {
        using var mark = new SKPathBuilder();
        mark.MoveTo(-0.32f * width, -0.46f * width);
        mark.LineTo(-0.08f * width, -0.46f * width);
        mark.LineTo(0.32f * width, 0.46f * width);
        mark.LineTo(0.08f * width, 0.46f * width);
        mark.Close();

        using var twist = mark.Detach();
        // The mark is centred on the origin and repeats every 0.62 widths, turning with the path.
        using var repeated = SKPathEffect.Create1DPath(twist, 0.62f * width, 0, SKPath1DPathEffectStyle.Rotate);
        using var paint = new SKPaint { IsAntialias = true, IsStroke = true, Color = groove, PathEffect = repeated };
        canvas.DrawPath(course, paint);
    }
}
