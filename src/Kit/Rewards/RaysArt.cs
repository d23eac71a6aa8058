namespace UiKit;

/// <summary>Rays that fade outwards from the centre.</summary>
public sealed record RaysArt(float Radius, SKColor Color, float Strength = 0.5f, int Count = 14) : Art
{
    /// <summary>Rays that reach across the whole screen are soft enough to be painted smaller.</summary>
    const float MaxPaintedRadius = 540;

    public override SKSize Size => new(2 * Radius, 2 * Radius);

    public override float Detail => Math.Min(0.5f, MaxPaintedRadius / Radius);

    public override void Paint(SKCanvas canvas)
    {
        using var place = canvas.Moved(Radius, Radius);
        var spread = Radius * MathF.Tan(MathF.PI / Count / 2);
        using var ray = Contour.Of($"M0 0 L{-spread} {-Radius} H{spread} Z");
        var light = Brush.Around(0, 0, Radius, (Color.Fade(Strength), 0), (Color.Fade(0.6f * Strength), 0.45f), (Color.Fade(0), 1));
        for (var i = 0; i < Count; i++)
        {
            canvas.Fill(ray, light);
            canvas.RotateDegrees(360f / Count);
        }

        canvas.Fill(Shape.Disc(0, 0, 0.8f * Radius), Brush.Outwards(Color.Fade(MathF.Min(1, 1.5f * Strength)), Color.Fade(0)));
    }
}
