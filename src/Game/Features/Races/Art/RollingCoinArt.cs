/*
 * Paints a coin that carries its racer's icon, built from stacked discs around the point (0, 0).
 * The base record gets null for the score, and no score is painted.
 */
using SkiaSharp;

namespace Races.RaceCommon.Scripts.UI;

/// <summary>A coin as large as its rider, rolling to the right, around its centre. It has no room for a score.</summary>
public sealed record RollingCoinArt(RacerLook Racer) : VehicleArt(Racer, null)
{
    const int Blocks = 12;

    public override float Foot => 90;

    public override SKPoint Crown => new(0, -106);

    protected override SKRect Body => new(-114, -106, 106, 112);

    protected override void PaintVehicle(SKCanvas canvas)
    {
        // This pair of discs, shifted left and down, stays visible behind the face and gives the
        // coin its thickness. It reaches x -110, which is why Body extends further to the left
        // than to the right.
        canvas.Fill(Shape.Disc(-9, 5, 101), Ink);
        canvas.Fill(Shape.Disc(-9, 5, 97), Brush.Across((Color.Dark(0.1f), 0), (Color.Dark(0.5f), 1)));
        canvas.Fill(Shape.Disc(0, 0, 101), Ink);
        canvas.Fill(Shape.Disc(0, 0, 97), Brush.Down(Color.Light(0.42f), Color, Color.Dark(0.16f)));
        for (var i = 0; i < Blocks; i++)
        {
            // Twelve blocks stand 30 degrees apart, at 10, 40 and so on up to 340. Each turn
            // starts afresh because the using ends the previous one.
            using var block = canvas.Moved(0, 0, turn: 10 + 360f / Blocks * i);
            canvas.FillContour("M-11 -94 H11 L9 -77 H-9 Z", SKColors.White.Fade(0.85f));
        }

        canvas.Fill(Shape.Disc(0, 0, 74), Ink);
        canvas.Fill(Shape.Disc(0, 0, 71), Brush.Down(SKColor.Parse("#2A6FD8"), SKColor.Parse("#A4ECFF")));
        canvas.DrawCentred(new IconArt(Racer.Animal, 142), 0, -4);
        canvas.StrokeContour("M-78 -44 Q-62 -72 -34 -84", 8, SKColors.White.Fade(0.65f));
    }
}
