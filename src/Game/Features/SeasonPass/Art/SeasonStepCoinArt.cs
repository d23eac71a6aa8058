/*
 * Paints a coin from a radius and a single colour, as discs that shrink around the same middle, so
 * that a ring of each larger one stays visible.
 */
using SkiaSharp;

namespace Quenmarsh.SeasonPass;

/// <summary>A step's coin: gold once reached, orange for the one being filled, else a blank.</summary>
public sealed record SeasonStepCoinArt(float Radius, SKColor Color) : Art
{
    public static readonly SKColor Ahead = SKColor.Parse("#B9A4DC");

    public override SKSize Size => new(2 * Radius, 2 * Radius);

    /// <summary>
    /// Size covers the bare coin only. The white rim goes 5 beyond it and the shadow 11 below.
    /// </summary>
    public override SKRect Bounds => Grown(22);

    public override void Paint(SKCanvas canvas)
    {
        canvas.Fill(Shape.Disc(Radius, Radius + 5, Radius + 6), Palette.Shadow.Fade(0.5f), 5);
        canvas.Fill(Shape.Disc(Radius, Radius, Radius + 5), SKColors.White);
        canvas.Fill(Shape.Disc(Radius, Radius, Radius), Color.Dark(0.5f));
        canvas.Fill(Shape.Disc(Radius, Radius, Radius - 2), Brush.Down(Color.Light(0.45f), Color, Color.Dark(0.12f)));
        // This gradient runs from dark to light, against that of the face, which makes the middle
        // look sunken.
        canvas.Fill(Shape.Disc(Radius, Radius, 0.76f * Radius), Brush.Down(Color.Dark(0.16f), Color.Light(0.12f)));
    }
}
