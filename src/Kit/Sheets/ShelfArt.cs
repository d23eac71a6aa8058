/*
 * Paints a plank of a fixed 120 units, which is stretched through Middle instead of being redrawn
 * for each width.
 */
namespace UiKit;

/// <summary>A maple plank that stretches to any width.</summary>
public sealed record ShelfArt : Art
{
    public const float Height = 50;

    const float Width = 120;

    public override SKSize Size => new(Width, Height);

    public override SKRect Bounds => Grown(28, below: 18);

    /// <summary>
    /// Only a strip from x 59 to 61 stretches; the rounded ends lie outside it and keep their
    /// shape.
    /// </summary>
    public override SKRect Middle => SKRect.Create(Width / 2 - 1, 0, 2, Height);

    public override void Paint(SKCanvas canvas)
    {
        var plank = Shape.Box(0, 0, Width, Height, 20);
        canvas.Shadow(plank, 16, 9, 0.4f);
        canvas.Fill(plank.Lower(9), Palette.DeepMapleLip);
        canvas.Fill(plank, Brush.Down(Palette.LightMaple, Palette.DeepMaple, Palette.MapleLip));
        canvas.Outline(plank.Inset(2), 3, Brush.Down(SKColors.White.Fade(0.8f), SKColors.White.Fade(0)));
    }
}
