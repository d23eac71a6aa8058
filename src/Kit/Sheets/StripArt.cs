namespace UiKit;

/// <summary>An event's coloured card, with rays behind the place of its hero picture.</summary>
/// <param name="HeroX">The centre of the rays, from the left edge.</param>
public sealed record StripArt(float Width, float Height, SKColor Color, float HeroX = 86) : Art
{
    const float Lip = 7;

    public override SKSize Size => new(Width, Height);

    public override SKRect Bounds => Grown(0, below: Lip);

    public override void Paint(SKCanvas canvas)
    {
        var card = Shape.Box(0, 0, Width, Height, 36);
        canvas.Fill(card.Lower(Lip), Color.Dark(0.45f));
        canvas.Fill(card, Brush.Down(Color.Light(0.2f), Color, Color.Dark(0.12f)));
        using (canvas.Within(card))
            canvas.DrawCentred(new RaysArt(1.4f * Height, SKColors.White, 0.24f, 12), HeroX, Height / 2);

        canvas.Outline(card.Inset(3), 3, Brush.Down(SKColors.White.Fade(0.7f), SKColors.White.Fade(0.1f)));
    }
}
