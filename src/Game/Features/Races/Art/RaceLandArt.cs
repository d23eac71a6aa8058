/*
 * Paints a page-sized backdrop for one race kind and holds no state beyond that kind. Paint picks
 * the pieces by Race, and because later pieces cover earlier ones, the order of calls within a
 * case matters.
 */
using SkiaSharp;

namespace Races.RaceCommon.Scripts.UI;

/// <summary>The sky and the land behind a race's pages.</summary>
public sealed record RaceLandArt(RaceKind Race) : Art
{
    public override SKSize Size => new(Screen.Width, Screen.Height);

    public override void Paint(SKCanvas canvas)
    {
        switch (Race)
        {
            case RaceKind.Space:
                canvas.PaintCosmos();
                canvas.DrawCentred(new RaysArt(600, SKColor.Parse("#8FD8FF"), 0.6f, 16), 540, 470);
                break;

            case RaceKind.Island:
                canvas.PaintSeascape();
                break;

            case RaceKind.Big:
                // The box runs from y 800 to 1920, the page's lower end, and has to come first so
                // that the canyon and the slope lie over it.
                canvas.Fill(Shape.Box(0, 800, 1080, 1120), Brush.Down(SKColor.Parse("#F2A45C"), SKColor.Parse("#FFE2A0")));
                canvas.PaintCanyon();
                canvas.PaintSlope();
                break;

            default:
                canvas.Fill(Shape.Box(0, 800, 1080, 1120), Brush.Down(SKColor.Parse("#9BE05C"), SKColor.Parse("#2E8A48")));
                canvas.PaintStadium();
                canvas.PaintStraight();
                break;
        }
    }
}
