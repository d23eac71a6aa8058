/*
 * Paints one of two pictures on a grid 200 wide with its origin in the middle: the finished coin,
 * or a dark socket with the flat silhouette of the same picture. Size and Bounds don't depend on
 * IsCollected, so a layout keeps its measures when the coin is won.
 */
using SkiaSharp;

namespace Quenmarsh.Collection;

/// <summary>A set's special coin: its picture on its colour in a beaded gold rim, or the empty socket that waits for it.</summary>
public sealed record SetCoinArt(float Diameter, string Picture, SKColor Color, bool IsCollected = true) : Art
{
    /// <summary>
    /// Sets one bead every 15 degrees, about 22.5 units apart on a ring of radius 86, so beads 10
    /// wide leave clear gaps.
    /// </summary>
    const int Beads = 24;

    public override SKSize Size => new(Diameter, Diameter);

    public override SKRect Bounds => Grown(0.08f * Diameter, below: 0.1f * Diameter);

    public override void Paint(SKCanvas canvas)
    {
        using var place = canvas.Moved(Diameter / 2, Diameter / 2, Diameter / 200);
        if (IsCollected)
            PaintCoin(canvas);
        else
            PaintSocket(canvas);
    }

    void PaintCoin(SKCanvas canvas)
    {
        canvas.Shadow(Shape.Disc(0, 0, 100), 14, 7, 0.4f);
        // The lower bronze disc shows below the upper one as the coin's thick edge.
        canvas.Fill(Shape.Disc(0, 8, 102), Gilding.Bronze);
        canvas.Fill(Shape.Disc(0, 0, 102), Gilding.Bronze);
        canvas.Fill(Shape.Disc(0, 0, 98), Gilding.Gilt);
        for (var i = 0; i < Beads; i++)
        {
            // With the sine for x and the cosine for y, bead 0 is at the bottom (0, 86) and bead 6
            // at the right (86, 0).
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / Beads);
            canvas.Fill(Shape.Disc(86 * sin, 86 * cos + 2, 5.5f), Gilding.Bronze.Fade(0.6f));
            canvas.Fill(Shape.Disc(86 * sin, 86 * cos, 5), SKColor.Parse("#FFF8D0"));
        }

        canvas.Fill(Shape.Disc(0, 0, 75), Gilding.Bronze);
        canvas.Fill(Shape.Disc(0, 0, 71), Brush.Outwards(Color.Light(0.55f), Color.Dark(0.1f)));
        canvas.InnerShadow(Shape.Disc(0, 0, 71), 8, 5, Palette.Shadow.Fade(0.4f));
        canvas.CutOut(Picture, 0, 0, 108, rim: 2.2f);
    }

    void PaintSocket(SKCanvas canvas)
    {
        var socket = Shape.Disc(0, 0, 100);
        var relief = Palette.LightVelvet.Light(0.2f);
        canvas.Fill(socket.Lower(4), relief);
        canvas.Fill(socket, Brush.Down(Palette.DeepVelvet, Palette.Velvet));
        canvas.InnerShadow(socket, 10, 8, Palette.Dimming.Fade(0.7f));
        canvas.Dashes(socket.Inset(14), 3, relief);

        // SrcIn keeps the transparency of what is drawn and replaces its colour by the relief
        // colour.
        using var flat = SKColorFilter.CreateBlendMode(relief, SKBlendMode.SrcIn);
        using var silhouette = new SKPaint { ColorFilter = flat };
        // The filter acts on the whole layer when Restore merges it, so picture and rim become a
        // single silhouette. The cut-out has to be drawn between the two calls.
        canvas.SaveLayer(silhouette);
        canvas.CutOut(Picture, 0, 0, 112, rim: 0.5f);
        canvas.Restore();
    }
}
