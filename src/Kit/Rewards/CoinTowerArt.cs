namespace UiKit;

/// <summary>A flagged tower of coins with a low one beside it, standing on the art's lower edge.</summary>
/// <param name="Side">-1 puts the flag and the low tower on the left, 1 on the right.</param>
public sealed record CoinTowerArt(int Side, int TallValue, int LowValue) : Art
{
    const int BandValue = 24;
    const float Lean = 0.26f;

    public override SKSize Size => new(220, 360);

    public override SKRect Bounds => Grown(20);

    public override void Paint(SKCanvas canvas)
    {
        var (x, foot, tall) = (Size.Width / 2, Size.Height, TallValue);
        var top = LyingCoins.Paint(canvas, x, foot, 68, 26, [tall, BandValue, tall, tall, BandValue, tall, tall, tall], Lean);
        canvas.Line(x, top, x, top - 112, 7, Palette.LightMaple);
        canvas.Fill(Shape.Disc(x, top - 116, 9), Palette.Gold);
        using (canvas.Moved(x + 3 * Side, top - 106))
        {
            canvas.Scale(Side, 1);
            canvas.Draw(new FlagArt(84), 0, 0);
        }

        LyingCoins.Paint(canvas, x + 48 * Side, foot - 34, 44, 22, [LowValue, BandValue, LowValue, LowValue], Lean);
    }
}
