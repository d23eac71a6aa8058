/*
 * Paints the cave's surroundings from back to front: rock walls, ground, nuggets, crystals, posts
 * with lanterns, and the beam across the top. The light itself isn't painted, so the middle stays
 * open for what lies behind, such as MineArt. PaintWall and PaintPost describe one side and are
 * mirrored about Axis, while PaintBeam serves both the posts and the beam.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The rock, the timber and the ground in front of the cave's light.</summary>
public sealed record MineEntranceArt : Art
{
    const float Axis = 540;
    /// <summary>
    /// An open line. PaintWall closes it for the fill and strokes it alone for the bright edge, and
    /// the facets there repeat its points, so a moved point has to move in them too.
    /// </summary>
    const string RockEdge = "M300 0 L336 70 L306 150 L384 214 L356 318 L416 392 L386 500 L430 580 L404 780";

    static readonly SKColor steel = SKColor.Parse("#4F74B8");
    static readonly SKColor rope = SKColor.Parse("#3A2340");

    public override SKSize Size => new(Screen.Width, MineArt.CaveHeight);

    public override void Paint(SKCanvas canvas)
    {
        // Holds until the method ends and cuts off what reaches outside the cave, such as the
        // beam's ends.
        using var clip = canvas.Within(Shape.Box(0, 0, Screen.Width, MineArt.CaveHeight));
        // Inside DrawMirrored x counts from the axis: the wall's 300 to 560 lies at 840 to 1100 on
        // the right and at 240 to -20 on the left.
        canvas.DrawMirrored(Axis, () => PaintWall(canvas));
        canvas.Fill(Shape.Box(0, 676, Screen.Width, 124), Brush.Down(SKColor.Parse("#B4503E"), SKColor.Parse("#5A2048")));
        canvas.Fill(Shape.Oval(Axis, 706, 400, 34), SKColor.Parse("#FFC256").Fade(0.9f), 14);
        foreach (var (x, y, size) in (ReadOnlySpan<(float, float, float)>)
            [(212, 690, 1.05f), (290, 714, 0.8f), (138, 718, 0.9f), (862, 694, 1.1f), (944, 718, 0.9f), (790, 718, 0.8f)])
        {
            // Multiplied before the remainder is taken: x = 212 gives 63.6 % 30 - 15 = -11.4, so
            // the turn stays between -15 and 15.
            canvas.DrawNugget(x, y, size, 0.3f * x % 30 - 15);
        }

        PaintCrystals(canvas, 120, 676, 1.2f, SKColor.Parse("#35C9F2"));
        PaintCrystals(canvas, 964, 680, 1.1f, SKColor.Parse("#F25CC0"));
        canvas.DrawMirrored(Axis, () => PaintPost(canvas));
        // Comes after the posts to cover their upper ends and the lanterns' cords.
        PaintBeam(canvas, Shape.Box(-20, -8, 1120, 112, 12));
        foreach (var x in (int[])[280, 800])
            canvas.Line(x, 30, x, 70, 12, rope);
    }

    static void PaintWall(SKCanvas canvas)
    {
        // Drawn before the wall, which covers the inner half of the stroke and leaves 17 units as
        // a dark fringe against the light.
        canvas.StrokeContour(RockEdge, 34, SKColor.Parse("#5A1648").Fade(0.55f), 14);
        canvas.FillContour($"{RockEdge} H560 V0 Z", GoldRushColors.Walls);
        canvas.FillContour(
            "M306 150 L384 214 L356 318 L416 392 L480 330 L446 190 Z M386 500 L430 580 L510 560 L476 470 Z", SKColor.Parse("#9A70D6").Fade(0.75f));
        canvas.FillContour("M356 318 L416 392 L386 500 L476 470 L480 330 Z M430 580 L404 780 H560 V560 Z", GoldRushColors.Night.Fade(0.35f));
        // Comes last so that the facets don't cover the edge.
        canvas.StrokeContour(RockEdge, 7, GoldRushColors.Sandstone);
    }

    static void PaintCrystals(SKCanvas canvas, float x, float y, float scale, SKColor color)
    {
        // Moves the origin to the foot of the group, so y is the line on which the crystals stand.
        using var place = canvas.Moved(x, y, scale);
        canvas.DrawCentred(new GlowArt(110, color.Light(0.3f).Fade(0.55f)), 0, -44);
        // The upright crystal comes last and stands in front of the two leaning ones.
        foreach (var (left, length, turn) in (ReadOnlySpan<(float, float, float)>)[(-30, 70, -26), (32, 78, 24), (2, 118, 0)])
        {
            using var crystal = canvas.Moved(left, 0, 1, turn);
            // The contour is 100 high, so this makes it as high as length: 70 gives 0.7. Leaving
            // the pass ends both the turn and this scale, and the next crystal starts afresh.
            canvas.Scale(length / 100);
            canvas.FillContour("M-20 0 V-72 L0 -100 L20 -72 V0 Z", Brush.Down(color.Light(0.55f), color), color.Dark(0.5f), 6);
            canvas.FillContour("M-20 0 V-72 L0 -100 L-4 -66 V0 Z", SKColors.White.Fade(0.45f));
            canvas.FillContour("M9 0 V-68 L20 -72 V0 Z", color.Dark(0.3f).Fade(0.6f));
        }
    }

    /// <summary>A post, and the lantern beside it.</summary>
    static void PaintPost(SKCanvas canvas)
    {
        PaintBeam(canvas, Shape.Box(474, 60, 64, 690, 12));
        // Starts at 96, above the beam's lower edge at 104, so the cord seems to come from behind
        // it.
        canvas.Line(404, 96, 404, 210, 6, rope);
        canvas.DrawCentred(new GlowArt(150, SKColor.Parse("#FFE58A").Fade(0.7f)), 404, 262);
        canvas.FillContour("M374 214 H434 L442 240 H366 Z M370 296 H438 V308 H370 Z", steel.Dark(0.2f), GoldRushColors.Night);
        canvas.FillContour("M372 240 H436 V296 H372 Z", Brush.Outwards(SKColors.White, Palette.Glow, Palette.Gold), GoldRushColors.Night);
        canvas.Line(404, 240, 404, 296, 5, GoldRushColors.Night);
    }

    static void PaintBeam(SKCanvas canvas, Shape beam)
    {
        var timber = GoldRushColors.Timber;
        // Wider than high means lying: the shading then runs down the beam, and the grain runs
        // along it.
        var isLying = beam.Width > beam.Height;
        canvas.Shadow(beam, 10, 10, 0.6f);
        canvas.Fill(beam, timber.Dark(0.62f));
        canvas.Fill(beam.Inset(4), isLying ? Brush.Down(timber.Light(0.3f), timber, timber.Dark(0.3f)) : GoldRushColors.Round(timber));
        var grain = timber.Dark(0.4f).Fade(0.5f);
        // Three lines split the beam into quarters, each shorter than the last and slanting by 3.
        // On the top beam the first runs from x = 20 to 1030 at a height of 20.
        for (var i = 1; i < 4; i++)
        {
            var (left, top) = (beam.Rect.Left, beam.Top);
            if (isLying)
                canvas.Line(left + 40 * i, top + i * beam.Height / 4, beam.Rect.Right - 70 * i, top + i * beam.Height / 4 + 3, 3, grain);
            else
                canvas.Line(left + i * beam.Width / 4, top + 50 * i, left + i * beam.Width / 4 + 3, beam.Bottom - 60 * i, 3, grain);
        }
    }
}
