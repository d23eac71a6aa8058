using SkiaSharp;

namespace Quenmarsh.Collection;

/// <summary>The gold light round a set that is ready to claim.</summary>
sealed record HaloArt(float Width, float Height) : Art
{
    public override SKSize Size => new(Width, Height);

    public override SKRect Bounds => Grown(44);

    public override float Detail => 0.25f;

    public override void Paint(SKCanvas canvas) => canvas.Outline(Shape.Box(0, 4, Width, Height, 40), 24, Palette.Gold, 9);
}
