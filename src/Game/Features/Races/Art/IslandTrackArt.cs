/*
 * Paints the pieces of the island race: the lane with its buoys, the jetty for rank and name, a
 * boat's wake and foam, and the route from island to island. The first four are simple shapes
 * placed by their users. IslandRouteArt chooses its content from Stage and Stages, and relies on
 * the order of painting to keep the current island in front of its neighbours.
 */
using SkiaSharp;

namespace Races.RaceCommon.Scripts.UI;

/// <summary>A lane of water below a line of buoys.</summary>
public sealed record IslandLaneArt(float Height, bool IsPlayer) : Art
{
    public override SKSize Size => new(Screen.Width, Height);

    /// <summary>
    /// The buoys are centred on the upper edge, so half of them lies outside Size; 18 covers their
    /// radius of 12.
    /// </summary>
    public override SKRect Bounds => Grown(18);

    public override void Paint(SKCanvas canvas)
    {
        if (IsPlayer)
        {
            canvas.Fill(
                Shape.Box(0, 0, Size.Width, Height), Brush.Down(SKColor.Parse("#B6FBF4").Fade(0.75f), SKColor.Parse("#6FEBF2").Fade(0.75f)));
        }

        canvas.Line(0, 0, Size.Width, 0, 5, SKColors.White.Fade(0.75f));
        for (var i = 0; i < 13; i++)
        {
            // Thirteen buoys stand from x = 30 to x = 1050, red at even places and pale at odd
            // ones. A lane wider than that needs a higher count.
            var (x, color) = (30 + 85 * i, i % 2 == 0 ? Palette.Red : SKColor.Parse("#DCE8F4"));
            canvas.Fill(Shape.Disc(x, 3, 12), RaceKind.Island.Night.Fade(0.5f));
            canvas.Fill(Shape.Disc(x, 0, 12), Brush.Down(color.Light(0.4f), color));
        }
    }
}

/// <summary>The jetty with a racer's rank and name, at the left edge of the page.</summary>
public sealed record JettyArt(bool IsPlayer) : Art
{
    public override SKSize Size => new(284, 72);

    /// <summary>
    /// Leaves room for the posts, which end at 54 + 50 = 104, and for the plank's start at -30.
    /// </summary>
    public override SKRect Bounds => new(-50, -20, 310, 150);

    public override void Paint(SKCanvas canvas)
    {
        foreach (var x in new[] { 60, 240 })
        {
            using var post = Contour.Of($"M{x - 9} 54 h18 v50 h-18 Z");
            canvas.Outline(post, 6, SKColor.Parse("#5E3018"));
            canvas.Fill(post, SKColor.Parse("#9C6537"));
        }

        // Starts 30 left of the origin and ends at -30 + 314 = 284, the width in Size, so the
        // rounded left corners fall outside it.
        var plank = Shape.Box(-30, 0, 314, 72, 16);
        canvas.Shadow(plank, 12, 7, 0.4f);
        // The darker copy 9 lower shows below the plank as its thickness, so it has to be painted
        // first.
        canvas.Fill(plank.Lower(9), IsPlayer ? Palette.DeepGold.Dark(0.3f) : Palette.DeepMapleLip);
        canvas.Fill(plank, IsPlayer ? Brush.Metal(Palette.Gold) : Brush.Down(Palette.LightMaple, Palette.DeepMaple));
    }
}

/// <summary>The wake of a boat, which ends at its right edge.</summary>
public sealed record WakeArt : Art
{
    public override SKSize Size => new(330, 64);

    public override void Paint(SKCanvas canvas) => canvas.FillContour(
        "M0 36 Q200 2 330 26 Q210 64 0 52 Z", Brush.Across((SKColors.White.Fade(0), 0), (SKColors.White.Fade(0.9f), 1)));
}

/// <summary>The foam at a boat's hull.</summary>
public sealed record FoamArt : Art
{
    public override SKSize Size => new(180, 24);

    /// <summary>
    /// Six waves of 28 starting at 6 end at 174, which leaves room for half the 8 wide stroke
    /// within 180.
    /// </summary>
    public override void Paint(SKCanvas canvas) =>
        canvas.StrokeContour("M6 14 q14 -12 28 0 t28 0 t28 0 t28 0 t28 0 t28 0", 8, SKColors.White.Fade(0.95f));
}

