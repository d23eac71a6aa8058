/*
 * Paints the background of one calendar day around the centre of its box, choosing a coin, a pane
 * or a button by its DayFace. The number is left to the caller, who gets the matching text style
 * from NumberStyle. Width and Height also set the size of DayRingArt's plate.
 */
using SkiaSharp;

namespace Quenmarsh.Calendar;

public enum DayFace { Disabled, Playable, Today, Completed }

/// <summary>A calendar day without its number: a frosted pane, a button, or a gold coin with a check mark.</summary>
public sealed record DayArt(DayFace Face) : Art
{
    public const float Width = 120;
    public const float Height = 106;

    const int Beads = 20;

    public override SKSize Size => new(Width, Height);

    /// <summary>
    /// Reaches past Size because the painting does: the coin's rim, for one, ends at y 53 + 3 + 53
    /// = 109, below the height of 106.
    /// </summary>
    public override SKRect Bounds => new(-24, -20, Width + 24, Height + 32);

    public static TextStyle NumberStyle(DayFace face) => face switch
    {
        DayFace.Completed => ButtonArt.Text(46, Palette.Gold),
        DayFace.Today => ButtonArt.Text(56, Palette.Orange),
        DayFace.Playable => ButtonArt.Text(54, Palette.Blue),
        _ => new("display", 48, SKColor.Parse("#6887A2")),
    };

    public override void Paint(SKCanvas canvas)
    {
        using var centre = canvas.Moved(Width / 2, Height / 2);
        if (Face == DayFace.Completed)
            PaintCoin(canvas);
        else if (Face == DayFace.Disabled)
            PaintPane(canvas);
        else
            canvas.DrawCentred(new ButtonArt(Width, Height, Face == DayFace.Today ? Palette.Orange : Palette.Blue) { Radius = 31 }, 0, 0);
    }

    static void PaintCoin(SKCanvas canvas)
    {
        var gold = Palette.Gold;
        canvas.Shadow(Shape.Disc(0, 0, 52), 6, 4, 0.3f);
        // The rim is 1 larger and 5 lower than the face painted over it, so a dark edge shows
        // below as the coin's thickness.
        canvas.Fill(Shape.Disc(0, 3, 53), gold.Dark(0.45f));
        canvas.Fill(Shape.Disc(0, -2, 52), Brush.Down(gold.Light(0.55f), gold, gold.Dark(0.22f)));
        for (var bead = 0; bead < Beads; bead++)
        {
            // Beads stand 18 degrees apart, starting at the bottom; the -2 below keeps their
            // circle centred on the face.
            var (sin, cos) = MathF.SinCos(bead * MathF.Tau / Beads);
            canvas.Fill(Shape.Disc(45 * sin, 45 * cos - 2, 2.8f), SKColors.White.Fade(0.85f));
        }

        canvas.Fill(Shape.Disc(0, -2, 38), Brush.Down(gold.Dark(0.22f), gold.Light(0.2f)));
        canvas.DrawCentred(new DoneArt(36), 42, 34);
    }

    static void PaintPane(SKCanvas canvas)
    {
        var pane = Shape.Box(-60, -52, 120, 104, 30);
        // A white copy 3 lower shows as the pane's bottom edge.
        canvas.Fill(pane.Lower(3), SKColors.White);
        canvas.Fill(pane, Brush.Down(SKColor.Parse("#D5E7F0"), SKColor.Parse("#E8F3F6")));
        // The clip keeps the slanted streaks inside the rounded corners.
        using (canvas.Within(pane))
            canvas.FillContour("M-60 22 L14 -52 H40 L-60 48 Z M-40 52 L60 -48 V-38 L-30 52 Z", SKColors.White.Fade(0.4f));

        canvas.InnerShadow(pane, 4, 4, SKColor.Parse("#4F7FA4").Fade(0.4f));
    }
}
