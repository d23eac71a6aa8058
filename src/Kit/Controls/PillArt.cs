namespace UiKit;

/// <summary>The dark pill behind an amount over the backdrop or the scene.</summary>
public sealed record PillArt(float Height, SKColor Color) : PillShapedArt(Height)
{
    public override SKRect Bounds => Grown(0, below: 3);

    public override void Paint(SKCanvas canvas)
    {
        canvas.Fill(Pill.Lower(3), SKColors.White.Fade(0.22f));
        canvas.Fill(Pill, Brush.Down(Color.Dark(0.25f).Fade(0.92f), Color.Fade(0.88f)));
        canvas.InnerShadow(Pill, 5, 5, SKColor.Parse("#0E1C2C").Fade(0.5f));
    }
}
