/*
 * Holds the palette and the drawing helpers that the adventure's pictures have in common. The
 * helpers keep no state: each draws straight onto the canvas it is given, and those for leaf, palm
 * and torch move the origin first, so that their contours can use fixed units. PaintCourse builds
 * on PaintBlock, and PaintCreepers on PaintLeaf. Ivy and creepers are drawn relative to an axis at
 * x 0, so the caller has to move the canvas there.
 */
using SkiaSharp;

namespace Quenmarsh.AncientAdventure;

/// <summary>The colours and pieces that the adventure's pictures share: carved stone, jungle plants, torches.</summary>
static class Temple
{
    public static readonly SKColor Stone = SKColor.Parse("#F0C274");
    public static readonly SKColor Jungle = SKColor.Parse("#1E8F5A");
    public static readonly SKColor Jade = SKColor.Parse("#19BFA8");
    public static readonly SKColor Deep = SKColor.Parse("#0B3F4A");
    /// <summary>
    /// Static fields are set in the order in which they are written, so this line has to stay below
    /// Stone.
    /// </summary>
    public static readonly SKColor Edge = Stone.Dark(0.62f);

    static readonly SKColor foliage = SKColor.Parse("#45B452");
    static readonly SKColor foliageEdge = SKColor.Parse("#25753C");
    static readonly SKColor bark = SKColor.Parse("#5A2E22");

    /// <summary>A round body, lit from the left.</summary>
    public static Brush Round(SKColor color) => Brush.Across(
        (color.Dark(0.22f), 0), (color.Light(0.12f), 0.2f), (color.Light(0.38f), 0.38f), (color, 0.68f), (color.Dark(0.38f), 1));

    /// <summary>
    /// The dark shape is 3 larger on each side and then lowered by 3, so it is level with the block
    /// at the top and shows 6 below it, as the block's thickness.
    /// </summary>
    public static void PaintBlock(SKCanvas canvas, float x, float y, float width, float height, float radius, SKColor color)
    {
        var block = Shape.Box(x, y, width, height, radius);
        canvas.Fill(block.Inset(-3).Lower(3), color.Dark(0.6f));
        canvas.Fill(block, Brush.Down(color.Light(0.45f), color, color.Dark(0.24f)));
        canvas.Outline(block.Inset(3.5f), 3, Brush.Down(SKColors.White.Fade(0.7f), SKColors.White.Fade(0)));
    }

    /// <summary>A course of blocks of uneven length, which depends on the seed.</summary>
    public static void PaintCourse(SKCanvas canvas, float x, float y, float width, float height, int seed, SKColor color)
    {
        const float ShortestBlock = 46;
        // The same seed gives the same wall at each repaint. Every block draws one number for its
        // length and one for its shade; another draw in the loop would change the existing walls.
        var dice = new Random(seed);
        // The tolerance of 1 keeps a rounding remainder from becoming a sliver of a block.
        for (var at = x; at < x + width - 1;)
        {
            // A block is 70 to 129 long, or what is left. If less than 46 would remain after it,
            // it takes that too: with 80 left and a length of 70, the block becomes 80 long. No
            // block reaches 175.
            var length = MathF.Min(x + width - at, 70 + dice.Next(60));
            if (x + width - at - length < ShortestBlock)
                length = x + width - at;

            // The margin of 2 on each side leaves a joint of 4 between neighbours.
            PaintBlock(canvas, at + 2, y + 2, length - 4, height - 4, 10, color.Dark(0.07f * dice.NextSingle()));
            at += length;
        }
    }

    /// <summary>
    /// The contour stands upright with its base near the origin and is about 260 long, so x and y
    /// give the base, around which the leaf turns. The lines scale along: at length 90 the edge of
    /// 7 is about 2.4 wide.
    /// </summary>
    public static void PaintLeaf(SKCanvas canvas, float x, float y, float length, float turn, SKColor color)
    {
        using var place = canvas.Moved(x, y, length / 260, turn);
        canvas.FillContour("M0 10 C-78 -40 -88 -170 0 -262 C88 -170 78 -40 0 10 Z", Brush.Down(color.Light(0.34f), color, color.Dark(0.3f)), color.Dark(0.55f), 7);
        canvas.StrokeContour(
            "M0 0 V-236 M0 -40 L-48 -84 M0 -40 L48 -84 M0 -92 L-54 -138 M0 -92 L54 -138 M0 -146 L-42 -184 M0 -146 L42 -184", 5, color.Light(0.5f).Fade(0.7f));
    }

