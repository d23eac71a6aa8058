/*
 * Paints the bird from back to front on a grid of 380 by 300 units with its origin in the middle,
 * scaled to the wanted Width. Wings and crest come first because the body disc hides their inner
 * ends; the face goes on top. Paired parts are described once, for the right side, and mirrored at
 * x 0.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The blue bird of the daily bonus, with its wings spread.</summary>
public sealed record CuckooArt(float Width) : Art
{
    const float GridWidth = 380;
    const float GridHeight = 300;

    static readonly SKColor blue = SKColor.Parse("#38AEF5");
    static readonly SKColor edge = blue.Dark(0.58f);

    /// <summary>
    /// The height follows the grid's proportions: a Width of 190 gives 150.
    /// </summary>
    public override SKSize Size => new(Width, Width * GridHeight / GridWidth);

    public override void Paint(SKCanvas canvas)
    {
        using var place = canvas.Moved(Size.Width / 2, Size.Height / 2, Width / GridWidth, -3);
        canvas.DrawMirrored(0, () => canvas.FillContour(
            "M64 -6 C104 -16 140 -52 168 -84 C186 -62 180 -40 166 -26 C184 -18 176 6 152 14 C162 32 132 58 70 52 Z",
            Brush.Down(blue.Light(0.5f), blue.Dark(0.1f)), edge));
        canvas.FillContour(
            "M-12 -80 C-46 -96 -46 -122 -30 -126 C-20 -122 -12 -112 -8 -104 C-12 -146 22 -150 18 -106 C36 -128 58 -108 18 -80 Z",
            Brush.Down(Palette.Gold, Palette.Orange), Palette.Orange.Dark(0.5f));
        PaintBody(canvas);
        PaintFace(canvas);
    }

    static void PaintBody(SKCanvas canvas)
    {
        canvas.Fill(Shape.Disc(0, 0, 96), edge);
        canvas.Fill(Shape.Disc(0, 0, 92), Brush.Around(-22, -50, 160, (blue.Light(0.55f), 0), (blue, 0.5f), (blue.Dark(0.25f), 1)));
        // The belly reaches below the body's edge at y 92, so it is clipped to the disc and the
        // dark rim of 4 units stays whole.
        using var clip = canvas.Within(Shape.Disc(0, 0, 92));
        canvas.Fill(Shape.Oval(0, 72, 70, 58), Brush.Down(SKColors.White, SKColor.Parse("#FFE2A6")));
    }

    static void PaintFace(SKCanvas canvas)
    {
        canvas.DrawMirrored(0, () =>
        {
            canvas.Fill(Shape.Oval(62, 14, 17, 11), Palette.Pink.Fade(0.85f), 3);
            canvas.Fill(Shape.Oval(36, -24, 25, 29), SKColors.White);
            canvas.Fill(Shape.Oval(33, -22, 16, 20), Palette.DeepVelvet);
            canvas.StrokeContour("M30 90 L18 104 M32 90 V106 M34 90 L46 102", 11, Palette.Orange);
        });
        // The glints stay out of the mirrored part so that the light comes from one side: each
        // lies 5 units left of its pupil, at -38 beside -33 and at 28 beside 33.
        canvas.Fill(Shape.Disc(-38, -31, 7), SKColors.White);
        canvas.Fill(Shape.Disc(28, -31, 7), SKColors.White);
        canvas.FillContour("M-19 8 Q0 58 19 8 Z", SKColor.Parse("#B3283C"), Palette.Orange, 10);
        // Comes after the mouth and covers its upper part, leaving it open between about y 15 and
        // 33.
        canvas.FillContour("M-25 6 Q0 -22 25 6 Q0 24 -25 6 Z", Brush.Down(Palette.Gold.Light(0.3f), Palette.Orange), Palette.Orange.Dark(0.4f), 4);
    }
}
