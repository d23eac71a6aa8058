namespace UiKit;

/// <summary>The broad colored card of an offer, with rays behind what it sells. Its lip reaches 10 below its height.</summary>
public sealed record OfferArt(float Width, float Height, SKColor Color) : Art
{
    const float Radius = 52;

    public override SKSize Size => new(Width, Height);

    public override SKRect Bounds => Grown(38, below: 20);

    public override void Paint(SKCanvas canvas)
    {
        var card = Shape.Box(0, 0, Width, Height, Radius);
        canvas.Shadow(Shape.Box(6, 10, Width - 12, Height, Radius), 14, 14, 0.4f);
        canvas.Fill(card.Lower(10), Color.Dark(0.46f));
        canvas.Fill(card, Brush.Down(Color.Light(0.38f), Color, Color.Dark(0.1f)));
        using (canvas.Within(card))
            canvas.DrawCentred(new RaysArt(460, SKColors.White, 0.2f), 200, 0.52f * Height);

        canvas.Outline(card.Inset(3.5f), 4, Brush.Down(
            SKColors.White.Fade(0.85f), SKColors.White.Fade(0.12f), SKColors.White.Fade(0.2f)));
    }
}
