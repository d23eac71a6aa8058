/*
 * Paints the landscape from back to front: two mountain ranges, palms, the hill and the leaves in
 * the corners. The order matters, as each layer hides the lower edge of those behind it.
 * Coordinates are those of the whole screen, so the picture must be placed at Top to fit the rest
 * of the stage.
 */
using SkiaSharp;

namespace Quenmarsh.Collection;

/// <summary>The mountains, palms and hill at the foot of a pack opening.</summary>
public sealed record PackGroundArt : Art
{
    /// <summary>Where the picture begins on the screen. It is painted in screen units.</summary>
    public const float Top = 1260;

    const string Crest = "M0 1650 Q540 1520 1080 1650";

    public override SKSize Size => new(Screen.Width, Screen.Height - Top);

    public override void Paint(SKCanvas canvas)
    {
        var hill = SKColor.Parse("#35227A");
        // Shifts screen coordinates into the picture, so y 1260 lands on its upper edge.
        using var place = canvas.Moved(0, -Top);
        canvas.FillContour(
            "M0 1450 L110 1340 L220 1460 L300 1420 L460 1580 H640 L800 1430 L870 1480 L990 1350 L1080 1440 V1700 H0 Z",
            Brush.Down(SKColor.Parse("#7A48B8"), SKColor.Parse("#C868A8")));
        canvas.FillContour("M0 1540 Q180 1500 400 1610 H680 Q900 1500 1080 1546 V1700 H0 Z", SKColor.Parse("#553296"));
        foreach (var (x, side, scale) in new[] { (50, 1, 6.4f), (176, 1, 4), (1034, -1, 5.8f) })
        {
            // The feet stand at 1660, below the crest's line, so the hill painted next covers
            // them.
            using var foot = canvas.Moved(x, 1660, scale);
            canvas.Scale(side, 1);
            canvas.Palm(SKColor.Parse("#33308E"), hill);
        }

        canvas.FillContour($"{Crest} V1920 H0 Z", Brush.Down(hill, Palette.Dimming));
        canvas.StrokeContour(Crest, 4, Brush.Across((Palette.Glow.Fade(0), 0), (Palette.Glow.Fade(0.7f), 0.5f), (Palette.Glow.Fade(0), 1)));
        PaintLeaves(canvas, -30, side: 1);
        // -30 and 1110 mirror each other around the middle at 540.
        PaintLeaves(canvas, 1110, side: -1);
    }

    static void PaintLeaves(SKCanvas canvas, float x, int side)
    {
        using var place = canvas.Moved(x, 1950, 2.9f);
        canvas.Scale(side, 1);
        // Later leaves lie over earlier ones, so the unshaded one comes last.
        foreach (var (turn, length, shade) in new[] { (-4, 1.1f, 0.3f), (72, 0.9f, 0.25f), (22, 1.05f, 0.12f), (48, 0.9f, 0) })
        {
            using var leaf = canvas.Moved(0, 0, length, turn);
            canvas.Leaf(SKColor.Parse("#2A5C9A").Dark(shade));
        }
    }
}
