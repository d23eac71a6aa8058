/*
 * Draws the right half of an open book, with x counted from the spine, and mirrors it for the left
 * half. The cover comes first and the leaves are stacked on it.
 */
using SkiaSharp;
using static System.FormattableString;

namespace Quenmarsh.Collection;

/// <summary>The open book that a season's scenery stands on.</summary>
sealed record OpenBookArt : Art
{
    public override SKSize Size => new(960, 240);

    public override void Paint(SKCanvas canvas)
    {
        using var place = canvas.Moved(Size.Width / 2, Size.Height / 2);
        canvas.Fill(Shape.Oval(0, 44, 440, 30), Palette.Shadow.Fade(0.45f), 12);
        canvas.DrawMirrored(0, () => PaintHalf(canvas));
    }

    static void PaintHalf(SKCanvas canvas)
    {
        var leather = Bookbinding.Leather;
        canvas.FillContour("M0 -60 L350 -76 L424 30 L50 40 Q30 56 0 56 Z", Brush.Down(leather.Light(0.2f), leather), leather.Dark(0.5f), 12);
        canvas.FillContour("M424 30 L372 32 L398 -8 Z", Gilding.Gilt);
        // The lowest leaf is painted first. Each one below the top sticks out 5 further and 8
        // lower: leaf 0 has its corner at 384, -4 and leaf 3 at 399, 20.
        for (var leaf = 3; leaf >= 0; leaf--)
        {
            var corner = Invariant($"L{384 + 5 * leaf} {-4 + 8 * leaf}");
            var edge = Invariant($"C250 {-2 + 8 * leaf} 100 {-22 + 11 * leaf} -1 {26 + 4 * leaf}");
            var paper = leaf > 0 ? Palette.DeepCream : Brush.Across((Palette.Maple, 0), (Palette.LightCream, 0.25f), (Palette.Cream, 1));
            // Starting at -1 makes the halves overlap at the spine, so that no seam shows.
            canvas.FillContour($"M-1 -76 C80 -116 220 -96 326 -96 {corner} {edge} Z", paper, Palette.MapleLip, 3);
        }
    }
}
