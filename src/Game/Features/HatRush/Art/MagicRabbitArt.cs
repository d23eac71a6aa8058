/*
 * Paints the rabbit in layers on a fixed grid, from the hat at the back to the face in front.
 * Paint sets up the grid and calls the helpers in order; paired parts are drawn as one half and
 * mirrored around x = 0. IsWorried changes the ears, brows, mouth and arms, while the hat and head
 * stay the same. Changing the order of the calls changes what covers what.
 */
using SkiaSharp;
using static Quenmarsh.Vellacor.Endless.HatRush.HatRushColors;

namespace Quenmarsh.Vellacor.Endless.HatRush;

/// <summary>The hat rush's mascot: a rabbit with a wand, in a top hat.</summary>
/// <param name="IsWorried">Drooping ears and a frown, for warnings and lost races.</param>
public sealed record MagicRabbitArt(float Length, bool IsWorried = false) : Art
{
    const float GridLength = 520;

    static readonly SKColor edge = SKColor.Parse("#8A6FB8");

    public override SKSize Size => new(Length, Length);

    static Brush Fur => Brush.Down(SKColors.White, SKColors.White, SKColor.Parse("#E4D8F6"));

    public override void Paint(SKCanvas canvas)
    {
        var scale = Length / GridLength;
        // The origin lies on the vertical axis, 205 grid units from the top. At a length of 260
        // the scale is 0.5 and the origin is at 130, 102.5.
        using var place = canvas.Moved(Length / 2, 205 * scale, scale);
        PaintHat(canvas);
        PaintBody(canvas);
        // Lasts to the end of the method, so ears, head, face and bow lean together while the hat
        // and body, already painted, stay upright.
        using var tilt = canvas.Moved(0, 0, turn: -5);
        // Painted before the head, which then covers the roots of the ears.
        canvas.DrawMirrored(0, () => PaintEar(canvas));
        canvas.FillContour("M0 -84 C60 -84 88 -44 92 -6 C118 34 84 82 0 82 C-84 82 -118 34 -92 -6 C-88 -44 -60 -84 0 -84 Z", Fur, edge, 7);
        canvas.DrawMirrored(0, () => PaintHalfFace(canvas));
        // The knot, placed over the point where the mirrored halves of the bow meet.
        canvas.Fill(Shape.Disc(0, 99, 13), Palette.DeepGold);
        // The glints stay out of the mirrored half: both sit 4 units to the left of their eyes at
        // -40 and 40, as if lit from one side.
        canvas.Fill(Shape.Disc(-44, -17, 7), SKColors.White);
        canvas.Fill(Shape.Disc(36, -17, 7), SKColors.White);
        PaintMouth(canvas);
        canvas.FillContour("M-11 14 H11 L0 26 Z", Palette.Pink, Palette.Pink, 7);
    }

    static void PaintHat(SKCanvas canvas)
    {
        var dark = Felt.Dark(0.65f);
        canvas.Fill(Shape.Oval(0, 274, 140, 20), Palette.Shadow.Fade(0.6f), 8);
        canvas.FillContour("M-116 126 Q-108 200 -128 262 Q0 304 128 262 Q108 200 116 126 Z", Round(Felt), dark);
        canvas.FillContour("M-114 160 Q0 196 114 160 L115 204 Q0 240 -115 204 Z", Round(Curtain));
        canvas.DrawCentred(new IconArt(Icon.Star, 62), 0, 204);
        canvas.Fill(Shape.Oval(0, 124, 188, 46), dark);
        canvas.Fill(Shape.Oval(0, 120, 184, 41), Round(Felt.Light(0.12f)));
        // The dark opening comes last in the hat, and the body is painted over it afterwards, so
        // the rabbit seems to rise out of it.
        canvas.Fill(Shape.Oval(0, 116, 122, 24), Night);
    }

    static void PaintPaw(SKCanvas canvas)
    {
        // The larger oval behind leaves an outline 3 units wide around the fur.
        canvas.Fill(Shape.Oval(-104, 120, 37, 27), edge);
        canvas.Fill(Shape.Oval(-104, 120, 34, 24), Fur);
        canvas.StrokeContour("M-114 128 v12 M-95 128 v12", 3.5f, edge);
    }

    void PaintBody(SKCanvas canvas)
    {
        canvas.FillContour("M-66 128 Q-74 60 0 50 Q74 60 66 128 Q0 150 -66 128 Z", SKColor.Parse("#EDE4FA"), edge, 6);
        if (IsWorried)
        {
            // Worried, it rests both paws on the brim and holds no wand; otherwise one arm is
            // raised and only the other paw is down.
            canvas.DrawMirrored(0, () => PaintPaw(canvas));
            return;
        }

        // One path stroked twice, 44 and then 37 wide, leaves 3.5 units of outline on either side
        // of the sleeve.
        canvas.StrokeContour("M56 96 Q116 84 140 34", 44, edge);
        canvas.StrokeContour("M56 96 Q116 84 140 34", 37, SKColor.Parse("#F8F4FF"));
        canvas.StrokeContour("M134 56 L186 -50", 15, Night);
        canvas.StrokeContour("M176 -30 L186 -50", 15, SKColors.White);
        // The hand is painted after the wand, so that it closes around it.
        canvas.Fill(Shape.Disc(143, 30, 27), edge);
        canvas.Fill(Shape.Disc(143, 30, 24), Fur);
        canvas.DrawCentred(new SparkArt(38), 192, -62);
        PaintPaw(canvas);
    }

    void PaintEar(SKCanvas canvas)
    {
        using var root = canvas.Moved(38, -55, turn: IsWorried ? 52 : 0);
        // Undoes the shift but not the turn, so the ear's contour can keep the head's coordinates
        // while it swings around its root at 38, -55. With a turn of 0 the two moves cancel out.
        canvas.Translate(-38, 55);
        canvas.FillContour("M14 -60 C10 -126 56 -178 122 -180 C138 -134 110 -84 62 -50 Z", Fur, edge, 7);
        canvas.FillContour("M36 -70 C38 -114 68 -150 106 -158 C110 -126 90 -92 54 -64 Z", Brush.Down(SKColor.Parse("#FFB3CE"), Palette.Pink));
    }

    void PaintHalfFace(SKCanvas canvas)
    {
        canvas.Fill(Shape.Oval(66, 30, 19, 12), Palette.Pink.Fade(0.55f), 4);
        canvas.Fill(Shape.Oval(40, -8, 16, 22), Palette.DeepVelvet);
        canvas.StrokeContour(IsWorried ? "M24 -54 Q42 -42 60 -38" : "M28 -44 Q42 -58 56 -46", 4.5f, edge);
        canvas.StrokeContour("M84 18 l34 -8 M86 32 l34 4", 3, edge);
        canvas.FillContour("M0 98 L46 78 Q56 100 46 122 Z", Brush.Down(Palette.Gold.Light(0.3f), Palette.Orange), Palette.Gold.Dark(0.55f), 5);
    }

    void PaintMouth(SKCanvas canvas)
    {
        var lips = SKColor.Parse("#9A2A4E");
        if (IsWorried)
        {
            canvas.StrokeContour("M-20 56 Q0 36 20 56", 6, lips);
            return;
        }

        canvas.FillContour("M-26 34 Q-12 42 0 33 Q12 42 26 34 Q22 70 0 70 Q-22 70 -26 34 Z", lips);
        canvas.Fill(Shape.Oval(0, 62, 13, 7), Palette.Pink);
        canvas.Fill(Shape.Box(-11, 35, 22, 16, 4), SKColors.White);
    }
}
