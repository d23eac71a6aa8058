/*
 * Paints the rocket and, as a separate picture, its flame. The rocket is layered from back to
 * front: fins, nozzle, hull, coloured nose and tail, score, then the window with the racer. Its
 * coordinates have their zero in the middle of the window. The flame is left to the caller, who
 * draws it first at (-45, 96) under the same transform so that it comes out from behind the hull's
 * lower end.
 */
using SkiaSharp;

namespace Races.RaceCommon.Scripts.UI;

/// <summary>A rocket that flies upwards, around its window. Its flame is a picture of its own.</summary>
public sealed record RocketArt(RacerLook Racer, int? Score = null) : VehicleArt(Racer, Score)
{
    /// <summary>
    /// The same outline is used twice, to paint the white hull and to clip the coloured parts, so
    /// paint and hull edge stay in step.
    /// </summary>
    const string Hull = "M0 -122 C46 -92 66 -42 62 10 Q60 60 34 96 H-34 Q-60 60 -62 10 C-66 -42 -46 -92 0 -122 Z";

    public override float Foot => 104;

    public override SKPoint Crown => new(0, -128);

    protected override SKRect Body => new(-96, -130, 96, 130);

    protected override void PaintVehicle(SKCanvas canvas)
    {
        var steel = Brush.Across((SKColor.Parse("#8A93B8"), 0), (SKColors.White, 0.35f), (SKColor.Parse("#6A7298"), 1));
        // One fin is described, on the right, and DrawMirrored paints it on both sides of x 0. It
        // starts inside the hull's outline, which covers that inner edge afterwards.
        canvas.DrawMirrored(0, () => canvas.FillContour(
            "M42 28 C78 44 92 78 84 124 C70 102 52 96 30 98 Z", Brush.Across((Color.Light(0.2f), 0), (Color.Dark(0.25f), 1)), Ink));
        canvas.FillContour("M-28 88 H28 L22 108 H-22 Z", steel, Ink);
        canvas.FillContour(
            Hull, Brush.Across((SKColor.Parse("#D5D8F0"), 0), (SKColors.White, 0.3f), (SKColors.White, 0.55f), (SKColor.Parse("#A9B0D8"), 1)), Ink, 9);
        // The coloured shapes are drawn wider than the hull, out to 70 on each side, and the clip
        // trims them to its curve. Without it they would stick out beside the rocket.
        using (var hull = Contour.Of(Hull))
        using (canvas.Within(hull))
        {
            var paint = Brush.Across((Color.Dark(0.12f), 0), (Color.Light(0.38f), 0.32f), (Color, 0.6f), (Color.Dark(0.34f), 1));
            canvas.FillContour("M-70 -62 Q0 -34 70 -62 V-130 H-70 Z", paint);
            canvas.FillContour("M-70 62 Q0 90 70 62 V110 H-70 Z", paint);
            canvas.StrokeContour("M-70 -62 Q0 -34 70 -62 M-70 62 Q0 90 70 62", 4, Ink.Fade(0.7f));
            canvas.StrokeContour("M-30 -84 Q-14 -104 -4 -110", 8, SKColors.White.Fade(0.7f));
        }

        PaintScore(canvas, 0, 78, 42, Digits(42));
        PaintWindow(canvas);
    }

    void PaintWindow(SKCanvas canvas)
    {
        // Discs of shrinking radius leave rings of those beneath: 52 and 48 leave a dark rim of 4,
        // and 48 and 38 a gold frame of 10. The first disc lies 3 lower and shows as a shadow.
        canvas.Fill(Shape.Disc(0, 3, 54), Ink.Fade(0.5f));
        canvas.Fill(Shape.Disc(0, 0, 52), Palette.Gold.Dark(0.6f));
        canvas.Fill(Shape.Disc(0, 0, 48), Brush.Metal(Palette.Gold));
        canvas.Fill(Shape.Disc(0, 0, 38), Brush.Down(SKColor.Parse("#2A5FC8"), SKColor.Parse("#8FE6FF")));
        canvas.DrawCentred(new IconArt(Racer.Animal, 80, 0), 0, 0);
        // The glint comes after the animal so that it reads as glass in front of it.
        canvas.StrokeContour("M-31 -20 Q-22 -36 -6 -38", 5, SKColors.White.Fade(0.8f));
    }
}

/// <summary>The flame under a rocket; its upper end is the middle of the picture's top.</summary>
public sealed record RocketFlameArt : Art
{
    const float Width = 90;

    public override SKSize Size => new(Width, 130);

    public override SKRect Bounds => Grown(50);

    public override void Paint(SKCanvas canvas)
    {
        // Moving by half the width puts x 0 on the flame's axis. Drawn at -45 by the callers, that
        // axis falls on the rocket's own.
        using var place = canvas.Moved(Width / 2, 0);
        canvas.DrawCentred(new GlowArt(92, SKColor.Parse("#FFB347").Fade(0.55f)), 0, 32);
        // The outer flame ends at 128, within the height of 130. The inner one is shorter and
        // brighter and has to follow it to stay visible.
        canvas.FillContour("M-29 0 Q-48 50 0 128 Q48 50 29 0 Z", Brush.Down(SKColor.Parse("#FFD23F"), SKColor.Parse("#FF7A24"), SKColor.Parse("#FF3D5A")));
        canvas.FillContour("M-16 0 Q-25 36 0 78 Q25 36 16 0 Z", Brush.Down(SKColors.White, Palette.Glow, Palette.Gold));
    }
}
