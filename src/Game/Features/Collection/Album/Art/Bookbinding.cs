/*
 * Extends the canvas with the album's two materials, a stitched cover and map paper. Both build up
 * layers from back to front within the shape they are given.
 */
using SkiaSharp;

namespace Quenmarsh.Collection;

/// <summary>The leather and paper that the album is made of.</summary>
static class Bookbinding
{
    public static readonly SKColor Leather = SKColor.Parse("#B4552E");

    extension(SKCanvas canvas)
    {
        public void StitchedCover(Shape cover, SKColor color)
        {
            canvas.Shadow(cover, 20, 16, 0.45f);
            canvas.Fill(cover.Lower(12), color.Dark(0.5f));
            canvas.Fill(cover, Brush.Down(color.Light(0.18f), color, color.Dark(0.14f)));
            canvas.Outline(cover.Inset(2), 4, Brush.Down(SKColors.White.Fade(0.55f), SKColors.White.Fade(0)));
            canvas.Dashes(cover.Inset(13), 3, Palette.Glow.Fade(0.6f));
        }

        /// <summary>Old paper with the contour lines of a map.</summary>
        public void MapPaper(Shape paper)
        {
            const string contour = "M-100 0 C-100 -60 -40 -50 0 -76 C50 -104 110 -40 92 10 C78 50 40 44 10 70 C-30 100 -100 60 -100 0 Z";
            canvas.Fill(paper, Brush.Down(Palette.Cream, Palette.DeepCream, SKColor.Parse("#F6DFB8")));
            using var clip = canvas.Within(paper);
            // The fixed seed gives the same hills on each paint. Adding or reordering calls to
            // Next changes the whole pattern.
            var random = new Random(5);
            for (var hill = 0; hill < 12; hill++)
            {
                // Three columns 360 apart and four rows 420 apart, each hill shifted at random.
                // Hill 7 is in column 1 and row 2, so x is about 540.
                var (x, y) = (180 + hill % 3 * 360 + random.Next(-90, 90), paper.Top + hill / 3 * 420 + random.Next(160));
                using var place = canvas.Moved(x, y, turn: random.Next(360));
                for (var ring = 1; ring < 5; ring++)
                {
                    using var scaled = canvas.Moved(0, 0, 0.42f * ring);
                    // The width shrinks as the ring's scale grows, so the lines stay equally
                    // thick: 0.42 * ring * 6 / ring is 2.52.
                    canvas.StrokeContour(contour, 6f / ring, Palette.MapleLip.Fade(0.14f));
                }
            }

            canvas.InnerShadow(paper, 6, 8, SKColor.Parse("#B98450").Fade(0.55f));
        }
    }
}
