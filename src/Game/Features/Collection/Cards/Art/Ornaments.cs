/*
 * Adds drawing methods to SKCanvas for stars, gems, compass roses, cut-out pictures and stitched
 * outlines. Stars and compasses are authored on a grid of about 100 units from the centre and
 * scaled by radius / 100 for as long as the scope from Moved lasts. Each method paints from back
 * to front, so the order of its calls decides what stays visible.
 */
using SkiaSharp;

namespace Quenmarsh.Collection;

/// <summary>The small motifs that the collection's pictures share. Each is drawn round a point.</summary>
public static class Ornaments
{
    /// <summary>
    /// The tips lie 86 units or so from the centre and a stroke of 36 adds 18 outside the contour,
    /// which brings the star to roughly 100, the unit that the callers' radius scales.
    /// </summary>
    const string StarOutline = "M0 -86 L27 -37 L82 -27 L43 14 L51 70 L0 46 L-51 70 L-43 14 L-82 -27 L-27 -37 Z";
    /// <summary>
    /// Four triangles of centre, tip and neighbouring notch. Each lights one half of an arm, and
    /// the arm at the lower right gets none.
    /// </summary>
    const string StarFacets = "M0 0 V-86 L-27 -37 Z M0 0 L-82 -27 L-27 -37 Z M0 0 L82 -27 L27 -37 Z M0 0 L-51 70 L-43 14 Z";

    extension(SKCanvas canvas)
    {
        public void Star(float x, float y, float radius, float turn = 0)
        {
            using var place = canvas.Moved(x, y, radius / 100, turn);
            // A darker copy 11 units down gives the star its thickness. The shift happens inside
            // the turned frame, so it tilts with the star, and its scope must end before the face
            // is drawn.
            using (canvas.Moved(0, 11))
                canvas.StrokeContour(StarOutline, 36, Gilding.Bronze.Dark(0.2f));

            var face = Brush.Down(SKColor.Parse("#FFF59A"), SKColor.Parse("#FFD22E"), SKColor.Parse("#FFAA14")).Between(-90, 80);
            // The strokes narrow from 36 to 15, so 18 - 7.5 = 10.5 units of bronze remain as a rim
            // round the face.
            canvas.StrokeContour(StarOutline, 36, Gilding.Bronze);
            canvas.StrokeContour(StarOutline, 15, face);
            canvas.FillContour(StarOutline, face);
            canvas.FillContour(StarFacets, SKColors.White.Fade(0.4f));
        }

        public void EmptyStar(float x, float y, float radius, float turn, SKColor face, SKColor line)
        {
            using var place = canvas.Moved(x, y, radius / 100, turn);
            canvas.StrokeContour(StarOutline, 36, line);
            canvas.FillContour(StarOutline, face, face, 15);
        }

        public void Gem(float x, float y, float radius, SKColor color)
        {
            canvas.Fill(Shape.Disc(x, y, 1.25f * radius), Gilding.Bronze);
            canvas.Fill(Shape.Disc(x, y, radius), Brush.Down(color.Dark(0.25f), color.Light(0.3f)));
            canvas.Fill(Shape.Oval(x - 0.25f * radius, y - 0.4f * radius, 0.4f * radius, 0.28f * radius), SKColors.White.Fade(0.85f));
        }

        /// <summary>A compass rose of eight points.</summary>
        public void Compass(float x, float y, float radius, SKColor light, SKColor dark, SKColor? line = null)
        {
            using var place = canvas.Moved(x, y, radius / 100);
            canvas.Outline(Shape.Disc(0, 0, 64), 5, dark);
            // The odd points are the diagonals. They come first and at 0.84 of the length, so that
            // the four main arms overlap them.
            foreach (var point in (int[])[1, 3, 5, 7, 0, 2, 4, 6])
            {
                using var arm = canvas.Moved(0, 0, point % 2 == 0 ? 1 : 0.84f, 45 * point);
                // The edge goes under both halves, and its path is left open at the base so that
                // no line crosses the middle of the rose.
                if (line is { } edge)
                    canvas.StrokeContour("M-22 -22 L0 -100 L22 -22", 5, edge);

                canvas.FillContour("M0 0 L-22 -22 L0 -100 Z", light);
                canvas.FillContour("M0 0 L22 -22 L0 -100 Z", dark);
            }
        }

        /// <summary>A picture of <c>assets/art/cards</c> with a white rim.</summary>
        public void CutOut(string picture, float x, float y, float length, float turn = 0, float rim = 2.8f) =>
            canvas.DrawTurned(new CutOutArt(picture, length, rim), x, y, turn);

        /// <summary>A stitched outline.</summary>
        public void Dashes(Shape shape, float width, SKColor color)
        {
            // Round caps lengthen each dash by the stroke width: at a width of 3.5, 14 on and 12
            // off look like 17.5 and 8.5.
            using var dashes = SKPathEffect.CreateDash([14, 12], 0);
            using var paint = new SKPaint { IsAntialias = true, IsStroke = true, StrokeCap = SKStrokeCap.Round };
            (paint.StrokeWidth, paint.Color, paint.PathEffect) = (width, color, dashes);
            // Takes just the rectangle and corner radii of the shape, so what is stitched is a
            // rounded rectangle; a disc works because its radii are half its sides.
            canvas.DrawRoundRect(shape.Rect, shape.RadiusX, shape.RadiusY, paint);
        }
    }
}
