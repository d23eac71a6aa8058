/*
 * Draws a gold cup with a bolt on its front, on a grid of 130 units around the middle, scaled to
 * Length. Paint layers the parts from back to front, and Round gives the stem, foot and bowl their
 * curved look.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The cup of the combo rush's race.</summary>
public sealed record ComboCupArt(float Length, float Turn = 0) : Art
{
    const float GridLength = 130;

    static readonly SKColor edge = SKColor.Parse("#7A3408");

    public override SKSize Size => new(Length, Length);

    public override SKRect Bounds => Grown(0.08f * Length);

    public override void Paint(SKCanvas canvas)
    {
        using var place = canvas.Moved(Length / 2, Length / 2, Length / GridLength, Turn);
        var gold = Palette.Gold;
        canvas.DrawMirrored(0, () =>
        {
            // One handle is described and mirrored for the other. The 18 wide stroke under the 10
            // wide one leaves a dark edge of 4 on both sides, and the bowl painted later covers
            // the ends.
            canvas.StrokeContour("M36 -36 C72 -42 66 6 22 8", 18, edge);
            canvas.StrokeContour("M36 -36 C72 -42 66 6 22 8", 10, gold);
        });
        canvas.FillContour("M-9 20 H9 L13 42 H-13 Z", Round(gold), edge);
        canvas.FillContour("M-30 42 H30 L34 60 H-34 Z", Round(SKColor.Parse("#5B4BE0")), edge);
        canvas.FillContour("M-44 -50 C-44 6 -28 26 0 28 C28 26 44 6 44 -50 Z", Round(gold.Light(0.08f)), edge);
        canvas.Fill(Shape.Oval(0, -50, 47, 12), edge);
        canvas.Fill(Shape.Oval(0, -50, 43, 8.5f), Brush.Down(SKColor.Parse("#E8940F"), SKColor.Parse("#FFF0A0")));
        // The bolt is drawn on a grid of its own, about 200 high, so a quarter of that fits the
        // bowl.
        using (canvas.Moved(1, -10, 0.25f))
            canvas.FillContour("M22 -100 L-52 12 H-8 L-30 100 L58 -26 H12 L48 -100 Z", SKColor.Parse("#5B3BD8"));

        canvas.StrokeContour("M-32 -30 Q-31 -10 -22 4", 5, SKColors.White.Fade(0.7f));
    }

    /// <summary>
    /// Shades from side to side with the highlight at 0.3, left of the middle, and the darkest tone
    /// at the right.
    /// </summary>
    static Brush Round(SKColor color) =>
        Brush.Across((color.Dark(0.2f), 0), (color.Light(0.32f), 0.3f), (color, 0.6f), (color.Dark(0.4f), 1));
}
