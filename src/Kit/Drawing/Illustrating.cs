namespace UiKit;

/// <summary>Shortcuts for illustrations that consist of many path strings and placed pieces.</summary>
public static class Illustrating
{
    extension(SKCanvas canvas)
    {
        /// <summary>Fills a path string, over an outline if an edge colour is given.</summary>
        public void FillContour(string contour, Brush brush, SKColor? edge = null, float edgeWidth = 8, float blur = 0)
        {
            using var path = Contour.Of(contour);
            if (edge is { } color)
                canvas.Outline(path, edgeWidth, color);

            canvas.Fill(path, brush, blur);
        }

        public void StrokeContour(string contour, float width, Brush brush, float blur = 0)
        {
            using var path = Contour.Of(contour);
            canvas.Outline(path, width, brush, blur);
        }

        /// <summary>Draws a piece centred on a point and turned by some degrees.</summary>
        public void DrawTurned(Art art, float x, float y, float turn)
        {
            using var place = canvas.Moved(x, y, turn: turn);
            canvas.DrawCentred(art, 0, 0);
        }

        /// <summary>Draws a half and its mirror image, with the origin on the vertical axis.</summary>
        public void DrawMirrored(float axis, Action half)
        {
            foreach (var side in (int[])[1, -1])
            {
                using var place = canvas.Moved(axis, 0);
                canvas.Scale(side, 1);
                half();
            }
        }
    }
}
