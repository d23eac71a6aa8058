/*
 * Layers one rounded box: a light copy shifted down, then the fill, an inner shadow and the
 * border.
 */
namespace UiKit;

/// <summary>The background of a text field.</summary>
public sealed record FieldArt(float Width, float Height) : Art
{
    public override SKSize Size => new(Width, Height);

    public override SKRect Bounds => Grown(2, below: 2);

    public override void Paint(SKCanvas canvas)
    {
        var field = Shape.Box(0, 0, Width, Height, 24);
        // Must come before the main fill, which covers all but a thin strip along the bottom.
        canvas.Fill(field.Lower(3), SKColors.White);
        canvas.Fill(field, SKColor.Parse("#F3DFBF"));
        canvas.InnerShadow(field, 6, 5, SKColor.Parse("#8A5B3A").Fade(0.4f));
        canvas.Outline(field, 3, SKColor.Parse("#D2AB7C"));
    }
}
