/*
 * Paints the backdrop of the car race straight onto a canvas, in fixed coordinates 1080 wide.
 * PaintStadium lays down sky, stand, crowd and awning from back to front. PaintStraight then adds
 * the track, whose upper edge covers the foot of the stand, so it has to be called second.
 */
using SkiaSharp;

namespace Races.RaceCommon.Scripts.UI;

/// <summary>The grandstand and the track of the car race.</summary>
static class StadiumPainting
{
    extension(SKCanvas canvas)
    {
        /// <summary>A full grandstand in the sun.</summary>
        public void PaintStadium()
        {
            canvas.Fill(Shape.Box(0, 0, 1080, 900), Brush.Down(SKColor.Parse("#1877E0"), SKColor.Parse("#6FC4F8"), SKColor.Parse("#DDF6FF")).Between(0, 560));
            canvas.DrawCentred(new RaysArt(720, SKColors.White, 0.5f, 18), 540, 480);
            canvas.DrawClouds((90, 262, 200), (1000, 250, 190));
            canvas.Fill(Shape.Box(0, 420, 1080, 240), Brush.Down(SKColor.Parse("#5A6AC8"), SKColor.Parse("#3A3F8C")));
            PaintCrowd(canvas);
            canvas.FillContour("M-10 330 H1090 V412 Q540 440 -10 412 Z", Brush.Down(SKColors.White, SKColor.Parse("#C8D4EC")));
            var red = RaceKind.Car.Color;
            for (var x = 0; x < 1080; x += 120)
            {
                // The stripes' hem sags like the white cloth below them: 86 long at x = 0 and
                // nearly 94 at x = 480, which ends at about 426, the cloth's lowest point.
                using var stripe = Contour.Of($"M{x} 332 h60 v{86 + 8 * MathF.Sin(x / 344f)} h-60 Z");
                canvas.Fill(stripe, Brush.Down(red.Light(0.2f), red.Dark(0.15f)));
            }

            canvas.Fill(Shape.Box(0, 318, 1080, 20), Brush.Down(SKColors.White, SKColor.Parse("#A8B4D8")));
        }

        /// <summary>The straight in front of the grandstand, without its cars.</summary>
        public void PaintStraight()
        {
            canvas.Fill(Shape.Box(0, 636, 1080, 340), Brush.Down(SKColor.Parse("#8A84B4"), SKColor.Parse("#5C5784")).Between(636, 836));
            canvas.Fill(Shape.Box(0, 624, 1080, 20), Brush.Down(SKColors.White, SKColor.Parse("#B8C0DC")));
            canvas.PaintFlag(60, 650, 1.25f, turn: -6);
            canvas.PaintFlag(1020, 650, 1.25f, -1, 6);
            canvas.PaintDust(-20, 150, 724, 40, SKColors.White);
            canvas.Stitches(0, 1080, 742, 9, SKColors.White.Fade(0.8f));
            canvas.PaintDust(180, 420, 796, 74, SKColors.White);
            // The upper two strokes lie above the track, over the stand.
            canvas.StrokeContour("M330 560 H424 M296 616 H392 M322 672 H396", 11, SKColors.White.Fade(0.9f));
        }
    }

    static void PaintCrowd(SKCanvas canvas)
    {
        // The fixed seed gives the same crowd on every paint; another order of the draws below
        // would change it.
        var dice = new Random(4);
        for (var row = 0; row < 5; row++)
        {
            // Odd rows shift by 16, about half a step, so their heads fall between those of the
            // row behind.
            for (var x = 10f + 16 * (row % 2); x < 1090; x += 33)
            {
                var y = 438 + 38 * row + dice.Next(8);
                canvas.Fill(Shape.Oval(x, y + 26, 17, 22), ConfettiArt.Colors[dice.Next(8)].Mix(SKColor.Parse("#6E7CE0"), 0.45f));
                canvas.Fill(Shape.Disc(x, y, 11.5f), SKColor.Parse(dice.Next(3) == 0 ? "#B08AA8" : "#E8C8D0"));
            }
        }
    }
}
