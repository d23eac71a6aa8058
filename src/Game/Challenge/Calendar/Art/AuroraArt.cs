/*
 * Paints the lights as a row of narrow boxes that share one vertical gradient, transparent at both
 * ends, while sine waves of x move their feet and heights.
 */
using SkiaSharp;

namespace Quenmarsh.Calendar;

/// <summary>A curtain of northern lights across the page.</summary>
public sealed record AuroraArt : Art
{
    static readonly SKColor violet = SKColor.Parse("#B48CFF");
    static readonly SKColor turquoise = SKColor.Parse("#66E6D8");
    static readonly SKColor green = SKColor.Parse("#A6FFC8");

    public override SKSize Size => new(1080, 440);

    public override void Paint(SKCanvas canvas)
    {
        var ray = Brush.Down(violet.Fade(0), violet.Fade(0.25f), turquoise.Fade(0.36f), green.Fade(0.6f), green.Fade(0));
        using var page = canvas.Within(Shape.Box(0, 0, Size.Width, Size.Height));
        // Rays are 9 wide but 7 apart, so neighbours overlap by 2 and leave no gaps.
        for (var x = -10f; x < Size.Width + 10; x += 7)
        {
            var foot = 370 + 44 * MathF.Sin(x / 95 + 2.2f) + 10 * MathF.Sin(x / 13);
            // The product of two sines stays within -1 and 1, so heights run from 160 to 260.
            var height = 210 + 50 * MathF.Sin(x / 17) * MathF.Sin(x / 61);
            canvas.Fill(Shape.Box(x, foot - height, 9, height), ray, 4);
        }
    }
}
