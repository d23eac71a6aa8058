/*
 * Paints the seasonal clothes of DragonArt in two layers, which are chosen by theme independently
 * of each other. DragonArt calls PaintNeck after the trunk and before the arms, and PaintHat at
 * the end of the head, inside its tilt. The coordinates are the dragon's own, with the origin at
 * the middle of its head, so they only fit a canvas that is already moved there. A theme without a
 * case, such as GoldenPass, paints nothing.
 */
using SkiaSharp;

namespace Quenmarsh.SeasonPass;

/// <summary>What the dragon wears in each season, around the middle of its head.</summary>
static class DragonWear
{
    static readonly SKColor wool = SKColor.Parse("#F0414E");
    static readonly SKColor woolInk = SKColor.Parse("#7E1434");
    /// <summary>
    /// An arc of seven flowers over the brow, symmetrical about x 0, with turns that follow the
    /// curve.
    /// </summary>
    static readonly (float X, float Y, float Turn)[] wreath = [(-84, -62, -40), (-60, -84, -28), (-31, -97, -14), (0, -102, 0), (31, -97, 14), (60, -84, 28), (84, -62, 40)];

    /// <summary>Under the chin.</summary>
    public static void PaintNeck(SKCanvas canvas, SeasonPassThemeType theme)
    {
        switch (theme)
        {
            case SeasonPassThemeType.Winter:
                PaintScarf(canvas, wool, woolInk);
                break;
            case SeasonPassThemeType.Autumn:
                PaintScarf(canvas, SKColor.Parse("#F5A32A"), SKColor.Parse("#8A3A10"));
                break;
            case SeasonPassThemeType.Summer:
                // Seven flowers hang in an arc: x runs from -72 to 72, and y goes from 96 at the
                // ends to 96 + 34 = 130 at the fourth.
                for (var i = 0; i < 7; i++)
                    canvas.DrawTurned(new IconArt("../cards/hibiscus", 44, 0.2f), -72 + 24 * i, 96 + 34 * MathF.Sin(MathF.PI * i / 6), 40 * i);

                break;
            case SeasonPassThemeType.Special_2:
                canvas.FillContour("M-86 76 Q0 130 86 76 L98 112 Q0 182 -98 112 Z", Brush.Down(SKColors.White, SKColor.Parse("#E8DCEC")), SKColor.Parse("#6E1230"), 7);
                foreach (var (x, y) in (ReadOnlySpan<(float, float)>)[(-70, 108), (-42, 128), (-12, 124), (14, 138), (42, 124), (70, 108)])
                    canvas.Fill(Shape.Oval(x, y, 4, 8), SKColor.Parse("#3A2A44"));

                break;
        }
    }

    /// <summary>Between the horns.</summary>
    public static void PaintHat(SKCanvas canvas, SeasonPassThemeType theme)
    {
        switch (theme)
        {
            case SeasonPassThemeType.Winter:
                canvas.FillContour("M-54 -88 C-56 -136 -32 -156 0 -156 C32 -156 56 -136 54 -88 Z", Brush.Down(wool.Light(0.2f), wool), woolInk, 7);
                canvas.StrokeContour("M-22 -150 Q-30 -122 -26 -98 M22 -150 Q30 -122 26 -98 M0 -154 V-100", 4, woolInk.Fade(0.35f));
                // The brim covers the lower ends of the ribs, so it has to follow them.
                canvas.FillContour("M-62 -94 Q0 -122 62 -94 Q68 -78 58 -70 Q0 -96 -58 -70 Q-68 -78 -62 -94 Z", Brush.Down(SKColors.White, SKColor.Parse("#D6E8F8")), woolInk, 6);
                canvas.Fill(Shape.Disc(0, -158, 21), woolInk);
                canvas.Fill(Shape.Disc(0, -158, 17), Brush.Outwards(SKColors.White, SKColor.Parse("#D6E8F8")));
                break;
            case SeasonPassThemeType.Spring:
                // The parity of X picks the flower: -31 and 31 are odd and get the plain blossom,
                // the other five the cherry blossom. Moving a flower by one unit can change its
                // kind.
                foreach (var (x, y, turn) in wreath)
                    canvas.DrawTurned(new IconArt(x % 2 == 0 ? "../cards/cherry-blossom" : "../cards/blossom", 50, 0.3f), x, y, turn);

                break;
            case SeasonPassThemeType.Summer:
                canvas.DrawTurned(new IconArt("../cards/dark-sunglasses", 156, 0.3f), 0, -74, 0);
                break;
            case SeasonPassThemeType.Autumn:
                canvas.DrawTurned(new IconArt("maple-leaf", 92), -6, -128, -12);
                break;
            case SeasonPassThemeType.Special_1:
                var (blue, ink) = (SKColor.Parse("#3A5AF0"), SKColor.Parse("#1A1F6A"));
                canvas.FillContour("M-58 -84 Q-26 -126 -4 -176 Q34 -140 58 -84 Q0 -112 -58 -84 Z", Brush.Down(blue.Light(0.3f), blue), ink, 7);
                canvas.FillContour("M-76 -78 Q0 -124 76 -78 Q80 -64 68 -62 Q0 -94 -68 -62 Q-80 -64 -76 -78 Z", Brush.Metal(Palette.Gold), ink, 6);
                canvas.DrawCentred(new IconArt(Icon.Star, 38, 0), 3, -128);
                break;
            case SeasonPassThemeType.Special_2:
                // Same size and place as the crown that DragonArt paints in its other poses.
                canvas.DrawCentred(new IconArt(Icon.Crown, 104), 0, -134);
                break;
        }
    }

    /// <summary>
    /// The hanging end comes first and the loop around the neck covers its top; the white stripes
    /// follow the piece they lie on.
    /// </summary>
    static void PaintScarf(SKCanvas canvas, SKColor color, SKColor ink)
    {
        canvas.FillContour("M-62 112 L-26 122 L-34 204 L-74 194 Z", Brush.Down(color, color.Dark(0.2f)), ink, 7);
        canvas.StrokeContour("M-68 176 L-32 184", 12, SKColors.White.Fade(0.9f));
        canvas.FillContour("M-84 74 Q0 126 84 74 L90 106 Q0 166 -90 106 Z", Brush.Down(color.Light(0.15f), color), ink, 7);
        canvas.StrokeContour("M-46 98 L-54 126 M2 108 V138 M48 98 L58 124", 11, SKColors.White.Fade(0.9f));
    }
}
