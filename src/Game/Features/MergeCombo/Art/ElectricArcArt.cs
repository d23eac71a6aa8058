/*
 * Draws a zigzag of lightning along the diagonal of its box, as a yellow arc with a thinner blue
 * one over it. Each arc draws its bends from a Random with a fixed seed, so the same record gives
 * the same picture at every paint.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>A crackling arc from the upper left corner to the lower right one, or mirrored.</summary>
public sealed record ElectricArcArt(float Width, float Height, int Seed, bool IsMirrored = false) : Art
{
    const float StepLength = 46;

    public override SKSize Size => new(Width, Height);

    public override SKRect Bounds => Grown(50);

    public override void Paint(SKCanvas canvas)
    {
        // Moving to the right edge before flipping maps x to Width - x, which keeps the mirrored
        // arc inside the box.
        using var place = canvas.Moved(IsMirrored ? Width : 0, 0);
        canvas.Scale(IsMirrored ? -1 : 1, 1);
        PaintArc(canvas, 12, Seed, SKColor.Parse("#FFD21F"));
        PaintArc(canvas, 5, Seed + 5, ComboColors.Electric);
    }

    void PaintArc(SKCanvas canvas, float width, int seed, SKColor color)
    {
        var dice = new Random(seed);
        var length = MathF.Sqrt(Width * Width + Height * Height);
        var steps = Math.Max(3, (int)(length / StepLength));
        using var path = new SKPathBuilder();
        path.MoveTo(0, 0);
        for (var i = 1; i < steps; i++)
        {
            // The side alternates with i and the distance is 8 to 23. In a box of 300 by 400 there
            // are 10 steps; the first with a distance of 10 lies at (30 - 8, 40 + 6) = (22, 46).
            var (along, aside) = (i / (float)steps, (i % 2 * 2 - 1) * (8 + dice.Next(16)));
            path.LineTo(Width * along - Height / length * aside, Height * along + Width / length * aside);
        }

        path.LineTo(Width, Height);
        using var arc = path.Detach();
        canvas.Outline(arc, 5 * width, color.Fade(0.45f), 1.6f * width);
        canvas.Outline(arc, 2.2f * width, color);
        canvas.Outline(arc, width, SKColors.White);
    }
}
