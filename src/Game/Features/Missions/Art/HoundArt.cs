/*
 * Draws a hound from vector shapes, in two costumes that share one head. Paint moves the origin
 * between the eyes and applies the scale, then paints body, head and hat in that order, each over
 * the one before. The derived records supply the body and the hat, so their coordinates count from
 * the face and ignore Scale. Within each method, too, the order of the calls decides what covers
 * what.
 */
using SkiaSharp;

namespace MissionCenter.Controllers;

/// <summary>The hound who leads through the missions, head and shoulders. The origin of its drawing lies between the eyes.</summary>
public abstract record HoundArt(float Scale) : Art
{
    protected static readonly SKColor Fur = SKColor.Parse("#F4B468");
    protected static readonly SKColor Edge = SKColor.Parse("#5E2A22");

    static readonly SKColor ear = SKColor.Parse("#9A5632");
    static readonly SKColor snout = SKColor.Parse("#FFF6EA");

    /// <summary>
    /// At scale 1 the drawing has room from -190 to 270 across and from -190 to 250 down, counted
    /// from between the eyes. Shapes of the costumes that go further rely on the margin in Bounds.
    /// </summary>
    public override SKSize Size => new(Scale * 460, Scale * 440);

    public override SKRect Bounds => Grown(30 * Scale);

    /// <summary>The middle between the eyes, from the upper left corner.</summary>
    static SKPoint FaceMiddle => new(190, 190);

    public sealed override void Paint(SKCanvas canvas)
    {
        // At scale 0.5 the origin lies at (95, 95) in a picture of 230 by 220. The using puts the
        // canvas back when Paint ends.
        using var place = canvas.Moved(FaceMiddle.X * Scale, FaceMiddle.Y * Scale, Scale);
        PaintBody(canvas);
        PaintHead(canvas);
        PaintHat(canvas);
    }

    /// <summary>
    /// Runs before the head, so the head hides the neck and whatever else reaches up behind it.
    /// </summary>
    protected abstract void PaintBody(SKCanvas canvas);

    /// <summary>The hat, and whatever is held before the face.</summary>
    protected abstract void PaintHat(SKCanvas canvas);

    static void PaintHead(SKCanvas canvas)
    {
        // The ears come first, since the head, which reaches to 96 at the side, has to cover their
        // inner edge at 66. One ear is described and mirrored at x = 0.
        canvas.DrawMirrored(0, () => canvas.FillContour(
            "M66 -66 C104 -70 134 -30 138 26 C140 68 126 96 106 96 C86 94 82 56 76 20 Z", Brush.Down(ear.Light(0.18f), ear, ear.Dark(0.2f)), Edge, 9));
        canvas.FillContour(
            "M0 -96 C60 -96 94 -58 96 -8 C98 32 84 58 62 76 C44 92 20 98 0 98 C-20 98 -44 92 -62 76 C-84 58 -98 32 -96 -8 C-94 -58 -60 -96 0 -96 Z",
            Brush.Around(-24, -50, 170, (Fur.Light(0.42f), 0), (Fur, 0.55f), (Fur.Dark(0.22f), 1)), Edge, 9);
        canvas.FillContour(
            "M-15 -94 C-11 -44 -30 -22 -58 22 C-70 66 -38 94 0 94 C38 94 70 66 58 22 C30 -22 11 -44 15 -94 Z",
            Brush.Down(SKColors.White, snout, SKColor.Parse("#F3D9C4")));
        // Cheek, eye white and brow are given for the right side and mirrored to the left.
        canvas.DrawMirrored(0, () =>
        {
            canvas.Fill(Shape.Oval(66, 34, 17, 11), Palette.Pink.Fade(0.6f), 3);
            canvas.Fill(Shape.Oval(38, -10, 20, 25), SKColors.White);
            canvas.StrokeContour("M22 -50 Q40 -64 56 -48", 6, Edge);
        });
        // The pupils are not mirrored, because the light falls from one side on both eyes. The
        // large glints lie at -42 and 34, each 4 to the left of its pupil; a mirror would put the
        // left one at -34.
        foreach (var x in (int[])[-38, 38])
        {
            canvas.Fill(Shape.Oval(x, -8, 14, 19), SKColor.Parse("#3A1B2E"));
            canvas.Fill(Shape.Disc(x - 4, -16, 6), SKColors.White);
            canvas.Fill(Shape.Disc(x + 5, 0, 3), SKColors.White.Fade(0.7f));
        }

        PaintMouth(canvas);
    }

