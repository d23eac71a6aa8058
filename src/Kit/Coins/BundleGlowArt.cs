namespace UiKit;

/// <summary>The white outline and gold glow behind a lifted bundle.</summary>
public sealed record BundleGlowArt(int Coins) : Art
{
    const float Glow = 46;

    /// <summary>Same size as the bundle, so that both share a position.</summary>
    public override SKSize Size => new(CoinHull.Diameter, CoinHull.Height + (Coins - 1) * SlotPlan.Step);

    public override SKRect Bounds => Grown(Glow);

    public override void Paint(SKCanvas canvas)
    {
        using var place = canvas.Moved(CoinHull.Diameter / 2, Size.Height - CoinHull.Lean * CoinHull.Diameter / 2);
        using var hull = CoinHull.Path(Coins);
        canvas.Outline(hull, 40, Palette.Gold.Fade(0.9f), blur: 8);
        canvas.Outline(hull, 24, Palette.Ink);
        canvas.Outline(hull, 18, SKColors.White);
    }
}
