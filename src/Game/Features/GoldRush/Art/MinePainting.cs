/*
 * Adds the nugget and the cart to SKCanvas as drawing methods that the other pictures share. Both
 * move the canvas first and then draw around their own origin in fixed units, so a caller sets
 * only place and size, and for a nugget the turn.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Pieces that several pictures of the gold mine contain.</summary>
static class MinePainting
{
    static readonly SKColor nuggetEdge = SKColor.Parse("#9A4E0C");

    extension(SKCanvas canvas)
    {
        /// <summary>A lump of gold, 100 wide at scale 1.</summary>
        public void DrawNugget(float x, float y, float scale, float turn = 0)
        {
            using var place = canvas.Moved(x, y, scale, turn);
            // The body carries the outline, and the facets after it have none. They reuse the
            // body's corner points, so a moved corner has to move in each contour that names it.
            canvas.FillContour(
                "M-48 8 L-34 -26 L2 -40 L36 -26 L50 6 L34 32 L-30 34 Z",
                Brush.Down(SKColor.Parse("#FFE46A"), Palette.Gold, SKColor.Parse("#F09A14")), nuggetEdge);
            canvas.FillContour("M-34 -26 L2 -40 L36 -26 L12 -10 L-18 -8 Z", SKColor.Parse("#FFF6B8"));
            canvas.FillContour("M12 -10 L36 -26 L50 6 L34 32 L18 12 Z", SKColor.Parse("#F2A01C").Fade(0.75f));
            canvas.FillContour("M-48 8 L-34 -26 L-18 -8 L-24 16 L-30 34 Z", SKColor.Parse("#FFD34A"));
            canvas.FillContour("M-24 16 L18 12 L34 32 L-30 34 Z", SKColor.Parse("#E58A10").Fade(0.7f));
        }

        /// <summary>A mine cart, 100 wide at scale 1, with something in it.</summary>
        public void DrawCart(float x, float y, float scale, SKColor metal, Action drawLoad)
        {
            // In force until the method ends, so drawLoad also paints in the cart's units, with
            // the rim at y = -22.
            using var place = canvas.Moved(x, y, scale);
            var edge = metal.Dark(0.66f);
            canvas.FillContour("M-50 -22 L-42 -34 H42 L50 -22 Z", edge.Dark(0.3f), edge, 6);
            // Runs between the dark opening and the front: the load covers the first and is
            // covered by the second, so whatever sinks below the rim is hidden.
            drawLoad();
            canvas.FillContour("M-52 -22 H52 L40 24 Q39 28 34 28 H-34 Q-39 28 -40 24 Z", GoldRushColors.Round(metal), edge, 6);
            canvas.FillContour(
                "M-50 -22 H50 L48 -12 H-48 Z M-43 16 H43 L41 24 Q40 27 36 27 H-36 Q-40 27 -41 24 Z",
                Brush.Down(SKColor.Parse("#E6EEFA"), SKColor.Parse("#94A9CC")));
            foreach (var rivet in (int[])[-38, -19, 0, 19, 38])
                canvas.Fill(Shape.Disc(rivet, -17, 2.2f), edge);

            // Describes one wheel, at 22, and the mirroring about 0 adds the other at -22.
            canvas.DrawMirrored(0, () =>
            {
                canvas.Fill(Shape.Disc(22, 30, 11.5f), edge);
                canvas.Fill(Shape.Disc(22, 30, 8.5f), Brush.Down(SKColor.Parse("#DCE6F4"), SKColor.Parse("#8496B8")));
                canvas.Fill(Shape.Disc(22, 30, 3.4f), edge);
            });
        }
    }
}
