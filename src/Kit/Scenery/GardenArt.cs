/*
 * Paints the lower part of the home page in page coordinates, back to front: the path with its
 * stones, two coin stacks, then bushes and flowers. Each step covers the one before, so their
 * order matters. LandscapeArt reuses the plants and the path's constants to continue the picture
 * past the page.
 */
namespace UiKit;

/// <summary>The home page's foreground: path, coins, bushes and flowers.</summary>
public sealed record GardenArt(SceneryColors Colors) : Art
{
    /// <summary>The path's edges and the ground colours at the bottom of the screen.</summary>
    internal const float WayLeft = 170;
    /// <summary>
    /// Must agree with the contour in PaintWay, whose bottom edge runs from x = 170 to 170 + 740 =
    /// 910.
    /// </summary>
    internal const float WayWidth = 740;
    internal static readonly SKColor NearWay = SKColor.Parse("#E2BC84");

    static readonly (float X, float Y, bool Pink)[] flowers =
    [
        (64, 1290, true), (116, 1336, false), (56, 1400, true), (196, 1470, false),
        (968, 1300, true), (1024, 1350, false), (948, 1420, true), (884, 1486, false),
    ];

    /// <summary>The whole home page.</summary>
    public override SKSize Size => new(1080, 1920);

    public override SKRect Bounds => new(0, 1080, 1080, 1920);

    public override void Paint(SKCanvas canvas)
    {
        PaintWay(canvas);
        PaintCoins(canvas, 392, 1196, [5, 5, 5]);
        PaintCoins(canvas, 700, 1208, [6, 6]);
        PaintPlants(canvas);
    }

    /// <summary>
    /// LandscapeArt calls this too, as plants overhang the page: the bush at x = 40 reaches to
    /// about 40 - 119 * 1.1 = -91, outside Bounds.
    /// </summary>
    internal void PaintPlants(SKCanvas canvas)
    {
        Greenery.PaintBush(canvas, 40, 1560, 1.1f, Colors.Leaves);
        Greenery.PaintBush(canvas, 1030, 1590, 1.15f, Colors.Leaves);
        Greenery.PaintBush(canvas, 150, 1690, 1.25f, Colors.Leaves);
        Greenery.PaintBush(canvas, 940, 1700, 1.2f, Colors.Leaves);
        foreach (var (x, y, pink) in Colors.HasFlowers ? flowers : [])
            Greenery.PaintFlower(canvas, x, y, pink ? Palette.Pink : Palette.Gold);
    }

    static void PaintCoins(SKCanvas canvas, float x, float foot, ReadOnlySpan<int> values)
    {
        Greenery.ShadeGrass(canvas, x, foot, 45);
        LyingCoins.Paint(canvas, x, foot, 45, 18, values, 0.34f);
    }

    void PaintWay(SKCanvas canvas)
    {
        using var way = Contour.Of("""
            M488 1112 C486 1190 420 1230 330 1330 C230 1440 190 1600 170 1930 H910
            C890 1600 850 1440 750 1330 C660 1230 594 1190 592 1112 Z
            """);
        canvas.Outline(way, 16, Colors.Meadow.Bottom.Dark(0.2f).Fade(0.4f), blur: 5);
        canvas.Fill(way, Brush.Down(SKColor.Parse("#FFF3D6"), SKColor.Parse("#F3D9A8"), NearWay).Between(1112, 1740));

        // The rows of stones are wider than the path, so the clip cuts them at its edges.
        using var clip = canvas.Within(way);
        for (var row = 0; row < 11; row++)
            PaintStones(canvas, row);
    }

    /// <summary>A row of flat stones; nearer rows are larger and further apart.</summary>
    static void PaintStones(SKCanvas canvas, int row)
    {
        var scale = 0.45f + 0.13f * row;
        var y = 1170 + 28 * row + 3.2f * row * row;
        for (var i = -5; i <= 5; i++)
        {
            // Odd rows shift by half a step, so that stones don't line up in columns.
            var x = 540 + (i + row % 2 * 0.5f) * 86 * scale;
            // Adding 40 keeps the sum at 15 or more, so the remainder is 0 to 7 and the width 26
            // to 33 before scaling.
            var width = 26 + (i * 5 + row * 3 + 40) % 8;
            canvas.Fill(Shape.Oval(x, y, width * scale, 0.36f * width * scale), SKColor.Parse("#D9AE74").Fade(0.28f));
        }
    }
}
