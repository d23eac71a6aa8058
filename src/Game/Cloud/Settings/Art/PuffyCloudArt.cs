/*
 * Paints a shadow, the puffs and their gleams around Origin, so one Scale sizes the contours,
 * strokes and blur together. Origin isn't the middle of Size: at scale 1 it is (390, 200), while
 * the middle is (390, 160). CloudCastle therefore places clouds by Origin.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The white cloud that keeps the player's progress.</summary>
/// <param name="Scale">1 is 740 wide.</param>
sealed record PuffyCloudArt(float Scale) : Art
{
    const string Puffs = "M-300 92 A86 86 0 0 1 -292 -78 A108 108 0 0 1 -120 -118 A150 150 0 0 1 134 -112 A112 112 0 0 1 296 -66 A82 82 0 0 1 300 92 Q0 122 -300 92 Z";
    const string Gleams = "M-262 -36 A70 70 0 0 1 -214 -76 M-84 -104 A96 96 0 0 1 -16 -134 M166 -92 A70 70 0 0 1 220 -80";

    /// <summary>The middle of the puffs.</summary>
    public SKPoint Origin => new(390 * Scale, 200 * Scale);

    public override SKSize Size => new(780 * Scale, 320 * Scale);

    /// <summary>
    /// The extra room below is for the shadow, which is moved down by 20 and blurred.
    /// </summary>
    public override SKRect Bounds => Grown(30 * Scale, below: 50 * Scale);

    public override void Paint(SKCanvas canvas)
    {
        using var place = canvas.Moved(Origin.X, Origin.Y, Scale);
        using (canvas.Moved(0, 20))
            canvas.FillContour(Puffs, Palette.Dimming.Fade(0.4f), blur: 16);

        canvas.FillContour(Puffs, Brush.Down(SKColors.White, SKColors.White, SKColor.Parse("#CFE6FA")), SKColor.Parse("#7DB8E6"), 8);
        canvas.StrokeContour(Gleams, 10, SKColor.Parse("#E3F2FF"));
    }
}
