using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>A lit lamp, laid over an unlit one of the rim.</summary>
public sealed record LitLampArt : Art
{
    const float Reach = 3 * WheelRimArt.LampRadius;

    public override SKSize Size => new(2 * Reach, 2 * Reach);

    public override void Paint(SKCanvas canvas) => Fairground.PaintLamp(canvas, Reach, Reach, WheelRimArt.LampRadius, isLit: true);
}
