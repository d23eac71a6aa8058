/*
 * Paints the page behind a race's result in layers: sky, rays, fireworks if festive, then the
 * ground of the race kind. Later layers cover earlier ones, so the far things of a case come
 * before the near ones. RaceResultWindowArt also paints this picture, scaled and clipped, and asks
 * for the festive form when the rank is within its first places. IsFestive changes the rays and
 * the fireworks, not the land.
 */
using Quenmarsh.Vellacor.Endless.Leaderboard;
using SkiaSharp;

namespace Races.RaceCommon.Scripts.UI;

/// <summary>The race's land in the evening, with open ground for the podium.</summary>
/// <param name="IsFestive">Brighter, with fireworks.</param>
public sealed record RaceResultLandArt(RaceKind Race, bool IsFestive) : Art
{
    /// <summary>The next planet of a space race.</summary>
    public static readonly SKPoint Planet = new(892, 470);

    /// <summary>
    /// The moon and the beach take this value, but the hill outlines of the other two cases have
    /// 1040 written in their path text and have to be changed along with it.
    /// </summary>
    const float Horizon = 1040;

    public override SKSize Size => new(Screen.Width, Screen.Height);

    public override void Paint(SKCanvas canvas)
    {
        if (Race == RaceKind.Space)
            canvas.PaintCosmos();
        else
            PaintEveningSky(canvas);

        // Pick takes one colour per race kind, with space first. Only that first colour depends on
        // IsFestive; for the other kinds the festive rays differ just in strength, 0.65 against
        // 0.45.
        var light = Race.Pick(IsFestive ? "#8FD8FF" : "#A99CFF", "#FFF0B8", "#FFE9A8", "#FFF0B8");
        canvas.DrawCentred(new RaysArt(960, light, IsFestive ? 0.65f : 0.45f, 18), 540, 640);
        if (IsFestive)
            PaintFireworks(canvas);

        switch (Race)
        {
            case RaceKind.Space:
                canvas.PaintPlanet(Planet.X, Planet.Y, 88, SpacePainting.Coral, SpacePainting.Sand, ringed: true);
                canvas.PaintPlanet(146, 540, 48, SpacePainting.Violet, SpacePainting.Rose);
                canvas.PaintMoon(Horizon, 100);
                canvas.PaintCraters((40, 1190, 70), (1040, 1210, 80), (70, 1590, 96), (1010, 1640, 110), (120, 1840, 90), (960, 1860, 70), (320, 1240, 40));
                break;

            case RaceKind.Island:
                // The sea reaches down to 1060, past the beach's edge near 1040, so no gap of sky
                // opens between them. The beach has to be painted after it.
                canvas.Fill(Shape.Box(0, 800, 1080, 260), Brush.Down(SKColor.Parse("#FF9E7A"), SKColor.Parse("#B45AA8"), SKColor.Parse("#5A4AB8")));
                canvas.Fill(Shape.Box(0, 800, 1080, 5), SKColors.White.Fade(0.7f));
                canvas.PaintIsland(150, 830, 0.7f);
                canvas.PaintIsland(950, 850, 0.8f);
                canvas.PaintBeach(Horizon);
                canvas.PaintPalm(40, 1440, 1.3f, 1);
                canvas.PaintPalm(1044, 1460, 1.2f, -1);
                break;

            case RaceKind.Big:
                // The buttes are painted 340 lower than their own coordinates. The block ends that
                // shift before the ground, which is given in page units.
                using (canvas.Moved(0, 340))
                    canvas.PaintButtes(SKColor.Parse("#B0487C"), SKColor.Parse("#F08A8C"));

                // The control point at 940 lifts the middle of the hill to 990, halfway between it
                // and the ends at 1040. The shape overshoots the page by 10 at the sides and
                // below, which keeps its edges out of view.
                canvas.FillContour(
                    "M-10 1040 Q540 940 1090 1040 V1930 H-10 Z",
                    Brush.Down(SKColor.Parse("#FFE0A0"), SKColor.Parse("#FFC47C"), SKColor.Parse("#F39A6C")).Between(980, 1920));
                canvas.StrokeContour("M-10 1040 Q540 940 1090 1040", 10, SKColors.White.Fade(0.7f));
                canvas.PaintCactus(60, 1290, 1.2f);
                canvas.PaintCactus(1024, 1310, 1.05f);
                break;

            default:
                canvas.PaintFlag(90, 1010, 1.5f, turn: -6);
                // Side -1 mirrors the cloth but not the turn, so 6 answers the left flag's -6.
                // With x 90 and 990 the pair is symmetrical on a page 1080 wide.
                canvas.PaintFlag(990, 1010, 1.5f, -1, 6);
                canvas.FillContour("M-10 1040 Q540 940 1090 1040 V1930 H-10 Z", Brush.Down(SKColor.Parse("#A8E070"), SKColor.Parse("#6CC84E"), SKColor.Parse("#2E8A48")));
                Greenery.PaintBush(canvas, 20, 1290, 0.8f);
                Greenery.PaintBush(canvas, 1060, 1310, 0.8f);
                break;
        }
    }

    static void PaintFireworks(SKCanvas canvas)
    {
        foreach (var (x, y, radius, color) in new[] { (120, 440, 104, Palette.Gold), (950, 330, 96, SKColor.Parse("#7CE8FF")), (290, 600, 62, Palette.Pink), (780, 600, 58, Palette.Green) })
            canvas.DrawCentred(new FireworkBurstArt(radius, color.Light(0.35f)), x, y);
    }

    void PaintEveningSky(SKCanvas canvas)
    {
        canvas.Fill(Shape.Box(0, 0, 1080, 1920), Brush.Down(
            (SKColor.Parse("#2C1660"), 0), (SKColor.Parse("#8A2E9C"), 0.24f), (SKColor.Parse("#F0608C"), 0.42f), (SKColor.Parse("#FFB868"), 0.56f)));
        // The fixed seed puts the stars in the same places on each paint. Arguments are evaluated
        // from left to right, so swapping or adding a draw from the dice rearranges the whole sky.
        var dice = new Random(3);
        for (var i = 0; i < 70; i++)
            canvas.Fill(Shape.Disc(dice.Next(1080), WideScenery.DrawnOutEdge + dice.Next(544), 1 + 2.2f * dice.NextSingle()), SKColors.White.Fade(0.7f));
    }
}
