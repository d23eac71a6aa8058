/*
 * Paints the octopus from back to front: four arms, the head, the face and then the cap. The arms
 * are given in the art's own coordinates; everything after them is relative to the middle of the
 * head, and the cap has a further origin within that. Moving the head therefore takes the face and
 * cap along, but not the arms.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless.LoginReward;

/// <summary>The octopus behind its cabinet, in a captain's cap.</summary>
public sealed record OctopusArt : Art
{
    static readonly SKColor edge = SeaColors.Coral.Dark(0.6f);
    /// <summary>
    /// In the head's coordinates, and deliberately uneven from left to right.
    /// </summary>
    static readonly (float X, float Y, float Radius)[] spots = [(-118, -84, 17), (-140, -46, 10), (122, -92, 15), (142, -56, 11), (98, -122, 8)];

    /// <summary>Narrower than the screen, so that a wide window doesn't repeat it beside the page.</summary>
    public override SKSize Size => new(Screen.Width - 8, 1060);

    public override void Paint(SKCanvas canvas)
    {
        // The arms start inside the outline of the head, which is painted later and hides their
        // blunt ends. The side changes sign from left to right because the courses are nearly
        // mirrored.
        OctopusArmArt.PaintAt(canvas, "M420 470 C300 520 190 470 176 350 C168 280 226 250 262 286", 54, 17, 1);
        OctopusArmArt.PaintAt(canvas, "M660 470 C780 520 880 470 904 360 C914 300 872 262 832 290", 54, 17, -1);
        OctopusArmArt.PaintAt(canvas, "M470 600 C240 640 20 700 30 900 C36 1010 90 1030 120 990", 60, 18, 1);
        OctopusArmArt.PaintAt(canvas, "M610 600 C840 640 1060 700 1050 900 C1044 1010 990 1030 960 990", 60, 18, -1);

        using var place = canvas.Moved(540, 372, 1.04f);
        canvas.FillContour(
            "M0 -206 C126 -206 190 -118 178 -14 C172 50 152 90 160 150 C166 200 120 260 0 260 C-120 260 -166 200 -160 150 C-152 90 -172 50 -178 -14 C-190 -118 -126 -206 0 -206 Z",
            Brush.Around(-50, -90, 330, (SeaColors.Coral.Light(0.5f), 0), (SeaColors.Coral, 0.5f), (SeaColors.Coral.Dark(0.28f), 1)), edge, 11);
        foreach (var (x, y, radius) in spots)
            canvas.Fill(Shape.Disc(x, y, radius), SeaColors.Coral.Light(0.55f).Fade(0.75f));

        PaintFace(canvas);
        // Nested in the head's placement, so the scales multiply: 1.04 times 1.05 is about 1.09.
        // At the end of the method the two are undone in reverse order, the cap's first.
        using var cap = canvas.Moved(16, -176, 1.05f, 7);
        PaintCap(canvas);
    }

    static void PaintFace(SKCanvas canvas)
    {
        canvas.DrawMirrored(0, () =>
        {
            canvas.Fill(Shape.Oval(118, 74, 30, 19), Palette.Pink.Dark(0.1f).Fade(0.6f), 5);
            canvas.Fill(Shape.Oval(66, 16, 48, 56), edge);
            canvas.Fill(Shape.Oval(66, 16, 43, 51), SKColors.White);
            canvas.StrokeContour("M30 -58 Q64 -78 100 -56", 9, edge);
        });
        // The pupils aren't mirrored, so that the glints fall on the same side of both: the large
        // one is at x 52 in the right eye and -70 in the left. At 61 the pupils also sit 5 further
        // in than the whites.
        foreach (var side in (int[])[-1, 1])
        {
            canvas.Fill(Shape.Oval(61 * side, 24, 28, 35), Brush.Down(SKColor.Parse("#3A1B4E"), SKColor.Parse("#6A3F9E")));
            canvas.Fill(Shape.Disc(61 * side - 9, 8, 12), SKColors.White);
            canvas.Fill(Shape.Disc(61 * side + 10, 40, 6), SKColors.White.Fade(0.8f));
        }

        canvas.FillContour("M-48 84 Q0 106 48 84 Q44 142 0 142 Q-44 142 -48 84 Z", SKColor.Parse("#8E2436"), edge, 7);
        canvas.Fill(Shape.Oval(0, 128, 25, 12), Palette.Pink);
    }

    /// <summary>
    /// Layered upwards from the white crown through the band and the peak to the cord and the
    /// badge, each overlapping the last.
    /// </summary>
    static void PaintCap(SKCanvas canvas)
    {
        var navy = SKColor.Parse("#1F469E");
        canvas.FillContour(
            "M-118 8 C-160 -30 -140 -84 -70 -92 Q0 -112 70 -92 C140 -84 160 -30 118 8 Z", Brush.Down(SKColors.White, SKColor.Parse("#DCE8F8")), SKColor.Parse("#2A4A86"), 9);
        canvas.FillContour("M-118 -2 Q0 -34 118 -2 L114 38 Q0 8 -114 38 Z", Brush.Down(SKColor.Parse("#3F74D8"), navy), SKColor.Parse("#1B2F6E"));
        canvas.FillContour("M-110 36 Q0 6 110 36 Q96 62 0 50 Q-96 62 -110 36 Z", Brush.Down(SKColor.Parse("#2A3A78"), SKColor.Parse("#121A44")), SKColor.Parse("#0E1434"), 6);
        canvas.StrokeContour("M-112 24 Q0 -6 112 24", 7, Palette.Gold);
        // The dark disc is 4 larger and 1 lower than the gold one, which leaves a rim of 3 above
        // and 5 below.
        canvas.Fill(Shape.Disc(0, -26, 33), Palette.Gold.Dark(0.5f));
        canvas.Fill(Shape.Disc(0, -27, 29), Brush.Metal(Palette.Gold));
        canvas.StrokeContour("M0 -42 V-12 M-10 -34 H10 M-15 -22 Q-13 -11 0 -10 Q13 -11 15 -22", 5.5f, navy);
    }
}
