namespace Cabinet;

/// <summary>
/// The filled part of a progress bar of some height. It is painted once, as short as it can be,
/// and stretched to any length: <see cref="Length"/> tells how far a share of a bar reaches.
/// </summary>
public sealed record FillArt(float BarHeight, SKColor Color) : Art
{
    /// <summary>How far the fill lies inside the track.</summary>
    public const float Inset = 5;

    public override SKSize Size => new(2 * Height, Height);

    public override SKRect Middle => SKRect.Create(Height - 1, 0, 2, Height);

    float Height => BarHeight - 2 * Inset;

    /// <summary>The length for a share from 0 to 1; a little progress is at least a dot.</summary>
    public float Length(float barWidth, float share) =>
        MathF.Max(Height, (barWidth - 2 * Inset) * Math.Clamp(share, 0, 1));

    public override void Paint(SKCanvas canvas)
    {
        canvas.Fill(Shape.Pill(0, 0, Size.Width, Height), Brush.Down(Color.Light(0.38f), Color, Color.Dark(0.16f)));
        canvas.Fill(Shape.Pill(0.22f * BarHeight - 1, 4, Size.Width - 0.44f * BarHeight + 2, 0.18f * BarHeight), SKColors.White.Fade(0.45f));
    }
}
