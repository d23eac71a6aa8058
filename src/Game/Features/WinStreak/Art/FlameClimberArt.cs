/*
 * Paints a flame figure with limbs, a glowing core and a face, fitted to a square with the side
 * Length. The contours are written around an origin on a grid of 330 units; Paint moves and scales
 * the canvas once, and PaintFace goes on in the same units. Parts go from back to front, so the
 * body hides the roots of the limbs.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless.WinStreak;

/// <summary>The little flame that climbs the tower.</summary>
public sealed record FlameClimberArt(float Length, bool IsWorried = false) : Art
{
    const float Grid = 330;
    const string Limbs = "M70 6 Q104 0 118 -34 M-70 10 Q-112 0 -120 -44 M36 76 Q66 100 100 92 M-26 80 Q-26 108 -46 120";
    const string LimbEnds = "M118 -36 h2 M-121 -48 h-1 M98 92 h10 M-46 120 l-12 -2";

    const string Body = "M0 92 C-60 92 -94 54 -92 6 C-90 -28 -72 -44 -74 -84 C-54 -76 -44 -62 -40 -52 C-42 -106 -8 -128 -4 -176 "
        + "C40 -146 50 -108 48 -74 C58 -82 66 -94 68 -108 C84 -72 94 -36 92 6 C92 56 58 92 0 92 Z";

    const string Core = "M0 82 C-48 82 -72 52 -70 16 C-68 -14 -52 -26 -44 -34 C-32 -26 -26 -30 -22 -44 C-16 -70 0 -82 6 -108 "
        + "C26 -84 28 -60 30 -42 C40 -36 48 -42 54 -50 C66 -26 72 -6 70 18 C70 54 46 82 0 82 Z";

    static readonly SKColor edge = SKColor.Parse("#B82A1C");
    static readonly SKColor amber = SKColor.Parse("#FFA226");
    static readonly SKColor mouth = SKColor.Parse("#8E2436");

    public override SKSize Size => new(Length, Length);

    public override SKRect Bounds => Grown(0.04f * Length);

    public override void Paint(SKCanvas canvas)
    {
        // The origin lies below the middle because the body reaches 176 units up and the limbs
        // only 120 down.
        using var place = canvas.Moved(Length / 2, 0.55f * Length, Length / Grid, -7);
        // Both dark strokes come before the bright ones, so no outline crosses the joint of limb
        // and end. Widths 28 and 19, like 42 and 33, leave a rim of 4.5.
        canvas.StrokeContour(Limbs, 28, edge);
        canvas.StrokeContour(LimbEnds, 42, edge);
        canvas.StrokeContour(Limbs, 19, SKColor.Parse("#FF8A24"));
        canvas.StrokeContour(LimbEnds, 33, amber);
        canvas.FillContour(Body, Brush.Down(SKColor.Parse("#F4452F"), StreakColors.Flame, amber), edge, 9);
        canvas.FillContour(Core, Brush.Down(Palette.Gold, SKColor.Parse("#FFF3B0")));
        PaintFace(canvas);
    }

    void PaintFace(SKCanvas canvas)
    {
        canvas.DrawMirrored(6, () =>
        {
            canvas.Fill(Shape.Oval(46, 36, 14, 9), Palette.Red.Fade(0.5f), 2);
            canvas.Fill(Shape.Oval(27, 6, 13, 18), Palette.Ink);
            if (IsWorried)
                canvas.Line(16, -27, 42, -16, 6, Palette.Ink);
        });
        // The eyes lie at 6 - 27 = -21 and 6 + 27 = 33. Outside the mirrored block both highlights
        // sit 4 to the right of their eye; inside it they would be reflected.
        canvas.Fill(Shape.Disc(-17, -2, 6), SKColors.White);
        canvas.Fill(Shape.Disc(37, -2, 6), SKColors.White);
        if (IsWorried)
        {
            canvas.FillContour("M-11 58 Q-8 36 6 36 Q20 36 23 58 Q6 52 -11 58 Z", mouth);
            return;
        }

        canvas.FillContour("M-13 34 Q6 39 25 34 Q22 62 6 62 Q-10 62 -13 34 Z", mouth);
        canvas.Fill(Shape.Oval(6, 55, 10, 6), Palette.Pink);
    }
}
