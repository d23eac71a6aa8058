using SkiaSharp;

namespace Quenmarsh.Collection;

/// <summary>The landscape above a page of the album.</summary>
sealed record PageHeadSceneArt(Land Land, Hour Hour, int Seed) : Art
{
    public override SKSize Size => new(Screen.Width, 470);

    public override void Paint(SKCanvas canvas)
    {
        using var clip = canvas.Within(Shape.Box(0, 0, Size.Width, Size.Height));
        new Diorama(canvas, Size.Width, Size.Height, Land, Hour, Seed).PaintBack(hasRays: true);
    }
}
