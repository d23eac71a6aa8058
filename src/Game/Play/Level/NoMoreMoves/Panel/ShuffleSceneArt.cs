/*
 * Paints the still picture behind the flying coins of the stuck board's main section. Paint works
 * from back to front: background and rays, the four slots, the curved trail, then the shuffle sign
 * and sparks, so a change of order changes what covers what. PaintSlot draws one slot with its
 * coins and adds the ring of a completed one.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Shows what a shuffle does: two jumbled slots on the left, two sorted ones on the right.</summary>
sealed record ShuffleSceneArt : Art
{
    public const float Width = 828;
    public const float Height = 304;

    public override SKSize Size => new(Width, Height);

    public override void Paint(SKCanvas canvas)
    {
        var window = Shape.Box(0, 0, Width, Height, 40);
        // Rays, slots and glow are clipped to the rounded window.
        using (canvas.Within(window))
        {
            canvas.Fill(window, Brush.Across((SKColor.Parse("#41308E"), 0), (SKColor.Parse("#3566D6"), 0.5f), (SKColor.Parse("#35B4F5"), 1)));
            canvas.DrawCentred(new RaysArt(520, SKColor.Parse("#C8F4FF"), 0.42f, 16), 684, 152);
            canvas.Fill(Shape.Oval(414, 370, 560, 96), SKColor.Parse("#1F2C7A").Fade(0.3f), 6);
            PaintSlot(canvas, 84, -4, [13, 16, 16, 17, 15, 15, 14, 14, 17, 17]);
            PaintSlot(canvas, 212, 4, [17, 17, 14, 15, 16, 16, 17, 17, 15, 15]);
            // Filled to SlotPlan.Places with a single value, which makes PaintSlot add the
            // completed ring.
            PaintSlot(canvas, 618, 0, [.. Enumerable.Repeat(17, SlotPlan.Places)]);
            PaintSlot(canvas, 746, 0, [16, 16, 16, 16]);
            // The control point at y = -40 lies above the window, but a quadratic curve doesn't
            // reach its control point: the upper edge peaks at about y = 35.
            using var trail = Contour.Of("M274 160 Q374 -40 564 80 L550 150 Q394 50 274 160Z");
            canvas.Fill(trail, Brush.Across((SKColors.White.Fade(0.1f), 0), (SKColors.White.Fade(0.55f), 1)), 5);
            canvas.DrawCentred(new GlowArt(120, SKColors.White.Fade(0.4f)), 414, 208);
            var shuffle = new GlyphArt(Glyph.Shuffle, 150, SKColors.White, 10)
            {
                LowerColor = Palette.Glow,
                Outline = SKColor.Parse("#1B3A9E"),
                OutlineWidth = 5,
                Depth = 5,
            };
            canvas.DrawCentred(shuffle, 414, 208);
            foreach (var (x, y, radius) in new[] { (666, 46, 26), (564, 246, 20), (554, 28, 13), (310, 230, 11), (524, 170, 14) })
                canvas.DrawCentred(new SparkArt(radius), x, y);
        }

        // Drawn after the clip has ended and on top of everything, along the window's edge.
        canvas.InnerShadow(window, 6, 6, Palette.Shadow.Fade(0.45f));
    }

    internal static void PaintSlot(SKCanvas canvas, float x, float turn, int[] values)
    {
        // Moves the origin to the slot's centre, at 62% size, so that the slot turns about its
        // middle. The next line shifts it to the top left corner, from which SlotPlan's
        // coordinates count.
        using var place = canvas.Moved(x, Height / 2, 0.62f, turn);
        canvas.Translate(-SlotPlan.Width / 2, -SlotPlan.Height / 2);
        // The negative inset makes the rim 9 larger than the slot on each side.
        var rim = Shape.Box(0, 0, SlotPlan.Width, SlotPlan.Height, SlotPlan.Radius).Inset(-9);
        canvas.Shadow(rim, 14, 10, 0.4f);
        canvas.Fill(rim, Brush.Down(Palette.LightMaple, Palette.DeepMaple));
        canvas.Draw(new SlotArt(SlotLook.Open, values.Length), 0, 0);
        // Painted in index order, so later coins lie over earlier ones; only the last is marked as
        // the front coin.
        foreach (var (index, value) in values.Index())
        {
            var coin = new StandingCoinArt(value, Front: index == values.Length - 1);
            // Subtracting the coin's own face centre puts its face, not its corner, on the slot's
            // place.
            canvas.Draw(coin, SlotPlan.FaceCentre(index).X - coin.FaceCentre.X, SlotPlan.FaceCentre(index).Y - coin.FaceCentre.Y);
        }

        // Both conditions are needed: a full slot of mixed values, or a few equal coins, gets no
        // ring.
        if (values.Length == SlotPlan.Places && values.Distinct().Count() == 1)
            canvas.Draw(new CompletedRingArt(), 0, 0);
    }
}
