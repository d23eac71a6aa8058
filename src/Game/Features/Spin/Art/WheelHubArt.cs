/*
 * Paints the hub as stacked discs around one centre, from the shadow up to the star, so the order
 * of the calls decides what stays visible.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The star at the wheel's centre.</summary>
public sealed record WheelHubArt : Art
{
    const float Radius = 98;

    public override SKSize Size => new(2 * Radius, 2 * Radius);

    public override SKRect Bounds => Grown(30, below: 12);

    public override void Paint(SKCanvas canvas)
    {
        using var place = canvas.Moved(Radius, Radius);
        canvas.Shadow(Shape.Disc(0, 0, 96), 12, 10, 0.55f);
        // Set 4 lower than the metal disc above it, so a dark edge shows below and gives the hub
        // thickness.
        canvas.Fill(Shape.Disc(0, 4, Radius), Palette.Gold.Dark(0.55f));
        canvas.Fill(Shape.Disc(0, 0, 95), Fairground.Metal);
        canvas.Fill(Shape.Disc(0, 0, 76), Brush.Down(Fairground.Candy.Dark(0.25f), Fairground.Candy.Light(0.2f)));
        canvas.InnerShadow(Shape.Disc(0, 0, 76), 6, 5, Fairground.Night.Fade(0.5f));
        canvas.DrawCentred(new IconArt(Icon.Star, 124), 0, -4);
    }
}
