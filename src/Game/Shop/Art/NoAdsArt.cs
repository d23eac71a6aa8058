using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>A crossed-out television.</summary>
public sealed record NoAdsArt(float Length) : Art
{
    public override SKSize Size => new(Length, Length);

    public override SKRect Bounds => Grown(0.15f * Length);

    public override void Paint(SKCanvas canvas)
    {
        canvas.Draw(new IconArt(Icon.Television, 0.68f * Length), 0.16f * Length, 0.13f * Length);
        canvas.Draw(new IconArt(Icon.Forbidden, Length), 0, 0);
    }
}
