/*
 * Draws the cabinet frame, its grid of cells and four corner studs, and a shade that fits one
 * cell. The painting works from the cabinet's own corner, while CellAt adds Left and Top to give
 * screen positions. Both use the same cell constants, so whatever is placed with CellAt stays on
 * the painted cells as long as the cabinet itself stands at Left and Top.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless.LoginReward;

/// <summary>The wooden cabinet with nine cells.</summary>
public sealed record GiftCabinetArt : Art
{
    public const float Left = 50;
    public const float Top = 596;
    public const float CellSide = 284;
    public const float CellRadius = 36;

    const float FirstCellX = 34;
    const float FirstCellY = 118;
    /// <summary>
    /// A side of 284 plus a gap of 30. Cell 4 is in column 1, row 1, so CellAt gives x 50 + 34 +
    /// 314 = 398 and y 596 + 118 + 314 = 1028.
    /// </summary>
    const float CellStep = 314;

    static readonly SKColor wood = SKColor.Parse("#E2A865");
    static readonly SKColor shine = SKColor.Parse("#8FF0FF");

    public override SKSize Size => new(980, 1066);

    public override SKRect Bounds => Grown(50, below: 60);

    /// <summary>The upper left corner of a cell on the screen.</summary>
    public static Vector2 CellAt(int index) => new(Left + FirstCellX + CellStep * (index % 3), Top + FirstCellY + CellStep * (index / 3));

    public override void Paint(SKCanvas canvas)
    {
        var frame = Shape.Box(0, 0, Size.Width, Size.Height, 60);
        canvas.Shadow(frame, 22, 22, 0.55f);
        canvas.Fill(frame.Lower(16), wood.Dark(0.62f));
        canvas.Fill(frame, Brush.Down(Palette.LightMaple, Palette.Maple, wood));
        canvas.Outline(frame.Inset(4), 5, Brush.Down(SKColors.White.Fade(0.75f), SKColors.White.Fade(0)));
        for (var i = 0; i < LoginRewardSelector.RewardGridSize; i++)
            PaintCell(canvas, Shape.Box(FirstCellX + CellStep * (i % 3), FirstCellY + CellStep * (i / 3), CellSide, CellSide, CellRadius));

        foreach (var (x, y) in new[] { (26f, 26f), (954, 26), (26, 1038), (954, 1038) })
        {
            canvas.Fill(Shape.Disc(x, y + 2, 15), Palette.Gold.Dark(0.55f));
            canvas.Fill(Shape.Disc(x, y, 13), Brush.Around(x - 4, y - 5, 18, (Palette.Gold.Light(0.7f), 0), (Palette.Gold, 0.5f), (Palette.DeepGold, 1)));
        }
    }

    static void PaintCell(SKCanvas canvas, Shape cell)
    {
        canvas.Fill(cell.Lower(4), SKColors.White.Fade(0.45f));
        canvas.Fill(cell, Brush.Down(SKColor.Parse("#0E3F86"), SKColor.Parse("#1F7CC8")));
        // The glow and the shelf are larger than the cell, the shelf by 6 at the bottom, so they
        // are clipped to its round corners.
        using (canvas.Within(cell))
        {
            canvas.Fill(Shape.Disc(cell.Rect.MidX, cell.Rect.MidY + 20, 150), Brush.Outwards(shine.Fade(0.85f), shine.Fade(0)));
            canvas.Fill(Shape.Box(cell.Rect.Left, cell.Bottom - 34, CellSide, 40), Brush.Down(wood.Light(0.35f), wood));
        }

        // Comes last, so that it also darkens the edges of the glow and the shelf.
        canvas.InnerShadow(cell, 14, 10, SKColor.Parse("#061A44").Fade(0.7f));
    }
}

/// <summary>Darkens one cell of the cabinet.</summary>
public sealed record CellShadeArt : Art
{
    public override SKSize Size => new(GiftCabinetArt.CellSide, GiftCabinetArt.CellSide);

    public override void Paint(SKCanvas canvas) =>
        canvas.Fill(Shape.Box(0, 0, Size.Width, Size.Height, GiftCabinetArt.CellRadius), SeaColors.Night.Fade(0.36f));
}
