/*
 * Paints the scenery of the rocket race: the lane's beam, the launch pad, the smoke and the route
 * of planets. Each art states its size, and its Paint works from back to front, so later calls
 * cover earlier ones. Beam and pad choose their look by IsPlayer, and the smoke takes its shape
 * from Seed alone. The route works out from Stage and Stages which planets to show and which of
 * them are done.
 */
using SkiaSharp;

namespace Races.RaceCommon.Scripts.UI;

/// <summary>The beam in which a rocket climbs.</summary>
public sealed record SpaceLaneArt(float Width, float Height, bool IsPlayer) : Art
{
    public override SKSize Size => new(Width, Height);

    public override SKRect Bounds => Grown(5);

    public override void Paint(SKCanvas canvas)
    {
        var beam = Shape.Box(0, 0, Width, Height, Width / 2);
        if (IsPlayer)
        {
            canvas.Fill(beam, Brush.Down(SKColor.Parse("#A8F0FF").Fade(0.8f), SKColor.Parse("#FFB8F0").Fade(0.35f)));
            canvas.Outline(beam, 7, Brush.Down(Palette.Glow, Palette.Gold.Fade(0.2f)));
        }
        else
        {
            var night = RaceKind.Space.Night;
            canvas.Fill(beam, Brush.Down(night.Fade(0.5f), night.Fade(0.08f)));
            canvas.Outline(beam, 4, Brush.Down(SKColors.White.Fade(0.4f), SKColors.White.Fade(0)));
        }
    }
}

/// <summary>A launch pad of two coins.</summary>
public sealed record SpacePadArt(float Radius, bool IsPlayer) : Art
{
    public override SKSize Size => new(2 * Radius, Radius);

    /// <summary>
    /// The shadow reaches 1.17 radii to either side of the middle and 1.1 radii down, so it leaves
    /// the size by 0.17 and 0.1 radii. The margin has to cover that.
    /// </summary>
    public override SKRect Bounds => Grown(0.3f * Radius);

    public override void Paint(SKCanvas canvas)
    {
        canvas.Fill(Shape.Oval(Radius, 0.86f * Radius, 1.17f * Radius, 0.24f * Radius), Palette.Shadow.Fade(0.35f), 8);
        LyingCoins.Paint(canvas, Radius, 0.76f * Radius, Radius, 0.366f * Radius, IsPlayer ? [18, 18] : [5, 5], 0.22f, CoinPattern.Blocks);
    }
}

/// <summary>The smoke below a rocket, which gets wider on its way down.</summary>
public sealed record SmokeArt(int Seed) : Art
{
    const float Width = 200;

    public override SKSize Size => new(Width, 800);

    public override float Detail => 0.7f;

    public override void Paint(SKCanvas canvas)
    {
        // Both calls restart the dice from the same seed, so each light puff sits 7 left of its
        // dark one and 8 above it, at 0.72 of its size. The light has to be filled second, or the
        // dark puffs would cover it.
        using var smoke = Puffs(0, 40, 1);
        using var light = Puffs(-7, 32, 0.72f);
        canvas.Fill(smoke, Brush.Down((SKColor.Parse("#FFD9A8").Fade(0.5f), 0), (SKColor.Parse("#E9B8EC"), 0.3f), (SKColor.Parse("#C9A8F0"), 1)));
        canvas.Fill(light, Brush.Down((SKColors.White.Fade(0.6f), 0), (SKColors.White.Fade(0.9f), 0.3f), (SKColor.Parse("#F6ECFF"), 1)));
    }

    SKPath Puffs(float shift, float top, float share)
    {
        var dice = new Random(Seed);
        // Winding fills overlapping circles as one solid shape; even-odd would cut holes where two
        // overlap.
        using var puffs = new SKPathBuilder { FillType = SKPathFillType.Winding };
        // A puff 260 below the top gets a radius of 17 + 15.6 plus 0 to 7, times the share.
        // Stopping 60 before the end keeps the last puff within the picture.
        for (var y = top; y < Size.Height - 60; y += 26)
            puffs.AddCircle(Width / 2 + shift + dice.Next(-15, 16), y, share * (17 + 0.06f * (y - top) + dice.Next(8)));

        return puffs.Detach();
    }
}

/// <summary>The planets of a run's stages: the current one in the middle, with a ring.</summary>
/// <param name="Stage">Counts from 0.</param>
public sealed record SpaceRouteArt(int Stage, int Stages) : Art
{
    const int Others = 2;

    static readonly (SKColor Color, SKColor Band)[] planets =
        [(SpacePainting.Blue, SpacePainting.Mint), (SpacePainting.Coral, SpacePainting.Sand), (SpacePainting.Violet, SpacePainting.Rose)];

    /// <summary>Narrower than the screen, so that a wide window doesn't repeat the planets.</summary>
    public override SKSize Size => new(Screen.Width - 8, 720);

    public override void Paint(SKCanvas canvas)
    {
        // Stages ahead come first, nearest first, then the done ones, latest first. Stage 1 of 4
        // shows 2 and 3; stage 3 of 4 has none ahead and shows 2 and 1. Max keeps Range from
        // throwing when Stage is past the end.
        var others = Enumerable.Range(Stage + 1, Math.Max(0, Stages - Stage - 1)).Concat(Enumerable.Range(0, Stage).Reverse()).Take(Others).ToList();
        if (others.Count > 0)
            PaintDots(canvas, (722, 392), (752, 366), (784, 346));

        if (others.Count > 1)
            PaintDots(canvas, (920, 396), (938, 426), (948, 460));

        foreach (var (i, stage) in others.Index())
            PaintOther(canvas, stage, i == 0 ? new(862, 350) : new(950, 556), i == 0 ? 56 : 66);

        // Colors repeat after three stages, so stage 3 looks like stage 0.
        var (color, band) = planets[Stage % planets.Length];
        canvas.PaintPlanet(540, 546, 156, color, band, ringed: true);
        canvas.Fill(Shape.Oval(540, 404, 84, 15), SKColor.Parse("#14408C").Fade(0.5f), 7);
        canvas.DrawSparks((404, 300, 26), (682, 268, 20), (352, 440, 15), (668, 430, 14));
    }

    static void PaintDots(SKCanvas canvas, params ReadOnlySpan<(float X, float Y)> dots)
    {
        foreach (var (x, y) in dots)
            canvas.Fill(Shape.Disc(x, y, 6), Palette.Glow.Fade(0.9f));
    }

    void PaintOther(SKCanvas canvas, int stage, SKPoint at, float radius)
    {
        var (color, band) = planets[stage % planets.Length];
        // Of the two radii in use, 56 and 66, just the larger gets a ring.
        canvas.PaintPlanet(at.X, at.Y, radius, color, band, ringed: radius > 60);
        if (stage < Stage)
        {
            canvas.DrawCentred(new DoneArt(72), at.X, at.Y);
            return;
        }

        var digits = new TextStyle("display", 1.1f * radius, SKColors.White) { Outline = color.Dark(0.6f), OutlineWidth = 6, Depth = 4 };
        TextPainter.Draw(canvas, $"{stage + 1}", at.X, at.Y, digits);
    }
}
