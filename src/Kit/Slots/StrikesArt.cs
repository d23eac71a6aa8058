namespace UiKit;

/// <summary>The disc behind the number of hits that a cover still needs.</summary>
public sealed record StrikesArt(SKColor Color) : Art
{
    const float Radius = 36;

    /// <summary>On steel, wood, ice and glass.</summary>
    public static readonly StrikesArt OnShutter = new(SKColor.Parse("#5A4A78")), OnWood = new(SKColor.Parse("#8A4A20")),
        OnIce = new(Palette.Blue), OnGlass = new(Palette.Teal);

    public override SKSize Size => new(2 * Radius, 2 * Radius);

    public override SKRect Bounds => Grown(14, below: 6);

    public TextStyle Number => new("display", 42, SKColors.White) { Outline = Color.Dark(0.5f), OutlineWidth = 2.5f, Depth = 2 };

    public override void Paint(SKCanvas canvas)
    {
        var disc = Shape.Disc(Radius, Radius, Radius);
        canvas.Shadow(disc, 4, 5, 0.45f);
        canvas.Fill(disc, SKColors.White);
        canvas.Fill(disc.Inset(5), Brush.Down(Color.Light(0.25f), Color, Color.Dark(0.2f)));
    }
}
