using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless.WinStreak;

/// <summary>The golden platform on the tower, with loose gold beside the place of the chest.</summary>
public sealed record SummitArt : Art
{
    const int GoldCoin = 18;

    public override SKSize Size => new(440, 200);

    public override void Paint(SKCanvas canvas)
    {
        canvas.Fill(Shape.Oval(220, 144, 150, 30), Palette.Shadow.Fade(0.45f), 12);
        LyingCoins.Paint(canvas, 220, 110, 214, 30, [GoldCoin, GoldCoin], 0.2f, CoinPattern.Ticks);
    }
}
