/*
 * Strokes one circle three times, each narrower than the last, so gold shows outside and white in
 * the middle.
 */
namespace UiKit;

/// <summary>A thin expanding ring of light.</summary>
public sealed record LightRingArt(float Radius) : Art
{
    public override SKSize Size => new(2 * Radius, 2 * Radius);

    /// <summary>
    /// The gold stroke reaches 1.06 radii before its blur, beyond Size.
    /// </summary>
    public override SKRect Bounds => Grown(0.3f * Radius);

    public override void Paint(SKCanvas canvas)
    {
        var ring = Shape.Disc(Radius, Radius, 0.94f * Radius);
        canvas.Outline(ring, 0.24f * Radius, Palette.Gold.Fade(0.7f), blur: 0.08f * Radius);
        canvas.Outline(ring, 0.1f * Radius, Palette.Glow);
        canvas.Outline(ring, 0.04f * Radius, SKColors.White);
    }
}