    static void PaintMouth(SKCanvas canvas)
    {
        // The open mouth and the tongue come first, so that the muzzle painted next covers their
        // upper part and forms the lip.
        canvas.FillContour("M-30 52 Q0 64 30 52 Q28 88 0 88 Q-28 88 -30 52 Z", SKColor.Parse("#8E2436"), Edge, 5);
        canvas.Fill(Shape.Oval(0, 78, 16, 9), Palette.Pink);
        canvas.FillContour("M-42 46 Q-24 62 0 46 Q24 62 42 46 Q34 34 0 34 Q-34 34 -42 46 Z", snout);
        // Draws just the muzzle's lower edge; a line around the whole shape would cut it off from
        // the snout above. It follows the curve of the fill before it, so the two change together.
        canvas.StrokeContour("M-42 46 Q-22 62 0 48 Q22 62 42 46", 5, Edge);
        canvas.FillContour("M-24 20 Q0 8 24 20 Q24 40 0 46 Q-24 40 -24 20 Z", Brush.Down(SKColor.Parse("#6A4258"), SKColor.Parse("#2E1628")));
        canvas.Fill(Shape.Oval(-7, 22, 8, 4), SKColors.White.Fade(0.7f));
    }
}

/// <summary>The hound as an archer, for the Center.</summary>
public sealed record ArcherArt(float Scale = 1) : HoundArt(Scale)
{
    static readonly SKColor cloth = SKColor.Parse("#2FA65A");

    /// <summary>
    /// Goes from back to front: shadow, quiver, tunic with belt, then bow, arm and paw. The head is
    /// painted afterwards, over the tunic's neck.
    /// </summary>
    protected override void PaintBody(SKCanvas canvas)
    {
        canvas.Fill(Shape.Oval(0, 190, 170, 22), SKColor.Parse("#1F5A2C").Fade(0.45f), 9);
        PaintQuiver(canvas);
        canvas.FillContour("M-62 78 C-96 120 -100 170 -96 220 H96 C100 170 96 120 62 78 Z", MissionLook.Round(cloth), cloth.Dark(0.6f), 9);
        canvas.Fill(Shape.Box(-98, 172, 196, 26, 0), SKColor.Parse("#8A4A24"));
        canvas.Fill(Shape.Box(-18, 166, 36, 38, 8), Palette.DeepGold);
        // Repeats the belt's colour inside the gold box, which leaves a buckle frame 8 wide on
        // each side.
        canvas.Fill(Shape.Box(-10, 174, 20, 22, 4), SKColor.Parse("#8A4A24"));

        // The same curve is drawn twice, 26 wide and then 16 wide, which leaves a dark outline of
        // 5 on both sides. The sleeve below does the same with 46 and 36.
        canvas.StrokeContour("M206 -58 Q262 26 206 150", 26, Edge);
        canvas.StrokeContour("M206 -58 Q262 26 206 150", 16, Brush.Down(Palette.Orange.Light(0.3f), SKColor.Parse("#C46A28")));
        // The string shares the bow's two end points, (206, -58) and (206, 150), so moving the bow
        // means changing three paths.
        canvas.StrokeContour("M206 -58 Q198 46 206 150", 4, SKColors.White);
        canvas.StrokeContour("M62 112 Q140 138 222 56", 46, cloth.Dark(0.6f));
        canvas.StrokeContour("M62 112 Q140 138 222 56", 36, cloth);
        // The paw closes the grip: it covers the end of the sleeve at (222, 56) and the middle of
        // the bow, near (234, 36).
        canvas.Fill(Shape.Disc(230, 48, 33), Edge);
        canvas.Fill(Shape.Disc(230, 48, 28), Brush.Down(Fur.Light(0.4f), Fur));
        canvas.StrokeContour("M218 34 v14 M232 30 v16", 4, Edge);
    }

