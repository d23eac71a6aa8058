using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless.WinStreak;

/// <summary>The tip with which a gift bubble points at its chest: downwards, or to the left.</summary>
public sealed record BubbleTipArt(bool PointsLeft) : Art
{
    public override SKSize Size => new(60, 60);

    public override void Paint(SKCanvas canvas) =>
        canvas.FillContour(PointsLeft ? "M36 2 L0 30 L36 58 Z" : "M2 24 L30 60 L58 24 Z", PointsLeft ? Palette.Cream : Palette.DeepCream);
}
