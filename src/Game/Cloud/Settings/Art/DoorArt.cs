/*
 * Paints a doorway, the open leaf, its knob and an arrow, in that order, so that the arrow lies
 * over the door.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>An open door with an arrow that leads out.</summary>
sealed record DoorArt(float Length) : Art
{
    public override SKSize Size => new(Length, Length);

    public override SKRect Bounds => Grown(0.1f * Length);

    public override void Paint(SKCanvas canvas)
    {
        const string Arrow = "M12 0 H50 M34 -17 L52 0 L34 17";
        var edge = Palette.Orange.Dark(0.58f);
        // The contours are written for a Length of 104: the sign-out button's 100 shrinks them to
        // about 0.96.
        using var place = canvas.Moved(0.42f * Length, 0.46f * Length, Length / 104);
        canvas.FillContour("M-34 -38 H14 V38 H-34 Z", SKColor.Parse("#5A3A66"), edge);
        canvas.FillContour("M-34 -38 L-4 -28 V48 L-34 38 Z", Brush.Metal(Palette.Orange), edge, 7);
        canvas.Fill(Shape.Disc(-11, 10, 4.5f), Palette.Gold.Light(0.5f));
        // The wider dark stroke comes first and leaves a rim of 4.5 on both sides of the lighter
        // one.
        canvas.StrokeContour(Arrow, 19, Palette.Blue.Dark(0.55f));
        canvas.StrokeContour(Arrow, 10, Palette.Blue.Light(0.3f));
    }
}
