/*
 * Paints the Pursuit's night scenery, with stars, a moon and a row of houses, and a raccoon in a
 * striped shirt who carries a coin sack. Both pictures are built from back to front, so the order
 * of the calls decides what covers what. The scenery uses fixed coordinates on a canvas of 1080 by
 * 1920; Paint hands each house to PaintHouse, which hands its windows to PaintWindow. The raccoon
 * is drawn in units of its own that Scale enlarges, and its limbs and head share the colours fur
 * and edge.
 */
using SkiaSharp;

namespace MissionCenter.Controllers;

/// <summary>The roofs at night behind the Pursuit's pages.</summary>
public sealed record TownArt : Art
{
    const int Stars = 70;

    public override SKSize Size => new(Screen.Width, Screen.Height);

    public override void Paint(SKCanvas canvas)
    {
        canvas.Fill(Shape.Box(0, 0, 1080, 1920), Brush.Down(
            (SKColor.Parse("#1A1A5E"), 0), (SKColor.Parse("#4A3FC0"), 0.17f), (SKColor.Parse("#B066D8"), 0.3f),
            (MissionLook.Town.Dark(0.2f), 0.44f), (MissionLook.TownNight, 1)));
        // The source is made anew with a fixed seed on each paint, so the stars keep their places
        // between paints. Each star takes four values in the order x, y, radius, opacity; one more
        // call in between would shift the stars after it.
        var random = new RandomSource(11);
        for (var i = 0; i < Stars; i++)
            canvas.Fill(Shape.Disc(1080 * random.Value(), WideScenery.DrawnOutEdge + 414 * random.Value(), 1.5f + 2.2f * random.Value()), SKColors.White.Fade(0.3f + 0.6f * random.Value()));

        canvas.DrawCentred(new RaysArt(520, SKColor.Parse("#FFE9A0"), 0.5f, 16), 760, 320);
        // The gradient's centre lies up and to the left of the disc's own, by 36 and 50, which
        // puts the brightest spot off centre and makes the moon look round.
        canvas.Fill(Shape.Disc(760, 320, 136), Brush.Around(724, 270, 230, (SKColor.Parse("#FFFDF0"), 0), (SKColor.Parse("#FFE694"), 1)));
        foreach (var (x, y, radius) in ((int, int, int)[])[(704, 268, 22), (812, 246, 14), (690, 356, 15), (842, 350, 20)])
            canvas.Fill(Shape.Disc(x, y, radius), SKColor.Parse("#F2CC6A").Fade(0.55f));

        // The first house begins at -30 and the last ends at 858 + 250 = 1108, so the row runs off
        // both sides of the canvas.
        PaintHouse(canvas, -30, 372, 170, SKColor.Parse("#3A2F96"));
        PaintHouse(canvas, 130, 420, 150, SKColor.Parse("#4538A6"));
        PaintHouse(canvas, 462, 430, 140, SKColor.Parse("#4538A6"));
        PaintHouse(canvas, 620, 404, 210, SKColor.Parse("#33298A"));
        PaintHouse(canvas, 858, 366, 250, SKColor.Parse("#3D319C"));
        // Haze that thickens downwards. It comes after the houses because it has to lie over their
        // walls.
        canvas.Fill(Shape.Box(0, 540, 1080, 100), Brush.Down(SKColor.Parse("#8A5BCB").Fade(0), SKColor.Parse("#D88AE0").Fade(0.5f)));
    }

    static void PaintHouse(SKCanvas canvas, int x, int y, int width, SKColor wall)
    {
        var dark = wall.Dark(0.45f);
        // The chimney comes before wall and roof, which then hide its foot. Its cap is 46 wide and
        // starts 6 further left, so it juts out by 6 on both sides of the 34 wide shaft.
        canvas.Fill(Shape.Box(x + width * 0.68f, y - 74, 34, 80, 4), dark);
        canvas.Fill(Shape.Box(x + width * 0.68f - 6, y - 80, 46, 14, 4), wall.Light(0.25f));
        canvas.Fill(Shape.Box(x, y, width, 260), Brush.Down(wall.Light(0.12f), wall.Dark(0.2f)));
        canvas.FillContour(
            $"M{x - 16} {y + 12} L{x + 26} {y - 46} H{x + width - 26} L{x + width + 16} {y + 12} Z", Brush.Down(wall.Light(0.4f), wall.Light(0.1f)), dark, 6);
        // The width sets the number of columns, 58 apart: a width of 150 gives 150 / 62 - 1 = 1.4,
        // so i is 0 and 1; a width of 250 gives 3.03 and thus four columns.
        for (var i = 0; i < width / 62f - 1; i++)
        {
            // The lit windows follow from column, row and width, without chance. At a width of
            // 150, the sums are 15 and 16 in the upper row and 17 and 18 in the lower one; 15 and
            // 18 divide by 3, so those two stay dark.
            for (var row = 0; row < 2; row++)
                PaintWindow(canvas, x + 26 + 58 * i, y + 38 + 74 * row, (i + 2 * row + width / 10) % 3 != 0, dark);
        }
    }

