namespace UiKit;

/// <summary>The cream card of a single shop item, with a golden glow. Its lip reaches 8 below its height.</summary>
public sealed record ShopItemArt(float Width, float Height) : Art
{
    public override SKSize Size => new(Width, Height);

    public override SKRect Bounds => Grown(0, below: 8);

    public override void Paint(SKCanvas canvas)
    {
        var light = SKColor.Parse("#FFE08A");
        var card = Shape.Box(0, 0, Width, Height, 44);
        canvas.Fill(card.Lower(8), Palette.Maple.Mix(Palette.Ink, 0.35f));
        canvas.Fill(card, Brush.Down(SKColor.Parse("#FFFDF6"), SKColor.Parse("#FFEBC6")));
        canvas.Outline(card.Inset(3), 5, SKColors.White);
        canvas.Fill(Shape.Disc(Width / 2, 118, 120), Brush.Outwards(light.Fade(0.8f), light.Fade(0)));
    }
}
