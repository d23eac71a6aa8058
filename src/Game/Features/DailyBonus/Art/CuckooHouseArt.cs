/*
 * Paints the gable in layers from the wall up to the clock, where each layer hides the edges of
 * those before it. Windows, tiles and shutters are drawn for the right half and mirrored at Axis;
 * their x counts from the axis, while the other parts use canvas coordinates. IsOpen changes the
 * shutters only.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The gable of the cuckoo clock above the daily bonus sheet, with its shutters open or closed.</summary>
public sealed record CuckooHouseArt(bool IsOpen) : Art
{
    const float Axis = 540;
    const int TilesPerCourse = 13;
    const string Ridge = "M34 552 C48 552 56 542 62 528 C180 290 370 140 540 64 C710 140 900 290 1018 528 C1024 542 1032 552 1046 552";

    static readonly SKColor roof = SKColor.Parse("#F4603F");

    public override SKSize Size => new(1080, 700);

    public override void Paint(SKCanvas canvas)
    {
        PaintWall(canvas);
        canvas.DrawMirrored(Axis, () => PaintWindow(canvas));
        PaintDoor(canvas);
        // The lowest course comes first, so that each higher one overlaps it. The ridge then
        // covers the upper edge of the top course.
        for (var course = 2; course >= 0; course--)
            canvas.DrawMirrored(Axis, () => PaintTiles(canvas, course));

        PaintRidge(canvas);
        PaintClock(canvas);
    }

    static void PaintWall(SKCanvas canvas)
    {
        using var wall = Contour.Of("M104 700 V520 C200 330 380 200 540 110 C700 200 880 330 976 520 V700 Z");
        canvas.Fill(wall, Brush.Down(Palette.DeepMaple, Palette.LightMaple, Palette.Maple));
        // Stays in force to the end of the method, so it trims the boards to the gable and also
        // keeps the wide shadow under the roof from spilling past the wall.
        using var clip = canvas.Within(wall);
        for (var x = 140; x < 980; x += 73)
        {
            canvas.Line(x, 100, x, 700, 4, Palette.MapleLip.Fade(0.45f));
            canvas.Line(x + 4, 100, x + 4, 700, 3, SKColors.White.Fade(0.35f));
        }

        canvas.StrokeContour("M70 600 C190 360 380 230 540 140 C700 230 890 360 1010 600", 110, Palette.DeepMapleLip.Fade(0.6f), 18);
    }

    static void PaintWindow(SKCanvas canvas)
    {
        var frame = Palette.Teal.Dark(0.25f);
        canvas.FillContour("M196 590 V506 A52 52 0 0 1 300 506 V590 Z", Brush.Down(SKColor.Parse("#FFF6C2"), SKColor.Parse("#FFB83E")), frame, 20);
        canvas.StrokeContour("M248 456 V590 M198 520 H298", 8, frame);
        Greenery.PaintBush(canvas, 252, 590, 0.62f);
        Greenery.PaintFlower(canvas, 208, 586, Palette.Pink);
        Greenery.PaintFlower(canvas, 246, 566, Palette.Red);
        Greenery.PaintFlower(canvas, 290, 584, Palette.Pink);
    }

    /// <summary>One course of round tiles along the right half of the ridge.</summary>
    static void PaintTiles(SKCanvas canvas, int course)
    {
        var color = course == 2 ? Palette.Cream : course == 1 ? roof.Dark(0.1f) : roof.Light(0.1f);
        // Runs from the eaves up to the peak, so that the upper tiles overlap the lower ones; 0 to
        // 13 makes 14 tiles.
        for (var i = TilesPerCourse; i >= 0; i--)
        {
            // Course 1 is shifted by half a tile to stagger the joints. Its first share is 0.5 /
            // 13, and its last, 13.5 / 13, is cut to 1 so that no tile leaves the curve.
            var share = MathF.Min(1, (i + course % 2 * 0.5f) / TilesPerCourse);
            var point = AlongRidge(share);
            var tile = Shape.Disc(point.X - 17 * course * share, point.Y + 12 + 26 * course, 31);
            canvas.Fill(tile.Inset(-3).Lower(2), course == 2 ? Palette.MapleLip : roof.Dark(0.5f));
            canvas.Fill(tile, Brush.Down(color.Dark(0.08f), color.Light(0.22f)));
        }
    }

    /// <summary>
    /// A cubic Bézier curve from (0, 74) at the peak to (478, 540) at the eaves. Its points follow
    /// the right half of Ridge, less 540 in x and 10 to 12 units lower, so a change to one shape
    /// needs the same change in the other.
    /// </summary>
    static Vector2 AlongRidge(float t)
    {
        var u = 1 - t;
        return u * u * u * new Vector2(0, 74) + 3 * u * u * t * new Vector2(170, 150) + 3 * u * t * t * new Vector2(360, 300)
            + t * t * t * new Vector2(478, 540);
    }

    static void PaintRidge(SKCanvas canvas)
    {
        canvas.StrokeContour(Ridge, 42, Palette.Gold.Dark(0.55f));
        // Being 9 units narrower than the dark stroke, it leaves a rim of 4.5 on both sides.
        canvas.StrokeContour(Ridge, 33, Brush.Down(Palette.Gold.Light(0.45f), Palette.Gold, Palette.Gold.Dark(0.12f)));
        using (canvas.Moved(0, -7))
            canvas.StrokeContour(Ridge, 6, SKColors.White.Fade(0.55f));

        canvas.DrawCentred(new IconArt(Icon.Star, 100, 0.6f), Axis, 62);
    }

    static void PaintClock(SKCanvas canvas)
    {
        using var place = canvas.Moved(Axis, 514, 0.82f);
        canvas.Shadow(Shape.Disc(0, 0, 120), 10, 10, 0.4f);
        canvas.Fill(Shape.Disc(0, 0, 122), Palette.Gold.Dark(0.55f));
        canvas.Fill(Shape.Disc(0, 0, 118), Brush.Down(Palette.Gold.Light(0.5f), Palette.Gold, Palette.DeepGold));
        canvas.Fill(Shape.Disc(0, 0, 98), Brush.Down(SKColors.White, Palette.DeepCream));
        canvas.InnerShadow(Shape.Disc(0, 0, 98), 6, 5, Palette.DeepGold.Fade(0.7f));
        for (var hour = 0; hour < 12; hour++)
        {
            // Undone at the end of each pass, so the turns don't add up: hour 3 is turned by 90
            // degrees from upright. Hours 0, 3, 6 and 9 get the larger marks.
            using var turn = canvas.Moved(0, 0, turn: 30 * hour);
            canvas.Fill(Shape.Disc(0, -78, hour % 3 == 0 ? 9 : 5), hour % 3 == 0 ? roof : Palette.MapleLip);
        }

        // The long hand points straight up and the short one about 60 degrees to the right, so the
        // clock shows two.
        canvas.StrokeContour("M0 -60 V0 L38 -22", 12, Palette.Ink);
        canvas.Fill(Shape.Disc(0, 0, 14), Brush.Down(Palette.Gold.Light(0.3f), Palette.DeepGold));
    }

    void PaintDoor(SKCanvas canvas)
    {
        canvas.FillContour("M434 378 V268 A106 106 0 0 1 646 268 V378 Z", Brush.Down(Palette.DeepVelvet, Palette.LightVelvet), Palette.DeepMapleLip, 16);
        canvas.DrawMirrored(Axis, () =>
        {
            // The opening reaches 106 units from the axis. Open shutters start at 112, beside it;
            // closed ones span 3 to 102, which leaves a seam of 6 in the middle.
            var shutter = IsOpen ? "M112 262 Q140 236 178 246 V386 L112 372 Z" : "M3 166 A102 102 0 0 1 102 268 V376 H3 Z";
            var slats = IsOpen ? "M126 336 l38 6 M126 354 l38 7" : "M24 270 h58 M24 296 h58 M24 322 h58 M24 348 h58";
            canvas.FillContour(shutter, Brush.Down(Palette.Teal.Light(0.3f), Palette.Teal), Palette.Teal.Dark(0.5f));
            canvas.StrokeContour(slats, 5, Palette.Teal.Dark(0.35f));
        });
        // The ledge comes last to cover the door's lower edge at y 378.
        canvas.Shadow(Shape.Pill(410, 374, 260, 26), 8, 6, 0.4f);
        canvas.Draw(new ButtonArt(260, 30, Palette.MapleLip), 410, 374);
    }
}
