/*
 * Paints the octopus from back to front in coordinates around HeadCentre: arms, head, spots, face
 * and then the hat. OctopusHoardArt paints the rear arms around a HeadCentre of its own, so the
 * two pictures fit together only where both points coincide.
 */
using SkiaSharp;

namespace Quenmarsh.RollingOffer;

/// <summary>The octopus in its captain's hat. Its front arms reach over the first card.</summary>
public sealed record OctopusArt(TreasureColors Colors) : Art
{
    /// <summary>Where the middle of its head is.</summary>
    public static SKPoint HeadCentre => new(330, 240);

    public override SKSize Size => new(660, 580);

    public override void Paint(SKCanvas canvas)
    {
        using var place = canvas.Moved(HeadCentre.X, HeadCentre.Y);
        var (skin, ink) = (Colors.Creature, Colors.Ink);
        // The contour describes the right arm, and mirroring about x 0 adds the left one. The head
        // comes later and covers the arm's start at 64, 112.
        canvas.DrawMirrored(0, () => canvas.Limb("M64 112 Q116 214 184 182 Q262 146 280 222 Q286 292 238 300 Q202 298 208 264", 42, 12, skin, ink, skin.Light(0.62f)));
        canvas.FillContour(
            "M-126 108 C-196 20 -158 -150 0 -150 C158 -150 196 20 126 108 C96 160 -96 160 -126 108 Z",
            Brush.Around(-50, -70, 260, (skin.Light(0.6f), 0), (skin, 0.55f), (skin.Dark(0.24f), 1)), ink, 12);
        foreach (var (x, y, size) in (ReadOnlySpan<(float, float, float)>)[(112, -50, 15), (134, -12, 10), (-128, -30, 12), (92, -84, 9)])
            canvas.Fill(Shape.Oval(x, y, size, 0.8f * size), skin.Dark(0.24f).Fade(0.5f));

        canvas.Eyes(0, 18, 62, 29, Palette.Red);
        canvas.FillContour("M-32 66 Q0 82 32 66 Q28 108 0 108 Q-28 108 -32 66 Z", SKColor.Parse("#8E1F4A"));
        canvas.Fill(Shape.Oval(0, 98, 15, 7), SKColor.Parse("#FF9DB8"));
        PaintHat(canvas);
    }

    /// <summary>
    /// Relies on the move made in Paint, and comes last so that the hat lies over the head. Its top
    /// at -222 lands 18 below the picture's upper edge, as the head's centre is at 240.
    /// </summary>
    void PaintHat(SKCanvas canvas)
    {
        canvas.FillContour(
            "M-196 -46 Q-176 -142 -86 -150 Q-56 -216 0 -222 Q56 -216 86 -150 Q176 -142 196 -46 Q96 -104 0 -104 Q-96 -104 -196 -46 Z",
            Brush.Down(Colors.Trim, Colors.Trim.Dark(0.4f)), Colors.Trim.Dark(0.78f), 12);
        canvas.StrokeContour("M-184 -62 Q-160 -132 -80 -138 Q0 -176 80 -138 Q160 -132 184 -62", 12, Brush.Down(Palette.Glow, Palette.Gold));
        canvas.DrawCentred(new IconArt(Icon.Coin, 78), 0, -152);
    }
}
