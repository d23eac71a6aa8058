/*
 * Extends the canvas with fills, strokes, shadows, clips and placement. The drawing methods turn a
 * brush into a paint for the bounds of what is drawn, use it once and dispose of it. Within and
 * Moved instead change the canvas state and return an object that restores it, so callers must
 * hold it in a using for as long as the change should last. Draw builds on Moved to run the Paint
 * method of other art in shifted coordinates.
 */
namespace UiKit;

/// <summary>Drawing helpers shared by all art.</summary>
public static class Painting
{
    extension(SKCanvas canvas)
    {
        public void Fill(Shape shape, Brush brush, float blur = 0)
        {
            using var paint = brush.ToPaint(shape.Rect, blur);
            canvas.DrawRoundRect(shape.Rect, shape.RadiusX, shape.RadiusY, paint);
        }

        public void Fill(SKPath path, Brush brush, float blur = 0)
        {
            using var paint = brush.ToPaint(path.Bounds, blur);
            canvas.DrawPath(path, paint);
        }

        public void Outline(Shape shape, float width, Brush brush, float blur = 0)
        {
            // The gradient spans the shape's own rectangle, not the wider area that the stroke
            // covers.
            using var paint = Stroke(brush.ToPaint(shape.Rect, blur), width);
            canvas.DrawRoundRect(shape.Rect, shape.RadiusX, shape.RadiusY, paint);
        }

        public void Outline(SKPath path, float width, Brush brush, float blur = 0)
        {
            using var paint = Stroke(brush.ToPaint(path.Bounds, blur), width);
            canvas.DrawPath(path, paint);
        }

        public void Line(float fromX, float fromY, float toX, float toY, float width, Brush brush, float blur = 0)
        {
            // The corners follow the line's direction and aren't sorted, so a vertical gradient
            // runs from the start point's height to the end point's.
            using var paint = Stroke(brush.ToPaint(new(fromX, fromY, toX, toY), blur), width);
            canvas.DrawLine(fromX, fromY, toX, toY, paint);
        }

        /// <summary>A dashed line: dashes of 14, gaps of 12.</summary>
        public void Stitches(float fromX, float toX, float y, float width, SKColor color)
        {
            // An empty area will do, because a plain colour has no gradient to span.
            using var paint = Stroke(((Brush)color).ToPaint(SKRect.Empty, 0), width);
            using var dashes = SKPathEffect.CreateDash([14, 12], 0);
            paint.PathEffect = dashes;
            canvas.DrawLine(fromX, y, toX, y, paint);
        }

        /// <summary>A soft drop shadow.</summary>
        public void Shadow(Shape shape, float down, float blur, float alpha) =>
            canvas.Fill(shape.Lower(down), Palette.Shadow.Fade(alpha), blur);

        public void Shadow(SKPath path, float down, float blur, float alpha)
        {
            // A path is shifted through the canvas, so the caller's path stays unchanged.
            using var place = canvas.Moved(0, down);
            canvas.Fill(path, Palette.Shadow.Fade(alpha), blur);
        }

        /// <summary>An inner shadow along the upper edge.</summary>
        public void InnerShadow(Shape hollow, float down, float blur, SKColor color)
        {
            // The clip keeps only what falls inside the shape; without it the frame built below
            // would paint the surroundings too.
            using var clip = canvas.Within(hollow);
            // With even-odd filling, the rounded opening becomes a hole in the large rectangle.
            // Lowering the opening by 5 leaves a band 5 high at the top of the shape, and the blur
            // softens its edge.
            using var edge = new SKPathBuilder { FillType = SKPathFillType.EvenOdd };
            using var opening = hollow.Lower(down).ToRoundRect();
            // The margin of 80 keeps the blurred outer edge of the frame away from the clipped
            // shape.
            edge.AddRect(SKRect.Inflate(hollow.Rect, 80, 80));
            edge.AddRoundRect(opening);
            using var path = edge.Detach();
            canvas.Fill(path, color, blur);
        }

        /// <summary>Clips to the shape until the result is disposed.</summary>
        public SKAutoCanvasRestore Within(Shape shape)
        {
            // Saves the state before clipping, so disposing of the result removes the clip again.
            var saved = new SKAutoCanvasRestore(canvas);
            using var clip = shape.ToRoundRect();
            canvas.ClipRoundRect(clip, SKClipOperation.Intersect, antialias: true);
            return saved;
        }

        public SKAutoCanvasRestore Within(SKPath path)
        {
            var saved = new SKAutoCanvasRestore(canvas);
            canvas.ClipPath(path, SKClipOperation.Intersect, antialias: true);
            return saved;
        }

        /// <summary>Translates, scales and rotates until the result is disposed.</summary>
        public SKAutoCanvasRestore Moved(float x, float y, float scale = 1, float turn = 0)
        {
            var saved = new SKAutoCanvasRestore(canvas);
            // The order matters: scaling and turning happen around the new origin, and x and y
            // aren't scaled. Moved(10, 20, 2) puts the point (1, 0) at (12, 20).
            canvas.Translate(x, y);
            canvas.Scale(scale);
            canvas.RotateDegrees(turn);
            return saved;
        }

        /// <summary>Draws other art with its upper left corner at the given position.</summary>
        public void Draw(Art art, float x, float y)
        {
            using var place = canvas.Moved(x, y);
            art.Paint(canvas);
        }

        // Centres by Size, so shadows and rims that only widen Bounds don't shift the art.
        public void DrawCentred(Art art, float x, float y) =>
            canvas.Draw(art, x - art.Size.Width / 2, y - art.Size.Height / 2);
    }

    /// <summary>
    /// Changes the given paint and returns the same object, so the caller's using disposes of it.
    /// </summary>
    static SKPaint Stroke(SKPaint paint, float width)
    {
        paint.Style = SKPaintStyle.Stroke;
        paint.StrokeWidth = width;
        paint.StrokeJoin = SKStrokeJoin.Round;
        paint.StrokeCap = SKStrokeCap.Round;
        return paint;
    }
}
