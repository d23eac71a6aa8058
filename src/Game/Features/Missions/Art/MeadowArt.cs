/*
 * Paints a landscape from back to front: sky with rays and clouds, far hills, trees, near grass
 * and a string of flags. The rules page gets one more layer of grass over the lower part.
 * PaintFlags draws half of the flags' string, places each flag on it with OnCurve and is mirrored
 * by Paint.
 */
using SkiaSharp;

namespace MissionCenter.Controllers;

/// <summary>The archer's meadow behind the Center's pages.</summary>
/// <param name="IsForRules">Paler grass all the way down, for the page that explains the rules.</param>
public sealed record MeadowArt(bool IsForRules = false) : Art
{
    static readonly SKColor[] flags = [Palette.Red, Palette.Gold, Palette.Blue, Palette.Pink, Palette.Green];

    public override SKSize Size => new(Screen.Width, Screen.Height);

    public override void Paint(SKCanvas canvas)
    {
        var (theme, night) = (MissionLook.Meadow, MissionLook.MeadowNight);
        canvas.Fill(Shape.Box(0, 0, 1080, 1920), Brush.Down(
            (SKColor.Parse("#2FA6D8"), 0), (SKColor.Parse("#8FE0E4"), 0.14f), (SKColor.Parse("#FFF4C8"), 0.25f), (theme, 0.42f), (night, 1)));
        canvas.DrawCentred(new RaysArt(760, SKColor.Parse("#FFFBE0"), 0.55f, 18), 540, 400);
        canvas.DrawCentred(new CloudArt(210), 130, 236);
        canvas.DrawCentred(new CloudArt(170), 960, 250);
        canvas.FillContour(
            "M0 620 V430 Q130 350 280 420 Q420 330 560 400 Q720 330 860 410 Q980 360 1080 420 V620 Z",
            Brush.Down(SKColor.Parse("#9FDCC0"), SKColor.Parse("#62BFA0")));
        // The trees stand between hills and grass, so the grass hides whatever reaches below its
        // edge.
        foreach (var (x, y, height) in ((int, int, int)[])[(66, 512, 170), (1008, 516, 176), (508, 476, 96), (930, 486, 120)])
            Greenery.PaintTree(canvas, x, y, height);

        canvas.FillContour(
            "M0 660 V500 Q260 450 540 478 Q820 450 1080 500 V660 Z",
            Brush.Down(SKColor.Parse("#C4EE7C"), SKColor.Parse("#7FCE58"), SKColor.Parse("#4FAA5A")));
        // Follows the upper edge of the grass above; change both curves together.
        canvas.StrokeContour("M0 500 Q260 450 540 478 Q820 450 1080 500", 6, SKColors.White.Fade(0.5f));
        // The rope ends at 556, 16 past the mirror's axis, so the two halves overlap in the middle
        // without a gap.
        canvas.DrawMirrored(540, () => PaintFlags(canvas));
        // Begins 4 above the lower end of the grass, in the colour the grass ends with, so no seam
        // shows, and reaches down to 1920.
        if (IsForRules)
            canvas.Fill(Shape.Box(0, 656, 1080, 1264), Brush.Down((SKColor.Parse("#4FAA5A"), 0), (theme.Dark(0.1f), 0.3f), (night, 1)));
    }

    static void PaintFlags(SKCanvas canvas)
    {
        canvas.StrokeContour("M196 150 Q380 290 556 196", 5, SKColor.Parse("#7A4A2A"));
        foreach (var (index, color) in flags.Index())
        {
            // Five flags sit at 0.12, 0.31, 0.5, 0.69 and 0.88 of the rope. A sixth would land at
            // 1.07, past its end, so more flags need a smaller step.
            var along = 0.12f + 0.19f * index;
            // The numbers repeat the rope's path above and must change with it.
            var (x, y) = (OnCurve(196, 380, 556, along), OnCurve(150, 290, 196, along));
            // The tilt follows the sagging rope, from about 10 degrees at the first flag to about
            // -12 at the last.
            using var flag = canvas.Moved(x, y, 1, 14 - 30 * along);
            canvas.FillContour("M-24 0 H24 L0 52 Z", Brush.Down(color.Light(0.25f), color), color.Dark(0.4f), 4);
        }
    }

    /// <summary>
    /// A quadratic Bézier curve in one coordinate, the same kind as the path's Q. Halfway, x is
    /// 0.25 * 196 + 0.5 * 380 + 0.25 * 556 = 378.
    /// </summary>
    static float OnCurve(float from, float bend, float to, float along) =>
        (1 - along) * (1 - along) * from + 2 * along * (1 - along) * bend + along * along * to;
}
