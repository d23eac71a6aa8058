using Races.RaceCommon.Scripts.UI;
using SkiaSharp;

namespace Races.LegacyRace.Runtime;

/// <summary>The asphalt of one lane, which goes on beside the screen in a wide window.</summary>
public sealed record CarLaneArt(float Height, int Rank, int Lanes, bool IsPlayer) : Art
{
    static readonly SKColor asphalt = SKColor.Parse("#7A74A4");
    static readonly SKColor lowerAsphalt = SKColor.Parse("#4E4A6E");

    public override SKSize Size => new(Screen.Width, Height);

    public override void Paint(SKCanvas canvas)
    {
        canvas.Fill(Shape.Box(0, 0, Size.Width, Height), IsPlayer
            ? Brush.Down(SKColor.Parse("#FFE07A"), SKColor.Parse("#FFB52E"))
            : PartOf(asphalt, lowerAsphalt, Rank, Lanes));
        if (Rank > 1)
            canvas.Stitches(0, Size.Width, 3, 6, SKColors.White.Fade(0.7f));
    }

    /// <summary>One lane's share of a gradient over the whole track.</summary>
    public static Brush PartOf(SKColor top, SKColor bottom, int rank, int lanes) =>
        Brush.Down(top.Mix(bottom, (rank - 1f) / lanes), top.Mix(bottom, (float)rank / lanes));
}

/// <summary>The end of one lane: its part of the finish line, and the grass behind it.</summary>
public sealed record CarFinishArt(float Height, int Rank, int Lanes) : Art
{
    public const float Left = 808;

    const float Square = 36;
    const float LineWidth = 2 * Square;

    /// <summary>Reaches under the next lane and over the screen's edge, so that no seam shows.</summary>
    const float Overlap = 3;

    public override SKSize Size => new(Screen.Width - Left + Overlap, Height + Overlap);

    public override void Paint(SKCanvas canvas)
    {
        canvas.Fill(Shape.Box(0, 0, Size.Width, Size.Height), CarGrassArt.PartOf(Rank, Lanes).Between(0, Height));

        // The pattern goes on from lane to lane.
        using (canvas.Within(Shape.Box(0, 0, LineWidth, Size.Height)))
            canvas.PaintChequers(0, -(Height * (Rank - 1) % LineWidth), LineWidth, Size.Height + LineWidth, Square);
    }
}

/// <summary>The grass beside the screen, behind the end of one lane.</summary>
public sealed record CarGrassArt(float Height, int Rank, int Lanes) : Art
{
    /// <summary>Fills the widest windows.</summary>
    const float Width = 1800;

    /// <summary>Reaches over the screen's edge and the lane above, so that no seam shows.</summary>
    public const float Overlap = 4;

    public override SKSize Size => new(Width, Height + Overlap);

    public override float Detail => 0.25f;

    public static Brush PartOf(int rank, int lanes) => CarLaneArt.PartOf(SKColor.Parse("#9BE05C"), SKColor.Parse("#3EA04A"), rank, lanes);

    public override void Paint(SKCanvas canvas) => canvas.Fill(Shape.Box(0, 0, Width, Size.Height), PartOf(Rank, Lanes).Between(Overlap, Size.Height));
}

/// <summary>The red and white edge of the track.</summary>
public sealed record KerbArt : Art
{
    const float Block = 60;

    public override SKSize Size => new(Screen.Width, 28);

    public override SKRect Bounds => Grown(0, below: 24);

    public override void Paint(SKCanvas canvas)
    {
        canvas.Fill(Shape.Box(0, 6, Size.Width, Size.Height), Palette.Shadow.Fade(0.5f), 6);
        var red = RaceKind.Car.Color;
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
        var red = RaceKind.Car.Color;
        canvas.Shadow(strip, 5, 4, 0.4f);
        canvas.Fill(strip, SKColors.White);
        canvas.Fill(strip.Inset(4), Brush.Down(red.Dark(0.3f), red));
        using (canvas.Within(strip.Inset(4)))
            canvas.PaintChequers(Width - Goal, 0, Goal, Height, 13);

        canvas.Line(28, Height / 2, Width - Goal - 14, Height / 2, 6, SKColors.White.Fade(0.45f));
    }
}
