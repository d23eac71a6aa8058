/*
 * Adds a method to SKCanvas that paints a key whose shaft and collar are shared by all themes,
 * while ColorsOf and DrawBow vary metal, ink, gem and bow. The ink outlines lie beneath the golden
 * shaft and the gem comes last, so the parts read as one piece. Coordinates are centred on the
 * key, with the bow's middle at BowY. A theme without a case gets the clover bow in both switches,
 * so a new season needs a case in each.
 */
using SkiaSharp;

namespace Quenmarsh.SeasonPass;

/// <summary>The season's key: each season has a bow and a metal of its own.</summary>
static class SeasonKeyPainting
{
    /// <summary>
    /// Two shapes, shaft and bit. The bit starts at x 8, inside the shaft's edge at 12, so no gap
    /// shows between them.
    /// </summary>
    const string Shaft = "M-12 -40 H12 V128 H-12 Z M8 74 H50 V96 H34 V106 H50 V128 H8 Z";
    const string Collar = "M-24 -34 H24 V-18 H-24 Z M-19 -10 H19 V0 H-19 Z";
    const string Leaf = "M0 -74 L15 -48 L31 -56 L29 -32 L60 -37 L49 -16 L68 -3 L41 13 L45 29 L11 25 L0 44 L-11 25 L-45 29 L-41 13 L-68 -3 L-49 -16 L-60 -37 L-29 -32 L-31 -56 L-15 -48 Z";
    const string Star = "M0 -70 L20 -26 L68 -21 L32 11 L42 58 L0 34 L-42 58 L-32 11 L-68 -21 L-20 -26 Z";
    const string Crown = "M-54 36 L-66 -38 L-33 -10 L0 -62 L33 -10 L66 -38 L54 36 Z";
    /// <summary>
    /// The bows are drawn around their own middle and moved here; the gem uses it directly.
    /// </summary>
    const float BowY = -74;

    extension(SKCanvas canvas)
    {
        /// <summary>250 long at scale 1, around the middle.</summary>
        public void DrawSeasonKey(SeasonPassThemeType theme, float x, float y, float scale, float turn = 0)
        {
            var (metal, ink, gem) = ColorsOf(theme);
            using var place = canvas.Moved(x, y, scale, turn);
            canvas.StrokeContour(Shaft, 12, ink);
            canvas.StrokeContour(Collar, 12, ink);
            // The move has to end before the shaft is filled, or the shaft would rise by 74 as
            // well.
            using (canvas.Moved(0, BowY))
                DrawBow(canvas, theme, metal, ink);

            // Filled after the bow, so that the shaft's top at -40 overlaps the bow without an ink
            // line between them.
            canvas.FillContour(Shaft, Brush.Across((metal.Dark(0.2f), 0), (metal.Light(0.32f), 0.3f), (metal, 0.6f), (metal.Dark(0.4f), 1)));
            canvas.FillContour(Collar, Brush.Metal(metal));
            canvas.Fill(Shape.Disc(0, BowY, 23), ink);
            canvas.Fill(Shape.Disc(0, BowY, 18), Brush.Down(gem.Light(0.45f), gem));
            canvas.Fill(Shape.Oval(-5, BowY - 7, 7, 5), SKColors.White.Fade(0.85f));
            canvas.StrokeContour("M-5 8 V118", 4, SKColors.White.Fade(0.55f));
        }
    }

    static (SKColor Metal, SKColor Ink, SKColor Gem) ColorsOf(SeasonPassThemeType theme)
    {
        // The strings are parsed below, and SKColor.Parse throws on a malformed one.
        var (metal, ink, gem) = theme switch
        {
            SeasonPassThemeType.Winter => ("#9AD4F8", "#15457E", "#2A7DEB"),
            SeasonPassThemeType.Spring => ("#FFC62B", "#7A2450", "#FF9A1F"),
            SeasonPassThemeType.Summer => ("#FFC62B", "#8A3A08", "#14B4DC"),
            SeasonPassThemeType.Autumn => ("#F5893A", "#6B220C", "#E8322A"),
            SeasonPassThemeType.Special_1 => ("#FFD75A", "#2A2A7A", "#3A6BF0"),
            SeasonPassThemeType.Special_2 => ("#FFC62B", "#6E1230", "#E01E4E"),
            _ => ("#FFC62B", "#7A3408", "#F0307A"),
        };
        return (SKColor.Parse(metal), SKColor.Parse(ink), SKColor.Parse(gem));
    }

