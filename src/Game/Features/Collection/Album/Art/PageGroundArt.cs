using SkiaSharp;

namespace Quenmarsh.Collection;

/// <summary>The ground that a page of the album lies on, darker towards the foot.</summary>
sealed record PageGroundArt(SKColor Color) : Art
{
    public override SKSize Size => new(Screen.Width, Screen.Height);

    public override float Detail => 0.125f;

    SKColor HalfwayColor => Color.Dark(0.35f);

    public override void Paint(SKCanvas canvas) =>
        canvas.Fill(Shape.Box(0, 0, Size.Width, Size.Height), Brush.Down(Color, HalfwayColor, Color.Dark(0.68f)));

    /// <param name="y">In the upper half.</param>
    public SKColor ColorAt(float y) => Color.Mix(HalfwayColor, y / (Size.Height / 2));
}
