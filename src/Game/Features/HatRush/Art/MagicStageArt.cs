/*
 * Paints the page's backdrop from back to front: night sky with stars, glow and rays, the lit
 * floor, sparks, and last the dark hall. The shapes use fixed page coordinates around a vertical
 * axis at 540.
 */
using SkiaSharp;
using static Quenmarsh.Vellacor.Endless.HatRush.HatRushColors;

namespace Quenmarsh.Vellacor.Endless.HatRush;

/// <summary>The backdrop of the hat rush's pages: a lit stage, and the dark hall below it.</summary>
public sealed record MagicStageArt : Art
{
    const float Axis = 540;
    const int Stars = 60;

    static readonly (float X, float Y, float Radius)[] sparks = [(340, 386, 20), (218, 340, 13), (880, 360, 18), (334, 540, 14), (748, 572, 16)];

    public override SKSize Size => new(Screen.Width, Screen.Height);

    public override void Paint(SKCanvas canvas)
    {
        canvas.Fill(Shape.Box(0, 0, 1080, 1920), Brush.Down((Night, 0), (SKColor.Parse("#4A2FA8"), 0.3f), (Night, 0.5f)));
        // The fixed seed gives the same stars at each repaint. An extra draw from dice, or a
        // change in their order, would move the stars that follow.
        var dice = new Random(3);
        for (var i = 0; i < Stars; i++)
            canvas.Fill(Shape.Disc(dice.Next(1080), dice.Next((int)WideScenery.DrawnOutEdge + 4, 600), 1.5f + 2.5f * dice.NextSingle()), Palette.Glow.Fade(0.6f));

        canvas.DrawCentred(new GlowArt(480, SKColor.Parse("#3A7BFF"), 0.3f), Axis, 440);
        canvas.DrawCentred(new RaysArt(520, SKColor.Parse("#5FE4FF"), 0.6f, 16), Axis, 440);
        PaintFloor(canvas);
        foreach (var (x, y, radius) in sparks)
            canvas.DrawCentred(new SparkArt(radius), x, y);

        // Painted last to cut off the floor: that runs down to 752, the hall starts at 728 and
        // reaches 1920.
        canvas.Fill(Shape.Box(0, 728, 1080, 1192), Brush.Down(Curtain.Dark(0.4f), Night));
    }

    static void PaintFloor(SKCanvas canvas)
    {
        canvas.Fill(Shape.Box(0, 622, 1080, 130), Brush.Down(SKColor.Parse("#6A3A52"), SKColor.Parse("#E8A052")));
        // The seams are 70 units apart at the back and 100 at the front, which gives the floor its
        // depth. The outermost start at -90 and 1170, so the fan fills the page's full width.
        for (var i = -9; i <= 9; i++)
            canvas.Line(Axis + 70 * i, 624, Axis + 100 * i, 750, 3, Palette.Shadow.Fade(0.3f));

        canvas.Fill(Shape.Oval(Axis, 682, 300, 46), SKColor.Parse("#FFE9A8"), 12);
        var beam = SKColor.Parse("#FF8AF0");
        // The beam fades to nothing on its way down; its mirror image supplies the second
        // spotlight.
        canvas.DrawMirrored(Axis, () => canvas.FillContour("M400 0 H470 L150 690 H-220 Z", Brush.Down(beam.Fade(0.4f), beam.Fade(0)), blur: 6));
        canvas.DrawCentred(new CoinPileArt(150, 3), 262, 646);
        canvas.DrawCentred(new CoinPileArt(140, 2), 820, 652);
    }
}
