/*
 * Paints a shadowed rounded square of fixed size with a faint line inside its edge, and names the
 * small central area where it may be stretched.
 */
namespace UiKit;

/// <summary>The background of an info tooltip; it stretches to any size.</summary>
public sealed record InfoPanelArt(SKColor Color) : Art
{
    const float Side = 120;

    public static readonly SKColor DefaultColor = SKColor.Parse("#503A71");

    public override SKSize Size => new(Side, Side);

    public override SKRect Bounds => Grown(24, below: 8);

    /// <summary>
    /// The square from 59 to 61 on both axes, clear of the corners of radius 30, so these keep
    /// their form.
    /// </summary>
    public override SKRect Middle => SKRect.Create(Side / 2 - 1, Side / 2 - 1, 2, 2);

    public override void Paint(SKCanvas canvas)
    {
        var panel = Shape.Box(0, 0, Side, Side, 30);
        canvas.Shadow(panel, 8, 8, 0.4f);
        canvas.Fill(panel, Color);
        canvas.Outline(panel.Inset(9), 3, SKColors.White.Fade(0.22f));
    }
}
