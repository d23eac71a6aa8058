/*
 * Paints a splash in two layers, so that a swimmer can be drawn between them: jets, drops and the
 * far half of the ring when IsFront is false, the near half and a foam wave when it is true. Both
 * layers have the same size and centre, so at equal scale and place they line up. Paint moves the
 * origin to Centre and works from there in unscaled units. PaintRing then clips one and the same
 * ring to the half that its layer needs.
 */
using SkiaSharp;

namespace Quenmarsh.AncientAdventure;

/// <summary>The splash around a player who fell into the water: jets and a swimming ring behind them, or the ring's near half and foam before them.</summary>
public sealed record SplashArt(bool IsFront, float Scale = 1) : Art
{
    /// <summary>The point around which the swimmer floats, from the upper left corner at scale 1.</summary>
    public static readonly Vector2 Centre = new(230, 230);

    static readonly SKColor foam = SKColor.Parse("#D8FBFF");
    static readonly SKColor spray = SKColor.Parse("#0E7FA8");

    /// <summary>
    /// Each entry is drawn twice, mirrored to the left and right of the middle. Reach is the scale
    /// of the whole jet, so it changes width as well as height, and the jets get smaller and lean
    /// further outwards from the middle.
    /// </summary>
    static readonly (float FromMiddle, float Turn, float Reach)[] jets = [(62, 5, 1.34f), (104, 15, 1.2f), (136, 28, 0.96f), (152, 46, 0.66f)];
    static readonly (float X, float Y, float Radius)[] drops =
        [(-176, -122, 12), (-128, -176, 9), (-66, -198, 11), (72, -196, 10), (132, -170, 13), (184, -116, 9), (-206, -66, 8), (208, -60, 10)];

    public override SKSize Size => new(2 * Centre.X * Scale, 350 * Scale);

    public override void Paint(SKCanvas canvas)
    {
        using var place = canvas.Moved(Centre.X * Scale, Centre.Y * Scale, Scale);
        if (IsFront)
        {
            PaintRing(canvas);
            const string Crest = "M-150 52 C-120 30 -96 64 -66 56 C-36 44 -20 70 8 62 C40 48 60 72 90 58 C112 44 134 34 150 52";
            var sea = SKColor.Parse("#1FA0C4");
            canvas.FillContour($"{Crest} C140 92 70 96 0 96 C-70 96 -140 92 -150 52 Z", Brush.Down(foam, sea.Light(0.3f), sea));
            canvas.StrokeContour(Crest, 7, SKColors.White);
            return;
        }

        foreach (var (radius, alpha) in new[] { (208f, 0.35f), (176, 0.6f), (146, 0.85f) })
            canvas.Outline(Shape.Oval(0, 44, radius, 0.3f * radius), 7, SKColors.White.Fade(alpha));

        // The edges of the jets all come before the fills, so the fills cover the inner edges and
        // the overlapping jets merge into one body with a single outline.
        PaintJets(canvas, isEdge: true);
        PaintJets(canvas, isEdge: false);
        foreach (var (x, y, radius) in drops)
        {
            canvas.Fill(Shape.Disc(x, y, radius + 3), spray);
            canvas.Fill(Shape.Disc(x, y, radius), Brush.Down(SKColors.White, SKColor.Parse("#8FE8F4")));
        }

        PaintRing(canvas);
    }

    static void PaintJets(SKCanvas canvas, bool isEdge)
    {
        const string Jet = "M-34 10 C-20 -40 -16 -104 8 -158 C12 -104 22 -40 34 10 Z";
        foreach (var (fromMiddle, turn, reach) in jets)
        {
            foreach (var side in (int[])[-1, 1])
            {
                using var fan = canvas.Moved(side * fromMiddle, 48, reach, side * turn);
                // The contour is not symmetrical, its tip lies at x 8; flipping x makes the left
                // jet a true mirror image of the right one.
                canvas.Scale(side, 1);
                if (isEdge)
                    canvas.StrokeContour(Jet, 9, spray);
                else
                    canvas.FillContour(Jet, Brush.Down(SKColors.White, foam, SKColor.Parse("#7FDDF0")));
            }
        }
    }

    /// <summary>The far half lies behind the swimmer, the near half before them.</summary>
    void PaintRing(SKCanvas canvas)
    {
        // The two clips meet at y 22, the centre of the ring: the far one runs from -120 to 22,
        // the near one from 22 to 142. Moving the ring means moving both.
        using var half = canvas.Within(Shape.Box(-200, IsFront ? 22 : -120, 400, IsFront ? 120 : 142));
        var ring = Shape.Oval(0, 22, 112, 36);
        canvas.Outline(ring, 50, SKColor.Parse("#7A1E24"));
        canvas.Outline(ring, 40, Brush.Down(Palette.Red.Light(0.2f), Palette.Red, Palette.Red.Dark(0.2f)));
        foreach (var angle in (int[])[20, 90, 160, 215, 325])
        {
            // Y grows downwards, so 20, 90 and 160 degrees fall in the near half, 215 and 325 in
            // the far one. At 90 the stripe runs from y 44 to y 72, across the ring.
            var (sin, cos) = MathF.SinCos(angle * MathF.PI / 180);
            canvas.Line(96 * cos, 22 + 22 * sin, 130 * cos, 22 + 50 * sin, 30, Brush.Down(SKColors.White, SKColor.Parse("#E4DCE8")));
        }
    }
}
