/*
 * Paints a soft halo from three outlines of the same box, just outside the slot.
 */
namespace UiKit;

/// <summary>The glow under a completed slot.</summary>
public sealed record CompletedGlowArt : Art
{
    public override SKSize Size => new(SlotPlan.Width, SlotPlan.Height);

    public override SKRect Bounds => Grown(56);

    public override float Detail => 0.5f;

    public override void Paint(SKCanvas canvas)
    {
        var outline = Shape.Box(-4, -4, SlotPlan.Width + 8, SlotPlan.Height + 8, SlotPlan.Radius + 4);
        // Widths of 10, 18 and 26 with blurs of 5, 9 and 13 overlap, so the glow fades outwards.
        for (var i = 0; i < 3; i++)
            canvas.Outline(outline, 10 + 8 * i, Palette.Glow.Fade(0.55f), blur: 5 + 4 * i);
    }
}
