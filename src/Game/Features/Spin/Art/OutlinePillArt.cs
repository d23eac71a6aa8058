using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The quiet outline of the "No thanks" button.</summary>
public sealed record OutlinePillArt(float Width, float Height) : Art
{
    public override SKSize Size => new(Width, Height);

    public override SKRect Bounds => Grown(3);

    public override void Paint(SKCanvas canvas) => canvas.Outline(Shape.Pill(0, 0, Width, Height), 3, Palette.Pink.Fade(0.55f));
}
