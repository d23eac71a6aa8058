/*
 * Fits the painted key into a box: at Length 280 the scale is 1 and the key's origin lies at 86.8,
 * 148.4.
 */
using SkiaSharp;

namespace Quenmarsh.SeasonPass;

/// <summary>The season's key, upright.</summary>
public sealed record SeasonKeyArt(float Length, SeasonPassThemeType Theme) : Art
{
    const float Grid = 280;

    public override SKSize Size => new(0.62f * Length, Length);

    public override SKRect Bounds => Grown(4);

    public override void Paint(SKCanvas canvas) => canvas.DrawSeasonKey(Theme, 0.31f * Length, 0.53f * Length, Length / Grid);
}
