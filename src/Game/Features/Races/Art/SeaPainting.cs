/*
 * Paints the island race's scenery: a whole seascape, and single islands, palms and a beach that
 * other pictures place themselves. PaintSeascape and PaintBeach work in page units, while
 * PaintIsland and PaintPalm draw around their own foot after moving the canvas. An island plants
 * its palms through PaintPalm inside its own transform, so their positions and sizes scale with
 * it.
 */
using SkiaSharp;

namespace Races.RaceCommon.Scripts.UI;

/// <summary>The sea and the islands of the island race.</summary>
static class SeaPainting
{
    const float SeaLevel = 420;

    extension(SKCanvas canvas)
    {
        public void PaintSeascape()
        {
            // The sky reaches 10 below the sea level and the sea is painted over that overlap, so
            // no seam shows at the horizon.
            canvas.Fill(Shape.Box(0, 0, 1080, SeaLevel + 10), Brush.Down(SKColor.Parse("#1E9BEA"), SKColor.Parse("#7CD8F6"), SKColor.Parse("#FFF3C4")));
            canvas.DrawCentred(new RaysArt(700, SKColor.Parse("#FFFBE0"), 0.6f, 18), 540, 470);
            canvas.DrawClouds((110, 316, 230), (960, 270, 210), (330, 250, 120));
            // The sea box ends at 1920, but its colours are spread from 420 to 1740, so the last
            // one is reached before the page's end.
            canvas.Fill(Shape.Box(0, SeaLevel, 1080, 1500), Brush.Down(
                (SKColor.Parse("#6FE4F0"), 0), (SKColor.Parse("#1FB0E6"), 0.16f), (SKColor.Parse("#1489D6"), 0.5f), (SKColor.Parse("#27BFDC"), 0.8f),
                (SKColor.Parse("#8CF0DC"), 1)).Between(SeaLevel, 1740));
            canvas.Fill(Shape.Box(0, SeaLevel, 1080, 5), SKColors.White.Fade(0.7f));
            // A fixed seed keeps the waves in place from one paint to the next. Each wave draws
            // its y first and then its x, and changing that order changes the pattern.
            var dice = new Random(8);
            for (var i = 0; i < 60; i++)
            {
                var y = SeaLevel + 20 + dice.Next(560);
                // Waves grow towards the viewer: at y 440 the size is 0.54, and at 999, the lowest
                // possible, about 1.66. The stroke width follows the size.
                var size = 0.5f + (y - SeaLevel) / 500f;
                using var wave = Contour.Of($"M{dice.Next(1080)} {y} q{9 * size} {8 * size} {18 * size} 0 q{9 * size} {8 * size} {18 * size} 0");
                canvas.Outline(wave, 4 * size, SKColors.White.Fade(0.45f));
            }
        }

        public void PaintIsland(float x, float y, float scale)
        {
            using var place = canvas.Moved(x, y, scale);
            canvas.Fill(Shape.Oval(0, 20, 172, 46), SKColors.White.Fade(0.75f));
            canvas.Fill(Shape.Oval(0, 22, 164, 40), SKColor.Parse("#7CEBEE"));
            canvas.Fill(Shape.Oval(0, 14, 150, 37), SKColor.Parse("#D9A050"));
            canvas.Fill(Shape.Oval(0, 6, 150, 36), Brush.Down(SKColor.Parse("#FFF6D0"), SKColor.Parse("#FFD98C")));
            // The palms come before the grass, which then hides the feet of their trunks.
            canvas.PaintPalm(-78, 6, 1.05f, -1);
            canvas.PaintPalm(100, 4, 0.72f, 1);
            canvas.FillContour(
                "M-112 4 C-96 -34 -50 -30 -36 -8 C-10 -34 60 -34 74 -4 C90 -16 108 -8 112 6 Q0 30 -112 4 Z",
                Brush.Down(SKColor.Parse("#A8EC6A"), SKColor.Parse("#4DB84C")));
            Greenery.PaintFlower(canvas, -96, 6, Palette.Pink);
        }

        /// <param name="lean">1 leans to the right, -1 to the left.</param>
        public void PaintPalm(float x, float y, float scale, int lean)
        {
            using var place = canvas.Moved(x, y, scale);
            // The mirror works around the foot of the trunk, so the whole palm, leaves and nuts
            // included, leans the other way while x stays put. A lean other than 1 or -1 would
            // also stretch it.
            canvas.Scale(lean, 1);
            canvas.StrokeContour("M0 4 Q2 -76 34 -136", 21, SKColor.Parse("#6B3E17"));
            canvas.StrokeContour("M0 4 Q2 -76 34 -136", 14, SKColor.Parse("#C98A4E"));
            for (var i = 1; i < 7; i++)
            {
                // The squared term follows the bend of the trunk: ring 1 starts at (-5.2, -16) and
                // ring 6 at (22.8, -116).
                using var ring = Contour.Of($"M{-6 + 0.8f * i * i} {-20 * i + 4} q7 6 14 1");
                canvas.Outline(ring, 3.5f, SKColor.Parse("#8A5530"));
            }

            foreach (var (turn, length) in new[] { (-168, 0.95f), (8, 0.95f), (-140, 1.05f), (-28, 1.1f), (-104, 0.9f), (-62, 1f) })
            {
                using var leaf = canvas.Moved(34, -138, length, turn);
                // Leaves turned beyond -90 degrees point to the left and would hang upside down.
                // Flipping them along their own axis makes the tips droop: -168, -140 and -104 are
                // flipped, while 8, -28 and -62 are not.
                if (turn < -90)
                    canvas.Scale(1, -1);

                canvas.FillContour(
                    "M0 0 C28 -34 74 -30 100 22 L84 12 L80 26 L64 8 L58 22 L44 4 L36 16 L26 4 Z",
                    Brush.Down(SKColor.Parse("#8FE45C"), SKColor.Parse("#27A050")), SKColor.Parse("#14603A"), 6);
            }

            // The nuts come last because they hang in front of the point where the leaves meet.
            canvas.Fill(Shape.Disc(28, -130, 9), SKColor.Parse("#7A4422"));
            canvas.Fill(Shape.Disc(42, -128, 9), SKColor.Parse("#93562C"));
        }

        /// <summary>A beach with the surf on its edge, to the lower end of the page.</summary>
        public void PaintBeach(float edge)
        {
            // The surf has the sand's outline 16 higher. It is filled first, so a white strip
            // stays visible along the edge: with edge 1040 it starts at 1024 and the sand at 1040.
            // T mirrors the control point before it, which makes the wave run on without a kink.
            using var surf = Contour.Of($"M-10 {edge - 16} Q270 {edge - 46} 560 {edge - 20} T1090 {edge - 30} V1930 H-10 Z");
            using var sand = Contour.Of($"M-10 {edge} Q270 {edge - 30} 560 {edge - 4} T1090 {edge - 14} V1930 H-10 Z");
            canvas.Fill(surf, SKColors.White.Fade(0.85f));
            canvas.Fill(sand, Brush.Down(SKColor.Parse("#FFF0CB"), SKColor.Parse("#FFE9B4"), SKColor.Parse("#F6C888")));
        }
    }
}
