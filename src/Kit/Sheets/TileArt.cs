/*
 * Paints a reward's tile in one pastel colour and tells callers where its icon and amount belong.
 * It draws neither of them itself: IconLength, IconCentre, AmountCentre and Amount supply the
 * layout, in proportion to the tile's size.
 */
namespace UiKit;

/// <summary>The pastel tile of a reward, with a glow behind the icon.</summary>
public sealed record TileArt(float Width, float Height, SKColor Color) : Art
{
    /// <summary>For gold, hearts, boosters and cards.</summary>
    public static readonly SKColor Gold = SKColor.Parse("#FFE3B0"), Rose = SKColor.Parse("#FFC9D2"),
        Sky = SKColor.Parse("#BFE4FF"), Lilac = SKColor.Parse("#E4CCFF");

    public float IconLength => 0.66f * Width;

    public SKPoint IconCentre => new(Width / 2, 0.42f * Height);

    /// <summary>
    /// Measured up from the bottom by a share of the width, because the text size also follows the
    /// width: on a 200 by 240 tile, the centre is at y 207 and the text size is 42.
    /// </summary>
    public SKPoint AmountCentre => new(Width / 2, Height - 0.165f * Width);

    public TextStyle Amount => new("display", 0.21f * Width, SKColors.White)
    {
        Outline = Palette.Ink,
        OutlineWidth = 0.018f * Width + 1.5f,
        Depth = 3,
    };

    public override SKSize Size => new(Width, Height);

    public override SKRect Bounds => Grown(0, below: 6);

    public override void Paint(SKCanvas canvas)
    {
        var tile = Shape.Box(0, 0, Width, Height, 34);
        canvas.Fill(tile.Lower(6), Color.Mix(Palette.Ink, 0.24f));
        canvas.Fill(tile, Brush.Down(Color.Light(0.55f), Color));
        canvas.Outline(tile.Inset(3), 4, Brush.Down(SKColors.White, SKColors.White.Fade(0.2f)));
        // The glow is centred just below IconCentre and fades to nothing before the tile's sides,
        // as it's 0.92 of the width across.
        canvas.Fill(Shape.Disc(Width / 2, 0.43f * Height, 0.46f * Width),
            Brush.Outwards(SKColors.White.Fade(0.95f), SKColors.White.Fade(0)));
    }
}
