/*
 * Fills the sky with the scenery's three colours, then adds four clouds by day, or 110 small stars
 * and four larger sparks at night.
 */
using SkiaSharp;

namespace Quenmarsh.Calendar;

/// <summary>The sky behind the calendar, with stars at night and clouds by day.</summary>
public sealed record CalendarSkyArt(CalendarScenery Scenery) : Art
{
    const int Stars = 110;

    public override SKSize Size => new(1080, 600);

    public override void Paint(SKCanvas canvas)
    {
        // The gradient runs to 660 but the box ends at 600, so the bottom colour isn't quite
        // reached.
        canvas.Fill(Shape.Box(0, 0, Size.Width, Size.Height), Brush.Down(Scenery.Sky.Top, Scenery.Sky.Middle, Scenery.Sky.Bottom).Between(0, 660));
        if (!Scenery.IsNight)
        {
            foreach (var (x, y, width) in ((int, int, int)[])[(100, 110, 170), (960, 260, 190), (290, 290, 130), (990, 70, 120)])
                canvas.DrawCentred(new CloudArt(width), x, y);

            return;
        }

        var random = new RandomSource(8);
        // Each star takes four random values in argument order, so an added or moved call shifts
        // the stars after it.
        for (var i = 0; i < Stars; i++)
            canvas.Fill(Shape.Disc(1080 * random.Value(), WideScenery.DrawnOutEdge + 464 * random.Value(), 1.4f + 3 * random.Value() * random.Value()), SKColors.White.Fade(0.75f));

        foreach (var (x, y, radius) in ((int, int, int)[])[(70, 70, 16), (1010, 110, 20), (930, 250, 12), (130, 210, 11)])
            canvas.DrawCentred(new SparkArt(radius), x, y);
    }
}
