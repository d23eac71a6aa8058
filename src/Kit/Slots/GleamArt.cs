/*
 * Paints an upright band, transparent at both sides and brightest in the middle, and leans it by
 * skewing the canvas.
 */
namespace UiKit;

/// <summary>The slanted highlight that sweeps over completed coins and special buttons.</summary>
public sealed record GleamArt(float Width, float Height) : Art
{
    float Slant => 0.35f * Height;

    public override SKSize Size => new(Width + Slant, Height);

    public override float Detail => 0.5f;

    public override void Paint(SKCanvas canvas)
    {
        canvas.Translate(Slant, 0);
        // The skew moves lower points left. At Height 100 the left edge runs from x 35 at the top
        // to 0 at the bottom, which is why Size adds Slant.
        canvas.Skew(-Slant / Height, 0);
        canvas.Fill(Shape.Box(0, 0, Width, Height),
            Brush.Across((SKColors.White.Fade(0), 0), (SKColors.White.Fade(0.7f), 0.5f), (SKColors.White.Fade(0), 1)));
    }
}
