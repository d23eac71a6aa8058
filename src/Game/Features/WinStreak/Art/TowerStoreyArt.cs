using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless.WinStreak;

/// <summary>One storey of the tower: seven lying coins, coloured and cream in turn. The next storey stands on its upper edge.</summary>
/// <param name="Storey">Counted from the top; it decides colour and width.</param>
public sealed record TowerStoreyArt(int Storey) : Art
{
    public const float Height = 320;

    const int Coins = 7;
    const int CreamCoin = 10;
    const float TopRadius = 146;
    const float RadiusPerStorey = 10;
    const int WideningStoreys = 5;

    static readonly int[] coinValues = [18, 5, 2, 3, 1, 6, 8, 7];

    public float Radius => RadiusOf(Storey);

    public override SKSize Size => new(2 * Radius, Height);

    public override SKRect Bounds => new(-24, -50, 2 * Radius + 24, Height + 52);

    public static float RadiusOf(float storey) => TopRadius + RadiusPerStorey * Math.Min(storey, WideningStoreys);

    public override void Paint(SKCanvas canvas)
    {
        const float Thickness = Height / Coins;
        for (var coin = Coins - 1; coin >= 0; coin--)
        {
            var index = Storey * Coins + coin;
            var isCream = index % 2 == 1;
            LyingCoins.Paint(
                canvas, Radius + 7 * MathF.Sin(index * 1.9f), (coin + 1) * Thickness, RadiusOf((float)index / Coins), Thickness,
                [isCream ? CreamCoin : coinValues[Storey % coinValues.Length]], 0.22f, isCream ? CoinPattern.Ticks : CoinPattern.Blocks);
        }
    }
}
