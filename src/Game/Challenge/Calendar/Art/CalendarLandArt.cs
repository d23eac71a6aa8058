/*
 * Paints the landscape from back to front, so the order of calls in Paint decides what covers
 * what: mountains, a glow, the far hill, the castle, the small trees, the near ground and the two
 * front trees. The CalendarScenery supplies the colours, and its HasSnow switches the trees to
 * layered firs, adds snow to the roofs and ends with baubles instead of flowers. The helpers draw
 * contours in small units of their own and place them with a moved and scaled canvas, which is
 * restored when the using variable goes out of scope.
 */
using SkiaSharp;

namespace Quenmarsh.Calendar;

/// <summary>The mountains, the castle, the trees and the ground behind the calendar.</summary>
public sealed record CalendarLandArt(CalendarScenery Scenery) : Art
{
    public static readonly SKColor SnowShade = SKColor.Parse("#BFE0F2");

    static readonly SKColor trunk = SKColor.Parse("#8A5A33");
    static readonly (int X, int Top, int HalfWidth)[] mountains = [(90, 330, 230), (300, 372, 190), (990, 318, 250), (770, 380, 170)];
    static readonly (int X, int Y, int Height)[] farTrees = [(330, 488, 96), (268, 500, 126), (752, 490, 100), (816, 500, 120)];
    static readonly (int X, int Y)[] baubles = [(-17, -20), (2, -18), (19, -21), (-10, -39), (11, -38), (-5, -56), (7, -58), (0, -75)];
    static readonly (int X, int Y)[] flowers = [(50, 660), (96, 730), (250, 590), (1020, 690), (980, 742), (450, 560), (630, 574), (700, 740)];

    static readonly (int X, int Y, int Radius, int Height)[] roofs =
        [(355, 759, 84, 150), (725, 707, 84, 150), (262, 924, 100, 160), (818, 952, 100, 160), (540, 634, 146, 170)];

    public override SKSize Size => new(1080, 1920);

    /// <summary>
    /// SKRect takes edges, not sizes, so this runs from y 200 to y 1920.
    /// </summary>
    public override SKRect Bounds => new(0, 200, 1080, 1920);

    static Brush Snow => Brush.Across((SKColors.White, 0.5f), (SnowShade, 1));

    public override void Paint(SKCanvas canvas)
    {
        var ground = Scenery.Ground;
        PaintMountains(canvas);
        canvas.DrawCentred(new GlowArt(200, Palette.Glow.Fade(0.75f)), 540, 400);
        canvas.FillContour("M0 520 Q200 470 380 478 Q540 440 700 478 Q880 480 1080 510 V800 H0 Z", Brush.Down(ground.Top, ground.Middle).Between(440, 700));
        PaintCastle(canvas);
        foreach (var (x, y, height) in farTrees)
            PaintTree(canvas, x, y, height);

        canvas.FillContour(
            "M0 560 Q260 520 540 548 Q820 570 1080 536 V1920 H0 Z", Brush.Down((ground.Top, 0), (ground.Middle, 0.55f), (ground.Bottom, 1)));
        PaintTree(canvas, 1056, 556, 150);
        // The position and the height of 320 are repeated in PaintDecorations as 134, 606 and a
        // scale of 3.2; change them together or the baubles leave the fir.
        PaintTree(canvas, 134, 606, Scenery.HasSnow ? 320 : 270);
        if (Scenery.HasSnow)
        {
            PaintDecorations(canvas);
            return;
        }

        foreach (var (x, y) in flowers)
            Greenery.PaintFlower(canvas, x, y, Scenery.Flowers);
    }

    /// <summary>
    /// The lightest stop lies at 0.38, left of the middle, and both edges are dark, so a flat
    /// contour looks round and lit from the left.
    /// </summary>
    static Brush Rounded(SKColor color) =>
        Brush.Across((color.Dark(0.22f), 0), (color.Light(0.12f), 0.2f), (color.Light(0.38f), 0.38f), (color, 0.68f), (color.Dark(0.38f), 1));

