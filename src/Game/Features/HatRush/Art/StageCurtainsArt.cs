/*
 * Paints cloth in front of the stage: a tied curtain, mirrored to the other side, and a row of
 * swags along the top. The curtains come first, so the swags cover their upper ends. Shadows and
 * folds are blurred strokes or fills laid under or over the plain shapes.
 */
using SkiaSharp;
using static Quenmarsh.Vellacor.Endless.HatRush.HatRushColors;

namespace Quenmarsh.Vellacor.Endless.HatRush;

/// <summary>The two tied curtains and the valance in front of the magic stage.</summary>
public sealed record StageCurtainsArt : Art
{
    const int Folds = 4;
    const int Swags = 4;

    public override SKSize Size => new(Screen.Width, 790);

    public override void Paint(SKCanvas canvas)
    {
        canvas.DrawMirrored(Screen.Width / 2, () => PaintCurtain(canvas));
        for (var i = 0; i < Swags; i++)
        {
            // At a page width of 1080 the step is 270, which the contours below are drawn for.
            // Each cloth runs from -4 to 274, so neighbours overlap and leave no gap; another
            // number of swags needs other contours.
            using var place = canvas.Moved(Screen.Width / Swags * i, 0);
            canvas.StrokeContour("M-4 84 Q135 204 274 84", 16, Palette.Dimming.Fade(0.6f), 10);
            canvas.FillContour("M-4 0 V76 Q135 190 274 76 V0 Z", Brush.Down(Curtain.Dark(0.4f), Curtain));
            canvas.StrokeContour("M10 20 Q135 110 260 20 M6 52 Q135 150 264 52", 8, Curtain.Dark(0.5f), 5);
            canvas.StrokeContour("M0 78 Q135 190 270 78", 9, Palette.Gold);
        }
    }

    static void PaintCurtain(SKCanvas canvas)
    {
        using var cloth = Contour.Of("M330 0 C340 220 410 400 486 480 C452 560 440 650 436 728 Q490 744 560 730 V0 Z");
        canvas.Fill(cloth, Palette.Dimming.Fade(0.8f), 22);
        canvas.Fill(cloth, Curtain);
        // Keeps the blurred folds inside the cloth's outline. The clip ends before the cord and
        // tassel, which may reach over the edge.
        using (canvas.Within(cloth))
        {
            for (var i = 0; i < Folds; i++)
            {
                canvas.StrokeContour(Fold(i, shift: 0), 16, Curtain.Dark(0.55f), 7);
                canvas.StrokeContour(Fold(i, shift: -21), 9, Curtain.Light(0.35f), 6);
            }
        }

        canvas.StrokeContour("M482 476 Q516 500 556 482", 22, Palette.Gold.Dark(0.5f));
        canvas.StrokeContour("M482 474 Q516 497 556 480", 15, Palette.Gold);
        var tassel = Brush.Down(Palette.Gold.Light(0.3f), Palette.DeepGold);
        canvas.FillContour("M490 496 l-14 66 q16 10 32 0 l-12 -66 Z", tassel, Palette.Gold.Dark(0.5f), 4);
    }

    /// <summary>
    /// Folds lie 52 units apart at the top, 15 at the tie and 34 at the foot, so they look gathered
    /// by the cord. Fold 0 starts at 372 and passes the tie at 496. A shift of -21 moves the
    /// highlight beside its shadow, but by only -7 at the tie, where there is less room. All terms
    /// are whole numbers, so no decimal separator can get into the path.
    /// </summary>
    static string Fold(int i, int shift) =>
        $"M{372 + 52 * i + shift} 0 C{380 + 50 * i + shift} 220 {432 + 34 * i + shift} 400 {496 + 15 * i + shift / 3} 480 "
        + $"C{474 + 26 * i + shift} 560 {466 + 32 * i + shift} 650 {464 + 34 * i + shift} 740";
}
