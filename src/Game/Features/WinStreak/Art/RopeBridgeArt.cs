/*
 * Paints a hanging plank bridge from left to right, with the planks first and the rope over their
 * hangers.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless.WinStreak;

/// <summary>The bridge from the tower to an island. Its deck begins at the height <see cref="Deck"/>.</summary>
public sealed record RopeBridgeArt(float Width) : Art
{
    public const float Deck = 52;

    const float PlankStep = 24;

    public override SKSize Size => new(Width, 92);

    public override SKRect Bounds => Grown(14);

    public override void Paint(SKCanvas canvas)
    {
        var planks = (int)(Width / PlankStep);
        for (var plank = 1; plank <= planks; plank++)
        {
            var along = (float)plank / planks;
            // The sag is the same curve as the rope's, whose control point at 40 also gives 80 * t
            // * (1 - t), so the hangers keep the length Deck. At a width of 150, six planks stand
            // 25 apart and the middle hangs 20 lower.
            var (x, y) = (Width * along, Deck + 80 * along * (1 - along));
            canvas.Line(x, y, x, y - Deck, 4, Palette.MapleLip);
            canvas.Fill(Shape.Box(x - 13, y - 6, 26, 22, 6), Palette.OnMaple);
            canvas.Fill(Shape.Box(x - 11, y - 6, 22, 15, 5), Palette.Maple);
        }

        // The invariant culture keeps a decimal comma out of the path text.
        canvas.StrokeContour(FormattableString.Invariant($"M0 0 Q{Width / 2} 40 {Width} 0 V{Deck}"), 8, Palette.OnMaple);
    }
}
