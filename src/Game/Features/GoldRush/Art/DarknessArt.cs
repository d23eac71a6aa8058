using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Hides the lower end of the list in the dark.</summary>
public sealed record DarknessArt(float Width, float Height) : Art
{
    public override SKSize Size => new(Width, Height);

    public override float Detail => 0.25f;

    public override void Paint(SKCanvas canvas) => canvas.Fill(
        Shape.Box(0, 0, Width, Height), Brush.Down((GoldRushColors.Night.Fade(0), 0), (GoldRushColors.Night, 0.4f), (GoldRushColors.Night, 1)));
}
