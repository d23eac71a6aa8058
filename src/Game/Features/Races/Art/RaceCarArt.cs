/*
 * Paints the racing car from back to front: shadow, spoiler, seat, animal, windscreen, body,
 * wheels and the score's disc. The origin is on the ground under the car and negative y is up, so
 * Crown, Foot and Body have to follow when the contours move.
 */
using SkiaSharp;

namespace Races.RaceCommon.Scripts.UI;

/// <summary>A racing car bound for the right, around the ground under it. The door shows the score.</summary>
public sealed record RaceCarArt(RacerLook Racer, int? Score = null) : VehicleArt(Racer, Score)
{
    static readonly SKColor tyre = SKColor.Parse("#2E2A44");
    static readonly SKColor worn = SKColor.Parse("#5A5478");

    public override float Foot => 4;

    public override SKPoint Crown => new(6, -164);

    /// <summary>
    /// The lower edge lies below the ground line because the shadow's oval reaches down to 2 + 12 =
    /// 14.
    /// </summary>
    protected override SKRect Body => new(-130, -150, 130, 22);

    protected override void PaintVehicle(SKCanvas canvas)
    {
        canvas.Fill(Shape.Oval(0, 2, 122, 12), Palette.Shadow.Fade(0.55f), 5);
        canvas.FillContour("M-112 -92 H-66 L-70 -78 H-84 L-74 -44 H-96 L-100 -78 H-114 Z", Brush.Down(Color.Light(0.2f), Color.Dark(0.25f)), Ink);
        canvas.FillContour("M-50 -58 Q-46 -104 -14 -106 H-2 L-12 -54 Z", Brush.Down(worn, tyre), Ink);
        canvas.DrawTurned(new IconArt(Racer.Animal, 94), 6, -96, 3);
        canvas.FillContour("M24 -66 Q42 -92 54 -92 L48 -60 Z", Brush.Down(SKColor.Parse("#D8F6FF"), SKColor.Parse("#7CCBF0")), Ink, 6);
        // Covers the lower parts of the seat, animal and windscreen, so the animal seems to sit in
        // the car.
        canvas.FillContour(
            "M-104 -62 Q-60 -72 -34 -64 H34 C78 -66 112 -46 120 -18 H-106 Q-114 -42 -104 -62 Z",
            Brush.Down((Color.Light(0.5f), 0), (Color, 0.45f), (Color.Dark(0.3f), 1)), Ink, 9);
        canvas.FillContour("M-104 -42 Q0 -50 114 -34 L118 -26 Q0 -40 -106 -30 Z", SKColors.White.Fade(0.92f));
        canvas.StrokeContour("M-92 -58 Q-60 -64 -36 -58", 5, SKColors.White.Fade(0.7f));
        PaintWheel(canvas, -68);
        PaintWheel(canvas, 70);
        // Radii of 28 and 25 leave a dark ring of 3. The score below uses the same centre, so move
        // the three together.
        canvas.Fill(Shape.Disc(2, -36, 28), Ink);
        canvas.Fill(Shape.Disc(2, -36, 25), Brush.Down(SKColors.White, SKColor.Parse("#F0E8F4")));
        PaintScore(canvas, 2, -36, 46, new("display", 31, Ink));
    }

    /// <summary>
    /// Stacks discs from large to small, so a later one leaves a ring of the one before. The
    /// largest spans -58 to 6 in height and overlaps the body's lower edge at -18.
    /// </summary>
    void PaintWheel(SKCanvas canvas, float x)
    {
        canvas.Fill(Shape.Disc(x, -26, 32), Ink.Dark(0.4f));
        canvas.Fill(Shape.Disc(x, -26, 29), Brush.Down(worn, tyre));
        canvas.Fill(Shape.Disc(x, -26, 18), Palette.Gold.Dark(0.55f));
        canvas.Fill(Shape.Disc(x, -26, 15.5f), Brush.Metal(Palette.Gold));
        canvas.Fill(Shape.Disc(x, -26, 5), Palette.Gold.Dark(0.5f));
    }
}