    /// <summary>
    /// The crown comes first, then the brim over its lower edge, then the feather over both. In the
    /// middle the brim ends near y = -46, which keeps it clear of the eyes, whose whites begin at
    /// -35.
    /// </summary>
    protected override void PaintHat(SKCanvas canvas)
    {
        canvas.FillContour(
            "M-104 -56 C-92 -128 -20 -160 44 -150 C78 -140 100 -96 100 -58 C60 -78 -50 -80 -104 -56 Z",
            Brush.Down(cloth.Light(0.35f), cloth, cloth.Dark(0.2f)), cloth.Dark(0.62f), 9);
        canvas.FillContour(
            "M-134 -34 C-110 -84 60 -96 156 -50 C96 -44 -40 -52 -134 -34 Z", Brush.Down(cloth.Light(0.25f), cloth.Dark(0.12f)), cloth.Dark(0.62f), 9);
        canvas.FillContour(
            "M-56 -84 C-118 -92 -172 -134 -178 -178 C-134 -178 -76 -150 -40 -92 Z", Brush.Down(Palette.Red.Light(0.3f), Palette.Red), Palette.Red.Dark(0.55f), 7);
        canvas.StrokeContour("M-48 -90 Q-108 -112 -164 -166", 4, Palette.Red.Dark(0.4f));
    }

    static void PaintQuiver(SKCanvas canvas)
    {
        // Puts the origin in the middle of the quiver and tilts it by 28 degrees, so the shapes
        // below can be drawn upright.
        using var place = canvas.Moved(-92, 92, 1, -28);
        // Each feather starts at y = -58, just below the quiver's rim at -60, so the quiver
        // painted afterwards hides the lower tips. Keep x a whole number: a fraction could be
        // written into the path with a decimal comma, depending on the culture.
        foreach (var (x, color) in ((int, SKColor)[])[(-16, Palette.Red), (2, Palette.Gold), (18, Palette.Blue)])
            canvas.FillContour($"M{x} -58 l-13 -34 l4 -24 l9 12 l9 -12 l4 24 Z", Brush.Down(color.Light(0.4f), color), color.Dark(0.5f), 5);

        canvas.FillContour("M-32 -60 H32 L24 60 H-24 Z", MissionLook.Round(SKColor.Parse("#A8622E")), Edge, 5);
        canvas.FillContour("M-32 -60 H32 L30 -36 H-30 Z", Brush.Metal(Palette.Gold), Edge, 4);
    }
}

/// <summary>A hound with a magnifier, for the Pursuit.</summary>
public sealed record DetectiveArt(float Scale = 1) : HoundArt(Scale)
{
    /// <summary>
    /// The outlines of coat and crown are each used twice, to fill the shape and to clip its
    /// checks, so a change here moves the pattern's border along.
    /// </summary>
    const string Coat = "M-70 74 C-150 92 -170 170 -168 240 H168 C170 170 150 92 70 74 Z";
    const string Crown = "M-112 -58 C-104 -140 -46 -160 0 -160 C46 -160 104 -140 112 -58 C60 -86 -60 -86 -112 -58 Z";

    static readonly SKColor tweed = SKColor.Parse("#C98A4B");
    static readonly SKColor check = SKColor.Parse("#7A3F2A");

    protected override void PaintBody(SKCanvas canvas)
    {
        canvas.FillContour(Coat, MissionLook.Round(tweed), tweed.Dark(0.62f), 9);
        // The checks are drawn larger than the coat and cut off at its outline. Both usings end
        // before the scarf, which must not be clipped.
        using (var coat = Contour.Of(Coat))
        using (canvas.Within(coat))
        {
            // Nine stripes that spread downwards like the coat: the outermost run from 176 at the
            // top to 216 at the bottom, on either side.
            for (var i = -4; i <= 4; i++)
                canvas.Line(44 * i, 60, 54 * i, 260, 6, check.Fade(0.35f));

            canvas.StrokeContour("M-180 120 Q0 170 180 120 M-180 172 Q0 222 180 172", 6, check.Fade(0.35f));
        }

        canvas.FillContour("M-70 84 Q0 140 70 84 L48 130 Q0 156 -48 130 Z", Brush.Metal(Palette.Red), Palette.Red.Dark(0.55f), 6);
    }

