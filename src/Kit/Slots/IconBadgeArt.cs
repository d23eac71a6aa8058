/*
 * Paints CounterArt's disc without a number and centres an icon on it.
 */
namespace UiKit;

/// <summary>A white-ringed disc with an icon on it.</summary>
public sealed record IconBadgeArt(Icon Icon, SKColor Color, float Radius) : Art
{
    public override SKSize Size => new(2 * Radius, 2 * Radius);

    public override SKRect Bounds => Grown(14, below: 6);

    public override void Paint(SKCanvas canvas)
    {
        new CounterArt("", Color, Radius).Paint(canvas);
        // At 1.2 radii, the icon's length is 60% of the disc's diameter.
        canvas.DrawCentred(new IconArt(Icon, 1.2f * Radius), Radius, Radius);
    }
}
