/*
 * Paints a rounded cream gradient with a white border over a soft shadow, which falls outside Size
 * and so needs the wider Bounds.
 */
namespace UiKit;

/// <summary>A frameless cream panel for content on the backdrop.</summary>
public sealed record PanelArt(float Width, float Height) : Art
{
    const float Radius = 44;

    public override SKSize Size => new(Width, Height);

    public override SKRect Bounds => Grown(38, below: 20);

    public override void Paint(SKCanvas canvas)
    {
        var panel = Shape.Box(0, 0, Width, Height, Radius);
        // Narrower than the panel by 6 on each side and 8 lower, so the shadow shows mainly below.
        canvas.Shadow(Shape.Box(6, 8, Width - 12, Height, Radius), 12, 14, 0.3f);
        canvas.Fill(panel, Brush.Down(Palette.LightCream, Palette.Cream, Palette.DeepCream));
        canvas.Outline(panel.Inset(3), 5, SKColors.White);
    }
}
