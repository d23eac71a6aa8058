/*
 * Paints two identical paws from one contour, which is drawn around its own origin and moved to x
 * 58 and x 242, evenly about the middle at 150.
 */
using SkiaSharp;

namespace Quenmarsh.RollingOffer;

/// <summary>The paws with which the dragon leans on the cards.</summary>
public sealed record DragonPawsArt(TreasureColors Colors) : Art
{
    public override SKSize Size => new(300, 110);

    public override void Paint(SKCanvas canvas)
    {
        foreach (var x in (float[])[58, 242])
        {
            // The move ends with each pass; otherwise the second paw would land at 300 instead of
            // 242.
            using var place = canvas.Moved(x, 52);
            canvas.FillContour("M-46 14 Q-50 -40 0 -42 Q50 -40 46 14 Q40 34 0 34 Q-40 34 -46 14 Z", Brush.Down(Colors.Creature.Light(0.3f), Colors.Creature), Colors.Ink, 12);
            foreach (var claw in (float[])[-26, 0, 26])
                canvas.FillContour(
                    FormattableString.Invariant($"M{claw - 9} 22 Q{claw} 10 {claw + 9} 22 L{claw} 46 Z"), Brush.Down(SKColors.White, SKColor.Parse("#FFE0A0")), Colors.Ink, 6);
        }
    }
}
