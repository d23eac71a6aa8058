/*
 * Paints the ground under a vehicle that missed the podium. Space gets a bank of dust made of
 * circles and returns early; the other races share one mound, green for the car race and sandy for
 * the rest.
 */
using SkiaSharp;

namespace Races.RaceCommon.Scripts.UI;

/// <summary>The soft ground into which a vehicle without a place on the podium came down.</summary>
public sealed record LandingArt(RaceKind Race) : Art
{
    const string Mound = "M0 96 C50 24 120 28 172 52 Q264 0 356 50 C420 22 480 34 528 96 Q260 124 0 96 Z";

    public override SKSize Size => new(528, 120);

    public override SKRect Bounds => Grown(12);

    public override void Paint(SKCanvas canvas)
    {
        if (Race == RaceKind.Space)
        {
            // Winding joins the overlapping circles into one cloud; the even-odd rule would leave
            // holes where two of them overlap.
            using var puffs = new SKPathBuilder { FillType = SKPathFillType.Winding };
            foreach (var (x, y, radius) in new[] { (74f, 44f, 42f), (128, 58, 50), (190, 68, 44), (250, 72, 44), (310, 74, 46), (374, 60, 50), (436, 46, 40) })
                puffs.AddCircle(x, y, radius);

            using var dust = puffs.Detach();
            canvas.Fill(dust, Brush.Down(SKColors.White, SKColor.Parse("#D9CCF8")));
            return;
        }

        canvas.FillContour(Mound, Race == RaceKind.Car
            ? Brush.Down(SKColor.Parse("#C8F08C"), SKColor.Parse("#6CC84E"))
            : Brush.Down((SKColor.Parse("#FFF1CC"), 0), (SKColor.Parse("#FFCB8C"), 0.7f), (SKColor.Parse("#F2A26C"), 1)));
        // Follows the mound's upper edge but stops short of its tips, as a highlight.
        canvas.StrokeContour("M12 82 C58 28 122 30 172 52 Q264 0 356 50 C418 24 474 34 518 82", 7, SKColors.White.Fade(0.8f));
    }
}
