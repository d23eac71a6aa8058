/*
 * Gives the treasury its seasonal scenery through methods added to the canvas. DrawSeasonView
 * paints the land seen through an arch; its caller first clips to the arch and moves the origin to
 * the middle of the sill, so heights are negative. Most positions across are fractions of half,
 * which lets one landscape fit arches of different widths. DrawGarland works in the caller's own
 * coordinates: it strokes a cord and has DrawPiece paint an ornament at points along it, or hands
 * over to DrawVelvet.
 */
using Quenmarsh.Collection;
using SkiaSharp;

namespace Quenmarsh.SeasonPass;

/// <summary>What the treasury's arches open on in each season, and the garlands that hang over them.</summary>
static class SeasonViewPainting
{
    /// <summary>
    /// The count for a cord 400 long; DrawGarland scales it with the length.
    /// </summary>
    const int GarlandPieces = 11;

    static readonly SKColor bark = SKColor.Parse("#7A4A2E");
    static readonly SKColor[] lamps = [Palette.Red, Palette.Gold, Palette.Green, Palette.Pink];
    static readonly SKColor[] pennants = [SKColor.Parse("#FF6A5A"), SKColor.Parse("#FFF3D0"), Palette.Gold];
    static readonly SKColor[] leaves = [SKColor.Parse("#F58A2A"), SKColor.Parse("#FFC23A"), SKColor.Parse("#D2502E")];

    extension(SKCanvas canvas)
    {
        /// <summary>The land outside, from the middle of the sill up.</summary>
        /// <param name="half">Half the arch's width.</param>
        public void DrawSeasonView(SeasonPassThemeType theme, float half)
        {
            // A theme without a case, such as GoldenPass, adds nothing, and the arch shows only
            // the sky that was filled before.
            switch (theme)
            {
                case SeasonPassThemeType.Winter:
                    canvas.Fill(Shape.Disc(0.35f * half, -330, 30), Brush.Outwards(SKColors.White, SKColor.Parse("#E4F6FF")));
                    canvas.DrawHills(half, SKColor.Parse("#BFE4F6"), SKColors.White, SKColor.Parse("#A8D8EE"));
                    canvas.DrawPlants(half, 3.9f, () => canvas.Pine(SKColor.Parse("#2C9A84"), bark, hasSnow: true));
                    break;
                case SeasonPassThemeType.Spring:
                    canvas.DrawCentred(new CloudArt(130), -0.3f * half, -330);
                    canvas.DrawHills(half, SKColor.Parse("#A6DE9A"), SKColor.Parse("#C6F07E"), SKColor.Parse("#58B850"));
                    canvas.DrawPlants(half, 1.5f, () => Greenery.PaintTree(canvas, 0, 0, 100, new(SKColor.Parse("#FFE3EE"), SKColor.Parse("#FFA9CB"), SKColor.Parse("#F277A8"))));
                    break;
                case SeasonPassThemeType.Summer:
                    canvas.DrawCentred(new GlowArt(90, SKColor.Parse("#FFF6A8")), 0.3f * half, -290);
                    canvas.Fill(Shape.Disc(0.3f * half, -290, 34), SKColor.Parse("#FFE25A"));
                    canvas.Fill(Shape.Box(-half, -190, 2 * half, 190), Brush.Down(SKColor.Parse("#2AB4E0"), SKColor.Parse("#7AE8E4")));
                    // The sand is painted over the lower part of the sea, so water shows only
                    // between -190 and the curve that starts at -90.
                    canvas.FillContour($"M{-half} -90 Q{-0.2f * half} -132 {half} -84 V0 H{-half} Z", Brush.Down(SKColor.Parse("#FFEBB0"), SKColor.Parse("#F5C56A")));
                    canvas.DrawPlants(half, 4.2f, () => canvas.Palm(SKColor.Parse("#3DB85A"), bark));
                    break;
                case SeasonPassThemeType.Autumn:
                    canvas.DrawHills(half, SKColor.Parse("#D88A5A"), SKColor.Parse("#F2CE6A"), SKColor.Parse("#C06A36"));
                    canvas.DrawPlants(half, 1.6f, () => Greenery.PaintTree(canvas, 0, 0, 100, new(SKColor.Parse("#FFD04A"), SKColor.Parse("#F58A2A"), SKColor.Parse("#D2502E"))));
                    break;
                case SeasonPassThemeType.Special_1:
                    // Seeding with half gives the same stars at each repaint. Arches of equal
                    // width share one sky, and a wider arch gets another.
                    var dice = new Random((int)half);
                    // 2 * next - 1 runs from -1 to 1, so a throw of 0.25 at half 210 puts a star
                    // at -105. Stars spread over the 400 above the sill, and the hills painted
                    // later hide the lowest.
                    for (var i = 0; i < 26; i++)
                        canvas.Fill(Shape.Disc(half * (2 * dice.NextSingle() - 1), -400 * dice.NextSingle(), 1.5f + 2.5f * dice.NextSingle()), SKColors.White.Fade(0.9f));

                    canvas.DrawTurned(new IconArt("../cards/ringed-planet", 0.95f * half, 0), 0.1f * half, -270, -8);
                    canvas.DrawHills(half, SKColor.Parse("#5A48B8"), SKColor.Parse("#9A84E8"), SKColor.Parse("#4A38A0"));
                    break;
                case SeasonPassThemeType.Special_2:
                    canvas.DrawHills(half, SKColor.Parse("#D89AA8"), SKColor.Parse("#A8DC78"), SKColor.Parse("#4FA050"));
                    canvas.DrawCentred(new IconArt("../cards/european-castle", 1.35f * half, 0), 0, -176);
                    break;
            }
        }

