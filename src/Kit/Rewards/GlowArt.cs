namespace UiKit;

/// <summary>A round glow, at full strength up to <paramref name="Edge"/> of its radius.</summary>
public sealed record GlowArt(float Radius, SKColor Color, float Edge = 0) : Art
{
    public override SKSize Size => new(2 * Radius, 2 * Radius);

    public override float Detail => 0.5f;

    public override void Paint(SKCanvas canvas) =>
        canvas.Fill(Shape.Disc(Radius, Radius, Radius), Brush.Outwards((Color, Edge), (Color.Fade(0), 1)));
}
