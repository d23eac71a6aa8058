using SkiaSharp;

namespace Quenmarsh.Collection;

/// <summary>The landscape above a page of the album. Its foot fades into the page's ground, which a wide window shows beside the sheet.</summary>
sealed record PageHeadSceneArt(Land Land, Hour Hour, int Seed) : Art
{
    const float FadeHeight = 100;

    public PageGroundArt? Ground { get; init; }

    public override SKSize Size => new(Screen.Width, 470);

    public override void Paint(SKCanvas canvas)
    {
        using var clip = canvas.Within(Shape.Box(0, 0, Size.Width, Size.Height));
        new Diorama(canvas, Size.Width, Size.Height, Land, Hour, Seed).PaintBack(hasRays: true);
        if (Ground?.ColorAt(Size.Height) is { } color)
            canvas.Fill(Shape.Box(0, Size.Height - FadeHeight, Size.Width, FadeHeight), Brush.Down(color.Fade(0), color));
    }
}
