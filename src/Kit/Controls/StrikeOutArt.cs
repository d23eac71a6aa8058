namespace UiKit;

/// <summary>A red diagonal line over something that is switched off.</summary>
public sealed record StrikeOutArt(float Length) : Art
{
    public override SKSize Size => new(Length, Length);

    public override SKRect Bounds => Grown(0.12f * Length);

    public override void Paint(SKCanvas canvas)
    {
        canvas.Line(Length, 0, 0, Length, 0.22f * Length, SKColors.White);
        canvas.Line(Length, 0, 0, Length, 0.13f * Length, Palette.Red);
    }
}
