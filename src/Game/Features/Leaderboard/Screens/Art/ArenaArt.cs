/*
 * Paints the arena from back to front: sky, crowd, wall, floor, then confetti over everything.
 * Each layer covers the lower part of the one before, so the order in Paint matters. The crowd and
 * the wall's arches and pennants take their height from Crest. Each layer with random details
 * starts its own generator from a fixed seed, so repeated painting gives the same picture and a
 * change to one layer doesn't shift the others.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless.Leaderboard;

/// <summary>A tournament ground at dusk.</summary>
public sealed record ArenaArt : Art
{
    public static readonly SKColor Night = SKColor.Parse("#2E1E5E");

    public const float Height = 1010;

    const float Width = 1080;

    public override SKSize Size => new(Width, Height);

    public override void Paint(SKCanvas canvas)
    {
        PaintSky(canvas);
        PaintCrowd(canvas);
        PaintWall(canvas);
        // The gradient reaches the floor art's colour at 1000, which is where that art begins, so
        // the two join without a seam.
        canvas.FillContour($"M0 752 Q540 880 1080 752 V{Height} H0 Z", Brush.Down(Hex("#7A4CC0"), ArenaFloorArt.Color).Between(760, 1000));

        var random = new RandomSource(3);
        for (var i = 0; i < 26; i++)
        {
            using var place = canvas.Moved(random.Range(20, 1060), random.Range(440, 660), 0.4f + 0.3f * random.Value(), random.Range(0, 180));
            canvas.DrawCentred(new ConfettiArt(Festive(i), Round: false), 0, 0);
        }
    }

    static SKColor Hex(string color) => SKColor.Parse(color);

    /// <summary>
    /// Wraps around, so an index may exceed the number of colours but must not be negative.
    /// </summary>
    static SKColor Festive(int index) => ConfettiArt.Colors[index % ConfettiArt.Colors.Length];

    /// <summary>The height of the wall's upper edge.</summary>
    static float Crest(float x) => 690 - 80 * MathF.Pow((x - 540) / 540, 2);

    static void PaintSky(SKCanvas canvas)
    {
        canvas.Fill(Shape.Box(0, 0, Width, 760), Brush.Down(Hex("#2F2380"), Hex("#6B3CC0"), Hex("#DB6CB4"), Hex("#FFC98A")).Between(130, 760));
        var random = new RandomSource(5);
        for (var i = 0; i < 60; i++)
            canvas.Fill(Shape.Disc(random.Range(0, 1080), random.Range(140, 480), 1.2f + 1.8f * random.Value()), SKColors.White.Fade(0.6f));

        using var sky = canvas.Within(Shape.Box(0, 130, Width, 570));
        canvas.DrawCentred(new RaysArt(620, Hex("#FFD9C0"), 0.4f, 16), 540, 510);
    }

    static void PaintCrowd(SKCanvas canvas)
    {
        var random = new RandomSource(7);
        for (var row = 0; row < 2; row++)
        {
            // The second row starts about half a step further right and stands 22 lower, so its
            // heads fill the gaps of the first.
            for (var x = 14f * row; x < Width + 10; x += 29)
            {
                var y = Crest(x) - 40 + 22 * row + random.Range(0, 8);
                var color = Festive(random.Range(0, 8)).Mix(Hex(row == 0 ? "#B565B8" : "#8A4CB4"), 0.7f);
                canvas.Fill(Shape.Oval(x, y + 30, 17, 24), color.Dark(0.1f));
                canvas.Fill(Shape.Disc(x, y, 11), color.Light(0.12f));
            }
        }
    }

    static void PaintWall(SKCanvas canvas)
    {
        // This curve must match Crest: both give 610 at the edges, and 690 in the middle, as (610
        // + 2 * 770 + 610) / 4 = 690.
        canvas.FillContour("M0 610 Q540 770 1080 610 V900 H0 Z", Brush.Down(Hex("#9560CC"), Hex("#5C38A4")));
        canvas.StrokeContour("M0 610 Q540 770 1080 610", 14, Hex("#C595EA"));
        for (var x = 27; x < Width; x += 54)
        {
            var y = Crest(x);
            using var arch = Contour.Of($"M{x - 14} {y + 122} v-44 a14 14 0 0 1 28 0 v44 Z");
            // Each upper corner takes the crest's height at its own x, so the pennant follows the
            // slope.
            using var pennant = Contour.Of($"M{x - 22} {Crest(x - 22) + 7} L{x + 22} {Crest(x + 22) + 7} L{x} {y + 48} Z");
            canvas.Outline(arch, 5, Hex("#4B2C92"));
            canvas.Fill(arch, Brush.Down(Hex("#FF9E5C"), Hex("#FFE7A0")));
            canvas.Fill(pennant, Festive(x / 54).Light(0.2f));
        }
    }
}
