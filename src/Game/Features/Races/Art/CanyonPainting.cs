/*
 * Paints the scenery of the big race in a space about 1080 wide. PaintCanyon lays down sky, rays
 * and clouds, then the far rocks and the buttes, both through PaintRock, which adds the layers of
 * stone. PaintSlope adds the dune with its cacti, and OnSlope computes where a coin rests on it.
 * The dune's curve is written out in both, so they must change together.
 */
using SkiaSharp;

namespace Races.RaceCommon.Scripts.UI;

/// <summary>The canyon of the big race.</summary>
static class CanyonPainting
{
    /// <summary>
    /// Two closed outlines in one path, for the left and the right side. They run past 0 and 1080,
    /// so their outer edges stay out of view.
    /// </summary>
    const string Buttes = "M-20 330 H104 L124 372 L136 470 L170 500 L196 760 H-20 Z M1100 300 H990 L966 350 L952 480 L910 520 L876 820 H1100 Z";

    extension(SKCanvas canvas)
    {
        public void PaintCanyon()
        {
            canvas.Fill(Shape.Box(0, 0, 1080, 900), Brush.Down(
                SKColor.Parse("#3FA9E8"), SKColor.Parse("#A6E4EC"), SKColor.Parse("#FFEDB0"), SKColor.Parse("#FFC878")));
            canvas.DrawCentred(new RaysArt(720, SKColor.Parse("#FFFBE0"), 0.6f, 18), 540, 470);
            canvas.DrawClouds((150, 250, 190), (930, 226, 210), (700, 300, 110));
            canvas.PaintRock(
                "M-20 420 L30 404 H190 L214 430 L232 520 H330 L380 820 H-20 Z M680 820 L724 500 H770 L790 410 H930 L950 440 H1100 V820 Z",
                SKColor.Parse("#F2A878"), SKColor.Parse("#FFD8A0"));
            canvas.PaintButtes(SKColor.Parse("#E2703C"), SKColor.Parse("#F8A868"));
        }

        /// <summary>The rocks at both sides.</summary>
        public void PaintButtes(SKColor rock, SKColor light) => canvas.PaintRock(Buttes, rock, light);

        public void PaintRock(string outline, SKColor rock, SKColor light)
        {
            canvas.FillContour(outline, Brush.Down(light, rock), rock.Dark(0.35f), 5);
            using var stone = Contour.Of(outline);
            // Keeps the layers inside the outline, since they are drawn across the full width
            // whatever the rock's shape.
            using var inside = canvas.Within(stone);
            // Gives eleven layers, from 350 down to 810. A rock that reaches above 350 or well
            // below 810 stays plain there.
            for (var y = 350; y < 830; y += 46)
            {
                using var layer = Contour.Of($"M-20 {y} q90 14 180 0 t180 4 t180 -6 t180 4 t180 0 t220 0");
                canvas.Outline(layer, 11, rock.Dark(0.3f).Fade(0.3f));
                using var lower = canvas.Moved(0, 11);
                canvas.Outline(layer, 5, SKColors.White.Fade(0.3f));
            }
        }

        // The point x, y is the foot of the stem; the plant grows up from it to -104 times scale,
        // with the flower on top.
        public void PaintCactus(float x, float y, float scale)
        {
            const string arms = "M0 0 V-104 M0 -34 H-34 V-70 M0 -50 H32 V-88";
            using var place = canvas.Moved(x, y, scale);
            canvas.Fill(Shape.Oval(0, 2, 36, 7), Palette.Shadow.Fade(0.35f), 3);
            // The same arms stroked at 31 and then at 24 leave a dark rim of 3.5 on both sides.
            canvas.StrokeContour(arms, 31, SKColor.Parse("#14603A"));
            canvas.StrokeContour(arms, 24, SKColor.Parse("#3DAE58"));
            canvas.StrokeContour("M-5 -4 V-102 M-37 -44 V-70 M27 -60 V-88", 5, SKColor.Parse("#A4EC84").Fade(0.9f));
            Greenery.PaintFlower(canvas, 2, -118, Palette.Pink);
        }

        /// <summary>The dune down which the coins roll.</summary>
        public void PaintSlope()
        {
            canvas.FillContour("M-10 440 Q540 480 1090 770 V980 H-10 Z", Brush.Down(
                SKColor.Parse("#FFEDBE"), SKColor.Parse("#FFD48A"), SKColor.Parse("#F2A45C")).Between(440, 860));
            canvas.StrokeContour("M-10 440 Q540 480 1090 770", 12, SKColors.White.Fade(0.9f));
            // The ripples drift apart towards the right: a step adds 54 at the left end and 58 at
            // the right, so the first starts at 494 and ends at 828.
            for (var i = 1; i < 9; i++)
            {
                using var ripple = Contour.Of($"M-10 {440 + 54 * i} Q540 {480 + 56 * i} 1090 {770 + 58 * i}");
                canvas.Outline(ripple, 9, SKColor.Parse("#E08A48").Fade(0.28f));
            }

            canvas.PaintCactus(66, 690, 1.15f);
            canvas.PaintCactus(1016, 726, 0.85f);
            canvas.PaintDust(450, 676, 652, 62, SKColor.Parse("#FFF8E6"));
            canvas.StrokeContour("M512 330 H596 M520 392 H568 M506 454 H572", 11, SKColors.White.Fade(0.85f));
        }
    }

    /// <summary>The centre of a coin that touches the dune at x.</summary>
    public static SKPoint OnSlope(float x, float radius)
    {
        // The control point lies midway between the ends, so x grows evenly along the curve and
        // this is its parameter, 0 at -10 and 1 at 1090.
        var along = (x + 10) / 1100;
        // The curve of PaintSlope multiplied out, and its slope. At x = 540, along is 0.5, y is
        // 440 + 40 + 62.5 = 542.5 and rise is 330 / 1100 = 0.3.
        var (y, rise) = (440 + 80 * along + 250 * along * along, (80 + 500 * along) / 1100);
        var length = MathF.Sqrt(1 + rise * rise);
        // Steps one radius from the touching point at right angles to the dune. With radius 50 at
        // x = 540 the centre is about (554.4, 494.6), a little right of x because the ground falls
        // that way.
        return new(x + radius * rise / length, y - radius / length);
    }
}
