namespace UiKit;

/// <summary>The ring around an open slot: purple while rented, otherwise the colour that the slot accepts.</summary>
public sealed record SlotRingArt(SKColor Color) : Art
{
    static readonly Shape ring = Shape.Box(-3, -3, SlotPlan.Width + 6, SlotPlan.Height + 6, SlotPlan.Radius + 3);

    public override SKSize Size => new(SlotPlan.Width, SlotPlan.Height);

    public override SKRect Bounds => Grown(10);

    public override void Paint(SKCanvas canvas)
    {
        canvas.Outline(ring, 12, Color.Dark(0.4f));
        canvas.Outline(ring, 8, Brush.Down(Color.Light(0.35f), Color, Color.Dark(0.1f)));
    }
}
