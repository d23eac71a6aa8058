/*
 * Paints one of four paper landscapes in coordinates that are centred on Origin. Paint moves the
 * canvas there and passes it to the painter for the scenery, with mountains for a value that has
 * no arm. The painters share the peaks, trees and ground, and work from back to front, so the
 * order of their calls decides what hides what.
 */
using SkiaSharp;
using static System.FormattableString;

namespace Quenmarsh.Collection;

/// <summary>The paper scenery that stands up from a season's book. The middle of the book is at <see cref="Origin"/>.</summary>
sealed record BookSceneryArt(SeasonScenery Scenery) : Art
{
    /// <summary>
    /// The picture is twice as wide as X and reaches 80 below Y. The river runs down to 70, so it
    /// still fits; a longer one needs a taller Size.
    /// </summary>
    public static readonly Vector2 Origin = new(420, 380);

    const string Ground = "M-318 -52 Q-300 -104 -246 -88 Q-200 -132 -140 -100 Q-80 -136 0 -104 Q80 -136 140 -100 Q200 -128 246 -88 "
        + "Q300 -104 318 -52 C200 -48 90 -66 0 -30 C-90 -66 -200 -48 -318 -52 Z";

    /// <summary>
    /// Starts at -178, inside the dark hollow painted before it, and ends at 70, well below the
    /// ground's lower edge, so that it spills out over the book.
    /// </summary>
    const string River = "M-14 -178 Q-25 -176 -26 -150 L-32 -62 C-90 -58 -96 -34 -52 -26 C-20 -20 -30 -8 -44 4 Q-58 18 -58 70 H22 "
        + "Q20 20 44 4 C66 -10 40 -20 62 -28 C100 -40 80 -58 32 -62 L24 -150 Q23 -176 12 -178 Z";

    const string Ripples = "M-8 -166 l-2 40 M9 -146 l3 52 M-15 -112 l-2 30 M-50 -38 q18 6 34 5 M14 -32 q20 0 36 -7 M-12 -6 q14 4 30 -2 "
        + "M-42 28 v24 M-18 20 v26 M6 28 v22";

    static readonly SKColor bark = SKColor.Parse("#B9733A");

    public override SKSize Size => new(2 * Origin.X, Origin.Y + 80);

    public override void Paint(SKCanvas canvas)
    {
        using var place = canvas.Moved(Origin.X, Origin.Y);
        Action<SKCanvas> paint = Scenery switch
        {
            SeasonScenery.Beach => PaintBeach,
            SeasonScenery.Woods => PaintWoods,
            SeasonScenery.Moon => PaintMoon,
            _ => PaintMountains,
        };
        paint(canvas);
    }

    static void PaintMountains(SKCanvas canvas)
    {
        PaintPeak(canvas, -150, 0.82f, "#7A86E0");
        PaintPeak(canvas, 168, 0.74f, "#7A86E0");
        // The large middle peak comes after the two side peaks, so that it overlaps them.
        PaintPeak(canvas, 6, 1.12f, "#5A6FD6");
        PaintTrees(canvas, side: -1, isPalm: true);
        PaintTrees(canvas, side: 1, isPalm: false);
        PaintGround(canvas, "#9BE05A", "#35A84C");
        canvas.FillContour("M-44 -150 L-34 -186 L-14 -204 H12 L32 -188 L44 -150 Z", SKColor.Parse("#4448A8"));
        canvas.FillContour(River, Brush.Down(SKColor.Parse("#C8F6FF"), SKColor.Parse("#4CC8F5"), Palette.Blue), SKColors.White);
        canvas.StrokeContour(Ripples, 4, SKColors.White.Fade(0.8f));
        // These discs of foam hide the bend near -60 where the straight fall turns into the wider
        // pool.
        foreach (var (x, y, radius) in new[] { (-32, -54, 13), (-13, -60, 16), (10, -58, 17), (31, -53, 12) })
            canvas.Fill(Shape.Disc(x, y, radius), Brush.Down(SKColors.White, SKColor.Parse("#D8F4FF")));
    }

    static void PaintWoods(SKCanvas canvas)
    {
        foreach (var (index, color) in new[] { Palette.Red, Palette.Gold, Palette.Green, Palette.Blue }.Index())
        {
            // The radii are 262, 246, 230 and 214. A stroke of 17 is one more than the step of 16,
            // so neighbouring bands overlap and leave no gap.
            var radius = 262 - 16 * index;
            // Invariant keeps the minus sign plain, as some cultures write another character that
            // a path can't contain. The arc's ends at -76 are later hidden by the ground.
            canvas.StrokeContour(Invariant($"M{-radius} -76 A{radius} {radius} 0 0 1 {radius} -76"), 17, color.Light(0.25f));
        }

        PaintTrees(canvas, side: -1, isPalm: false);
        PaintTrees(canvas, side: 1, isPalm: false);
        canvas.FillContour("M-34 -80 Q-16 -130 -24 -200 H24 Q16 -130 34 -80 Z", Brush.Down(bark.Dark(0.3f), bark), SKColors.White);
        (int X, int Y, int Radius)[] crown = [(0, -288, 58), (-66, -258, 52), (66, -258, 52), (-92, -208, 44), (92, -208, 44), (0, -222, 60)];
        // The white discs are finished before any green one. In a single loop, their rims of 5
        // would cut across neighbouring discs instead of forming one outline round the crown.
        foreach (var (x, y, radius) in crown)
            canvas.Fill(Shape.Disc(x, y, radius + 5), SKColors.White);

        foreach (var (x, y, radius) in crown)
        {
            canvas.Fill(Shape.Disc(x, y, radius), Brush.Down(SKColor.Parse("#8FDC55"), SKColor.Parse("#2F9E4C")));
            canvas.Gem(x + 14, y - 8, 7, Palette.Red);
        }

        PaintGround(canvas, "#9BE05A", "#35A84C");
    }

