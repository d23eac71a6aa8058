/*
 * Paints a blurred beam, 180 wide at the foot and 560 at the top, that is brightest below and
 * fades out upwards.
 */
using SkiaSharp;

namespace Quenmarsh.Collection;

/// <summary>The light that rises from an open pack.</summary>
public sealed record PackBeamArt : Art
{
    public override SKSize Size => new(560, 380);

    public override SKRect Bounds => Grown(56);

    public override float Detail => 0.25f;

    public override void Paint(SKCanvas canvas) =>
        canvas.FillContour("M190 380 L0 0 H560 L370 380 Z", Brush.Down(Palette.Glow.Fade(0), Palette.Glow.Fade(0.85f)), blur: 18);
}
