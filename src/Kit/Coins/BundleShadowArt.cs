namespace UiKit;

/// <summary>The shadow of a bundle's rear coin, on the coin behind it or, when lifted, on the board.</summary>
public sealed record BundleShadowArt(bool Lifted = false) : Art
{
    static readonly SKColor color = SKColor.Parse("#12071F").Fade(0.55f);

    /// <summary>Same size as the coin.</summary>
    public override SKSize Size => new(CoinHull.Diameter, CoinHull.Height);

    public override SKRect Bounds => Grown(22);

    public override void Paint(SKCanvas canvas)
    {
        using var place = canvas.Moved(CoinHull.Diameter / 2, Size.Height - CoinHull.Lean * CoinHull.Diameter / 2);
        using var hull = CoinHull.Path(1);
        using var clip = Lifted ? null : WithinCoinBehind(canvas, hull);
        canvas.Translate(0, -4);
        canvas.Fill(hull, color, blur: 6);
    }

    static SKAutoCanvasRestore WithinCoinBehind(SKCanvas canvas, SKPath hull)
    {
        var saved = canvas.Moved(0, -SlotPlan.Step);
        canvas.ClipPath(hull, SKClipOperation.Intersect, antialias: true);
        canvas.Translate(0, SlotPlan.Step);
        return saved;
    }
}
