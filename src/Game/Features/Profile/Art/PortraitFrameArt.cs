/*
 * Paints an avatar's frame by moving to a grid of 100 around the centre and running the painter
 * that Frame selects. Most painters lay down a Band along the rim shared with PortraitArt, then
 * add ornaments through AlongRim, CornerBeads or Blossom. Those helpers move the canvas per
 * ornament and restore it afterwards, so painters work in local coordinates. Later strokes cover
 * earlier ones, so the order within a painter matters.
 */
using SkiaSharp;
using static Quenmarsh.Vellacor.Endless.ProfilePainting;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The frame around an avatar, drawn on a grid of 100 around its centre.</summary>
public sealed record PortraitFrameArt(PortraitFrame Frame, float Length) : Art
{
    /// <summary>
    /// Traces the same line as PortraitArt.Rim, as a path that can be measured. It starts at the
    /// top centre and runs clockwise, which fixes where ornament 0 sits; keep both outlines in
    /// step.
    /// </summary>
    const string RimContour = "M0 -45 H20 A25 25 0 0 1 45 -20 V20 A25 25 0 0 1 20 45 H-20 A25 25 0 0 1 -45 20 V-20 A25 25 0 0 1 -20 -45 Z";

    /// <summary>
    /// The outer outline runs clockwise and the inner one anticlockwise, so the middle stays a
    /// hole. The ring from 39.5 to 50.5 matches a band of width 11 centred on 45.
    /// </summary>
    const string CandyRing =
        "M-20 -50.5 H20 A30.5 30.5 0 0 1 50.5 -20 V20 A30.5 30.5 0 0 1 20 50.5 H-20 A30.5 30.5 0 0 1 -50.5 20 V-20 A30.5 30.5 0 0 1 -20 -50.5 Z "
        + "M-20 -39.5 A19.5 19.5 0 0 0 -39.5 -20 V20 A19.5 19.5 0 0 0 -20 39.5 H20 A19.5 19.5 0 0 0 39.5 20 V-20 A19.5 19.5 0 0 0 20 -39.5 Z";

    const string SnowCap =
        "M-52 -24 Q-55 -54 -22 -54 Q0 -58 22 -54 Q55 -54 52 -24 Q47 -12 42 -25 Q39 -36 32 -34 Q28 -22 23 -36 "
        + "Q12 -42 4 -37 Q-1 -29 -6 -38 Q-18 -42 -26 -35 Q-32 -20 -37 -31 Q-45 -8 -52 -24 Z";

    /// <summary>
    /// The right wing; GoldenPass mirrors it for the left.
    /// </summary>
    const string Wing = "M44 28 Q62 27 63 12 Q58 14 56 13 Q68 6 68 -9 Q62 -5 58 -6 Q71 -16 69 -35 Q58 -22 44 -20 Z";

    static readonly (float X, float Y, float Scale)[] blossoms = [(20, 46, 0.7f), (46, 18, 0.6f), (39, 39, 1.1f)];

    public override SKSize Size => new(Length, Length);
    /// <summary>
    /// The golden pass needs more room: its crown reaches 75 from the centre and its wings about
    /// 70, against 78 allowed here. The other frames get 64.
    /// </summary>
    public override SKRect Bounds => Grown((Frame == PortraitFrame.GoldenPass ? 0.28f : 0.14f) * Length);

    static Shape Rim => PortraitArt.Rim;

    public override void Paint(SKCanvas canvas)
    {
        // With a Length of 200 the scale is 2, so the rim's left edge at -45 lands on x 10.
        using var place = canvas.Moved(Length / 2, Length / 2, Length / 100);
        // A value without an arm of its own falls back to the plain frame.
        Action<SKCanvas> paint = Frame switch
        {
            PortraitFrame.Maple => Maple,
            PortraitFrame.Candy => Candy,
            PortraitFrame.Ivy => Ivy,
            PortraitFrame.Chip => Chip,
            PortraitFrame.Blossom => Blossoms,
            PortraitFrame.Frost => Frost,
            PortraitFrame.Rainbow => Rainbow,
            PortraitFrame.Pearl => Pearl,
            PortraitFrame.GoldenPass => GoldenPass,
            PortraitFrame.Night => Night,
            PortraitFrame.Rope => Rope,
            _ => Plain,
        };
        paint(canvas);
    }

    static void Plain(SKCanvas canvas) => Band(canvas, SKColor.Parse("#F4F0F8"), 8, edge: SKColor.Parse("#A898B4"));

