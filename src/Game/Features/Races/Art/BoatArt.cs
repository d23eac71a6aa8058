/*
 * Paints the boat from back to front: mast, pennant, sail with the score, animal, then hull and
 * its stripes. Positions are relative to the keel, with negative y above it, so Crown, Foot and
 * Body must be changed along with the contours.
 */
using SkiaSharp;

namespace Races.RaceCommon.Scripts.UI;

/// <summary>A sailing boat bound for the right, around its keel. The sail shows the score.</summary>
public sealed record BoatArt(RacerLook Racer, int? Score = null) : VehicleArt(Racer, Score)
{
    public override float Foot => 24;

    public override SKPoint Crown => new(50, -162);

    /// <summary>
    /// Holds the outlines too: the hull's bow at 122 plus half of the 9 wide line gives 126.5, just
    /// inside 128.
    /// </summary>
    protected override SKRect Body => new(-114, -212, 128, 32);

    protected override void PaintVehicle(SKCanvas canvas)
    {
        canvas.StrokeContour("M-2 -40 V-206", 10, SKColor.Parse("#6B3E17"));
        canvas.StrokeContour("M-3 -40 V-206", 5, SKColor.Parse("#D9A05A"));
        canvas.FillContour("M2 -206 L42 -194 L2 -180 Z", Palette.Gold);
        canvas.FillContour(
            "M-12 -192 C-64 -160 -100 -104 -106 -50 Q-58 -40 -12 -48 Z",
            Brush.Across((Color.Light(0.1f), 0), (Color.Light(0.42f), 0.55f), (Color, 1)), Ink, 9);
        canvas.StrokeContour("M-40 -146 Q-24 -140 -14 -142", 4, SKColors.White.Fade(0.5f));
        PaintScore(canvas, -46, -88, 74, Digits(58));
        canvas.DrawTurned(new IconArt(Racer.Animal, 112), 50, -84, 4);
        // Painted after the animal, so the hull hides its lower edge and it seems to sit inside.
        canvas.FillContour(
            "M-108 -42 Q0 -26 122 -50 C116 -6 92 20 62 24 H-64 C-92 18 -104 -8 -108 -42 Z",
            Brush.Down(SKColor.Parse("#E9A860"), SKColor.Parse("#B86F38")), SKColor.Parse("#5E3018"), 9);
        canvas.FillContour("M-108 -42 Q0 -26 122 -50 L118 -28 Q0 -6 -105 -22 Z", Brush.Down(SKColors.White, SKColor.Parse("#FFE9C8")));
        canvas.FillContour("M-104 -18 Q0 -2 116 -24 L112 -12 Q0 10 -100 -7 Z", Color);
        canvas.StrokeContour("M-96 6 Q0 20 96 4", 3, SKColor.Parse("#7A4220").Fade(0.7f));
    }
}
