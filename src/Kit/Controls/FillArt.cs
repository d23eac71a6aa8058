namespace UiKit;

/// <summary>The filled part of a progress bar; it lies <see cref="Inset"/> inside the bar.</summary>
public sealed record FillArt(float BarHeight, SKColor Color) : PillShapedArt(BarHeight - 2 * FillArt.Inset)
{
    public const float Inset = 5;

    /// <summary>The fill length for a share from 0 to 1. Any progress shows at least a dot.</summary>
    public float Length(float barWidth, float share) =>
        MathF.Max(Height, (barWidth - 2 * Inset) * Math.Clamp(share, 0, 1));

    public override void Paint(SKCanvas canvas)
    {
        canvas.Fill(Pill, Brush.Down(Color.Light(0.38f), Color, Color.Dark(0.16f)));

        var end = 0.22f * BarHeight;
        canvas.Fill(Shape.Pill(end, 4, Size.Width - 2 * end, 0.18f * BarHeight), SKColors.White.Fade(0.45f));
    }
}