    static void Maple(SKCanvas canvas)
    {
        Band(canvas, SKColor.Parse("#D9995A"), 12);
        CornerBeads(canvas, 3.2f, Palette.Gold);
    }

    static void Candy(SKCanvas canvas)
    {
        Band(canvas, SKColors.White, 11, edge: Palette.Red.Dark(0.45f));
        // The slanted stripes are 16 tall, more than the band's width, so the ring trims them to
        // it.
        using (var ring = Contour.Of(CandyRing))
        using (canvas.Within(ring))
            AlongRim(canvas, 16, _ => canvas.FillContour("M-9.5 8 L-0.5 -8 H10 L0.5 8 Z", Palette.Red));

        // The stripes hide the gloss that Band painted, so light and shade are added again on top.
        canvas.Outline(Rim.Inset(-2), 2.6f, Brush.Down(SKColors.White.Fade(0.75f), SKColors.White.Fade(0.2f)));
        canvas.Outline(Rim.Inset(4), 3, Palette.Red.Dark(0.5f).Fade(0.2f));
    }

    static void Ivy(SKCanvas canvas)
    {
        Band(canvas, SKColor.Parse("#3FA04A"), 8);
        // An even count keeps the alternating tilt and colour going where the last leaf meets the
        // first.
        AlongRim(canvas, 22, leaf =>
        {
            canvas.RotateDegrees(leaf % 2 == 0 ? 32 : -32);
            var green = SKColor.Parse(leaf % 2 == 0 ? "#6CCB45" : "#9ADF52");
            canvas.FillContour("M-8 0 Q1 -10 12 0 Q1 10 -8 0 Z", Brush.Metal(green), SKColor.Parse("#25753C"), 2);
        });
    }

    static void Chip(SKCanvas canvas)
    {
        Band(canvas, Palette.Blue, 12);
        AlongRim(canvas, 12, _ => canvas.Fill(Shape.Box(-5.5f, -4.6f, 11, 9.2f, 2), SKColors.White));
    }

    static void Blossoms(SKCanvas canvas)
    {
        Band(canvas, Palette.Pink, 10);
        foreach (var (x, y, scale) in blossoms)
        {
            // Every listed blossom is repeated at the opposite point, so three entries give six
            // flowers.
            Blossom(canvas, -x, -y, scale);
            Blossom(canvas, x, y, scale);
        }
    }

    static void Frost(SKCanvas canvas)
    {
        Band(canvas, SKColor.Parse("#8FDDF7"), 11);
        canvas.FillContour(SnowCap, Brush.Down(SKColors.White, SKColors.White, SKColor.Parse("#D6EEFF")), SKColor.Parse("#4F93CF"), 2.5f);
        canvas.DrawCentred(new IconArt(Icon.Snowflake, 30), 39, 39);
    }

    static void Rainbow(SKCanvas canvas)
    {
        Band(canvas, Palette.Purple, 12);
        // The wheel covers the purple band but leaves its dark edge. Green comes first and last so
        // that the colours meet without a seam.
        canvas.Outline(Rim, 12, Brush.Wheel(
            Palette.Green, Palette.Blue, Palette.Purple, Palette.Pink, Palette.Red, Palette.Orange, Palette.Gold, Palette.Green));
        canvas.Outline(Rim.Inset(-2.5f), 2.5f, Brush.Down(SKColors.White.Fade(0.85f), SKColors.White.Fade(0.1f)));

        // The cloud is translucent; two layers cover the band.
        canvas.DrawCentred(new CloudArt(40), -36, 44);
        canvas.DrawCentred(new CloudArt(40), -36, 44);
    }

    static void Pearl(SKCanvas canvas)
    {
        Band(canvas, Palette.Teal, 12);
        AlongRim(canvas, 20, _ => Bead(canvas, 4.4f, SKColor.Parse("#FFF0F4")));
    }

    static void GoldenPass(SKCanvas canvas)
    {
        // The wings go first so that the band hides their inner ends at x 44.
        canvas.DrawMirrored(0, () => canvas.FillContour(Wing, Brush.Metal(Palette.Gold), Palette.Gold.Dark(0.55f), 3));
        Band(canvas, Palette.Gold, 13);
        CornerBeads(canvas, 5.5f, Palette.Red);
        canvas.DrawCentred(new IconArt(Icon.Crown, 40), 0, -55);
    }

