namespace UiKit;

/// <summary>The rim pattern, so that coins never differ by colour alone.</summary>
public enum CoinPattern { Ring, Beads, Blocks, Ticks, Teeth, Diamonds, TwoRings, Arcs }

static class CoinPatterns
{
    const float Middle = 85.5f;

    /// <summary>Draws the pattern at the origin for a coin of radius 100.</summary>
    public static void Paint(this CoinPattern pattern, SKCanvas canvas, SKColor color, SKColor shadow)
    {
        switch (pattern)
        {
            case CoinPattern.Ring:
                canvas.Outline(Shape.Disc(0, 0, Middle), 5, color);
                break;
            case CoinPattern.TwoRings:
                canvas.Outline(Shape.Disc(0, 0, 91), 4, color);
                canvas.Outline(Shape.Disc(0, 0, 80), 4, color);
                break;
            case CoinPattern.Beads:
                Around(canvas, 20, () => canvas.Fill(Shape.Disc(0, 1.5f, 6.2f), shadow.Fade(0.5f)));
                Around(canvas, 20, () => canvas.Fill(Shape.Disc(0, 0, 6.2f), color));
                break;
            case CoinPattern.Blocks:
                Repeat(canvas, 10, "M-13.5 -10.5 H13.5 L11 9.5 H-11 Z", color);
                break;
            case CoinPattern.Ticks:
                Around(canvas, 36, () => canvas.Line(0, -7.5f, 0, 7.5f, 5, color));
                break;
            case CoinPattern.Teeth:
                Repeat(canvas, 22, "M-10 9.5 L0 -9 L10 9.5 Z", color);
                break;
            case CoinPattern.Diamonds:
                Repeat(canvas, 16, "M-11 0 L0 -8.5 L11 0 L0 8.5 Z", color);
                break;
            case CoinPattern.Arcs:
                using (var arc = Contour.Of("M-12 5 A12 12 0 0 1 12 5"))
                    Around(canvas, 18, () => canvas.Outline(arc, 5, color));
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
            using var place = canvas.Moved(0, 0, turn: i * 360f / count);
            canvas.Translate(0, -Middle);
            draw();
        }
    }
}
