/*
 * Paints a translucent pane over two slots, whose lower edge may end at a different height on each
 * side. BottomOf turns the covered places into the two heights, which shape the path from Outline
 * and also position the lower screws. Paint then works upwards from the shadow through the glass,
 * reflections and rim to the screws.
 */
namespace UiKit;

/// <summary>A pane of glass screwed over two neighbouring slots.</summary>
/// <param name="LeftPlaces">How many places of the left slot it covers, from the rear.</param>
public sealed record GlassArt(int LeftPlaces = SlotPlan.Places, int RightPlaces = SlotPlan.Places) : Art
{
    const float Margin = 6;

    /// <summary>The size of both slots. Align its corner with the left slot's.</summary>
    public override SKSize Size => new(BoardPlan.ColumnStep + SlotPlan.Width, SlotPlan.Height);

    public override SKRect Bounds => Grown(30, below: 12);

    public override void Paint(SKCanvas canvas)
    {
        var (leftBottom, rightBottom) = (BottomOf(LeftPlaces), BottomOf(RightPlaces));
        // Outline hands over a new path that the caller must dispose of; the shadow, glass,
        // reflections and rim all share it.
        using var pane = Outline(leftBottom, rightBottom);
        using (canvas.Moved(0, 9))
            canvas.Outline(pane, 8, Palette.Shadow.Fade(0.35f), blur: 7);

        canvas.Fill(pane, Brush.Down(
            SKColor.Parse("#E2F9FF").Fade(0.58f), SKColor.Parse("#A5E3F5").Fade(0.42f), SKColor.Parse("#C4EFFF").Fade(0.52f)));
        PaintReflections(canvas, pane);
        // The wider teal line goes first, so that it shows as an edge along the lighter rim.
        canvas.Outline(pane, 12, Palette.Teal.Fade(0.55f));
        canvas.Outline(pane, 8, Brush.Down(SKColors.White, SKColor.Parse("#BCE6F4"), SKColors.White.Fade(0.9f)));

        PaintScrew(canvas, 22, 22);
        PaintScrew(canvas, Size.Width - 22, 22);
        // The lower screws follow their own side's bottom, so they stay on the pane when it's
        // short.
        PaintScrew(canvas, 18, leftBottom - 24);
        PaintScrew(canvas, Size.Width - 18, rightBottom - 24);
    }

    /// <summary>
    /// With all places covered, the pane ends Margin below the slot; each uncovered place lifts the
    /// edge by one Step, so two fewer places lift it by two.
    /// </summary>
    static float BottomOf(int places) => SlotPlan.Height + Margin - (SlotPlan.Places - places) * SlotPlan.Step;

    /// <summary>A rounded rectangle whose lower edge slants between the two slots.</summary>
    SKPath Outline(float leftBottom, float rightBottom)
    {
        const float Corner = 50, Slant = 40;
        var (left, right, top, middle) = (-Margin, Size.Width + Margin, -Margin, Size.Width / 2);
        // Runs clockwise from the top left. The curve spans 40 units to either side of the middle
        // and leaves both lower edges level; with equal bottoms it's a straight line. Invariant
        // formatting keeps a decimal point in the path data under any culture.
        return Contour.Of(FormattableString.Invariant($"""
            M{left + Corner} {top} H{right - Corner} Q{right} {top} {right} {top + Corner}
            V{rightBottom - Corner} Q{right} {rightBottom} {right - Corner} {rightBottom} H{middle + Slant}
            C{middle} {rightBottom} {middle} {leftBottom} {middle - Slant} {leftBottom}
            H{left + Corner} Q{left} {leftBottom} {left} {leftBottom - Corner} V{top + Corner} Q{left} {top} {left + Corner} {top} Z
            """));
    }

    static void PaintReflections(SKCanvas canvas, SKPath pane)
    {
        // The bands have fixed coordinates that reach past the pane, so they're cut to its shape.
        // The clip ends with the method and spares the rim and screws.
        using var clip = canvas.Within(pane);
        using var slants = Contour.Of(
            "M160 -12 H234 L44 407 H-30 Z M260 -12 H286 L96 407 H70 Z M420 -12 H460 L270 407 H230 Z");
        canvas.Fill(slants, Brush.Down(SKColors.White.Fade(0.46f), SKColors.White.Fade(0.1f)));
    }

    static void PaintScrew(SKCanvas canvas, float x, float y)
    {
        canvas.Shadow(Shape.Disc(x, y, 15), 3, 3, 0.45f);
        canvas.Fill(Shape.Disc(x, y, 14), Brush.Down(SKColors.White, SKColor.Parse("#8FA3B5")));
        canvas.Line(x - 6, y - 5, x + 6, y + 5, 4, SKColor.Parse("#5E7082"));
    }
}
