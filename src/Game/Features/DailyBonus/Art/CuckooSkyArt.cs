/*
 * Paints clouds in both lower corners, then coins, then sparkles, each from a table of positions.
 * Cloud positions count from the middle of the picture and are mirrored; the other tables hold
 * canvas coordinates, so those pieces appear once.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The clouds, gold and sparkles around the cuckoo clock's roof.</summary>
public sealed record CuckooSkyArt : Art
{
    /// <summary>
    /// The third disc reaches farthest, 548 + 60 = 608 from the middle, or x 1148 on the canvas.
    /// Bounds ends at 1160 and has to grow if a cloud goes beyond that.
    /// </summary>
    static readonly (float X, float Y, float Radius)[] clouds = [(540, 560, 64), (476, 606, 56), (548, 640, 60), (470, 672, 46)];

    static readonly (float X, float Y, float Size, float Turn)[] gold =
        [(268, 128, 96, -20), (140, 214, 118, -34), (66, 356, 78, 14), (812, 112, 84, 18), (936, 196, 122, 28), (1016, 346, 82, -12)];

    static readonly (float X, float Y, float Radius)[] sparks = [(170, 88, 26), (380, 62, 18), (52, 250, 16), (908, 74, 24), (700, 50, 16), (1036, 244, 18)];

    public override SKSize Size => new(1080, 720);

    /// <summary>The clouds reach past the screen's edges.</summary>
    public override SKRect Bounds => new(-80, 0, Size.Width + 80, Size.Height);

    public override void Paint(SKCanvas canvas)
    {
        canvas.DrawMirrored(Size.Width / 2, () =>
        {
            // The discs share one gradient range, y 520 to 720, so that they shade as a single
            // cloud.
            foreach (var (x, y, radius) in clouds)
                canvas.Fill(Shape.Disc(x, y, radius), Brush.Down(SKColors.White, SKColor.Parse("#A8D4F8")).Between(520, 720));
        });
        foreach (var (x, y, size, turn) in gold)
            canvas.DrawTurned(new IconArt(Icon.Coin, size), x, y, turn);

        foreach (var (x, y, radius) in sparks)
            canvas.DrawCentred(new SparkArt(radius), x, y);
    }
}
