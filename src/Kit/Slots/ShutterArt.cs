/*
 * Paints a stack of slats inside a rounded opening, shades them from side to side, and then adds
 * the opening's inner shadow and the handle. The slats and shading are plain rectangles that rely
 * on the clip for their rounded corners.
 */
namespace UiKit;

/// <summary>A roller shutter over a slot.</summary>
public sealed record ShutterArt : Art
{
    /// <summary>
    /// Eleven slats of 35 cover 385 units, from y 5 to 390; a taller slot would need more of them.
    /// </summary>
    const int Slats = 11;
    const float SlatHeight = 35;

    static readonly SKColor gap = SKColor.Parse("#5E6E84");

    public override SKSize Size => new(SlotPlan.Width, SlotPlan.Height);

    public override void Paint(SKCanvas canvas)
    {
        var opening = Shape.Box(5, 5, SlotPlan.Width - 10, SlotPlan.Height - 10, SlotPlan.Radius - 5);
        // The clip ends with this block, before the shadow and the handle are drawn.
        using (canvas.Within(opening))
        {
            for (var i = 0; i < Slats; i++)
                PaintSlat(canvas, 5 + i * SlatHeight);

            var edge = SKColor.Parse("#32405A").Fade(0.4f);
            // Dark at both sides and light in the middle, so that the shutter looks slightly
            // rounded.
            canvas.Fill(Shape.Box(0, 0, SlotPlan.Width, SlotPlan.Height),
                Brush.Across((edge, 0), (SKColors.White.Fade(0.12f), 0.5f), (edge, 1)));
        }

        canvas.InnerShadow(opening, 10, 8, Palette.Shadow.Fade(0.5f));
        PaintHandle(canvas, (SlotPlan.Width - 80) / 2, SlotPlan.Height - 80);
    }

    static void PaintSlat(SKCanvas canvas, float top)
    {
        canvas.Fill(Shape.Box(0, top, SlotPlan.Width, SlatHeight),
            Brush.Down((SKColor.Parse("#F2F6FB"), 0), (SKColor.Parse("#C4D0DE"), 0.55f), (SKColor.Parse("#93A4B8"), 1)));
        // Reaches half a unit into the next slat, which is painted later and covers that part, so
        // no seam is left between them.
        canvas.Fill(Shape.Box(0, top + 32, SlotPlan.Width, 3.5f), gap);
    }

    static void PaintHandle(SKCanvas canvas, float x, float y)
    {
        canvas.Fill(Shape.Pill(x, y + 4, 80, 22), gap);
        canvas.Fill(Shape.Pill(x, y, 80, 20), Brush.Down(SKColor.Parse("#FFE08A"), SKColor.Parse("#E9971C")));
    }
}
