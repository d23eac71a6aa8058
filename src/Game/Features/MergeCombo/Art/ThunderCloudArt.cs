/*
 * Draws a thundercloud with a face, two arms and three bolts below, on a grid of 420 by 330 units
 * scaled to Width. Paint goes from back to front: bolts and limbs first, so that the cloud hides
 * where they start, then the body, its highlights and the face. The two flags change only the arms
 * and the face.
 */
using SkiaSharp;
using static Quenmarsh.Vellacor.Endless.ComboColors;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The combo rush's mascot: a little thundercloud.</summary>
/// <param name="Throws">Arms to the sides, in place of raised ones.</param>
/// <param name="IsWorried">For warnings and lost races.</param>
public sealed record ThunderCloudArt(float Width, bool Throws = false, bool IsWorried = false) : Art
{
    const float GridWidth = 420;
    const float GridHeight = 330;

    /// <summary>
    /// Overlapping circles that together make the body, in grid units from the origin that Paint
    /// sets.
    /// </summary>
    static readonly (float X, float Y, float Radius)[] puffs = [(-96, 22, 58), (-52, -36, 66), (30, -52, 80), (102, 10, 64), (-20, 36, 66), (46, 36, 70)];

    public override SKSize Size => new(Width, Width * GridHeight / GridWidth);

    public override SKRect Bounds => Grown(0.05f * Width);

    public override void Paint(SKCanvas canvas)
    {
        var scale = Width / GridWidth;
        // The origin lies 148 below the top. The highest puff reaches -52 - 80 = -132, which
        // leaves 16 above it for the outline.
        using var place = canvas.Moved(Size.Width / 2, 148 * scale, scale);
        canvas.DrawCentred(new BoltArt(80, 14), -74, 104);
        canvas.DrawCentred(new BoltArt(92, -4), 6, 122);
        canvas.DrawCentred(new BoltArt(76, -16), 84, 102);
        PaintLimbs(canvas);
        // Winding fills the places where puffs overlap; an even-odd fill would leave holes there.
        using var builder = new SKPathBuilder { FillType = SKPathFillType.Winding };
        foreach (var (x, y, radius) in puffs)
            builder.AddCircle(x, y, radius);

        using var cloud = builder.Detach();
        canvas.Outline(cloud, 16, Ink);
        canvas.Fill(cloud, Brush.Around(-20, -50, 210,
            (SKColors.White, 0), (SKColor.Parse("#E4EAFF"), 0.45f), (SKColor.Parse("#9FA6F0"), 0.85f), (SKColor.Parse("#7A7CE0"), 1)));
        canvas.StrokeContour("M-106 -24 Q-102 -78 -52 -88 M-34 -92 Q-10 -118 28 -118", 9, SKColors.White);
        canvas.StrokeContour("M-126 46 Q-110 66 -82 64 M76 82 Q104 80 124 58", 9, SKColor.Parse("#7A7CE0").Fade(0.7f));
        PaintFace(canvas);
    }

    /// <summary>
    /// Paints an arm along the course and a hand at x, y. Ink goes below in both, 38 under 26 and
    /// radius 27 under 21, for an even edge of 6. Callers put the hand 4 beyond the end of the
    /// course, so it covers the tip.
    /// </summary>
    static void PaintLimb(SKCanvas canvas, string course, float x, float y)
    {
        canvas.StrokeContour(course, 38, Ink);
        canvas.StrokeContour(course, 26, SKColor.Parse("#C9D0FF"));
        canvas.Fill(Shape.Disc(x, y, 27), Ink);
        canvas.Fill(Shape.Disc(x, y, 21), Brush.Down(SKColors.White, SKColor.Parse("#C9D0FF")));
    }

    void PaintLimbs(SKCanvas canvas)
    {
        // Worry is checked first, so a worried cloud lets its arms hang even when Throws is set.
        if (IsWorried)
        {
            PaintLimb(canvas, "M118 40 C150 50 160 66 158 84", 158, 88);
            PaintLimb(canvas, "M-118 40 C-150 50 -160 66 -158 84", -158, 88);
        }
        else if (Throws)
        {
            PaintLimb(canvas, "M118 20 C158 24 176 -4 178 -34", 178, -38);
            PaintLimb(canvas, "M-122 24 C-160 40 -176 18 -172 -8", -172, -12);
        }
        else
        {
            PaintLimb(canvas, "M118 22 C160 10 172 -22 166 -54", 166, -58);
            PaintLimb(canvas, "M-118 22 C-160 10 -172 -22 -166 -54", -166, -58);
        }
    }

    void PaintFace(SKCanvas canvas)
    {
        canvas.DrawMirrored(4, () =>
        {
            canvas.Fill(Shape.Oval(72, 30, 20, 13), Palette.Pink.Fade(0.65f), 4);
            canvas.Fill(Shape.Oval(42, -6, 20, 27), Ink.Dark(0.3f));
            // The worried brow is higher at its inner end, -58 against -40; the cheerful one is
            // lower there, -44 against -56.
            canvas.StrokeContour(IsWorried ? "M24 -58 Q46 -54 66 -40" : "M24 -44 Q46 -60 68 -56", 9, Ink);
        });
        // The glints stay out of the mirrored part because they sit on the same side in both eyes,
        // as from a single light. Mirroring would turn them towards each other.
        foreach (var eye in (int[])[-44, 40])
        {
            canvas.Fill(Shape.Disc(eye, -15, 8.5f), SKColors.White);
            canvas.Fill(Shape.Disc(eye + 11, 6, 4), SKColors.White.Fade(0.9f));
        }

        if (IsWorried)
        {
            canvas.StrokeContour("M-22 62 Q4 34 30 62", 10, SKColor.Parse("#8E1F4A"));
            return;
        }

        // The open mouth goes first, since the tongue and the teeth are painted inside it.
        canvas.FillContour("M-34 30 Q4 42 42 30 Q38 72 4 72 Q-30 72 -34 30 Z", SKColor.Parse("#8E1F4A"));
        canvas.Fill(Shape.Oval(4, 63, 18, 9), Palette.Pink);
        canvas.FillContour("M-22 34 Q4 41 30 34 L28 44 Q4 50 -20 44 Z", SKColors.White);
    }
}
