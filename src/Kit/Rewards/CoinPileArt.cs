namespace UiKit;

/// <summary>One to three stacks of gold, for gold packs.</summary>
public sealed record CoinPileArt(float Length, int Towers) : Art
{
    const int Gold = 18;

    /// <summary>Back to front: position, radius and height in coins.</summary>
    static readonly (float X, float Foot, float Radius, int Coins)[][] piles =
    [
        [(0, 29, 31, 3)],
        [(-22, 22, 26, 4), (22, 32, 26, 3)],
        [(2, 18, 23.5f, 6), (-27, 31, 23.5f, 4), (27, 35, 23.5f, 3)],
    ];

    public override SKSize Size => new(Length, Length);

    public override SKRect Bounds => Grown(0.1f * Length);

    public override void Paint(SKCanvas canvas)
    {
        using var place = canvas.Moved(Length / 2, Length / 2, Length / 100);
        foreach (var (x, foot, radius, coins) in piles[Math.Clamp(Towers, 1, piles.Length) - 1])
            PaintTower(canvas, x, foot, radius, coins);
    }

    /// <summary>Drawn large and scaled down, because the line widths are tuned for the castle.</summary>
    static void PaintTower(SKCanvas canvas, float x, float foot, float radius, int coins)
    {
        using var place = canvas.Moved(x, foot, 0.4f);
        Span<int> values = stackalloc int[coins];
        values.Fill(Gold);
        LyingCoins.Paint(canvas, 0, 0, radius / 0.4f, 0.42f * radius / 0.4f, values, 0.36f, CoinPattern.Ticks);
    }
}