    static void PaintWindow(SKCanvas canvas, float x, float y, bool isLit, SKColor dark)
    {
        var pane = Shape.Box(x, y, 34, 46, 8);
        if (isLit)
            canvas.Fill(pane.Inset(-8), Palette.Gold.Fade(0.35f), 8);

        canvas.Fill(pane, isLit ? Brush.Down(SKColor.Parse("#FFF2A8"), SKColor.Parse("#FFB52E")) : dark);
        canvas.Line(x + 17, y + 2, x + 17, y + 44, 3, dark.Fade(0.6f));
    }
}

/// <summary>A masked raccoon who runs off over the roofs with a sack of gold.</summary>
public sealed record ThiefArt(float Scale = 1) : Art
{
    /// <summary>
    /// Serves both as the painted shape and as the clip for the stripes, so a change here keeps the
    /// two together.
    /// </summary>
    const string Shirt = "M-34 6 C-30 -40 44 -44 50 8 C52 44 -34 48 -34 6 Z";

    static readonly SKColor fur = SKColor.Parse("#7C7FA8");
    static readonly SKColor edge = SKColor.Parse("#1B1650");

    public override SKSize Size => new(Scale * 250, Scale * 200);

    public override SKRect Bounds => Grown(20 * Scale);

    public override void Paint(SKCanvas canvas)
    {
        using var place = canvas.Moved(126 * Scale, 112 * Scale, 0.94f * Scale, 4);
        PaintLimb(canvas, "M-40 28 Q-96 44 -104 -4", 34, 24);
        canvas.StrokeContour("M-72 34 l4 -22 M-94 24 l16 -14 M-106 4 l20 0", 8, edge);
        PaintLimb(canvas, "M-14 40 L-42 76 M20 40 L52 66 L70 58", 26, 16);
        canvas.DrawTurned(new IconArt(Icon.CoinSack, 124), -50, -46, -14);
        canvas.FillContour(Shirt, Brush.Down(SKColors.White, SKColor.Parse("#E8E4F4")), edge, 8);
        // The stripes are straight lines that run past the shirt, and the clip cuts them to its
        // shape. The clip has to end before the arm and head are painted, or they would be cut
        // too.
        using (var shirt = Contour.Of(Shirt))
        using (canvas.Within(shirt))
            canvas.StrokeContour("M-40 -18 H60 M-40 2 H60 M-40 22 H60", 9, SKColor.Parse("#3B3570"));

        PaintLimb(canvas, "M10 -6 Q-10 -40 -34 -36", 24, 15);
        PaintHead(canvas);
    }

    static void PaintLimb(SKCanvas canvas, string course, float outer, float inner)
    {
        // The wide dark stroke goes first and the narrower fur on top, which leaves an outline of
        // half the difference: 34 and 24 give 5 on each side.
        canvas.StrokeContour(course, outer, edge);
        canvas.StrokeContour(course, inner, fur);
    }

    static void PaintHead(SKCanvas canvas)
    {
        // The head is drawn at half size, so its outline of 14 comes out as 7, close to the
        // shirt's 8.
        using var head = canvas.Moved(50, -46, 0.5f, -6);
        canvas.DrawMirrored(0, () => canvas.FillContour("M40 -62 Q60 -112 96 -96 Q104 -56 78 -34 Z", fur, edge, 14));
        canvas.FillContour(
            "M0 -84 C66 -84 96 -40 116 8 C90 58 44 78 0 78 C-44 78 -90 58 -116 8 C-96 -40 -66 -84 0 -84 Z", Brush.Down(SKColor.Parse("#B6B8D8"), fur), edge, 14);
        canvas.FillContour(
            "M-104 2 C-70 -40 -20 -30 0 -8 C20 -30 70 -40 104 2 C70 34 26 30 0 14 C-26 30 -70 34 -104 2 Z", SKColor.Parse("#2A2560"));
        canvas.DrawMirrored(0, () => canvas.Fill(Shape.Oval(42, 0, 20, 22), SKColors.White));
        // The pupils aren't mirrored like the whites. Both sit 8 to the left of their white's
        // centre, at -42 - 8 and 42 - 8, so that he looks to one side.
        canvas.Fill(Shape.Disc(-50, 2, 11), edge);
        canvas.Fill(Shape.Disc(34, 2, 11), edge);
        canvas.FillContour("M-40 34 Q0 14 40 34 Q30 70 0 70 Q-30 70 -40 34 Z", SKColors.White);
        canvas.Fill(Shape.Oval(0, 32, 15, 11), edge);
        canvas.StrokeContour("M-18 52 Q0 62 18 52", 6, edge);
    }
}
