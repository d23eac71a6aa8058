/*
 * Draws the lid and bow as art of their own, so that they can be shown with the box or without it.
 * The shapes use the box's coordinates, measured from the middle of its foot, and Paint shifts
 * them into the lid's smaller area.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless.LoginReward;

/// <summary>The lid of a gift box, with its bow.</summary>
public sealed record GiftLidArt(SKColor Color) : Art
{
    /// <summary>The y of its centre on a closed box, seen from the middle of the foot.</summary>
    public const float CentreAboveFoot = -181;

    public override SKSize Size => new(224, 142);

    public override SKRect Bounds => Grown(8);

    /// <summary>
    /// A gold box gets a red band, as a gold one would hardly show on it. Only exactly this gold
    /// counts, not a lighter or darker shade.
    /// </summary>
    public static SKColor BandOf(SKColor color) => color == Palette.Gold ? Palette.Red : Palette.Gold;

    public override void Paint(SKCanvas canvas)
    {
        var band = BandOf(Color);
        // The origin lands at y 71 + 181 = 252, the foot of a closed box, so the lid's top edge at
        // -172 is painted at y 80.
        using var place = canvas.Moved(Size.Width / 2, Size.Height / 2 - CentreAboveFoot);
        var lid = Shape.Box(-106, -172, 212, 58, 18);
        canvas.Fill(lid.Inset(-5), Color.Dark(0.6f));
        canvas.Fill(lid, Brush.Metal(Color));
        canvas.Fill(Shape.Box(-26, -172, 52, 58), band.Dark(0.5f));
        canvas.Fill(Shape.Box(-22, -172, 44, 58), Brush.Metal(band));
        canvas.StrokeContour("M-92 -161 H-42 M42 -161 H76", 6, SKColors.White.Fade(0.75f));
        canvas.DrawMirrored(0, () =>
        {
            canvas.FillContour("M4 -176 C20 -236 92 -246 92 -206 C92 -176 40 -168 4 -176 Z", Brush.Metal(band), band.Dark(0.58f), 9);
            canvas.FillContour("M24 -186 C38 -214 72 -220 72 -204 C70 -190 44 -184 24 -186 Z", band.Dark(0.42f));
        });
        // The knot is painted after the loops, to cover the gap between their inner ends.
        canvas.Fill(Shape.Box(-21, -200, 42, 38, 15), band.Dark(0.58f));
        canvas.Fill(Shape.Box(-17, -197, 34, 31, 12), Brush.Metal(band));
    }
}
