using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The enamel finish shared by the art of the settings.</summary>
static class EnamelPainting
{
    public static void Enamel(SKCanvas canvas, string outline, SKColor color)
    {
        var edge = color.Dark(0.52f);
        using (canvas.Moved(0, 4))
            canvas.FillContour(outline, edge, edge, 9);

        canvas.FillContour(outline, Brush.Metal(color), edge, 9);
    }
}
