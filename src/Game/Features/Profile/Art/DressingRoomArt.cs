/*
 * Paints one stage layer per instance, chosen by Part, on a shared 964 by 562 canvas, so that
 * layers of equal Size line up when stacked. Paint clips to the room's outline, hands over to the
 * painter of the layer, and after the clip ends adds a golden ledge for the room. The mirror takes
 * its lamps from Bulbs, which is public and gives positions in the same coordinates.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>One layer of the profile's stage: the room with its mirror, a curtain, or the valance.</summary>
public sealed record DressingRoomArt(DressingRoomArt.Layer Part) : Art
{
    public const float Width = 964;
    public const float Height = 562;
    public const int BulbCount = 15;

    /// <summary>
    /// The mirror's arch spans x 282 to 682, so its middle is this 482; moving one means moving the
    /// other.
    /// </summary>
    const float Axis = Width / 2;
    const float CurtainWidth = 300;
    const string Arch = "M282 486 V286 A200 190 0 0 1 682 286 V486 Z";

    static readonly SKColor drape = SKColor.Parse("#E23A6E");

    public enum Layer { Room, LeftCurtain, RightCurtain, Valance }

    public override SKSize Size => new(Width, Height);

    /// <summary>
    /// A curtain or the valance reports just its own strip, while its drawing coordinates remain
    /// those of the whole stage.
    /// </summary>
    public override SKRect Bounds => Part switch
    {
        Layer.LeftCurtain => new(0, 0, CurtainWidth, Height),
        Layer.RightCurtain => new(Width - CurtainWidth, 0, Width, Height),
        Layer.Valance => new(0, 0, Width, 120),
        _ => Grown(10, below: 24),
    };

    /// <summary>
    /// The extra 48 puts the lower rounded corners below the clip in Paint, so the room is round at
    /// the top and square at the bottom.
    /// </summary>
    static Shape Room => Shape.Box(0, 0, Width, Height + 48, 44);

    /// <summary>The centres of the bulbs around the mirror.</summary>
    public static SKPoint[] Bulbs()
    {
        // Unlike Arch, this contour is open and ends at y 418, which keeps bulbs off the mirror's
        // foot.
        using var path = Contour.Of("M282 418 V286 A200 190 0 0 1 682 286 V418");
        using var measure = new SKPathMeasure(path);
        // Dividing by BulbCount - 1 puts a bulb on both ends: bulb 0 at (282, 418), bulb 7 at the
        // top (482, 96), bulb 14 at (682, 418).
        return [.. Enumerable.Range(0, BulbCount).Select(bulb => measure.GetPosition(measure.Length * bulb / (BulbCount - 1)))];
    }

    public override void Paint(SKCanvas canvas)
    {
        // The first clip cuts at y 550, just under the ledge's upper edge at 549, so no gap shows
        // between them.
        using (canvas.Within(Shape.Box(0, 0, Width, Height - 12)))
        using (canvas.Within(Room))
        {
            if (Part == Layer.Room)
                PaintRoom(canvas);
            else if (Part == Layer.Valance)
                PaintValance(canvas);
            else
                PaintCurtain(canvas, Part == Layer.LeftCurtain ? -1 : 1);
        }

        if (Part != Layer.Room)
            return;

        // The ledge runs 8 past both sides, so it has to be painted outside the clips; the grown
        // Bounds make room for it.
        canvas.Shadow(Shape.Box(0, Height - 10, Width, 20), 8, 6, 0.3f);
        canvas.Fill(Shape.Pill(-8, Height - 13, Width + 16, 23), Brush.Metal(Palette.Gold));
    }

    static void PaintRoom(SKCanvas canvas)
    {
        canvas.Fill(Room, Brush.Around(Axis, 276, 520, (SKColor.Parse("#C765C8"), 0), (SKColor.Parse("#6E34A0"), 0.6f), (SKColor.Parse("#3E2170"), 1)));
        canvas.DrawCentred(new RaysArt(480, SKColor.Parse("#FFE2F0"), 0.34f, 16), Axis, 266);
        canvas.Fill(Shape.Box(0, 456, Width, 110), Brush.Down(SKColor.Parse("#A9663E"), SKColor.Parse("#F0C088")));
        // Seams are 66 apart at the back and 92 at the front, which gives depth; the outer ones
        // leave the stage and are clipped.
        for (var plank = -7; plank <= 7; plank++)
            canvas.Line(Axis + 66 * plank, 457, Axis + 92 * plank, Height, 3, SKColor.Parse("#7A4424").Fade(0.35f));

        canvas.Fill(Shape.Oval(Axis, 506, 300, 40), Palette.Glow.Fade(0.7f), 16);
        PaintMirror(canvas);
        canvas.DrawCentred(new SparkArt(22), 738, 150);
        canvas.DrawCentred(new SparkArt(17), 232, 326);
        canvas.DrawCentred(new SparkArt(13), 734, 376);
    }

    static void PaintMirror(SKCanvas canvas)
    {
        canvas.StrokeContour(Arch, 60, Palette.Glow.Fade(0.45f), 24);
        canvas.FillContour(Arch, Brush.Down(SKColor.Parse("#FFF8E0"), SKColor.Parse("#FFD6E6"), SKColor.Parse("#E9B4EE")));
        // The light streaks start at x 242, outside the arch, so they need the glass as a clip.
        using (var glass = Contour.Of(Arch))
        using (canvas.Within(glass))
            canvas.FillContour("M242 376 L582 76 H662 L242 456 Z M342 496 L722 156 V192 L382 496 Z", SKColors.White.Fade(0.45f));

        // The dark stroke is 7 wider than the gold one above it, which leaves an edge of 3.5 on
        // both sides.
        canvas.StrokeContour(Arch, 42, Palette.Gold.Dark(0.55f));
        canvas.StrokeContour(Arch, 35, Brush.Metal(Palette.Gold));
        foreach (var bulb in Bulbs())
        {
            canvas.DrawCentred(new GlowArt(30, SKColors.White.Fade(0.45f)), bulb.X, bulb.Y);
            canvas.Fill(Shape.Disc(bulb.X, bulb.Y, 13.5f), Palette.DeepGold);
            canvas.Fill(Shape.Disc(bulb.X, bulb.Y, 11.5f), Brush.Outwards(SKColors.White, SKColors.White, Palette.Glow));
        }
    }

    /// <summary>Five folds that gather in a golden cord.</summary>
    static void PaintCurtain(SKCanvas canvas, int side)
    {
        using var place = canvas.Moved(Axis, -144);
        // The contours describe the right curtain, with x counted from the axis; a side of -1
        // mirrors them. The shadow's inner edge at 220 lands on x 262 at the left, within
        // CurtainWidth.
        canvas.Scale(side, 1);
        canvas.FillContour("M220 140 Q240 400 386 506 Q340 600 340 700 H490 V140 Z", Palette.Shadow.Fade(0.45f), blur: 14);
        for (var fold = 0; fold < 5; fold++)
        {
            // Folds are 52 apart at the top but 17 at the waist, which gathers the cloth: fold 0
            // goes from 232 to 402, fold 4 from 440 to 470. All reach x 490, so a later fold
            // covers the outer part of the one before.
            var (top, waist, foot) = (232 + 52 * fold, 402 + 17 * fold, 356 + 27 * fold);
            canvas.FillContour($"M{top} 140 Q{top + 14} 400 {waist} 500 Q{foot} 600 {foot} 690 q14 14 30 4 H490 V140 Z",
                Brush.Down(drape.Dark(0.2f), drape, drape.Dark(0.16f)), drape.Dark(0.5f), 4);
            canvas.StrokeContour($"M{top + 20} 140 Q{top + 32} 390 {waist + 8} 496 Q{foot + 13} 600 {foot + 13} 684",
                13, drape.Light(0.5f).Fade(0.6f), 6);
        }

        // The cord and tassel come after the folds because they lie over the gathered waist.
        canvas.StrokeContour("M398 494 Q440 522 490 496", 20, Palette.Gold.Dark(0.5f));
        canvas.StrokeContour("M398 494 Q440 522 490 496", 14, Brush.Metal(Palette.Gold));
        canvas.StrokeContour("M404 500 V548", 5, Palette.Gold);
        canvas.FillContour("M404 542 q12 2 9 16 l7 34 q-16 9 -32 0 l7 -34 q-3 -14 9 -16 Z", Brush.Metal(Palette.Gold), Palette.Gold.Dark(0.5f), 4);
    }

    static void PaintValance(SKCanvas canvas)
    {
        const int Swags = 6;
        const string Swag = "M0 -4 V46 Q80 118 161 46 V-4 Z";
        for (var swag = 0; swag < Swags; swag++)
        {
            // The step is about 160.7 and a swag is 161 wide, so neighbours overlap slightly and
            // leave no seam.
            using var place = canvas.Moved(swag * Width / Swags, 0);
            canvas.FillContour(Swag, Palette.Shadow.Fade(0.5f), blur: 10);
            canvas.FillContour(Swag, Brush.Down(drape.Dark(0.35f), drape.Light(0.12f)));
            canvas.StrokeContour("M0 46 Q80 118 161 46", 8, Palette.Gold);
        }
    }
}
