namespace Cabinet;

/// <summary>The dark pill behind an amount over the backdrop or the scene.</summary>
public sealed record PillArt(float Width, float Height, SKColor Color) : Art
{
    public override SKSize Size => new(Width, Height);

    public override SKRect Bounds => Grown(0, below: 3);

    public override SKRect Middle => SKRect.Create(Height / 2, 0, Width - Height, Height);

    public override void Paint(SKCanvas canvas)
    {
        var pill = Shape.Pill(0, 0, Width, Height);
        canvas.Fill(pill.Lower(3), SKColors.White.Fade(0.22f));
        canvas.Fill(pill, Brush.Down(Color.Dark(0.25f).Fade(0.92f), Color.Fade(0.88f)));
        canvas.InnerShadow(pill, 5, 5, SKColor.Parse("#0E1C2C").Fade(0.5f));
    }
}
