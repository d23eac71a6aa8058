/*
 * Paints the parts of a progress panel: the tablet, a row, a slot, and a gold-rimmed plate for
 * text. Each record paints only itself, and the caller has to lay rows on the tablet and slots on
 * the rows. A slot looks up its colour and icon in TreasureSigns by type, while a row is given its
 * colour and has to be passed the matching one.
 */
using SkiaSharp;

namespace Quenmarsh.AncientAdventure;

/// <summary>The stone tablet that holds the three rows.</summary>
public sealed record TreasureTabletArt : Art
{
    public override SKSize Size => new(940, 462);

    public override SKRect Bounds => Grown(44, below: 30);

    public override void Paint(SKCanvas canvas)
    {
        var (tablet, stone) = (Shape.Box(0, 0, Size.Width, Size.Height, 52), Temple.Stone);
        canvas.Shadow(tablet, 16, 14, 0.6f);
        canvas.Fill(tablet.Lower(14), stone.Dark(0.6f));
        canvas.Fill(tablet, Brush.Down(stone.Light(0.5f), stone, stone.Dark(0.16f)));
        canvas.Outline(tablet.Inset(4), 5, Brush.Down(SKColors.White.Fade(0.8f), SKColors.White.Fade(0)));
    }
}

/// <summary>The row of one sign, without its slots.</summary>
public sealed record TreasureRowArt(SKColor Color) : Art
{
    public override SKSize Size => new(884, 108);

    public override void Paint(SKCanvas canvas)
    {
        var row = Shape.Box(0, 0, Size.Width, Size.Height, 32);
        // The light copy shows only as a line of 3 below the row and, with the inner shadow, makes
        // it look cut into the stone.
        canvas.Fill(row.Lower(3), SKColors.White.Fade(0.5f));
        canvas.Fill(row, Brush.Down(Color.Dark(0.35f), Color.Dark(0.12f)));
        canvas.InnerShadow(row, 6, 5, Palette.Shadow.Fade(0.45f));
    }
}

/// <summary>A slot of the row: lit once that many tiles are found.</summary>
public sealed record TreasureSlotArt(AncientAdventureTileTypes Type, bool IsLit) : Art
{
    const float Radius = 46;

    public override SKSize Size => new(2 * Radius, 2 * Radius);

    /// <summary>
    /// The gold rim of a lit slot is 6 wide and centred on the disc's edge, so it reaches beyond
    /// Size.
    /// </summary>
    public override SKRect Bounds => Grown(8);

    public override void Paint(SKCanvas canvas)
    {
        var (hollow, color) = (Shape.Disc(Radius, Radius, Radius), TreasureSigns.ColorOf(Type));
        if (IsLit)
        {
            canvas.Fill(hollow, Brush.Down(SKColors.White, color.Light(0.6f)));
            canvas.Outline(hollow, 6, Brush.Metal(Palette.Gold));
            canvas.DrawCentred(new IconArt(TreasureSigns.IconOf(Type), 80), Radius, Radius);
            return;
        }

        canvas.Fill(hollow, color.Dark(0.62f));
        canvas.InnerShadow(hollow, 6, 4, Palette.Shadow.Fade(0.7f));
        using var ghost = new SKPaint { Color = SKColors.White.Fade(0.2f) };
        // The icon is drawn whole into a layer, which Restore then blends in at a fifth of its
        // strength. Overlapping parts of the icon therefore don't show through each other. Without
        // Restore, later drawing would land in the layer as well.
        canvas.SaveLayer(ghost);
        canvas.DrawCentred(new IconArt(TreasureSigns.IconOf(Type), 70, 0) { IsGrey = true }, Radius, Radius);
        canvas.Restore();
    }
}

/// <summary>A dark pill in a gold rim, for amounts and sentences.</summary>
public sealed record GoldRimArt(float Width, float Height) : Art
{
    public override SKSize Size => new(Width, Height);

    public override SKRect Bounds => Grown(24, below: 16);

    public override void Paint(SKCanvas canvas)
    {
        // The rim is 8 percent of the height but at most 12: a height of 100 gives 8, and from 150
        // on it stays at 12. It lies outside the plate, so Size doesn't include it and neighbours
        // need to leave room.
        var (plate, rim) = (Shape.Pill(0, 0, Width, Height), MathF.Min(12, 0.08f * Height));
        canvas.Shadow(plate, 0.07f * Height, 0.06f * Height, 0.5f);
        canvas.Fill(plate.Inset(-rim).Lower(rim * 0.8f), Palette.Gold.Dark(0.6f));
        canvas.Fill(plate.Inset(-rim), Brush.Metal(Palette.Gold));
        canvas.Fill(plate, Brush.Down(Temple.Deep, Temple.Jade.Dark(0.45f)));
    }
}
