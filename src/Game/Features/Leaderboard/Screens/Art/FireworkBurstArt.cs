/*
 * Paints a glow and over it 16 streaks around the centre, 22.5 degrees apart, each tipped with a
 * white spark. A streak is drawn for a radius of 100 and scaled to Radius, and those with an odd
 * index are shortened to 0.7.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless.Leaderboard;

/// <summary>A firework in the sky: long and short streaks with a spark at each tip.</summary>
public sealed record FireworkBurstArt(float Radius, SKColor Color) : Art
{
    const int Streaks = 16;

    public override SKSize Size => new(2 * Radius, 2 * Radius);

    public override SKRect Bounds => Grown(0.3f * Radius);

    public override void Paint(SKCanvas canvas)
    {
        canvas.DrawCentred(new GlowArt(1.3f * Radius, Color.Fade(0.3f)), Radius, Radius);
        for (var i = 0; i < Streaks; i++)
        {
            using var place = canvas.Moved(Radius, Radius, Radius / 100 * (i % 2 == 0 ? 1 : 0.7f), 360f / Streaks * i);
            canvas.FillContour("M0 -18 L-4.5 -80 Q0 -90 4.5 -80 Z", Brush.Down(Color, Color.Fade(0.1f)));
            canvas.Fill(Shape.Disc(0, -100, 4), SKColors.White);
        }
    }
}