    /// <summary>The baubles and the star of the large fir.</summary>
    static void PaintDecorations(SKCanvas canvas)
    {
        SKColor[] colors = [Palette.Red, Palette.Gold, Palette.Pink];
        using var place = canvas.Moved(134, 606, 3.2f);
        // Colours repeat in threes: bauble 0 is red, 1 gold, 2 pink and 3 red again.
        foreach (var (index, (x, y)) in baubles.Index())
        {
            var color = colors[index % colors.Length];
            canvas.DrawCentred(new GlowArt(8, Palette.Glow.Fade(0.6f)), x, y);
            canvas.Fill(Shape.Disc(x, y, 3.8f), Brush.Around(x - 1.2f, y - 1.4f, 5.5f, (color.Light(0.8f), 0), (color, 0.4f), (color.Dark(0.35f), 1)));
        }

        canvas.DrawCentred(new GlowArt(22, Palette.Glow.Fade(0.8f)), 0, -92);
        canvas.DrawCentred(new IconArt(Icon.Star, 22), 0, -92);
    }

    void PaintMountains(SKCanvas canvas)
    {
        foreach (var (x, top, halfWidth) in mountains)
        {
            // The contour's slopes end at 130 on either side, so a HalfWidth of 230 gives a scale
            // of 2.3 and a foot 299 from the peak.
            using var place = canvas.Moved(x, top, halfWidth / 100f);
            canvas.FillContour("M-130 110 L-8 4 Q0 -3 8 4 L130 110 Z", Brush.Down(Scenery.Mountains, Scenery.Mountains.Light(0.55f)));
            canvas.FillContour("M-38 30 L-8 4 Q0 -3 8 4 L38 30 L22 28 L14 40 L0 28 L-14 38 L-22 27 Z", Snow);
        }
    }

    void PaintCastle(SKCanvas canvas)
    {
        using var place = canvas.Moved(540, 476, 0.37f);
        // Together with the move above, this puts the castle's point (540, 1110) at (540, 476) on
        // the page, at 0.37 of its size.
        canvas.Translate(-540, -1110);
        canvas.Draw(new CastleArt(), 0, 0);
        foreach (var (at, width) in CastleArt.Flags)
            canvas.Draw(new FlagArt(1.2f * width), at.X, at.Y);

        // The roofs are measured on the castle before it shrinks around its door.
        canvas.Scale(CastleArt.Scale, CastleArt.Scale, 540, 1112);
        foreach (var (x, y, radius, height) in roofs)
        {
            using var roof = canvas.Moved(x, y);
            // The roof contours are 100 to each side and 160 high; a radius of 84 and a height of
            // 150 scale them by 0.84 and 0.9375.
            canvas.Scale(radius / 100f, height / 160f);
            // Only the middle roof is painted again in red; the others get nothing here but their
            // snow.
            if (x == 540)
                canvas.FillContour("M0 -160 Q36 -67 100 0 A100 26 0 0 1 -100 0 Q-36 -67 0 -160 Z", Rounded(Palette.Red), Palette.Red.Dark(0.55f), 5);
            if (Scenery.HasSnow)
                canvas.FillContour(
                    "M0 -166 Q30 -88 72 -38 Q66 -14 46 -30 Q34 -2 14 -24 Q-4 0 -22 -25 Q-42 -6 -50 -31 Q-70 -18 -72 -38 Q-30 -88 0 -166 Z", Snow);
        }
    }

    void PaintTree(SKCanvas canvas, float x, float y, float height)
    {
        if (!Scenery.HasSnow)
        {
            Greenery.PaintTree(canvas, x, y, height, Scenery.Leaves);
            return;
        }

        // Of the snowy trees only the large fir, at 320, is above 200 and takes the top leaf
        // colour.
        var green = height > 200 ? Scenery.Leaves.Top : Scenery.Leaves.Middle;
        using var place = canvas.Moved(x, y, height / 100);
        canvas.Fill(Shape.Oval(0, -2, 30, 4.5f), SKColor.Parse("#4F8FBF").Fade(0.45f), 2);
        canvas.Fill(Shape.Box(-4.5f, -14, 9, 14, 2), Rounded(trunk));
        for (var tier = 0; tier < 4; tier++)
        {
            // Tiers go from the bottom up, each over the one below, at scales 1, 0.81, 0.62 and
            // 0.43.
            using var up = canvas.Moved(0, -10 - 19.5f * tier, 1 - 0.19f * tier);
            canvas.FillContour("M0 -44 Q14 -16 35 -3 Q27 5 18 0 Q9 8 0 2 Q-9 8 -18 0 Q-27 5 -35 -3 Q-14 -16 0 -44 Z", Rounded(green), green.Dark(0.5f), 1.6f);
            canvas.StrokeContour("M-33 -3 Q-27 3 -18 -1 Q-9 6 0 1 Q9 6 18 -1 Q27 3 33 -3", 4, Snow);
        }
    }
}
