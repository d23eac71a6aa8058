/*
 * Paints twelve copies of one curved ray, each turned 30 degrees further, and a soft glow over
 * their common centre.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The curved rays that turn behind the wheel.</summary>
public sealed record SpiralArt : Art
{
    const float Radius = 1090;
    const int Rays = 12;

    public override SKSize Size => new(2 * Radius, 2 * Radius);

    public override float Detail => 0.5f;

    public override void Paint(SKCanvas canvas)
    {
        // Centred on the origin because each ray is drawn after the canvas has moved to the
        // middle. It is fully clear at Radius, so the rays have no hard ends.
        var light = Brush.Around(0, 0, Radius, (SKColor.Parse("#FF9ED2").Fade(0.75f), 0.37f), (SKColor.Parse("#E040C0").Fade(0), 1));
        for (var i = 0; i < Rays; i++)
        {
            using var turn = canvas.Moved(Radius, Radius, turn: 360f / Rays * i);
            canvas.FillContour("M0 0 C-120 -380 40 -760 420 -1000 L640 -860 C220 -720 0 -380 0 0 Z", light);
        }

        canvas.DrawCentred(new GlowArt(580, SKColor.Parse("#FFD9C0").Fade(0.8f), 0.7f), Radius, Radius);
    }
}
