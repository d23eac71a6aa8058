namespace UiKit;

/// <summary>The gold ring over the coins of a slot that is ready to merge.</summary>
public sealed record CompletedRingArt : Art
{
    public override SKSize Size => new(SlotPlan.Width, SlotPlan.Height);

    public override SKRect Bounds => Grown(7);

    public override void Paint(SKCanvas canvas) => canvas.Outline(
        Shape.Box(-2, -2, SlotPlan.Width + 4, SlotPlan.Height + 4, SlotPlan.Radius + 2),
        7, Brush.Down(SKColor.Parse("#FFF6C2"), SKColor.Parse("#FFD23F"), SKColor.Parse("#FFB01E")));
}
