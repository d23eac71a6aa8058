using SkiaSharp;

namespace Quenmarsh.Collection;

/// <summary>The ground that a page of the album lies on, darker towards the foot.</summary>
sealed record PageGroundArt(SKColor Color) : Art
{
    public override SKSize Size => new(Screen.Width, Screen.Height);

    public override float Detail => 0.125f;

    public override void Paint(SKCanvas canvas) =>
        canvas.Fill(Shape.Box(0, 0, Size.Width, Size.Height), Brush.Down(Color, Color.Dark(0.35f), Color.Dark(0.68f)));
}
