/*
 * Hangs a row of leafy stems from the upper edge. Paint picks places and lengths, and PaintOne
 * draws a single stem, also for art with fixed creepers.
 */
using SkiaSharp;

namespace Quenmarsh.RollingOffer;

/// <summary>Creepers that hang from the cave's ceiling, in lengths that follow from the seed.</summary>
public sealed record CreepersArt(int Seed) : Art
{
    public const float Width = 540;

    /// <summary>Of a stem.</summary>
    public const float Thickness = 6;

    const float Step = 90;

    public static readonly SKColor Stem = SKColor.Parse("#2E8A3A");

    public override SKSize Size => new(Width, 420);

    public override SKRect Bounds => Grown(60);

    public override void Paint(SKCanvas canvas)
    {
        // Created anew for each painting, so the same seed repeats the same picture.
        var random = new Random(Seed);
        // Gives six stems, at 45 to 495 before the random shift.
        for (var x = Step / 2; x < Width; x += Step)
            PaintOne(canvas, x + random.Next(-20, 20), random.Next(90, 400));
    }

    public static void PaintOne(SKCanvas canvas, float x, float length)
    {
        // Invariant formatting keeps a decimal comma out of the path.
        canvas.StrokeContour(FormattableString.Invariant($"M{x} 0 Q{x - 16} {length / 2} {x + 6} {length}"), Thickness, Stem);
        // A stem of length 90 gets leaf pairs at 30 and 74.
        for (var y = 30f; y < length; y += 44)
        {
            foreach (var side in (int[])[-1, 1])
            {
                // Leaves shrink towards the tip, from 1.15 to about 0.65.
                using var leaf = canvas.Moved(x - 8 * MathF.Sin(y / length * 3), y + 9 * side, 1.15f - 0.5f * y / length, side * (54 + y % 30));
                canvas.FillContour(
                    "M0 0 C-15 -12 -13 -32 0 -44 C13 -32 15 -12 0 0Z", Brush.Down(SKColor.Parse("#B4EE62"), SKColor.Parse("#3BAA45")), SKColor.Parse("#1C6B3C"), 5);
            }
        }
    }
}