/// <summary>The way past the islands: the current one large, the last and the next at its sides.</summary>
/// <param name="Stage">Counts from 0.</param>
public sealed record IslandRouteArt(int Stage, int Stages) : Art
{
    /// <summary>Narrower than the screen, so that a wide window doesn't repeat the islands.</summary>
    public override SKSize Size => new(Screen.Width - 8, 960);

    /// <summary>
    /// With Stages = 5, Stage 3 still has a next island and Stage 4 has none.
    /// </summary>
    bool HasNext => Stage + 1 < Stages;

    public override void Paint(SKCanvas canvas)
    {
        if (HasNext)
        {
            PaintDashes(canvas, "M716 660 C800 660 812 600 836 560");
            canvas.PaintIsland(916, 520, 0.74f);
        }

        if (Stage > 0)
        {
            PaintDashes(canvas, "M262 742 C300 806 380 800 424 748");
            canvas.PaintIsland(156, 716, 0.86f);
        }

        // The rays and the current island follow both neighbours, so they cover the inner ends of
        // the dashes. The done mark and the number come later still, to stay on top.
        canvas.DrawCentred(new RaysArt(380, SKColors.White, 0.7f, 16), 560, 520);
        canvas.PaintIsland(560, 684, 1.5f);
        canvas.DrawSparks((424, 452, 26), (722, 490, 22), (690, 356, 15));
        if (Stage > 0)
            canvas.DrawCentred(new DoneArt(78), 186, 650);

        if (HasNext)
        {
            var (sea, deep) = (RaceKind.Island.Color, RaceKind.Island.Night);
            canvas.Fill(Shape.Disc(938, 474, 46), SKColors.White);
            canvas.Fill(Shape.Disc(938, 474, 40), Brush.Down(sea.Light(0.2f), sea.Dark(0.15f)));
            // The next island is Stage + 1 counted from 0, so its number counted from 1 is Stage +
            // 2: at Stage 0 it reads 2.
            TextPainter.Draw(canvas, $"{Stage + 2}", 938, 474, new("display", 58, SKColors.White) { Outline = deep, OutlineWidth = 5, Depth = 3 });
        }

        PaintSwimmer(canvas, "turtle", 170, 872, 140);
        PaintSwimmer(canvas, "octopus", 916, 866, 132);
    }

    /// <summary>An animal from the card pictures, half out of the water.</summary>
    static void PaintSwimmer(SKCanvas canvas, string animal, float x, float y, float length)
    {
        canvas.Fill(Shape.Oval(x, y + 0.4f * length, 0.52f * length, 0.09f * length), SKColors.White.Fade(0.75f));
        // The name becomes part of a picture's path, so it must match a card picture.
        canvas.DrawCentred(new IconArt($"../cards/{animal}", length, 0), x, y);
        // Water painted over the animal's lower part makes it look half sunk. For length 140 at y
        // 872 the band lies from about 924 to 949.
        canvas.Fill(Shape.Oval(x, y + 0.46f * length, 0.5f * length, 0.09f * length), SKColor.Parse("#1C9FE2"));
        // The start depends on length, but the six waves are 126 wide in any case, which suits
        // lengths near 150; a very different length needs other waves.
        using var foam = Contour.Of($"M{x - 0.42f * length} {y + 0.4f * length} q10 -10 21 0 t21 0 t21 0 t21 0 t21 0 t21 0");
        canvas.Outline(foam, 7, SKColors.White.Fade(0.9f));
    }

    static void PaintDashes(SKCanvas canvas, string line)
    {
        using var path = Contour.Of(line);
        using var dash = SKPathEffect.CreateDash([20, 22], 0);
        // The round caps add 5.5 to both ends of a dash, so the 20 on and 22 off look like 31 and
        // 11.
        using var paint = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = 11, StrokeCap = SKStrokeCap.Round, Color = SKColors.White, PathEffect = dash };
        canvas.DrawPath(path, paint);
    }
}
