using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The gold ring over a slot that can merge, and the light that sweeps over its coins. Its object lies at the slot's foot.</summary>
public sealed class CompletedRing : WorldVisual
{
    static readonly CompletedRingArt art = new();
    static readonly GleamArt gleam = new(90, SlotPlan.Height);

    public static Art[] Arts => [art, gleam];

    readonly SKRoundRect slot = new(SKRect.Create(SlotPlan.Width, SlotPlan.Height), SlotPlan.Radius);

    /// <summary>How much of the ring is there, from 0 to 1.</summary>
    float share = 1;

    /// <summary>Where the light is on its way, from 0 to 1.</summary>
    float sweep = 1;

    /// <summary>The ring appears from the top on, clockwise.</summary>
    public Tween RunRound(float seconds)
    {
        (share, sweep) = (0, 1);
        return Tweens.Value(this, 0, 1, seconds, value => Show(value, 1)).With(Ease.InOutSine);
    }

    /// <summary>Light sweeps over the coins, with a rest after each time, until the ring is hidden.</summary>
    public void Sweep(float seconds, float rest) => new TweenRow(this)
        .Append(Tweens.Value(this, 0, 1, seconds, value => Show(1, value)).With(Ease.InOutSine))
        .Interval(rest).Forever().UntilHidden();

    protected override void Draw(Pen pen)
    {
        var canvas = pen.Canvas;
        canvas.Save();
        canvas.Translate(-SlotPlan.Width / 2, -SlotPlan.Height);
        if (sweep is > 0 and < 1)
            DrawGleam(pen);

        if (share < 1)
            ClipToShare(canvas);

        pen.Draw(art);
        canvas.Restore();
    }

    void Show(float newShare, float newSweep)
    {
        (share, sweep) = (newShare, newSweep);
        Redraw();
    }

    void DrawGleam(Pen pen)
    {
        pen.Canvas.Save();
        pen.Canvas.ClipRoundRect(slot, SKClipOperation.Intersect, antialias: true);
        pen.Draw(gleam, float.Lerp(-gleam.Size.Width, SlotPlan.Width, sweep));
        pen.Canvas.Restore();
    }

    void ClipToShare(SKCanvas canvas)
    {
        var all = SKRect.Inflate(SKRect.Create(SlotPlan.Width, SlotPlan.Height), SlotPlan.Height, SlotPlan.Width);
        using var builder = new SKPathBuilder();
        builder.MoveTo(all.MidX, all.MidY);
        builder.ArcTo(all, -90, Math.Min(360 * share, 359.9f), forceMoveTo: false);
        builder.Close();
        using var wedge = builder.Detach();
        canvas.ClipPath(wedge, SKClipOperation.Intersect, antialias: true);
    }
}
