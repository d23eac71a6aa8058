using SkiaSharp;

namespace Quenmarsh.Collection;

/// <summary>The star that duplicates pay and bonus chests cost.</summary>
public sealed record StarArt(float Length) : Art
{
    public static Sign Sign => new((length, _) => new StarArt(length));

    public override SKSize Size => new(Length, Length);

    public override SKRect Bounds => Grown(0.06f * Length);

    public override void Paint(SKCanvas canvas) => canvas.Star(Length / 2, Length / 2, Length / 2);
}
