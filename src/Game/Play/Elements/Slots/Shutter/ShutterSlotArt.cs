using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Draws a slot's shutter: a steel frame, and a curtain that rolls up into the slot's far end.</summary>
public sealed class ShutterSlotArt() : WorldVisual(BoardOrder.SlotCovers)
{
    /// <summary>The height of curtain that stays visible when the shutter is open.</summary>
    const float HousingHeight = 40;

    static readonly ShutterArt curtain = new();
    static readonly SlotRingArt frame = new(SKColor.Parse("#AEBCCE"));

    readonly SKRoundRect opening = new(SKRect.Create(SlotPlan.Width, SlotPlan.Height), SlotPlan.Radius);

    public ShutterVisual Shutter { get; private set; } = null!;

    protected override void BuildLook()
    {
        Shutter = Object.Add<ShutterVisual>();
        Shutter.PoseChanged += Redraw;
        Shutter.HasMovingCoins = () => TransferController.Instance?.IsMoving(Object.GetInParents<SlotSystem>()?.CurrentActiveSlot) == true;
    }

    protected override void Draw(Pen pen)
    {
        if (!Shutter.HasShutter)
            return;

        var canvas = pen.Canvas;
        canvas.Save();
        canvas.Translate(-SlotPlan.Width / 2, -SlotPlan.Height / 2);
        canvas.Save();
        canvas.ClipRoundRect(opening, SKClipOperation.Intersect, antialias: true);
        pen.Draw(curtain, 0, -Shutter.OpenAmount * (SlotPlan.Height - HousingHeight));
        canvas.Restore();
        pen.Draw(frame);
        canvas.Restore();
    }
}
