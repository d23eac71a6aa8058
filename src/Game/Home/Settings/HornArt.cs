/*
 * Paints the horn from back to front, so the order of the calls matters: the neck with its
 * highlight and creases, the red band and foot, then the bell of ten petals with its dark throat.
 */
using SkiaSharp;
using static Quenmarsh.Vellacor.Endless.EnamelPainting;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>A brass gramophone horn.</summary>
sealed record HornArt : Art
{
    public override SKSize Size => new(330, 416);

    public override void Paint(SKCanvas canvas)
    {
        const string Neck = "M262 96 Q240 190 160 250 Q112 290 124 350 Q130 380 150 412 H212 Q170 376 174 336 Q180 296 250 300 Q310 304 356 312 Z";
        using var origin = canvas.Moved(-100, -50);
        var brass = Palette.Gold;
        canvas.FillContour(Neck, Brush.Down(brass.Light(0.5f), brass, brass.Dark(0.25f)), brass.Dark(0.58f), 9);
        canvas.StrokeContour("M250 170 Q216 226 168 262 Q136 290 138 330", 10, SKColors.White.Fade(0.65f), 2);
        canvas.StrokeContour("M270 230 Q220 262 176 284 M290 276 Q230 276 186 298", 4, brass.Dark(0.4f).Fade(0.6f));
        canvas.StrokeContour("M128 358 Q156 362 176 344", 18, Palette.Red.Dark(0.5f));
        canvas.StrokeContour("M128 357 Q156 361 176 343", 11, Brush.Metal(Palette.Red));
        canvas.Fill(Shape.Box(126, 404, 116, 54, 16), Palette.Red.Dark(0.55f));
        canvas.Fill(Shape.Box(130, 408, 108, 54, 13), Brush.Metal(Palette.Red));
        // This shift adds to the one above, so the bell's centre lands at (216, 150) of the
        // picture. The uneven scale narrows the round bell to an ellipse.
        using var place = canvas.Moved(316, 200, 1, -24);
        canvas.Scale(0.58f, 0.98f);
        // Each layer goes round all petals before the next begins, so the wide dark strokes of
        // layer 0 can't cover a neighbour's fill.
        for (var layer = 0; layer < 3; layer++)
        {
            for (var petal = 0; petal < 10; petal++)
            {
                const string Petal = "M0 0 L-40 -122 Q0 -150 40 -122 Z";
                // Ten turns of 36 degrees close the circle. Layer 2 is drawn at 0.9, which leaves
                // a brass rim.
                using var turned = canvas.Moved(0, 0, layer == 2 ? 0.9f : 1, 36 * petal);
                var color = petal % 2 == 0 ? SKColor.Parse("#F5A01C") : brass.Light(0.2f);
                if (layer < 2)
                    canvas.StrokeContour(Petal, layer == 0 ? 24 : 13, layer == 0 ? brass.Dark(0.58f) : brass.Light(0.45f));

                if (layer > 0)
                    canvas.FillContour(Petal, layer == 1 ? brass : Brush.Down(color.Light(0.1f), color.Dark(0.1f), color.Dark(0.55f)));
            }
        }

        canvas.Fill(Shape.Disc(-20, 0, 92), Brush.Outwards((SKColor.Parse("#5A2410"), 0.38f), (SKColor.Parse("#8A4410").Fade(0.55f), 0.46f), (SKColor.Parse("#8A4410").Fade(0), 1)));
    }
}