    static void DrawBow(SKCanvas canvas, SeasonPassThemeType theme, SKColor metal, SKColor ink)
    {
        switch (theme)
        {
            case SeasonPassThemeType.Winter:
                // The same flake twice: 26 against 14 in width and 18 against 12 at the tips both
                // leave 6 of ink.
                DrawSnowflake(canvas, 26, 18, ink);
                DrawSnowflake(canvas, 14, 12, metal.Light(0.25f));
                break;
            case SeasonPassThemeType.Spring:
                // All petals in ink first, then all in pink with a radius 6 smaller, so the
                // outline runs around the flower and not across its petals.
                DrawPetals(canvas, 5, 40, 35, ink);
                DrawPetals(canvas, 5, 40, 29, Brush.Outwards(SKColor.Parse("#FFD3E6"), SKColor.Parse("#FF7DB2")));
                canvas.Fill(Shape.Disc(0, 0, 32), Brush.Metal(metal));
                break;
            case SeasonPassThemeType.Summer:
                for (var ray = 0; ray < 10; ray++)
                {
                    using var turned = canvas.Moved(0, 0, turn: 36 * ray);
                    canvas.FillContour("M-13 -42 L0 -72 L13 -42 Z", SKColor.Parse("#FF8A1E"), ink, 6);
                }

                // The disc of 50 hides the bases of the rays, whose corners lie about 44 from the
                // middle.
                canvas.Fill(Shape.Disc(0, 0, 50), ink);
                canvas.Fill(Shape.Disc(0, 0, 44), Brush.Metal(metal));
                break;
            case SeasonPassThemeType.Autumn:
                canvas.FillContour(Leaf, Brush.Down(SKColor.Parse("#FFC24A"), metal, SKColor.Parse("#D2402A")), ink, 7);
                canvas.StrokeContour("M0 30 V-52 M0 12 L-46 -8 M0 12 L46 -8", 4, ink.Fade(0.45f));
                break;
            case SeasonPassThemeType.Special_1:
                canvas.FillContour(Star, Brush.Metal(metal), ink, 9);
                break;
            case SeasonPassThemeType.Special_2:
                canvas.FillContour(Crown, Brush.Metal(metal), ink, 7);
                // One bead on each point of the crown, 2 units above its tip.
                foreach (var (x, y) in (ReadOnlySpan<(float, float)>)[(-66, -40), (0, -64), (66, -40)])
                {
                    canvas.Fill(Shape.Disc(x, y, 13), ink);
                    canvas.Fill(Shape.Disc(x, y, 9), SKColor.Parse("#FF5A7E"));
                }

                break;
            default:
                DrawClover(canvas, metal, ink);
                break;
        }
    }

    static void DrawClover(SKCanvas canvas, SKColor metal, SKColor ink)
    {
        ReadOnlySpan<(float X, float Y)> leaves = [(0, -30), (-34, 8), (34, 8)];
        foreach (var (x, y) in leaves)
            canvas.Fill(Shape.Disc(x, y, 40), ink);

        // A second pass, so that no leaf's ink covers another leaf's gold. The upper leaf lies
        // about 51 from the lower two, so gold of radius 34 just reaches the neighbour's ring of
        // 17; a larger disc would cut into it.
        foreach (var (x, y) in leaves)
        {
            canvas.Fill(Shape.Disc(x, y, 34), Brush.Metal(metal));
            canvas.Fill(Shape.Disc(x, y, 17), ink);
            canvas.Fill(Shape.Disc(x, y, 12), SKColor.Parse("#B35A10"));
        }
    }

    static void DrawSnowflake(SKCanvas canvas, float width, float tip, SKColor color)
    {
        for (var arm = 0; arm < 6; arm++)
        {
            // Disposed at the end of each pass, so the turns do not add up: arm 2 stands at 120
            // degrees, not at 180.
            using var turned = canvas.Moved(0, 0, turn: 60 * arm);
            canvas.Line(0, 0, 0, -54, width, color);
            canvas.StrokeContour("M-17 -52 L0 -36 L17 -52", 0.7f * width, color);
            canvas.Fill(Shape.Disc(0, -56, tip), color);
        }
    }

    static void DrawPetals(SKCanvas canvas, int count, float distance, float radius, Brush brush)
    {
        for (var petal = 0; petal < count; petal++)
        {
            // The float 360f keeps the division exact for counts that do not divide 360; five
            // petals stand 72 degrees apart.
            using var turned = canvas.Moved(0, 0, turn: 360f / count * petal);
            canvas.Fill(Shape.Disc(0, -distance, radius), brush);
        }
    }
}
