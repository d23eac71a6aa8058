/*
 * Paints the foreground of a race page, from Top down to the end of the screen, with moon, beach,
 * sand or grass chosen by Race. The scenes are written in page coordinates, which Paint shifts
 * into the picture's own.
 */
using SkiaSharp;

namespace Races.RaceCommon.Scripts.UI;

/// <summary>The ground in front of a race's track, on which the page says what to do.</summary>
public sealed record RaceGroundArt(RaceKind Race) : Art
{
    /// <summary>Where the picture's upper edge lies on the page.</summary>
    public const float Top = 1530;

    public override SKSize Size => new(Screen.Width, Screen.Height - Top);

    public override void Paint(SKCanvas canvas)
    {
        // Moves page coordinates up by Top, so the grass at page y 1700 lands at 170 in the
        // picture. It lasts until Paint returns.
        using var page = canvas.Moved(0, -Top);
        switch (Race)
        {
            case RaceKind.Space:
                canvas.PaintMoon(1600, 100);
                canvas.PaintCraters((60, 1740, 70), (1010, 1760, 84), (130, 1890, 60), (960, 1880, 46));
                break;

            case RaceKind.Island:
                canvas.PaintBeach(1746);
                break;

            case RaceKind.Big:
                canvas.FillContour(
                    "M-10 1700 Q300 1672 560 1696 T1090 1688 V1930 H-10 Z",
                    Brush.Down(SKColor.Parse("#FFF3CC"), SKColor.Parse("#FFE2A0"), SKColor.Parse("#F4BE70")));
                break;

            default:
                canvas.Fill(Shape.Box(0, 1700, 1080, 220), Brush.Down(SKColor.Parse("#6CC84E"), SKColor.Parse("#2E8A48")));
                Greenery.PaintBush(canvas, 20, 1850, 0.9f);
                Greenery.PaintBush(canvas, 1064, 1850, 0.9f);
                break;
        }
    }
}
