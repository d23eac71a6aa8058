/*
 * Paints the two ropes, a bow over their crossing and four pegs. The pegs come last, because they
 * hide the ropes' ends.
 */
namespace UiKit;

/// <summary>Two ropes crossed over a slot, each tied to a peg at either side.</summary>
public sealed record RopesArt : Art
{
    /// <summary>
    /// The courses mirror each other about x 89 and cross at about y 155, just above the bow's
    /// centre. Their ends, at y 74 and 300, have to match the pegs' heights in Paint.
    /// </summary>
    static readonly string[] courses = ["M-8 74 C60 120 118 170 186 300", "M186 74 C118 120 60 170 -8 300"];

    public override SKSize Size => new(SlotPlan.Width, SlotPlan.Height);

    public override SKRect Bounds => new(-32, 46, SlotPlan.Width + 32, 336);

    public override void Paint(SKCanvas canvas)
    {
        foreach (var course in courses)
            PaintRope(canvas, course);

        Rope.PaintBow(canvas, SlotPlan.Width / 2, 160, 70);
        foreach (var y in (float[])[74, 300])
        {
            PaintPeg(canvas, -6, y);
            PaintPeg(canvas, SlotPlan.Width + 6, y);
        }
    }

    static void PaintRope(SKCanvas canvas, string course)
    {
        using var path = Contour.Of(course);
        // Each rope has its own shadow, so the second one also casts it on the first.
        using (canvas.Moved(0, 7))
            canvas.Outline(path, 22, Palette.Shadow.Fade(0.4f), blur: 4);

        Rope.Paint(canvas, path, 20);
    }

    static void PaintPeg(SKCanvas canvas, float x, float y)
    {
        canvas.Shadow(Shape.Disc(x, y, 15), 3, 3, 0.5f);
        canvas.Fill(Shape.Disc(x, y, 14), SKColor.Parse("#7A4A22"));
        canvas.Fill(Shape.Disc(x, y - 2, 12), Brush.Down(SKColor.Parse("#FFE2A8"), SKColor.Parse("#C48A44")));
    }
}
