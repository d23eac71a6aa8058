/*
 * Adds shared drawing helpers to SKCanvas: placed vehicles, scattered sparks and clouds, dust,
 * chequers and a waving flag. Helpers that move or clip the canvas hold that change in a using, so
 * the caller gets its canvas back as it was. The flag is built from path text: PaintFlag asks
 * FlagStrip for pieces of cloth, and FlagStrip takes their corners from FlagPoint, so neighbouring
 * pieces share the same wave.
 */
using SkiaSharp;

namespace Races.RaceCommon.Scripts.UI;

/// <summary>Pieces that several places of the races share.</summary>
static class RacePainting
{
    static readonly SKColor black = SKColor.Parse("#2E2A44");

    extension(SKCanvas canvas)
    {
        /// <summary>Draws a vehicle with its origin at a point.</summary>
        public void DrawVehicle(VehicleArt vehicle, float x, float y, float scale, float turn = 0)
        {
            // After the move, the vehicle's own origin is shifted to zero, so scale and turn work
            // around that origin and not around the picture's corner.
            using var place = canvas.Moved(x, y, scale, turn);
            canvas.Draw(vehicle, -vehicle.Origin.X, -vehicle.Origin.Y);
        }

        public void DrawSparks(params ReadOnlySpan<(float X, float Y, float Radius)> sparks)
        {
            foreach (var (x, y, radius) in sparks)
                canvas.DrawCentred(new SparkArt(radius), x, y);
        }

        public void DrawClouds(params ReadOnlySpan<(float X, float Y, float Width)> clouds)
        {
            foreach (var (x, y, width) in clouds)
                canvas.DrawCentred(new CloudArt(width), x, y);
        }

        /// <summary>Dust behind something that moves to the right, thickest at its end.</summary>
        public void PaintDust(float from, float to, float y, float size, SKColor color)
        {
            // Seeding with the end position gives the same puffs whenever the same stretch is
            // painted again.
            var dice = new Random((int)to);
            // With winding fill, overlapping circles that run the same way merge into one cloud;
            // an even-odd fill would cut holes where they overlap.
            using var puffs = new SKPathBuilder { FillType = SKPathFillType.Winding };
            // The step is 0.8 of size, so size must be above zero or the loop would not end. If
            // from is not below to, no puff is added and the division by to - from is not reached.
            for (var x = from; x < to; x += 0.8f * size)
            {
                // Puffs grow along the way: the radius factor is 0.35 at from, 0.675 halfway and
                // close to 1 near to, then varies by up to a fifth either way.
                puffs.AddCircle(
                    x, y - size * (0.1f + 0.35f * dice.NextSingle()), size * (0.35f + 0.65f * (x - from) / (to - from)) * (0.8f + 0.4f * dice.NextSingle()));
            }

            using var cloud = puffs.Detach();
            canvas.Fill(cloud, Brush.Across((color.Fade(0), 0), (color.Fade(0.85f), 0.6f), (color, 1)));
        }

        /// <summary>A chequered band of squares.</summary>
        public void PaintChequers(float x, float y, float width, float height, float square)
        {
            canvas.Fill(Shape.Box(x, y, width, height), SKColors.White);
            // The clip cuts squares that overhang the band. With width 44 and square 16, the third
            // column would reach 48.
            using var band = canvas.Within(Shape.Box(x, y, width, height));
            for (var row = 0; row * square < height; row++)
            {
                // Odd rows start one column later, and steps of two leave the white ground showing
                // between the black squares. The square size must be above zero for both loops to
                // end.
                for (var column = row % 2; column * square < width; column += 2)
                    canvas.Fill(Shape.Box(x + column * square, y + row * square, square, square), black);
            }
        }

        /// <summary>A chequered flag in the wind, 200 high, on the foot of its pole.</summary>
        /// <param name="side">-1 blows it to the left.</param>
        public void PaintFlag(float x, float y, float scale, int side = 1, float turn = 0)
        {
            using var place = canvas.Moved(x, y, scale, turn);
            // Mirroring after the move keeps the pole at x, but leaves the turn as it is, so a
            // mirrored partner needs the opposite turn.
            canvas.Scale(side, 1);
            // The whole cloth is laid down white with its outline, then the black squares, then a
            // light and a dark strip as folds. The pole comes last and covers the cloth's edge.
            canvas.FillContour(FlagStrip(0, 6, 0, 4), SKColors.White, black);
            for (var row = 0; row < 4; row++)
            {
                for (var column = row % 2; column < 6; column += 2)
                    canvas.FillContour(FlagStrip(column, column + 1, row, 1), black);
            }

            canvas.FillContour(FlagStrip(1, 2, 0, 4), SKColors.White.Fade(0.25f));
            canvas.FillContour(FlagStrip(4, 5, 0, 4), Palette.Shadow.Fade(0.25f));
            canvas.StrokeContour("M0 0 V-200", 13, SKColor.Parse("#6B3E17"));
            canvas.StrokeContour("M0 0 V-200", 8, SKColor.Parse("#E9B870"));
            canvas.Fill(Shape.Disc(0, -204, 10), Palette.Gold);
        }
    }

    /// <summary>A part of the waving cloth, from one column and row to others.</summary>
    static string FlagStrip(int from, int to, int row, int rows)
    {
        // A strip has one more corner column than it has columns. The upper edge runs left to
        // right and the lower edge back again, so the outline closes without crossing itself.
        var columns = Enumerable.Range(from, to - from + 1).ToArray();
        var upper = columns.Select(column => FlagPoint(column, row));
        var lower = columns.Reverse().Select(column => FlagPoint(column, row + rows));
        return $"M{string.Join(" L", upper.Concat(lower))} Z";
    }

    /// <summary>
    /// Path text needs a decimal point, so the numbers are formatted independently of the user's
    /// culture. Column 1, row 0 gives x 28 and y about -188.7, which is -196 plus a wave of 9 *
    /// sin(0.95).
    /// </summary>
    static string FlagPoint(int column, int row) => FormattableString.Invariant($"{4 + 24 * column} {-196 + 24 * row + 9 * MathF.Sin(0.95f * column)}");
}
