using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>A pile of coins that carries a cup or a chest.</summary>
/// <param name="Coins">Their colours from the bottom, as coin values.</param>
public sealed record ComboPillarArt(float Radius, float Thickness, string Coins) : Art
{
    const float Lean = 0.22f;

    int[] Values => Array.ConvertAll(Coins.Split(' '), int.Parse);

    /// <summary>The middle of the upper face.</summary>
    public float FaceY => Radius * Lean + 4;

    public override SKSize Size => new(2 * Radius, 2 * Lean * Radius + Values.Length * Thickness + 8);

    public override SKRect Bounds => Grown(10);

    public override void Paint(SKCanvas canvas) =>
        LyingCoins.Paint(canvas, Radius, FaceY + Values.Length * Thickness, Radius, Thickness, Values, Lean, CoinPattern.Ticks);
}
