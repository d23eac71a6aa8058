/*
 * Draws the archery target on its stand and the arrows that stick in it. TargetStandArt paints
 * stand, thick disc, rings, glow, arrows and sparks from back to front around the target's middle.
 * ArrowArt draws a single arrow as a picture and also lends its PaintAtTip to the target, which
 * moves and turns the canvas before each call.
 */
using SkiaSharp;

namespace MissionCenter.Controllers;

/// <summary>The target of the Center on its stand, with an arrow for each finished stage.</summary>
public sealed record TargetStandArt(float Scale = 1, int Arrows = 3) : Art
{
    static readonly SKColor straw = SKColor.Parse("#FFF7E8");

    public override SKSize Size => new(Scale * 400, Scale * 430);

    /// <summary>
    /// The wide margin is for the arrows: the tail of the one at (-96, -50) reaches more than 40
    /// past the left edge at scale 1.
    /// </summary>
    public override SKRect Bounds => Grown(90 * Scale);

    public override void Paint(SKCanvas canvas)
    {
        using var place = canvas.Moved(200 * Scale, 200 * Scale, Scale);
        canvas.Fill(Shape.Oval(10, 196, 190, 24), SKColor.Parse("#1F5A2C").Fade(0.45f), 9);
        // The same legs drawn 30 and then 20 wide get a dark outline of 5 on each side.
        canvas.StrokeContour("M-60 40 L-112 196 M70 40 L124 196 M10 -150 V170", 30, Palette.OnMaple.Dark(0.3f));
        canvas.StrokeContour("M-60 40 L-112 196 M70 40 L124 196 M10 -150 V170", 20, Palette.MapleLip);
        // Twelve discs from back to front give the target its thickness. The rearmost is shifted
        // by 17.6 to the right and 5.5 down; the front one, at depth 0, is dark and shows as a
        // line of 5 around the outer ring.
        for (var depth = 22; depth >= 0; depth -= 2)
            canvas.Fill(Shape.Oval(depth * 0.8f, depth * 0.25f, 172, 176), SKColor.Parse(depth > 1 ? "#C98F45" : "#7A3A20"));

        // The rings must go from large to small, since each covers the middle of the one before. A
        // darker oval under each leaves a fine line of 2.5.
        foreach (var (radius, color) in ((int, SKColor)[])[(167, straw), (134, Palette.Red), (101, straw), (68, Palette.Red), (36, Palette.Gold)])
        {
            canvas.Fill(Shape.Oval(0, 0, radius, 1.02f * radius), color.Dark(0.35f));
            canvas.Fill(Shape.Oval(0, 0, radius - 2.5f, 1.02f * radius - 2.5f), Brush.Down(color.Light(0.25f), color, color.Dark(0.12f)));
        }

        canvas.Outline(Shape.Oval(0, 0, 160, 163), 5, Brush.Down(SKColors.White, SKColors.White.Fade(0)));
        canvas.DrawCentred(new GlowArt(70, Palette.Glow.Fade(0.9f)), 0, 0);
        // Arrows appear in the order of the list: 0 draws none, the default 3 leaves out the gold
        // one, and more than 4 still draws 4.
        foreach (var (x, y, turn, color) in ArrowArt.InTarget.Take(Arrows))
        {
            using var spot = canvas.Moved(x, y, 1, turn);
            ArrowArt.PaintAtTip(canvas, color);
        }

        foreach (var (x, y, size) in ((int, int, int)[])[(22, -34, 26), (-40, 30, 15), (130, -150, 22), (-166, -130, 18)])
            canvas.DrawCentred(new SparkArt(size), x, y);
    }
}

/// <summary>An arrow of the archer, which points to the right. It is what the player brings home for a finished mission.</summary>
public sealed record ArrowArt(float Length, SKColor Feather) : Art
{
    /// <summary>
    /// The length at which PaintAtTip draws its shapes in full size; Paint scales from it.
    /// </summary>
    const float DrawnLength = 170;

    /// <summary>Where the arrows of the finished stages stick, from the target's middle.</summary>
    internal static readonly (int X, int Y, int Turn, SKColor Feather)[] InTarget =
        [(-96, -50, -12, Palette.Blue), (0, 0, -4, Palette.Pink), (66, 84, 8, Palette.Green), (52, -58, 14, Palette.Gold)];

    public override SKSize Size => new(Length, 0.42f * Length);

    public override SKRect Bounds => Grown(0.06f * Length);

    public override void Paint(SKCanvas canvas)
    {
        // The tip lies near the right edge, as the arrow is drawn to the left of its origin. At
        // length 340 the scale is 2 and the tip is at 323, so the tail, 158 * 2 behind it, ends at
        // 7.
        using var place = canvas.Moved(Length * 0.95f, 0.27f * Length, Length / DrawnLength);
        PaintAtTip(canvas, Feather);
    }

    /// <summary>With its tip at the origin.</summary>
    internal static void PaintAtTip(SKCanvas canvas, SKColor feather)
    {
        // The caller decides place, size and angle through the canvas. As the tip is the origin, a
        // turn swings the tail and leaves the tip stuck where it is.
        canvas.Fill(Shape.Oval(0, 2, 9, 7), Palette.Shadow.Fade(0.6f));
        canvas.StrokeContour("M0 0 L-128 -14", 13, SKColor.Parse("#5E2A22"));
        canvas.StrokeContour("M0 0 L-128 -14", 7, SKColor.Parse("#F0C088"));
        // The feathers go over the shaft's end, so the quill line after them has to be drawn again
        // on top.
        canvas.FillContour(
            "M-92 -12 L-112 -42 L-158 -44 L-134 -15 L-162 14 L-116 12 Z", Brush.Down(feather.Light(0.5f), feather), feather.Dark(0.55f), 5);
        canvas.StrokeContour("M-92 -11 L-134 -15", 4, feather.Dark(0.5f));
    }
}
