/*
 * Paints the glow as one rounded box, gold or faded pale blue, with bounds reaching 66 units past
 * its size for the soft edge.
 */
using SkiaSharp;

namespace Quenmarsh.Collection;

/// <summary>The glow behind a new card.</summary>
public sealed record CardHaloArt(bool IsGold) : Art
{
    public override SKSize Size => new(332, 440);

    public override SKRect Bounds => Grown(66);

    public override float Detail => 0.25f;

    public override void Paint(SKCanvas canvas) =>
        canvas.Fill(Shape.Box(0, 0, Size.Width, Size.Height, 50), IsGold ? Palette.Gold : SKColor.Parse("#9FE4FF").Fade(0.8f), 22);
}