    static void PaintBeach(SKCanvas canvas)
    {
        canvas.Fill(Shape.Disc(0, -214, 130), SKColors.White);
        canvas.Fill(Shape.Disc(0, -214, 125), Brush.Down(SKColor.Parse("#FFF07A"), Palette.Orange));
        foreach (var (y, color) in new[] { (-176, "#4CC8F5"), (-140, "#2F9CF0") })
        {
            // Seven waves of 72 make 504, which leads from -252 to 252, just short of the closing
            // corner at 280. A change to the count or the width must keep that sum.
            var waves = string.Concat(Enumerable.Repeat(" q36 34 72 0", 7));
            canvas.FillContour(Invariant($"M-280 -80 L-252 {y}{waves} L280 -80 Z"), SKColor.Parse(color), SKColors.White, 10);
        }

        PaintTrees(canvas, side: -1, isPalm: true);
        PaintTrees(canvas, side: 1, isPalm: true);
        PaintGround(canvas, "#FFECB0", "#F5BE62");
    }

    static void PaintMoon(SKCanvas canvas)
    {
        var moon = Shape.Disc(0, -196, 150);
        // A negative inset grows the disc, which leaves a white rim of 5 round the moon.
        canvas.Fill(moon.Inset(-5), SKColors.White);
        canvas.Fill(moon, Brush.Down(SKColor.Parse("#FFF8C8"), SKColor.Parse("#FFC04A")));
        foreach (var (x, y, radius) in new[] { (-84, -262, 26), (-110, -190, 17), (96, -170, 24), (-30, -314, 13), (112, -232, 12) })
            canvas.Fill(Shape.Disc(x, y, radius), Palette.DeepGold.Fade(0.28f));

        PaintPeak(canvas, -206, 0.58f, "#7A6AD8");
        PaintPeak(canvas, 206, 0.52f, "#7A6AD8");
        // The ground covers the feet of the peaks, and the craters come after it because they lie
        // on its surface.
        PaintGround(canvas, "#DCD8F8", "#8A7ED0");
        foreach (var (x, y, radius) in new[] { (-60, -86, 26), (46, -74, 20), (-236, -68, 18), (214, -82, 16) })
            canvas.Fill(Shape.Oval(x, y, radius, 0.35f * radius), SKColor.Parse("#5A4CA8").Fade(0.4f));
    }

    static void PaintGround(SKCanvas canvas, string top, string bottom) =>
        canvas.FillContour(Ground, Brush.Down(SKColor.Parse(top), SKColor.Parse(bottom)), SKColors.White, 9);

    /// <summary>
    /// Side is -1 for left and 1 for right. It places the trees and also flips them: at 1 the x
    /// scale is -1, so the right-hand trees mirror the left-hand ones. The trees stand at -64, and
    /// callers paint the ground afterwards to cover their feet.
    /// </summary>
    static void PaintTrees(SKCanvas canvas, int side, bool isPalm)
    {
        foreach (var (x, scale) in new[] { (292, 4.1f), (224, 3.1f) })
        {
            using var place = canvas.Moved(side * x, -64, scale);
            canvas.Scale(-side, 1);
            if (isPalm)
                canvas.Palm(SKColor.Parse("#22A85A"), bark);
            else
                canvas.Pine(SKColor.Parse("#1C9A6B"), Palette.OnMaple);
        }
    }

    static void PaintPeak(SKCanvas canvas, float x, float scale, string color)
    {
        const string shade = "M0 -250 L16 -186 L-4 -140 L36 -80 L20 0 H180 V-250 Z M-92 -124 L-84 -70 L-104 0 H-60 L-48 -80 L-70 -116 Z";
        using var place = canvas.Moved(x, -70, scale);
        var rock = SKColor.Parse(color);
        using var peak = Contour.Of("M-170 0 L-92 -124 L-70 -116 L-12 -232 Q0 -250 12 -232 L84 -104 L104 -110 L170 0 Z");
        // Dividing by the scale cancels the canvas's own scaling, so that large and small peaks
        // get the same rim. At 0.5 the width is 20, drawn as 10.
        canvas.Outline(peak, 10 / scale, SKColors.White);
        canvas.Fill(peak, Brush.Down(rock.Light(0.15f), rock.Light(0.35f)));
        // The snow and the shade reach beyond the rock and are cut to its silhouette. The clip
        // starts after the outline, which would otherwise lose its outer half.
        using var clip = canvas.Within(peak);
        canvas.FillContour("M-80 -260 V-150 L-46 -168 L-26 -144 L0 -172 L24 -146 L44 -166 L80 -150 V-260 Z", SKColors.White);
        canvas.FillContour(shade, rock.Dark(0.4f).Fade(0.3f));
    }
}