    /// <summary>
    /// The foot of the trunk stands at x and y. Lean counts in the units of a palm 300 high, so at
    /// a height of 150 the crown shifts by only half of it.
    /// </summary>
    public static void PaintPalm(SKCanvas canvas, float x, float y, float height, float lean)
    {
        using var place = canvas.Moved(x, y, height / 300);
        // The cast passes format and numbers on separately, not as finished text, in which a
        // culture with decimal commas would spoil the path.
        using (var trunk = Contour.Of((FormattableString)$"M0 0 Q{lean * 0.2f} -150 {lean} -270"))
        {
            canvas.Outline(trunk, 36, bark);
            canvas.Outline(trunk, 26, SKColor.Parse("#B87A48"));
        }

        for (var t = 0.08f; t < 0.95f; t += 0.1f)
        {
            // The ring's place is the point at t on the trunk's quadratic curve, so the control
            // points here must match the trunk's. At t 0.5 that is 0.35 of lean and -142.5; -12
            // then centres the ring, which is 24 wide.
            using var ring = Contour.Of((FormattableString)$"M{2 * t * (1 - t) * lean * 0.2f + t * t * lean - 12} {-2 * t * (1 - t) * 150 - t * t * 270 + 3} q12 7 24 0");
            canvas.Outline(ring, 4, bark.Fade(0.55f));
        }

        using var top = canvas.Moved(lean, -272);
        // Painted from the outside in, so the brighter middle fronds lie over the darker ones at
        // the sides.
        foreach (var (turn, shade) in new[] { (-118, 0.25f), (118, 0.25f), (-84, 0.1f), (84, 0.1f), (-46, 0f), (46, 0f), (0, 0f) })
        {
            using var frond = canvas.Moved(0, 0, turn: turn);
            var leaf = foliage.Dark(shade);
            canvas.FillContour("M0 8 C-36 -20 -46 -84 -24 -166 C-14 -150 -10 -138 -6 -126 C20 -86 26 -30 0 8 Z", Brush.Down(leaf.Light(0.3f), leaf), leaf.Dark(0.5f), 7);
            canvas.StrokeContour("M0 0 C-10 -44 -18 -90 -18 -142", 4, leaf.Light(0.5f).Fade(0.8f));
        }

        canvas.Fill(Shape.Disc(-12, 8, 15), SKColor.Parse("#7A4426"));
        canvas.Fill(Shape.Disc(14, 10, 15), SKColor.Parse("#8A5030"));
    }

    /// <summary>Three patches of ivy on the right flank of the temple, seen from its axis.</summary>
    public static void PaintIvy(SKCanvas canvas) => canvas.FillContour(
        "M214 592 q26 34 10 66 q-22 12 -30 -18 q-16 4 -18 -22 Z M300 728 q30 30 18 74 q-24 8 -32 -24 q-18 2 -18 -26 Z M250 660 q22 20 12 44 q-20 8 -28 -16 Z",
        Brush.Down(SKColor.Parse("#8CDC5A"), SKColor.Parse("#3FA04A")), foliageEdge, 4);

    /// <summary>Creepers in the upper right corner, seen from the axis.</summary>
    public static void PaintCreepers(SKCanvas canvas)
    {
        const string Stems = "M556 -10 Q500 90 540 210 M500 -10 Q470 60 486 130";
        canvas.StrokeContour(Stems, 16, foliageEdge);
        canvas.StrokeContour(Stems, 9, SKColor.Parse("#6CCB45"));
        PaintLeaf(canvas, 520, 60, 90, -120, foliage);
        PaintLeaf(canvas, 522, 130, 84, -70, foliage);
        PaintLeaf(canvas, 486, 132, 80, 190, foliage);
        PaintLeaf(canvas, 476, 50, 84, -100, SKColor.Parse("#35A060"));
    }

    /// <summary>
    /// X and y give the bowl's place: the handle hangs 90 below it and the flame rises 114 above,
    /// both times scale. The glow comes first, to lie behind everything.
    /// </summary>
    public static void PaintTorch(SKCanvas canvas, float x, float y, float scale)
    {
        using var place = canvas.Moved(x, y, scale);
        canvas.DrawCentred(new GlowArt(150, SKColor.Parse("#FFC24A").Fade(0.75f)), 0, -40);
        canvas.FillContour("M-24 0 H24 L10 90 H-10 Z", Round(SKColor.Parse("#A8622E")), Edge, 6);
        canvas.FillContour("M-30 -8 H30 L24 16 H-24 Z", Brush.Metal(Palette.Gold), Edge, 5);
        canvas.FillContour(
            "M0 -8 C-40 -14 -34 -50 -18 -70 C-14 -58 -8 -54 -4 -56 C-8 -84 2 -102 12 -114 C14 -88 38 -66 34 -36 C32 -16 18 -8 0 -8 Z",
            Brush.Down(SKColor.Parse("#F4452F"), SKColor.Parse("#FF8A24"), SKColor.Parse("#FFD24A")), SKColor.Parse("#B82A1C"), 5);
        canvas.FillContour(
            "M2 -8 C-18 -12 -14 -34 -2 -48 C0 -60 6 -66 10 -70 C10 -50 24 -40 20 -24 C18 -12 10 -8 2 -8 Z", Brush.Down(SKColor.Parse("#FFE04A"), SKColor.Parse("#FFFBE0")));
    }
}
