namespace Cabinet;

/// <summary>The ring of light that runs outwards when coins merge.</summary>
public sealed record HaloArt(float Radius, SKColor Color) : Art
{
    public override SKSize Size => new(2 * Radius, 2 * Radius);

    public override float Detail => 0.5f;

    public override void Paint(SKCanvas canvas) => canvas.Fill(
        Shape.Disc(Radius, Radius, Radius),
        Brush.Outwards(
            (Color.Fade(0), 0.62f), (Color.Fade(0.5f), 0.76f), (SKColors.White, 0.86f), (Color.Fade(0.5f), 0.92f), (Color.Fade(0), 1)));
}
