/*
 * Paints a blurred gold outline and then a white star over it, in units of a hundredth of Radius;
 * Bounds leaves room for the glow.
 */
namespace UiKit;

/// <summary>A four-pointed star, white with a gold glow.</summary>
public sealed record SparkArt(float Radius) : Art
{
    public override SKSize Size => new(2 * Radius, 2 * Radius);

    public override SKRect Bounds => Grown(0.8f * Radius);

    public override void Paint(SKCanvas canvas)
    {
        using var place = canvas.Moved(Radius, Radius, Radius / 100);
        using var star = Contour.Of("M0 -100 Q7 -7 100 0 Q7 7 0 100 Q-7 7 -100 0 Q-7 -7 0 -100 Z");
        canvas.Outline(star, 30, SKColor.Parse("#FFD23F").Fade(0.8f), blur: 22);
        canvas.Fill(star, SKColors.White);
    }
}
