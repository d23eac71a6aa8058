/*
 * Paints the space race's sky, planets and moon ground as helpers on SKCanvas. The sky, the moon
 * and the craters use page units; a planet is drawn at a fixed size around zero and then moved and
 * scaled into place. For a ringed planet PaintRing runs twice, before and after the body, and that
 * order makes the ring pass around it.
 */
using SkiaSharp;

namespace Races.RaceCommon.Scripts.UI;

/// <summary>Sky, planets and moon of the space race.</summary>
static class SpacePainting
{
    const string Ring = "M-150 24 C-190 -30 120 -84 152 -36 C170 22 -130 62 -150 24 Z";

    public static readonly SKColor Blue = SKColor.Parse("#3FB8F4");
    public static readonly SKColor Mint = SKColor.Parse("#8CF0C8");
    public static readonly SKColor Coral = SKColor.Parse("#FF8A5C");
    public static readonly SKColor Sand = SKColor.Parse("#FFD08A");
    public static readonly SKColor Violet = SKColor.Parse("#B56BF2");
    public static readonly SKColor Rose = SKColor.Parse("#FF9AD8");

    extension(SKCanvas canvas)
    {
        public void PaintCosmos()
        {
            canvas.Fill(Shape.Box(0, 0, 1080, 1920), Brush.Down(
                (RaceKind.Space.Night, 0), (SKColor.Parse("#2E1E9C"), 0.32f), (SKColor.Parse("#7A34D0"), 0.56f), (SKColor.Parse("#F06AC0"), 0.82f)));
            canvas.StrokeContour("M-60 760 C240 520 620 760 1140 330", 150, SKColor.Parse("#38C8F0").Fade(0.22f), 60);
            canvas.StrokeContour("M-60 1240 C340 1010 700 1200 1140 900", 130, SKColor.Parse("#FF8AD8").Fade(0.25f), 60);
            // The fixed seed repeats the same stars on each paint. A star takes four draws, for x,
            // y, radius and brightness in that order, so an extra draw would shift the stars after
            // it.
            var dice = new Random(5);
            for (var i = 0; i < 190; i++)
                canvas.Fill(Shape.Disc(dice.Next(1080), WideScenery.DrawnOutEdge + dice.Next(1484), 1 + 2.4f * dice.NextSingle()), SKColors.White.Fade(0.35f + 0.6f * dice.NextSingle()));
        }

        public void PaintPlanet(float x, float y, float radius, SKColor color, SKColor band, bool ringed = false)
        {
            // The body has radius 100 in its own units, so a radius of 112 gives a scale of 1.12.
            // Outline, bands and ring grow along with it.
            using var place = canvas.Moved(x, y, radius / 100);
            // The whole ring goes down first, and the body then hides the part that runs behind
            // it.
            if (ringed)
                PaintRing(canvas);

            var body = Shape.Disc(0, 0, 100);
            // A negative inset enlarges the disc by 4, which leaves a dark rim around the body
            // painted over it.
            canvas.Fill(body.Inset(-4), color.Dark(0.6f));
            canvas.Fill(body, Brush.Around(-34, -44, 165, (color.Light(0.55f), 0), (color, 0.45f), (color.Dark(0.5f), 1)));
            // The bands run from -110 to 110, past the body's edge, and the clip cuts them off at
            // its curve.
            using (canvas.Within(body))
            {
                canvas.StrokeContour("M-110 -44 Q-20 -14 110 -64 M-110 60 Q0 92 110 36", 17, band.Fade(0.6f));
                canvas.StrokeContour("M-110 84 Q0 116 110 62", 8, band.Fade(0.6f));
            }

            if (!ringed)
                return;

            // This area lies below a slanted line through the planet. Drawing the ring again
            // inside it brings just the near side in front of the body; both passes use the same
            // path, so the halves join.
            using var front = Contour.Of("M-260 46 L260 -57 V200 H-260 Z");
            using (canvas.Within(front))
                PaintRing(canvas);
        }

        /// <summary>The moon's surface, from its horizon to the lower end of the page.</summary>
        public void PaintMoon(float horizon, float rise)
        {
            // The horizon is the height at the page's sides. The middle rises by half of rise:
            // horizon 1040 and rise 100 put it at 990.
            using var ground = Contour.Of($"M-10 {horizon} Q540 {horizon - rise} 1090 {horizon} V1930 H-10 Z");
            canvas.Fill(ground, Brush.Down(SKColor.Parse("#F6F0FF"), SKColor.Parse("#CFC4F6"), SKColor.Parse("#A592E6")));
            canvas.Outline(ground, 6, SKColors.White.Fade(0.7f));
        }

        public void PaintCraters(params ReadOnlySpan<(float X, float Y, float Width)> craters)
        {
            foreach (var (x, y, width) in craters)
            {
                // The lighter oval is smaller and lies 6 lower, so the darker one beneath shows
                // mainly at the upper edge and makes the crater look sunken.
                canvas.Fill(Shape.Oval(x, y, width, 0.28f * width), SKColor.Parse("#9A86DC"));
                canvas.Fill(Shape.Oval(x, y + 6, 0.94f * width, 0.22f * width), SKColor.Parse("#B9A8F0"));
            }
        }
    }

    static void PaintRing(SKCanvas canvas)
    {
        // Strokes go from wide to narrow on one path: 23 under 17 leaves a dark edge of 3 on
        // either side, and 5 is the shine in the middle.
        canvas.StrokeContour(Ring, 23, Palette.Gold.Dark(0.6f));
        canvas.StrokeContour(Ring, 17, Palette.Gold);
        canvas.StrokeContour(Ring, 5, Palette.Glow);
    }
}
