/*
 * Paints the pieces of the big race's track: a lane with its rock wall and ledge, a signpost and a
 * trail of dust. The records share no state; each paints from its own origin with what its
 * constructor was given.
 */
using SkiaSharp;

namespace Races.RaceCommon.Scripts.UI;

/// <summary>A ledge in the canyon, with the rock behind it.</summary>
public sealed record BigLaneArt(float Height, int Rank, bool IsPlayer) : Art
{
    const float Ledge = 30;

    static readonly SKColor rock = SKColor.Parse("#C8552C");

    public override SKSize Size => new(Screen.Width, Height);

    public override void Paint(SKCanvas canvas)
    {
        var ground = Height - Ledge;
        var wall = Shape.Box(0, 0, Size.Width, ground);
        canvas.Fill(wall, IsPlayer
            ? Brush.Down(SKColor.Parse("#FFE88A"), SKColor.Parse("#FFC040"))
            : Brush.Down(SKColor.Parse("#D9602E"), SKColor.Parse("#F29458")));
        // The waves and the shade run past the wall's edges, so they are held inside it. The ledge
        // comes after this block because it lies below the wall.
        using (canvas.Within(wall))
        {
            for (var i = 0; i < 4; i++)
            {
                using var wave = Contour.Of($"M{-60 * Rank} {16 + 40 * i} q90 16 180 0 t180 4 t180 -6 t180 4 t180 0 t180 4 t180 0 t180 0 t180 0 t180 0");
                canvas.Outline(wave, 12, rock.Fade(IsPlayer ? 0.12f : 0.3f));
                using var lower = canvas.Moved(0, 11);
                canvas.Outline(wave, 5, SKColors.White.Fade(0.22f));
            }

            canvas.Fill(Shape.Box(-20, -20, 1120, 36), RaceKind.Big.Night.Fade(0.45f), 9);
        }

        // The ledge overlaps the wall by 6 and ends at ground + 24, where the 6 high lip starts
        // and fills the rest down to Height.
        canvas.Fill(Shape.Box(0, ground - 6, Size.Width, 30), Brush.Down(SKColor.Parse("#FFF6D6"), SKColor.Parse("#F6CB84")));
        canvas.Fill(Shape.Box(0, ground + 24, Size.Width, 6), SKColor.Parse("#C87A3C"));
    }
}

/// <summary>The signpost with a racer's rank and name, at the left edge of the page.</summary>
public sealed record SignpostArt(bool IsPlayer) : Art
{
    const string Board = "M-10 0 H268 L304 38 L268 76 H-10 Z";

    static readonly SKColor edge = SKColor.Parse("#6B3413");

    public override SKSize Size => new(304, 76);

    /// <summary>
    /// Larger than Size because the post reaches down to 38 + 76 = 114 and the board's outline
    /// passes its left end.
    /// </summary>
    public override SKRect Bounds => new(-14, -6, 326, 120);

    public override void Paint(SKCanvas canvas)
    {
        canvas.Fill(Shape.Box(150, 38, 20, 76), Brush.Across((SKColor.Parse("#B06A38"), 0), (SKColor.Parse("#7A4422"), 1)));
        using (canvas.Moved(0, 9))
            canvas.FillContour(Board, IsPlayer ? Palette.DeepGold.Dark(0.3f) : Palette.DeepMapleLip, edge, 6);

        canvas.FillContour(Board, IsPlayer ? Brush.Down(SKColors.White, SKColor.Parse("#FFE9B0")) : Brush.Down(Palette.LightMaple, Palette.DeepMaple), edge, 6);
    }
}

/// <summary>The dust behind a rolling coin, which ends at its right edge.</summary>
public sealed record DustArt : Art
{
    public override SKSize Size => new(250, 60);

    public override SKRect Bounds => Grown(20);

    public override void Paint(SKCanvas canvas) => canvas.PaintDust(0, 250, 50, 28, SKColor.Parse("#FFF8E6"));
}
