/*
 * Alternates broad links with narrow ones from the top down, each drawn as two outlines.
 */
using SkiaSharp;

namespace Quenmarsh.RollingOffer;

/// <summary>A golden chain that hangs down.</summary>
public sealed record GoldenChainArt(float Length, SKColor Edge) : Art
{
    const float LinkStep = 33;

    public override SKSize Size => new(46, Length);

    public override void Paint(SKCanvas canvas)
    {
        var metal = Brush.Across((SKColor.Parse("#FFF2A8"), 0), (Palette.Gold, 0.5f), (SKColor.Parse("#E08A12"), 1));
        var isFlat = true;
        // A Length of 150 gives links at 10, 43, 76 and 109.
        for (var y = 10f; y < Length - 40; y += LinkStep, isFlat = !isFlat)
        {
            var link = isFlat ? Shape.Pill(9, y - 8, 28, 44) : Shape.Pill(19, y - 6, 8, 40);
            // The wider stroke stays visible as a rim of 3.5 beside the metal of a flat link, and
            // of 3 beside a narrow one.
            canvas.Outline(link, isFlat ? 16 : 12, Edge);
            canvas.Outline(link, isFlat ? 9 : 6, metal);
        }
    }
}
