/*
 * Paints translucent ice over a slot, so that whatever was drawn beforehand shows through. The
 * order matters: the tinted block comes first, then reflections and cracks, then the bright rim,
 * and the snow last, over the rim's top.
 */
namespace UiKit;

/// <summary>A slot frozen over, coins and all, with a cap of snow.</summary>
public sealed record IceArt : Art
{
    /// <summary>
    /// Reaches 4 beyond the slot on each side; it's both the tinted area and the clip for the
    /// reflections.
    /// </summary>
    static readonly Shape block = Shape.Box(-4, -4, SlotPlan.Width + 8, SlotPlan.Height + 8, SlotPlan.Radius + 4);

    public override SKSize Size => new(SlotPlan.Width, SlotPlan.Height);

    public override SKRect Bounds => Grown(16);

    public override void Paint(SKCanvas canvas)
    {
        canvas.Fill(block, Brush.Down(
            SKColor.Parse("#E9FAFF").Fade(0.56f), SKColor.Parse("#A6E2FA").Fade(0.3f), SKColor.Parse("#4FB0E6").Fade(0.6f)));
        PaintReflectionsAndCracks(canvas);
        canvas.Outline(Shape.Box(0, 0, SlotPlan.Width, SlotPlan.Height, SlotPlan.Radius), 9,
            Brush.Down(SKColors.White, SKColor.Parse("#C9F0FF"), SKColors.White));
        PaintSnow(canvas);
    }

    static void PaintReflectionsAndCracks(SKCanvas canvas)
    {
        // The reflections start at x -20, outside the block, and need this clip. It lasts until
        // the method ends, so the cracks are clipped too.
        using var clip = canvas.Within(block);
        using var reflections = Contour.Of(
            "M-20 170 L198 30 V74 L-20 214 Z M-20 240 L198 100 V118 L-20 258 Z");
        canvas.Fill(reflections, SKColors.White.Fade(0.22f));

        using var cracks = Contour.Of(
            "M0 250 L44 262 L58 300 L96 316 M58 300 L40 330 M178 190 L140 206 L128 240 M140 206 L118 190");
        canvas.Outline(cracks, 4, SKColors.White.Fade(0.9f));
    }

    static void PaintSnow(SKCanvas canvas)
    {
        // The cap peaks at y -14, above the slot, which the margin of 16 in Bounds has to cover.
        using var cap = Contour.Of("""
            M8 52 C14 6 50 -14 89 -14 C128 -14 164 6 170 52 C162 70 152 60 146 44 C138 78 120 66 114 40
            C106 56 88 56 80 38 C68 84 50 70 46 42 C36 62 18 76 8 52 Z
            """);
        // A blurred blue copy, 5 lower, gives the snow a shadow on the ice.
        using (canvas.Moved(0, 5))
            canvas.Fill(cap, SKColor.Parse("#2A7FB5").Fade(0.45f), blur: 4);

        canvas.Fill(cap, Brush.Down(SKColors.White, SKColor.Parse("#F4FCFF"), SKColor.Parse("#BFE9FA")));
    }
}
