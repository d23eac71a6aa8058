/*
 * Paints the underwater background from back to front: shafts of light, rays, bubbles, then the
 * sand and the plants. The sand covers whatever bubbles fall behind it. Corals and weed are
 * painted once and mirrored about the middle of the screen.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless.LoginReward;

/// <summary>Sunlight, bubbles, and the sea floor with its corals.</summary>
public sealed record ReefArt : Art
{
    const float Axis = Screen.Width / 2;

    public override SKSize Size => new(Screen.Width, Screen.Height);

    public override void Paint(SKCanvas canvas)
    {
        for (var i = 0; i < 7; i++)
        {
            // The feet are spaced 230 apart but the tops only 160, so the shafts fan out: the
            // first leans left, the last right. They start above the screen, which keeps their
            // blurred upper ends out of sight.
            using var shaft = Contour.Of($"M{60 + 160 * i} -20 h{70 + 12 * (i % 3)} L{30 + 230 * i} 1300 h-190 Z");
            canvas.Fill(shaft, Brush.Down(SKColors.White.Fade(0.34f), SKColors.White.Fade(0)), blur: 5);
        }

        canvas.DrawCentred(new RaysArt(620, SKColor.Parse("#E4FFF4"), 0.55f, 16), Axis, 360);
        PaintBubbles(canvas);
        canvas.FillContour(
            "M0 1920 V1700 Q200 1640 420 1700 Q700 1760 1080 1680 V1920 Z", Brush.Down(SKColor.Parse("#FFE7B0"), SKColor.Parse("#D9A868")), SKColors.White.Fade(0.4f));
        canvas.DrawMirrored(Axis, () =>
        {
            PaintCoral(canvas, 470, 1760, 1.1f, Palette.Pink);
            PaintCoral(canvas, 530, 1800, 1.3f, Palette.Purple);
            PaintWeed(canvas, 414, 1780);
        });
    }

    static void PaintBubbles(SKCanvas canvas)
    {
        // The fixed seed gives the same bubbles at each painting. Another draw from the dice
        // inside the loop would move the bubbles after it.
        var dice = new Random(6);
        for (var i = 0; i < 46; i++)
        {
            // The radius is at most 23, so the offset of 26 keeps each bubble below the edge,
            // outline included.
            var (x, y, radius) = (dice.Next(1080), WideScenery.DrawnOutEdge + 26 + dice.Next(1720), 5 + dice.Next(19));
            canvas.Fill(Shape.Disc(x, y, radius), SKColors.White.Fade(0.14f));
            canvas.Outline(Shape.Disc(x, y, radius), 2.5f, SKColors.White.Fade(0.55f));
            canvas.Fill(Shape.Disc(x - 0.35f * radius, y - 0.35f * radius, 0.2f * radius), SKColors.White.Fade(0.9f));
        }
    }

    static void PaintCoral(SKCanvas canvas, float x, float y, float size, SKColor color)
    {
        const string Branches = "M0 30 V-60 M0 -10 Q-44 -24 -44 -76 M-42 -46 Q-70 -56 -70 -88 M0 -30 Q42 -44 40 -96 M40 -60 Q66 -70 68 -104 M0 -60 Q-6 -100 8 -128";
        using var place = canvas.Moved(x, y, size);
        // The wide dark stroke shows 5 on each side of the narrower one, before scaling. Stroking
        // all branches at once in each pass keeps the joints free of dark lines.
        canvas.StrokeContour(Branches, 32, color.Dark(0.5f));
        canvas.StrokeContour(Branches, 22, Brush.Down(color.Light(0.45f), color));
    }

    static void PaintWeed(SKCanvas canvas, float x, float y)
    {
        const string Blades = "M0 20 Q-34 -30 -6 -80 Q20 -124 -8 -170 M26 20 Q50 -20 30 -62 Q12 -96 36 -130";
        using var place = canvas.Moved(x, y);
        // The same two passes as for the coral, here with a rim of 4.5.
        canvas.StrokeContour(Blades, 22, SKColor.Parse("#14685A"));
        canvas.StrokeContour(Blades, 13, Brush.Down(SKColor.Parse("#9BE86A"), SKColor.Parse("#2FA65A")));
    }
}
