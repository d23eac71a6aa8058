namespace UiKit;

/// <summary>A golden flag without its pole, tied at its left edge.</summary>
public sealed record FlagArt(float Width) : Art
{
    public override SKSize Size => new(Width, 0.58f * Width);

    public override SKRect Bounds => Grown(0.15f * Width);

    public override void Paint(SKCanvas canvas)
    {
        using var place = canvas.Moved(0, 0, Width / 100);
        using var cloth = Contour.Of("M0 0 C40 -17 60 17 100 6 L80 35 L100 61 C60 73 40 41 0 58 Z");
        canvas.Fill(cloth, Brush.Down(Palette.Gold.Light(0.3f), Palette.Gold, SKColor.Parse("#F09A1A")));
    }
}
