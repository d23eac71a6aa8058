using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Fades the lower end of a list into its sheet.</summary>
public sealed record ListFadeArt(float Width, float Height) : Art
{
    public override SKSize Size => new(Width, Height);

    public override void Paint(SKCanvas canvas) =>
        canvas.Fill(Shape.Box(0, 0, Width, Height), Brush.Down((Palette.Cream.Fade(0), 0), (Palette.Cream, 0.5f)));
}
