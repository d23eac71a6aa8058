/*
 * Draws the guardian from vector shapes around the middle of its face. Paint moves and scales the
 * canvas once, so the helpers work in the units of scale 1 with the face at the origin. It goes
 * from back to front: the plumes, then the head that covers their lower ends, then the features on
 * the finished face.
 */
using SkiaSharp;

namespace Quenmarsh.AncientAdventure;

/// <summary>The friendly guardian of the gate, carved in stone, with a crest of feathers.</summary>
public sealed record GuardianArt(float Scale = 1) : Art
{
    static readonly SKColor[] plumes = [Palette.Red, Palette.Gold, Temple.Jade, Palette.Blue, Temple.Jade, Palette.Gold, Palette.Red];

    /// <summary>The middle of the face, from the upper left corner at scale 1.</summary>
    public static readonly Vector2 Face = new(250, 256);

    /// <summary>
    /// At scale 1 this is 500 by 392. The middle plume's tip lies at y 256 - 30 - 214 = 12 and the
    /// chin at about 384, so a taller crest or a longer chin needs more room here.
    /// </summary>
    public override SKSize Size => new(2 * Face.X * Scale, 392 * Scale);

    public override void Paint(SKCanvas canvas)
    {
        using var place = canvas.Moved(Face.X * Scale, Face.Y * Scale, Scale);
        // The outer plumes come first and the middle one last, so that the inner ones lie on top.
        // Plume 0 leans -66 degrees, and plume 3 stands upright at -66 + 22 * 3 = 0.
        foreach (var i in (int[])[0, 6, 1, 5, 2, 4, 3])
        {
            // The turn must end with each pass, or the angles would add up.
            using var turned = canvas.Moved(0, -30, turn: -66 + 22 * i);
            PaintPlume(canvas, plumes[i]);
        }

        PaintHead(canvas);
        PaintFeatures(canvas);
    }

    static void PaintPlume(SKCanvas canvas, SKColor color)
    {
        canvas.FillContour("M-30 -60 C-52 -130 -34 -196 0 -214 C34 -196 52 -130 30 -60 Z", Brush.Down(color.Light(0.35f), color, color.Dark(0.3f)), color.Dark(0.6f));
        canvas.StrokeContour("M0 -70 V-186", 5, color.Dark(0.35f).Fade(0.7f));
        canvas.Fill(Shape.Oval(0, -172, 13, 17), SKColors.White.Fade(0.75f));
        canvas.Fill(Shape.Oval(0, -170, 7, 10), color.Dark(0.4f));
    }

    static void PaintHead(SKCanvas canvas)
    {
        // The face is about 127 wide on each side here, so it hides the inner half of these discs
        // when it is painted over them.
        canvas.DrawMirrored(0, () =>
        {
            canvas.Fill(Shape.Disc(136, 34, 43), Temple.Edge);
            canvas.Fill(Shape.Disc(136, 34, 38), Brush.Metal(Palette.Gold));
            canvas.Fill(Shape.Disc(136, 34, 20), Brush.Down(Temple.Jade.Dark(0.3f), Temple.Jade.Light(0.2f)));
        });
        using var face = Contour.Of("M-112 -84 Q0 -110 112 -84 Q134 -76 134 -46 L124 70 Q120 104 84 118 Q0 138 -84 118 Q-120 104 -124 70 L-134 -46 Q-134 -76 -112 -84 Z");
        canvas.Outline(face, 11, Temple.Edge);
        canvas.Fill(face, Brush.Down(Temple.Stone.Light(0.5f), Temple.Stone, Temple.Stone.Dark(0.25f)));
        // The band below is drawn wider than the head and cut to it. The clip holds to the end of
        // the method, so it cuts the gold plates too.
        using var clip = canvas.Within(face);
        canvas.FillContour("M-140 -110 H140 V-52 Q0 -76 -140 -52 Z", Brush.Metal(Temple.Jade));
        canvas.StrokeContour("M-140 -52 Q0 -76 140 -52", 7, Temple.Edge);
        // The plates sink with the square of i, from -91 in the middle to -91 + 2.5 * 4 = -81 at
        // the ends, to follow the bent band.
        for (var i = -2; i <= 2; i++)
            canvas.Fill(Shape.Box(46 * i - 12, -91 + 2.5f * i * i, 24, 24, 6), Brush.Metal(Palette.Gold));
    }

    static void PaintFeatures(SKCanvas canvas)
    {
        var stone = Temple.Stone;
        canvas.DrawMirrored(0, () =>
        {
            canvas.FillContour("M20 -34 Q62 -52 108 -34 L104 -18 Q62 -34 24 -16 Z", stone.Dark(0.3f), Temple.Edge, 5);
            var eye = Shape.Box(28, -16, 70, 50, 20);
            canvas.Fill(eye.Inset(-5), Temple.Edge);
            canvas.Fill(eye, Brush.Down(SKColor.Parse("#E8FFF4"), SKColor.Parse("#54F0D0")));
            canvas.FillContour("M74 58 Q104 52 108 72 Q92 90 76 78 Z", Palette.Red.Fade(0.35f));
            canvas.Fill(Shape.Box(20, -24, 86, 66, 26), SKColor.Parse("#7DFFE2").Fade(0.5f), 12);
        });
        // Not mirrored, so that both highlights sit on the left of their pupils, as from one
        // light: x -66 and 60.
        foreach (var side in (int[])[-1, 1])
        {
            canvas.Fill(Shape.Oval(63 * side + 2, 10, 16, 19), Temple.Deep);
            canvas.Fill(Shape.Disc(63 * side - 3, 3, 6), SKColors.White);
        }

        canvas.FillContour("M-17 -6 H17 L28 48 Q0 64 -28 48 Z", Brush.Down(stone.Light(0.5f), stone.Dark(0.08f)), Temple.Edge, 6);
        canvas.FillContour("M-66 68 Q0 84 66 68 Q64 112 0 112 Q-64 112 -66 68 Z", SKColor.Parse("#6A2A2A"), Temple.Edge, 7);
        canvas.FillContour("M-58 73 Q0 87 58 73 L54 88 Q0 99 -54 88 Z", SKColor.Parse("#FFF8E8"));
        canvas.StrokeContour("M-30 78 V92 M0 82 V96 M30 78 V92", 4, Temple.Edge.Fade(0.6f));
    }
}