        /// <summary>Hangs between two points of the same height.</summary>
        public void DrawGarland(SeasonPassThemeType theme, float from, float to, float y)
        {
            // Callers may ask for a garland in any theme; the golden pass simply gets none.
            if (theme == SeasonPassThemeType.GoldenPass)
                return;

            var (length, sag) = (to - from, 0.16f * (to - from));
            if (theme == SeasonPassThemeType.Special_2)
            {
                DrawVelvet(canvas, from, length, y, sag);
                return;
            }

            // A quadratic curve comes only halfway to its control point, hence the doubled sag.
            // From 286 to 794 the length is 508 and the sag 81.28, so the control lies 162.56
            // below the ends and the cord hangs 81.28 at its middle.
            var cord = $"M{from} {y} Q{from + length / 2} {y + 2 * sag} {to} {y}";
            canvas.StrokeContour(cord, theme == SeasonPassThemeType.Winter ? 20 : 6, theme switch
            {
                SeasonPassThemeType.Winter => SKColor.Parse("#1F7A5C"),
                SeasonPassThemeType.Spring => SKColor.Parse("#4FA84A"),
                SeasonPassThemeType.Autumn => bark,
                _ => SKColors.White.Fade(0.85f),
            });
            // The fraction is cut off: a length of 508 gives 13.97 and so 13 pieces, 272 gives 7.
            // Very short cords still get 4.
            var pieces = Math.Max(4, (int)(GarlandPieces * length / 400));
            for (var i = 0; i < pieces; i++)
            {
                // The half step puts a piece in the middle of its share of the cord, so none sits
                // on the fastening points.
                var t = (i + 0.5f) / pieces;
                // 4 * sag * t * (1 - t) is the height of the cord itself at t, for example 0.75 of
                // the sag at t = 0.25. If the curve above changes, this must change with it. The
                // turn goes from nearly 14 through 0 at the middle to nearly -14.
                using var place = canvas.Moved(from + length * t, y + 4 * sag * t * (1 - t), turn: 14 * (1 - 2 * t));
                DrawPiece(canvas, theme, i);
            }
        }

        void DrawHills(float half, SKColor far, SKColor near, SKColor foot)
        {
            // T mirrors the last control point about the crest at 0.2, from (-0.4, -236) to (0.8,
            // -124), so the ridge dips without a kink.
            canvas.FillContour($"M{-half} -170 Q{-0.4f * half} -236 {0.2f * half} -180 T{half} -190 V0 H{-half} Z", far);
            canvas.FillContour($"M{-half} -96 Q{0.1f * half} -156 {half} -110 V0 H{-half} Z", Brush.Down(near, foot));
        }