    static void Night(SKCanvas canvas)
    {
        Band(canvas, SKColor.Parse("#5B3FC4"), 12);
        AlongRim(canvas, 12, star => canvas.FillContour(star % 2 == 0 ? Star(5, 7.5f, 3.6f) : Star(5, 4.5f, 2.2f), Brush.Metal(Palette.Gold)));
    }

    static void Rope(SKCanvas canvas)
    {
        Band(canvas, Palette.MapleLip, 8);
        // Strands are about 10.6 apart and 18 long, so even when tilted they overlap like twisted
        // rope.
        AlongRim(canvas, 30, _ =>
        {
            canvas.RotateDegrees(-42);
            canvas.Fill(Shape.Oval(0, 0, 9, 5), Palette.OnMaple);
            canvas.Fill(Shape.Oval(0, 0, 8, 3.9f), Brush.Metal(SKColor.Parse("#EDBE78")));
        });
    }

    static void Band(SKCanvas canvas, SKColor color, float width, SKColor? edge = null)
    {
        // The edge is 3 wider than the band and so shows 1.5 on both sides; the lowered copy
        // thickens it underneath.
        canvas.Outline(Rim.Lower(2), width + 3, edge ?? color.Dark(0.55f));
        canvas.Outline(Rim, width + 3, edge ?? color.Dark(0.55f));
        canvas.Outline(Rim, width, Brush.Down(color.Light(0.4f), color, color.Dark(0.1f)));
        canvas.Outline(Rim.Inset(1.5f - width / 2), 1.5f, Brush.Down(SKColors.White.Fade(0.85f), SKColors.White.Fade(0)));
    }

    /// <summary>Paints evenly spaced ornaments, each with the x axis along the rim.</summary>
    static void AlongRim(SKCanvas canvas, int count, Action<int> paint)
    {
        using var rim = Contour.Of(RimContour);
        using var measure = new SKPathMeasure(rim);
        for (var index = 0; index < count; index++)
        {
            // The rim is closed, so dividing by count keeps the last ornament off the first. At
            // the top centre the heading is (1, 0) and the turn 0; on the right side, going down,
            // it is 90 degrees.
            measure.GetPositionAndTangent(measure.Length * index / count, out var point, out var heading);
            using var place = canvas.Moved(point.X, point.Y, turn: float.RadiansToDegrees(MathF.Atan2(heading.Y, heading.X)));
            paint(index);
        }
    }

    static void CornerBeads(SKCanvas canvas, float radius, SKColor color)
    {
        for (var corner = 0; corner < 4; corner++)
        {
            // Corners 0 to 3 go top left, top right, bottom left, bottom right; 38 is about where
            // the rim's rounded corner crosses the diagonal.
            using var place = canvas.Moved(corner % 2 == 0 ? -38 : 38, corner < 2 ? -38 : 38);
            Bead(canvas, radius, color);
        }
    }

    /// <summary>
    /// Paints at the origin, so the caller moves the canvas first. The light's centre is shifted up
    /// and left.
    /// </summary>
    static void Bead(SKCanvas canvas, float radius, SKColor color)
    {
        canvas.Fill(Shape.Disc(0, 0, 1.18f * radius), Palette.Shadow.Fade(0.4f));
        canvas.Fill(Shape.Disc(0, 0, radius),
            Brush.Around(-0.3f * radius, -0.4f * radius, 1.4f * radius, (color.Light(0.85f), 0), (color, 0.5f), (color.Dark(0.25f), 1)));
    }

    static void Blossom(SKCanvas canvas, float x, float y, float scale)
    {
        using var place = canvas.Moved(x, y, scale);
        // Ten turns of 72 degrees go round twice: five larger dark discs, then five pale ones, so
        // no outline cuts across a neighbouring petal. The canvas ends upright again, which keeps
        // the centre bead's light at the upper left.
        for (var petal = 0; petal < 10; petal++)
        {
            var isOutline = petal < 5;
            canvas.Fill(Shape.Disc(0, -7.5f, isOutline ? 7 : 5.8f), isOutline ? Palette.Pink.Dark(0.4f) : SKColor.Parse("#FFF0F6"));
            canvas.RotateDegrees(72);
        }

        Bead(canvas, 4, Palette.Gold);
    }
}

/// <summary>
/// A new member also needs an arm in Paint, or it is drawn as Plain.
/// </summary>
public enum PortraitFrame { Plain, Maple, Candy, Ivy, Chip, Blossom, Frost, Rainbow, Pearl, GoldenPass, Night, Rope }
