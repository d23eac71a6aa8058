/*
 * Paints a tile of a matching game, either face up with a sign or face down with a carved spiral
 * when Face is null. Paint lays the shared shadow and hands the same shape to PaintFace or
 * PaintBack. TreasureSigns maps each tile type to its icon and colour, and the slots of the
 * tracker use it too, so a sign looks alike in both places.
 */
using SkiaSharp;

namespace Quenmarsh.AncientAdventure;

/// <summary>A tile of the treasure room: its back, or the sign on its face.</summary>
public sealed record TreasureTileArt(AncientAdventureTileTypes? Face) : Art
{
    public const float Width = 230;
    public const float Height = 228;

    public override SKSize Size => new(Width, Height);

    public override SKRect Bounds => Grown(34, below: 30);

    public override void Paint(SKCanvas canvas)
    {
        var tile = Shape.Box(0, 0, Width, Height, 38);
        canvas.Shadow(tile, 26, 12, 0.6f);
        if (Face is { } face)
            PaintFace(canvas, tile, face);
        else
            PaintBack(canvas, tile);
    }

    static void PaintFace(SKCanvas canvas, Shape tile, AncientAdventureTileTypes face)
    {
        var color = TreasureSigns.ColorOf(face);
        canvas.Fill(tile.Inset(-14), Palette.Gold.Fade(0.55f), 14);
        // The same shape 20 lower shows only as a strip beneath the tile and gives it thickness;
        // the gold has to be painted after it.
        canvas.Fill(tile.Lower(20), Palette.Gold.Dark(0.6f));
        canvas.Fill(tile, Brush.Metal(Palette.Gold));
        var field = tile.Inset(12);
        canvas.Fill(field, Brush.Down(color.Light(0.45f), color));
        // The clip keeps the rays off the gold frame. It ends before the outline and the icon,
        // which lie on top.
        using (canvas.Within(field))
            canvas.DrawCentred(new RaysArt(190, SKColors.White, 0.55f, 12), Width / 2, Height / 2);

        canvas.Outline(field.Inset(3), 4, SKColors.White.Fade(0.7f));
        canvas.DrawCentred(new IconArt(TreasureSigns.IconOf(face), 162), Width / 2, Height / 2);
        canvas.DrawCentred(new SparkArt(15), 36, 40);
        canvas.DrawCentred(new SparkArt(12), Width - 34, Height - 44);
    }

    static void PaintBack(SKCanvas canvas, Shape tile)
    {
        const string Spiral = "M0 8 Q-2 -8 14 -8 Q32 -6 30 14 Q26 38 -2 36 Q-34 32 -32 0 Q-28 -36 8 -38 Q40 -38 50 -10";
        var (stone, jade) = (Temple.Stone, Temple.Jade);
        canvas.Fill(tile.Lower(20), stone.Dark(0.62f));
        canvas.Fill(tile, Brush.Down(stone.Light(0.5f), stone, stone.Dark(0.18f)));
        canvas.Outline(tile.Inset(4), 5, Brush.Down(SKColors.White.Fade(0.9f), SKColors.White.Fade(0)));
        var dish = tile.Inset(24);
        // A light copy 3 lower leaves a thin lip under the dish, so that it looks sunk into the
        // stone.
        canvas.Fill(dish.Lower(3), SKColors.White.Fade(0.6f));
        canvas.Fill(dish, Brush.Down(jade.Dark(0.45f), jade.Dark(0.08f)));
        canvas.InnerShadow(dish, 8, 6, Palette.Shadow.Fade(0.5f));
        // The spiral reaches from about -32 to 50, so its middle lies near 9; the shift to the
        // left centres it on the tile.
        using var face = canvas.Moved(Width / 2 - 9, Height / 2, 1.08f);
        // A darker, wider stroke 4 lower serves as the spiral's shadow. Its move ends with this
        // block, so the gold stroke is back at the unshifted place.
        using (canvas.Moved(0, 4))
            canvas.StrokeContour(Spiral, 17, jade.Dark(0.65f));

        canvas.StrokeContour(Spiral, 13, Brush.Metal(Palette.Gold));
    }
}

/// <summary>The look of the three signs.</summary>
static class TreasureSigns
{
    /// <summary>
    /// The last arm takes Crown and any value not named above. A new type needs an arm here and in
    /// ColorOf, or it will look like a crown.
    /// </summary>
    public static Icon IconOf(AncientAdventureTileTypes type) => type switch
    {
        AncientAdventureTileTypes.Vudo => Icon.Coin,
        AncientAdventureTileTypes.Bag => Icon.CoinSack,
        _ => Icon.Crown,
    };

    public static SKColor ColorOf(AncientAdventureTileTypes type) => type switch
    {
        AncientAdventureTileTypes.Vudo => Palette.Red,
        AncientAdventureTileTypes.Bag => Palette.Teal,
        _ => Palette.Purple,
    };
}
