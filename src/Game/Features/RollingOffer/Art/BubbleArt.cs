/*
 * Paints a faint white disc, a stronger rim and a small highlight up and to the left of the
 * middle.
 */
using SkiaSharp;

namespace Quenmarsh.RollingOffer;

/// <summary>An air bubble under water.</summary>
public sealed record BubbleArt(float Radius) : Art
{
    public override SKSize Size => new(2 * Radius, 2 * Radius);

    /// <summary>
    /// The rim lies on the disc's edge, so the bounds reach beyond Size.
    /// </summary>
    public override SKRect Bounds => Grown(2);

    public override void Paint(SKCanvas canvas)
    {
        var bubble = Shape.Disc(Radius, Radius, Radius);
        canvas.Fill(bubble, SKColors.White.Fade(0.2f));
        canvas.Outline(bubble, 3, SKColors.White.Fade(0.75f));
        canvas.Fill(Shape.Oval(0.65f * Radius, 0.6f * Radius, 0.26f * Radius, 0.18f * Radius), SKColors.White);
    }
}
