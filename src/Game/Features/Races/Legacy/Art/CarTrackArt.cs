/*
 * Draws the parts of the car race's track: lanes, kerb, speed lines and the small strip shown in a
 * level. Each record states its size and paints itself on the canvas it is given. Lanes are
 * painted separately but must look like one track, so each works out its share of the gradients
 * and the chequers from Rank, which starts at 1, and Lanes. This fits only if the lanes have equal
 * heights and are stacked by rank.
 */
using Races.RaceCommon.Scripts.UI;
using SkiaSharp;

namespace Races.LegacyRace.Runtime;

/// <summary>One lane of the car race's track, with its part of the finish line and the grass behind it.</summary>
public sealed record CarLaneArt(float Height, int Rank, int Lanes, bool IsPlayer) : Art
{
    public const float Finish = 808;

    const float Square = 36;
    /// <summary>
    /// Two squares are also one full repeat of the pattern, 72. At a lane height of 100, lane 2
    /// shifts the chequers up by 28 and lane 3 by 200 % 72 = 56. The shift stays below 72, so
    /// painting one LineWidth more than the height covers the lane.
    /// </summary>
    const float LineWidth = 2 * Square;

    static readonly SKColor asphalt = SKColor.Parse("#7A74A4");
    static readonly SKColor lowerAsphalt = SKColor.Parse("#4E4A6E");
    static readonly SKColor grass = SKColor.Parse("#9BE05C");
    static readonly SKColor lowerGrass = SKColor.Parse("#3EA04A");

    public override SKSize Size => new(Screen.Width, Height);

    public override void Paint(SKCanvas canvas)
    {
        // The player's lane has a whole gradient of its own. The others take a slice: of 5 lanes,
        // lane 2 mixes from 0.2 to 0.4, where lane 3 begins.
        canvas.Fill(Shape.Box(0, 0, Finish, Height), IsPlayer
            ? Brush.Down(SKColor.Parse("#FFE07A"), SKColor.Parse("#FFB52E"))
            : PartOf(asphalt, lowerAsphalt));
        canvas.Fill(Shape.Box(Finish, 0, Size.Width - Finish, Height), PartOf(grass, lowerGrass));

        // The pattern goes on from lane to lane.
        using (canvas.Within(Shape.Box(Finish, 0, LineWidth, Height)))
            canvas.PaintChequers(Finish, -(Height * (Rank - 1) % LineWidth), LineWidth, Height + LineWidth, Square);

        // The stitches mark the seam with the lane above, which the first lane doesn't have.
        if (Rank > 1)
            canvas.Stitches(0, Finish, 3, 6, SKColors.White.Fade(0.7f));
    }

    /// <summary>This lane's share of a gradient over the whole track.</summary>
    Brush PartOf(SKColor top, SKColor bottom) => Brush.Down(top.Mix(bottom, (Rank - 1f) / Lanes), top.Mix(bottom, (float)Rank / Lanes));
}

/// <summary>The red and white edge of the track.</summary>
public sealed record KerbArt : Art
{
    const float Block = 60;

    public override SKSize Size => new(Screen.Width, 28);

    /// <summary>
    /// The shadow starts 6 lower than the kerb and so reaches beyond its height of 28; the bounds
    /// leave room for it.
    /// </summary>
    public override SKRect Bounds => Grown(0, below: 24);

    public override void Paint(SKCanvas canvas)
    {
        canvas.Fill(Shape.Box(0, 6, Size.Width, Size.Height), Palette.Shadow.Fade(0.5f), 6);
        var red = RaceKind.Classic.Color;
        // A block is painted if its left edge lies within the width, so the last may stick out: a
        // width of 100 gets two blocks, up to 120.
        for (var i = 0; i * Block < Size.Width; i++)
        {
            canvas.Fill(Shape.Box(Block * i, 0, Block, Size.Height), i % 2 == 0
                ? Brush.Down(red.Light(0.25f), red.Dark(0.1f))
                : Brush.Down(SKColors.White, SKColor.Parse("#D8DCEC")));
        }
    }
}

/// <summary>The lines behind a fast car, which end at its rear.</summary>
public sealed record SpeedLinesArt : Art
{
    public override SKSize Size => new(120, 51);

    public override void Paint(SKCanvas canvas)
    {
        for (var i = 0; i < 3; i++)
        {
            // Each line starts 26 further right but ends at the same edge, which gives lengths of
            // 120, 94 and 68.
            var left = 26f * i;
            canvas.Fill(Shape.Pill(left, 21 * i, Size.Width - left, 9), Brush.Across((SKColors.White.Fade(0), 0), (SKColors.White.Fade(0.75f), 1)));
        }
    }
}

/// <summary>The narrow track in a level.</summary>
public sealed record CarStripArt(float Width) : Art
{
    public const float Height = 52;

    const float Goal = 52;

    public override SKSize Size => new(Width, Height);

    public override SKRect Bounds => Grown(8, below: 8);

    public override void Paint(SKCanvas canvas)
    {
        var strip = Shape.Box(0, 0, Width, Height, Height / 2);
        var red = RaceKind.Classic.Color;
        canvas.Shadow(strip, 5, 4, 0.4f);
        canvas.Fill(strip, SKColors.White);
        canvas.Fill(strip.Inset(4), Brush.Down(red.Dark(0.3f), red));
        using (canvas.Within(strip.Inset(4)))
            canvas.PaintChequers(Width - Goal, 0, Goal, Height, 13);

        // Stops 14 before the chequers: at a width of 400 the line runs from 28 to 334. A strip
        // must be wider than 94 for it to run forwards.
        canvas.Line(28, Height / 2, Width - Goal - 14, Height / 2, 6, SKColors.White.Fade(0.45f));
    }
}
