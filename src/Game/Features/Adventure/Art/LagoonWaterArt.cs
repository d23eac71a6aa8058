/*
 * Paints the water from its curved upper edge down to the bottom of the page. Paint shifts page
 * coordinates up by Top, then lays the foam, the waves and the lilies over the water in that
 * order.
 */
using SkiaSharp;

namespace Quenmarsh.AncientAdventure;

/// <summary>The water before the temple, with water lilies.</summary>
public sealed record LagoonWaterArt : Art
{
    /// <summary>
    /// The highest foam disc reaches y 962 - 30 = 932, so the picture has to start above that.
    /// </summary>
    public const float Top = 926;

    const string Surface = "M0 976 Q270 930 540 984 Q810 930 1080 976";

    static readonly (float X, float Y, float Size)[] lilies = [(130, 1140, 0.7f), (940, 1090, 0.6f), (1000, 1210, 0.85f), (106, 1330, 1), (560, 1410, 0.9f)];

    public override SKSize Size => new(Screen.Width, Screen.Height - Top);

    public override void Paint(SKCanvas canvas)
    {
        using var place = canvas.Moved(0, -Top);
        canvas.FillContour($"{Surface} V1920 H0 Z", Brush.Down(
            (SKColor.Parse("#8FF4E4"), 0), (SKColor.Parse("#2CC4CC"), 0.16f), (SKColor.Parse("#1488B4"), 0.62f), (SKColor.Parse("#0E5A94"), 1)));
        canvas.StrokeContour(Surface, 9, SKColors.White.Fade(0.8f));
        // Counted from the middle, the foam spans 320 to 498, around the foot of the waterfall
        // that LagoonArt paints at 346 to 462.
        canvas.DrawMirrored(540, () =>
        {
            foreach (var (x, y, radius) in new[] { (350f, 962f, 30f), (392f, 972f, 36f), (440f, 966f, 34f), (474f, 974f, 24f) })
                canvas.Fill(Shape.Disc(x, y, radius), Brush.Down(SKColors.White, SKColor.Parse("#C4F4F8")));
        });
        PaintWaves(canvas);
        foreach (var (x, y, size) in lilies)
            PaintLily(canvas, x, y, size);
    }

    static void PaintWaves(SKCanvas canvas)
    {
        // The fixed seed gives the same waves at each painting. One more call to the dice would
        // move all the waves after it.
        var dice = new Random(4);
        for (var i = 0; i < 34; i++)
        {
            var y = 1010 + dice.Next(620);
            // Waves grow towards the viewer: from 14.5 at y 1010 to 45.45 at y 1629, plus 0 to 15
            // by chance.
            var size = 14 + (y - 1000) * 0.05f + dice.Next(16);
            // A plain interpolated string would follow the user's culture, where 14,5 reads as two
            // numbers in a path.
            using var wave = Contour.Of((FormattableString)$"M{dice.Next(1080)} {y} q{size} {-size / 3} {2 * size} 0 q{size} {size / 3} {2 * size} 0");
            canvas.Outline(wave, 4, SKColors.White.Fade(0.35f));
        }
    }

    static void PaintLily(SKCanvas canvas, float x, float y, float size)
    {
        using var place = canvas.Moved(x, y, size);
        canvas.Fill(Shape.Oval(4, 10, 66, 25), Temple.Deep.Fade(0.35f), 5);
        // Both points lie on the oval of 66 by 24, and the arc takes the long way round, which
        // leaves the notch on the right.
        canvas.FillContour("M4 0 L62 -8.2 A66 24 0 1 0 62 8.2 Z", Brush.Down(SKColor.Parse("#A8EC64"), SKColor.Parse("#4DB553")), SKColor.Parse("#25753C"), 6);
        canvas.StrokeContour("M0 0 L-50 -8 M0 0 L-34 14 M0 0 L22 17", 3, SKColors.White.Fade(0.4f));
        for (var petal = 0; petal < 7; petal++)
        {
            // The petals fan out from -75 to 75 degrees, and the gold middle then covers their
            // feet.
            using var turned = canvas.Moved(-16, -10, turn: -75 + 25 * petal);
            canvas.FillContour("M0 4 Q-12 -16 0 -36 Q12 -16 0 4 Z", Brush.Down(SKColors.White, Palette.Pink), Palette.Pink.Dark(0.35f), 3);
        }

        canvas.Fill(Shape.Oval(-16, -6, 9, 6), Palette.Gold);
    }
}