    /// <summary>
    /// Crown with its checks, brim, bow and button are stacked in this order. The lens comes last
    /// because it is held before the face and has to cover it.
    /// </summary>
    protected override void PaintHat(SKCanvas canvas)
    {
        var edge = tweed.Dark(0.62f);
        canvas.FillContour(Crown, MissionLook.Round(tweed), edge, 9);
        // The clip holds for the one stroke below, so the brim and the bow are painted without it.
        using (var crown = Contour.Of(Crown))
        using (canvas.Within(crown))
            canvas.StrokeContour("M-60 -170 Q-78 -110 -70 -60 M60 -170 Q78 -110 70 -60 M-120 -112 Q0 -142 120 -112 M0 -170 V-60", 6, check.Fade(0.4f));

        canvas.FillContour("M-122 -46 C-70 -96 70 -96 122 -46 C60 -68 -60 -68 -122 -46 Z", Brush.Down(tweed.Light(0.3f), tweed.Dark(0.1f)), edge, 8);
        canvas.FillContour(
            "M0 -160 C-30 -190 -58 -176 -52 -158 C-40 -144 -14 -150 0 -158 C14 -150 40 -144 52 -158 C58 -176 30 -190 0 -160 Z",
            Brush.Metal(tweed), edge, 7);
        canvas.Fill(Shape.Disc(0, -160, 12), Brush.Metal(tweed.Dark(0.2f)));
        PaintLens(canvas);
    }

    /// <summary>The eye behind it fills the glass.</summary>
    static void PaintLens(SKCanvas canvas)
    {
        // The glass is centred at (62, -4) and has a radius of 84, so it hides the right eye at
        // (38, -10) completely. The large eye drawn here takes its place.
        using var place = canvas.Moved(62, -4);
        // The handle starts about 90 from the middle, inside the rim's outer radius of 98, so the
        // rim covers its end.
        canvas.StrokeContour("M64 64 L132 136", 40, SKColor.Parse("#4A1E2A"));
        canvas.StrokeContour("M64 64 L132 136", 28, Brush.Down(Palette.Red.Light(0.2f), Palette.Red.Dark(0.25f)));
        var glass = Shape.Disc(0, 0, 84);
        canvas.Shadow(glass, 8, 8, 0.4f);
        // The rim is made of larger discs below the glass: radius 98 in dark gold, then 94 in
        // bright gold, which leaves an outline of 4 and a ring of 10 around the glass.
        canvas.Fill(glass.Inset(-14), Palette.Gold.Dark(0.6f));
        canvas.Fill(glass.Inset(-10), Brush.Metal(Palette.Gold));
        canvas.Fill(glass, Brush.Around(-20, -30, 120, (Fur.Light(0.75f), 0), (Fur.Light(0.3f), 1)));
        canvas.Fill(Shape.Oval(0, 4, 56, 64), SKColors.White);
        canvas.Outline(Shape.Oval(0, 4, 56, 64), 5, Edge.Fade(0.6f));
        canvas.Fill(Shape.Oval(10, 8, 38, 46), Brush.Down(SKColor.Parse("#2B62C8"), SKColor.Parse("#59B9FF")));
        canvas.Fill(Shape.Oval(11, 8, 23, 29), SKColor.Parse("#1E0F2E"));
        canvas.Fill(Shape.Disc(-5, -14, 14), SKColors.White);
        canvas.Fill(Shape.Disc(24, 28, 7), SKColors.White.Fade(0.8f));
        // A crescent of light between two arcs of radius 80 and 70, both within the glass.
        canvas.FillContour("M-74 -30 A80 80 0 0 1 -20 -77 L-8 -66 A70 70 0 0 0 -62 -22 Z", SKColors.White.Fade(0.7f));
        // The paw comes after the handle, which passes beneath it, so it seems to hold it.
        canvas.Fill(Shape.Disc(104, 104, 36), Edge);
        canvas.Fill(Shape.Disc(104, 104, 31), Brush.Down(Fur.Light(0.4f), Fur));
        canvas.StrokeContour("M84 96 q12 -8 20 2 M88 112 q12 -8 20 2", 4, Edge);
    }
}
