namespace UiKit;

/// <summary>A pane of light on a colored card, for one of the things in an offer.</summary>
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
