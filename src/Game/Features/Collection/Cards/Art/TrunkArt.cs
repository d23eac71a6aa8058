/*
 * Paints a chest from back to front: ground shadow, body, the light inside if it is open, lid,
 * then the lock plate with its star. The outlines share one coordinate system with the origin at
 * the middle of the chest, so a change to the body's top edge must be matched in PaintInside and
 * PaintLid. Body and lid both draw through PaintPiece, which adds the dark edge, and PaintBands,
 * which adds the metal straps.
 */
using SkiaSharp;

namespace Quenmarsh.Collection;

/// <summary>A travelling trunk with a star for its lock: the bonus chests and the grand prize. It is painted on a grid 100 wide.</summary>
/// <param name="Opening">How far the lid is raised, from 0 to 1.</param>
public sealed record TrunkArt(float Width, CollectionChestData Chest, float Opening = 0) : Art
{
    /// <summary>
    /// The closed chest spans about -41 to 42 on the grid, which the 86 units of height just hold.
    /// </summary>
    public override SKSize Size => new(Width, 0.86f * Width);

    /// <summary>
    /// The margin jumps to its full open size as soon as Opening exceeds 0, so it stays constant
    /// while the lid moves instead of growing with it.
    /// </summary>
    public override SKRect Bounds => Grown((Opening > 0 ? 0.42f : 0.14f) * Width);

    SKColor Wood => Chest.Wood;

    SKColor Metal => Chest.Metal;

    SKColor Edge => Wood.Dark(0.68f);

    Brush Plating => Brush.Down(Metal.Light(0.65f), Metal, Metal.Dark(0.22f));

    public override void Paint(SKCanvas canvas)
    {
        using var place = canvas.Moved(Size.Width / 2, Size.Height / 2, Width / 100);
        canvas.Fill(Shape.Oval(2, 39, 54, 8), Palette.Shadow.Fade(0.4f), 3);
        PaintBody(canvas);
        if (Opening > 0)
            PaintInside(canvas);

        // Opening drives shift and tilt together: at 0.5 the lid is 2 units to the right, 10.5 up
        // and turned by 4.5 degrees.
        using (canvas.Moved(4 * Opening, -21 * Opening, turn: 9 * Opening))
            PaintLid(canvas);

        // Drawn outside the lid's frame, so the lock stays on the body when the lid rises, and
        // after the lid, so it overlaps the closed seam.
        PaintPiece(canvas, "M-22 -11 Q-10 -16 2 -10.5 V8 Q0 18 -10 22 Q-20 17 -22 7 Z", Plating);
        canvas.FillContour("M-19 -8.5 Q-10 -12.5 -1 -8 V7.5 Q-3 15 -10 18.5 Q-17 14.5 -19 6.5 Z", Wood.Dark(0.4f));
        canvas.Star(-10, 2.5f, 9.5f);
        // Gems also mark the richer chests: without them there are no sparks, and PaintBands sets
        // small metal rivets.
        if (Chest.Gems is null)
            return;

        canvas.DrawCentred(new SparkArt(8), -42, -34);
        canvas.DrawCentred(new SparkArt(5), 46, 2);
    }

    void PaintPiece(SKCanvas canvas, string outline, Brush brush) => canvas.FillContour(outline, brush, Edge, 2.6f);

    void PaintBody(SKCanvas canvas)
    {
        PaintPiece(canvas, "M28 0 L49 -8 L47 30 L27 41 Z", Brush.Down(Wood.Dark(0.45f), Wood.Dark(0.3f)));
        PaintPiece(canvas, "M-48 -2 L28 0 L27 41 L-45 37 Z", Brush.Down(Wood.Dark(0.25f), Wood, Wood.Dark(0.12f)));
        canvas.StrokeContour("M-47 13 L28 15.5 L48 7 M-46 23 L27 26 L47 17", 0.9f, Edge.Fade(0.45f));
        PaintBands(canvas, "M0 0 L1 38 L10 38.5 L10 0 Z", new(5.4f, 13), new(5.6f, 25));
        PaintPiece(canvas, "M27 35 L48 25 V31 L27 42 Z", Metal.Dark(0.28f));
        // The bottom plate follows the bands because it has to cover their lower ends.
        PaintPiece(canvas, "M-47 31.5 L28 35 V42 L-47 38 Z", Plating);
        canvas.StrokeContour("M34 14 q4 9 9 -3", 2, Metal.Dark(0.15f));
    }

    void PaintInside(SKCanvas canvas)
    {
        PaintPiece(canvas, "M-48 -2 L-27 -11 L49 -8 L28 0 Z", Palette.Glow);
        // Both glows fade in with Opening, whereas the bright floor above is opaque from the first
        // moment.
        canvas.Fill(Shape.Oval(0, -14, 44, 13), Palette.Gold.Fade(Opening), 5);
        canvas.Fill(Shape.Oval(0, -12, 34, 8), SKColors.White.Fade(Opening), 3);
    }

    void PaintLid(SKCanvas canvas)
    {
        var planks = Brush.Down(Wood.Light(0.45f), Wood.Light(0.08f), Wood.Dark(0.1f));
        PaintPiece(canvas, "M-49 -2 C-50 -24 -43 -39 -32 -41 L40 -41 C30 -38 27 -20 28 0 Z", planks);
        canvas.StrokeContour("M-48 -16 L28 -15 M-44 -29 L31 -28.5", 0.9f, Edge.Fade(0.4f));
        canvas.StrokeContour("M-38 -34 L28 -33.6", 3, SKColors.White.Fade(0.4f), 0.8f);
        PaintPiece(canvas, "M28 0 C27 -20 30 -41 40 -41 C48 -41 50 -24 50 -8 Z", Metal.Dark(0.2f));
        canvas.FillContour("M33 -6 C32 -20 34 -35 40 -35 C45 -35 46 -22 46 -11 Z", Wood.Dark(0.35f));
        PaintBands(canvas, "M0 0 C-1 -22 4 -38 14 -41.5 H24 C14 -38 9 -22 10 0 Z", new(5.6f, -15), new(8.6f, -28));
        PaintPiece(canvas, "M28 -4 L51 -12 V-5 L28 4 Z", Metal.Dark(0.28f));
        // Comes last in the lid so that it covers the lower ends of the bands.
        PaintPiece(canvas, "M-50 -6 L29 -4 V4 L-50 2 Z", Plating);
    }

    /// <summary>
    /// Outline and rivets are relative to a band's own corner, so both bands share them: a rivet at
    /// (5.4, 13) lands at (-37.6, 12) and (18.4, 13.5).
    /// </summary>
    void PaintBands(SKCanvas canvas, string outline, params SKPoint[] rivets)
    {
        // The differing y values follow the top edge of the front, which slopes from -2 at the
        // left to 0 at the right.
        foreach (var (x, y) in new[] { (-43, -1), (13, 0.5f) })
        {
            using var band = canvas.Moved(x, y);
            PaintPiece(canvas, outline, Plating);
            foreach (var rivet in rivets)
                canvas.Gem(rivet.X, rivet.Y, Chest.Gems is null ? 1.3f : 2.2f, Chest.Gems ?? Metal);
        }
    }
}
