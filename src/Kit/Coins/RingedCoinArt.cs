namespace UiKit;

/// <summary>A coin in a ring: white for a colour seal or an intermediate target, gold for the final target.</summary>
public sealed record RingedCoinArt(int Value, float Radius, float Ring, SKColor Color) : Art
{
    /// <summary>The seal of a slot that accepts only one colour.</summary>
    public static RingedCoinArt Seal(int value) => new(value, 38, 6, SKColors.White);

    /// <summary>An intermediate target. Those not reached yet have a duller ring.</summary>
    public static RingedCoinArt Step(int value, bool reached) => new(value, 31, 4, reached ? SKColors.White : SKColor.Parse("#C4D6DE"));

    public static RingedCoinArt Goal(int value) => new(value, 53, 8, Palette.Gold);

    /// <summary>The reached coin, shown above a reward popup.</summary>
    public static RingedCoinArt Prize(int value) => new(value, 168, 22, Palette.Gold);

    float Outer => Radius + Ring;

    public override SKSize Size => new(2 * Outer, 2 * Outer);

    public override SKRect Bounds => Grown(16, below: 5);

    public override void Paint(SKCanvas canvas)
    {
        var ring = Shape.Disc(Outer, Outer, Outer);
        canvas.Shadow(ring, 4.5f, 5, 0.4f);
        canvas.Fill(ring, Color == Palette.Gold ? Brush.Down(SKColor.Parse("#FFE98A"), Palette.Gold, Palette.DeepGold) : Color);
        canvas.DrawCentred(new CoinArt(Value, Radius), Outer, Outer);
    }
}
