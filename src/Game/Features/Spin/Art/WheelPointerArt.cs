/*
 * Paints the pointer from one shared outline: a shadow, two gold strokes, the gem's body and then
 * its lighter and darker facets.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The gem that points at the winning sector. It pivots about its centre, near the top.</summary>
public sealed record WheelPointerArt : Art
{
    const string Outline = "M0 96 L-58 0 L-34 -34 H34 L58 0 Z";

    public override SKSize Size => new(180, 260);

    public override void Paint(SKCanvas canvas)
    {
        // Puts the outline's origin at the picture's centre, (90, 130), the point about which
        // SpinCreatorUI tilts it. The tip lies 96 below.
        using var place = canvas.Moved(Size.Width / 2, Size.Height / 2);
        using (canvas.Moved(0, 10))
            canvas.FillContour(Outline, Palette.Shadow.Fade(0.6f), blur: 9);

        canvas.StrokeContour(Outline, 22, Palette.Gold.Dark(0.55f));
        // Narrower than the stroke beneath (15 against 22), which leaves a dark edge of 3.5 on
        // either side.
        canvas.StrokeContour(Outline, 15, Fairground.Metal);
        canvas.FillContour(Outline, SKColor.Parse("#1FB4F0"), SKColor.Parse("#1266B8"), 3);
        canvas.FillContour("M-58 0 L-34 -34 H34 L58 0 Z", SKColor.Parse("#8FE6FF"));
        canvas.FillContour("M-24 0 L0 -34 L24 0 Z", SKColor.Parse("#E4FAFF"));
        canvas.FillContour("M-24 0 H24 L0 96 Z", SKColor.Parse("#5FD2FF"));
        canvas.FillContour("M24 0 H58 L0 96 Z", SKColor.Parse("#1784DA"));
        canvas.DrawCentred(new SparkArt(20), -36, -26);
    }
}
