namespace UiKit;

/// <summary>A block of ice round a group of standing coins.</summary>
/// <param name="Cracks">From 0 to <see cref="IceCracksArt.Stages"/>.</param>
public sealed record IceBlockArt(int Coins, int Cracks) : Art
{
    const float Margin = 7;

    static readonly string[] cracks = ["M8 52 L40 40 L54 14 M40 40 L62 46", "M164 60 L136 34 L110 40 L96 8 M136 34 L142 18", "M14 108 L38 96 L34 70 M158 112 L134 102"];

    /// <summary>How far the block's middle lies above the middle of the front coin's face.</summary>
    public float CentreAboveFrontCoin => (CoinHull.Edge + (Coins - 1) * SlotPlan.Step) / 2;

    public override SKSize Size => new(CoinHull.Diameter + 2 * Margin, CoinHull.Height + (Coins - 1) * SlotPlan.Step + 2 * Margin);

    public override SKRect Bounds => Grown(6);

    public override void Paint(SKCanvas canvas)
    {
        var block = Shape.Box(0, 0, Size.Width, Size.Height, 54);
        canvas.Fill(block, Brush.Down(
            SKColor.Parse("#E9FAFF").Fade(0.5f), SKColor.Parse("#A6E2FA").Fade(0.1f), SKColor.Parse("#4FB0E6").Fade(0.3f)));
        canvas.Outline(block, 9, SKColor.Parse("#4FA6DA"));
        canvas.Outline(block, 6, Brush.Down(SKColors.White, SKColor.Parse("#C9F0FF"), SKColors.White));
        foreach (var crack in cracks.Take(Cracks))
            IceCracksArt.PaintCrack(canvas, crack);
    }
}