        /// <summary>Three of the same kind, the nearest in front.</summary>
        void DrawPlants(float half, float scale, Action plant)
        {
            // Listed from the farthest to the nearest, because later plants cover earlier ones.
            // Positions across follow half but sizes do not, so plants fill more of a narrow arch.
            foreach (var (x, y, size) in (ReadOnlySpan<(float, float, float)>)[(0.15f, -146, 0.62f), (-0.55f, -118, 0.86f), (0.6f, -84, 1)])
            {
                // The action takes no canvas: it draws on the one it captured, which is the one
                // moved here.
                using var place = canvas.Moved(x * half, y, scale * size);
                plant();
            }
        }
    }

    static void DrawPiece(SKCanvas canvas, SeasonPassThemeType theme, int number)
    {
        // The origin is the point on the cord, with positive heights hanging below it. Remainders
        // of the number vary neighbouring pieces in a fixed rhythm.
        switch (theme)
        {
            case SeasonPassThemeType.Winter:
                var lamp = lamps[number % lamps.Length];
                canvas.DrawCentred(new GlowArt(30, lamp.Light(0.4f).Fade(0.8f)), 0, 12);
                canvas.Fill(Shape.Disc(0, 12, 12), Brush.Around(-4, 8, 18, (SKColors.White, 0), (lamp, 0.5f), (lamp.Dark(0.3f), 1)));
                break;
            case SeasonPassThemeType.Spring:
                canvas.DrawTurned(new IconArt(number % 2 == 0 ? "../cards/blossom" : "../cards/cherry-blossom", 46, 0), 0, 2, 24 * number);
                break;
            case SeasonPassThemeType.Summer:
                var cloth = pennants[number % pennants.Length];
                canvas.FillContour("M-16 0 H16 L0 38 Z", Brush.Down(cloth.Light(0.2f), cloth), cloth.Dark(0.4f), 3);
                break;
            case SeasonPassThemeType.Autumn:
                // Turns alternate between 150 and 210, which is 30 to either side of upside down.
                using (canvas.Moved(0, 0, 0.46f, 150 + 60 * (number % 2)))
                    canvas.Leaf(leaves[number % leaves.Length]);

                break;
            default:
                // Drops repeat as 18, 40 and 62. Special_1 comes here, while GoldenPass and
                // Special_2 have left DrawGarland before any piece is drawn.
                var drop = 18 + 22 * (number % 3);
                canvas.Line(0, 0, 0, drop, 3, SKColors.White.Fade(0.7f));
                canvas.DrawCentred(new IconArt(Icon.Star, 34), 0, drop + 12);
                break;
        }
    }

    /// <summary>Red cloth with a golden seam.</summary>
    static void DrawVelvet(SKCanvas canvas, float from, float length, float y, float sag)
    {
        var (middle, to, red) = (from + length / 2, from + length, SKColor.Parse("#C81E4A"));
        // The control at 2.6 sags lets the lower edge hang 1.3 sags, while the upper edge hangs
        // only 0.45. The cloth is therefore 36 deep at its ends and 36 + 0.85 * sag in the middle,
        // about 105 for a length of 508.
        var edge = $"M{from} {y + 20} Q{middle} {y + 20 + 2.6f * sag} {to} {y + 20}";
        // The open edge is continued back along the top to close the cloth. The seam later strokes
        // the same edge alone, so the two always match.
        canvas.FillContour($"{edge} V{y - 16} Q{middle} {y - 16 + 0.9f * sag} {from} {y - 16} Z", Brush.Down(red.Dark(0.35f), red, red.Light(0.15f)));
        // The folds' factors of 1.3, 1.7 and 2.1 lie between the 0.9 of the upper edge and the 2.6
        // of the lower.
        for (var fold = 1; fold < 4; fold++)
            canvas.StrokeContour($"M{from + 8} {y} Q{middle} {y + (0.9f + 0.4f * fold) * sag} {to - 8} {y}", 5, red.Dark(0.45f).Fade(0.6f), 2);

        canvas.StrokeContour(edge, 9, Palette.Gold);
        // Painted last, to cover the ends of cloth and seam.
        foreach (var x in (float[])[from, to])
            canvas.Fill(Shape.Disc(x, y + 4, 20), Brush.Metal(Palette.Gold));
    }
}
