/*
 * Names the rim patterns and draws them in the band around a coin's inner field. Rings are plain
 * outlines about the origin, while the other patterns repeat one motif through Around, which turns
 * the canvas for each copy. CoinLook calculates with the enum's numbers, so a changed order or
 * count changes which coin gets which pattern.
 */
namespace UiKit;

/// <summary>The rim pattern, so that coins never differ by colour alone.</summary>
public enum CoinPattern { Ring, Beads, Blocks, Ticks, Teeth, Diamonds, TwoRings, Arcs }

static class CoinPatterns
{
    /// <summary>
    /// Halfway between the inner field's radius of 74 and the rim's 97.
    /// </summary>
    const float Middle = 85.5f;

    /// <summary>Draws the pattern at the origin for a coin of radius 100.</summary>
    public static void Paint(this CoinPattern pattern, SKCanvas canvas, SKColor color, SKColor shadow)
    {
        switch (pattern)
        {
            case CoinPattern.Ring:
                canvas.Outline(Shape.Disc(0, 0, Middle), 7, color);
                break;
            case CoinPattern.TwoRings:
                canvas.Outline(Shape.Disc(0, 0, 92), 5, color);
                canvas.Outline(Shape.Disc(0, 0, 80), 5, color);
                break;
            case CoinPattern.Beads:
                // The larger discs come first and leave a border of 2 around the beads.
                Around(canvas, 14, () => canvas.Fill(Shape.Disc(0, 0, 11), shadow));
                Around(canvas, 14, () => canvas.Fill(Shape.Disc(0, 0, 9), color));
                break;
            case CoinPattern.Blocks:
                // Motif coordinates start at the middle of the band, with negative y pointing
                // outwards, so this block is 36 wide outside and 28 inside.
                Repeat(canvas, 8, "M-18 -10 H18 L14 11 H-14 Z", color);
                break;
            case CoinPattern.Ticks:
                Around(canvas, 32, () => canvas.Line(0, -9, 0, 9, 6, color));
                break;
            case CoinPattern.Teeth:
                Repeat(canvas, 12, "M-20 13 L0 -12 L20 13 Z", color);
                break;
            case CoinPattern.Diamonds:
                Repeat(canvas, 10, "M-19 1 L0 -11 L19 1 L0 12 Z", color);
                break;
            case CoinPattern.Arcs:
                using (var arc = Contour.Of("M-15 8 A15 15 0 0 1 15 8"))
                    Around(canvas, 12, () => canvas.Outline(arc, 7, color));
                break;
        }
    }

    static void Repeat(SKCanvas canvas, int count, string outline, SKColor color)
    {
        using var path = Contour.Of(outline);
        Around(canvas, count, () => canvas.Fill(path, color));
    }

    static void Around(SKCanvas canvas, int count, Action draw)
    {
        for (var i = 0; i < count; i++)
        {
            // The turn comes before the shift, so each copy lands on the band facing outwards.
            // Restoring after each copy keeps the turns from adding up: with 8 copies, the second
            // stands at 45 degrees.
            using var place = canvas.Moved(0, 0, turn: i * 360f / count);
            canvas.Translate(0, -Middle);
            draw();
        }
    }
}
