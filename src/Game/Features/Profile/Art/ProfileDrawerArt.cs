/*
 * Paints a sunken panel by laying a warm fill over a lowered white copy and shading its inner
 * edge.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The hollow that holds the profile's tiles.</summary>
public sealed record ProfileDrawerArt(float Width, float Height) : Art
{
    public override SKSize Size => new(Width, Height);
    public override SKRect Bounds => Grown(0, below: 3);

    public override void Paint(SKCanvas canvas)
    {
        var hollow = Shape.Box(0, 0, Width, Height, 40);
        // The fill covers this copy except for 3 at the bottom, which remains as a bright lip and
        // is why Bounds grows below.
        canvas.Fill(hollow.Lower(3), SKColors.White);
        canvas.Fill(hollow, Brush.Down(SKColor.Parse("#EDD3B4"), SKColor.Parse("#F4DFC2")));
        canvas.InnerShadow(hollow, 6, 6, SKColor.Parse("#8A5B3A").Fade(0.35f));
    }
}
