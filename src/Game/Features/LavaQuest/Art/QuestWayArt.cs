/*
 * Spaces the discs by a gap that shrinks as their number grows, and paints the bar first so that
 * discs and chest lie on it.
 */
using SkiaSharp;

namespace LavaQuest;

/// <summary>The levels to win, as numbered discs on a line that leads to a chest.</summary>
public sealed record QuestWayArt(int Steps, ChestTier Goal) : Art
{
    const float Length = 780;
    const float WidestGap = 98;

    public override SKSize Size => new(900, 116);

    public override void Paint(SKCanvas canvas)
    {
        // Up to seven steps keep the widest gap, 98. Eight give 780 / 8.7, about 89.7, and from
        // there on the bar stays 780 long.
        var gap = MathF.Min(WidestGap, Length / (Steps + 0.7f));
        var radius = 0.37f * gap;
        var left = (Size.Width - gap * (Steps + 1.1f)) / 2;
        const float Middle = 58;
        canvas.Fill(Shape.Pill(left, Middle - 8, gap * (Steps + 0.7f), 16), Palette.Track);
        for (var i = 0; i < Steps; i++)
        {
            var x = left + gap * i + radius;
            canvas.Fill(Shape.Disc(x, Middle + 4, radius), Palette.Purple.Dark(0.5f));
            canvas.Fill(Shape.Disc(x, Middle, radius), Brush.Down(Palette.Purple.Light(0.35f), Palette.Purple));
            TextPainter.Draw(canvas, $"{i + 1}", x, Middle, ButtonArt.Text(1.1f * radius, Palette.Purple));
        }

        canvas.DrawCentred(new ChestArt(112, Goal), left + gap * (Steps + 0.72f), Middle - 6);
    }
}
