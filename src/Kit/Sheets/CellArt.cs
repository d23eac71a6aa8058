/*
 * Lays a rounded, 30 % white box over the background, which shows through, and edges it in
 * stronger white, inset to stay within Size.
 */
namespace UiKit;

/// <summary>A translucent cell on an offer card.</summary>
public sealed record CellArt(float Width, float Height) : Art
{
    public override SKSize Size => new(Width, Height);

    public override void Paint(SKCanvas canvas)
    {
        var cell = Shape.Box(0, 0, Width, Height, 26);
        canvas.Fill(cell, SKColors.White.Fade(0.3f));
        canvas.Outline(cell.Inset(2), 3, SKColors.White.Fade(0.45f));
    }
}
