/*
 * Paints the player inside a swimming ring by putting the pawn between two halves of the ring.
 * Foam, drops and a dark hollow go behind, then the far half, the pawn, the near half, the wave
 * and the tears, so this order must stay. The origin is the middle of the surface. For the sky,
 * ripples are left out and the drops become puffs painted by QuestSplashArt.
 */
using SkiaSharp;

namespace LavaQuest;

/// <summary>The player after the fall: in tears and a swimming ring, with the splash behind.</summary>
public sealed record QuestSwimmerArt(LavaQuestThemeTypes Theme, string Animal, SKColor Shirt) : Art
{
    const string Drop = "M0 -26 Q15 -4 13 6 A13 13 0 0 1 -13 6 Q-15 -4 0 -26 Z";
    const string Tear = "M0 -30 Q18 -6 16 8 A16 16 0 0 1 -16 8 Q-18 -6 0 -30 Z";
    /// <summary>
    /// The outer oval and the hole run in opposite directions, so the hole stays open under the
    /// nonzero winding rule.
    /// </summary>
    const string Ring = "M-70 8 a70 27 0 1 0 140 0 a70 27 0 1 0 -140 0Z M-38 3 a38 12 0 1 1 76 0 a38 12 0 1 1 -76 0Z";
    const string Wave = "M-112 22 Q-88 8 -62 22 T-8 24 T46 24 T112 22 Q96 52 0 54 Q-96 52 -112 22 Z";

    static readonly (float X, float Y, float Radius)[] foam =
        [(-104, 8, 17), (104, 8, 17), (-88, -12, 24), (88, -12, 24), (-62, -22, 28), (62, -22, 28), (-30, -26, 26), (30, -26, 26), (0, -20, 28)];

    static readonly (float X, float Y, float Scale, float Turn)[] drops =
        [(122, -66, 0.66f, 42), (96, -106, 0.46f, 28), (-146, -26, 0.44f, -62), (150, -30, 0.44f, 62)];

    static readonly (float X, float Y, float Scale)[] tears = [(-48, -84, 0.42f), (46, -92, 0.42f), (-58, -56, 0.3f), (58, -62, 0.3f)];

    /// <summary>The surface is 150 below the top.</summary>
    public override SKSize Size => new(360, 220);

    SKColor Light => Theme.Pick("#FFF3A0", "#FFFFFF", "#E0FFF8");
    SKColor Body => Theme.Pick("#FFA42E", "#C8E0FF", "#7ADCD8");
    SKColor Deep => Theme.Pick("#F8551E", "#7AACF0", "#2E9AA8");
    SKColor Edge => Theme.Pick("#D8381E", "#5A88D8", "#1A7A88");

    public override void Paint(SKCanvas canvas)
    {
        using var place = canvas.Moved(Size.Width / 2, 150);
        var isCloud = Theme == LavaQuestThemeTypes.SKY;
        if (!isCloud)
            PaintRipples(canvas);

        // All edges come before the first fill, so the fills hide them inside the foam and only
        // its outline is left.
        foreach (var (x, y, radius) in foam)
            canvas.Fill(Shape.Disc(x, y, radius + 3.5f), Edge);

        foreach (var (x, y, radius) in foam)
            canvas.Fill(Shape.Disc(x, y, radius), Brush.Down(Light, Body, Deep.Mix(Body, 0.5f)));

        if (isCloud)
            QuestSplashArt.PaintPuffs(canvas, drops.Select(static drop => (drop.X, drop.Y, 18 * drop.Scale)), Light, Edge);
        else
            PaintDrops(canvas);

        canvas.Fill(Shape.Oval(0, 14, 104, 27), Deep);
        // Both calls must share the height 8, the middle of the outer oval, or the halves would
        // part or overlap. The ring spans -19 to 35, so -100 and 100 lie well beyond it.
        PaintRing(canvas, -100, 8);
        // The foot is 28 below the surface, where the near half and the wave hide it.
        using (canvas.Moved(0, 28, 1.02f, -6))
            canvas.Draw(new QuestPlayerArt(Animal, Shirt), -QuestPlayerArt.Foot.X, -QuestPlayerArt.Foot.Y);

        PaintRing(canvas, 8, 100);
        canvas.FillContour(Wave, Brush.Down((Light, 0), (Body, 0.4f), (Deep, 1)));
        // A tear's x is also its turn, so those at -48 and 46 lean to opposite sides.
        foreach (var (x, y, scale) in tears)
            PaintDrop(canvas, Tear, x, y, scale, x, Brush.Down(SKColors.White, SKColor.Parse("#5AC8FA")), SKColor.Parse("#1E5AA8"));
    }

    void PaintRipples(SKCanvas canvas)
    {
        foreach (var (width, light) in new[] { (176f, 0.5f), (150, 0.9f) })
            canvas.Outline(Shape.Oval(0, 18, width, 0.22f * width), 5, Light.Fade(light));
    }

    void PaintDrops(SKCanvas canvas)
    {
        foreach (var (x, y, scale, turn) in drops)
            PaintDrop(canvas, Drop, x, y, scale, turn, Brush.Down(Light, Body), Edge);
    }

    static void PaintDrop(SKCanvas canvas, string contour, float x, float y, float scale, float turn, Brush brush, SKColor edge)
    {
        // The edge of 9 shrinks with the scale: at 0.42 it is about 3.8 wide.
        using var place = canvas.Moved(x, y, scale, turn);
        canvas.FillContour(contour, brush, edge, 9);
    }

    /// <summary>The half of the ring between two heights: one behind the player, one in front.</summary>
    static void PaintRing(SKCanvas canvas, float top, float foot)
    {
        using var half = canvas.Within(Shape.Box(-120, top, 240, foot - top));
        using var ring = Contour.Of(Ring);
        canvas.Outline(ring, 6, SKColor.Parse("#0B5560"));
        canvas.Fill(ring, Brush.Down(SKColor.Parse("#6FF0E4"), SKColor.Parse("#17AE9E")));
        // This clip keeps the white stripes on the ring. It comes after the outline, which it
        // would trim to the ring's own shape.
        using var clip = canvas.Within(ring);
        canvas.FillContour("M0 6 L-96 22 L-60 60Z M0 6 L96 22 L60 60Z M0 6 L-14 60 H14Z", SKColors.White);
        canvas.StrokeContour("M-60 16 A64 22 0 0 0 60 16", 5, SKColors.White.Fade(0.5f));
    }
}
