/*
 * Paints a maple bar over a blurred shadow, then a darker strip along its lower edge.
 */
namespace UiKit;

/// <summary>The header bar of a full page, with its shadow.</summary>
public sealed record PageHeadArt : Art
{
    const float Width = 1080;
    const float Height = 136;

    public override SKSize Size => new(Width, Height);

    public override SKRect Bounds => new(0, 0, Width, Height + 48);

    public override void Paint(SKCanvas canvas)
    {
        // Ends at -50 + Height + 54, just 4 below the bar; the blur spreads further, into the 48
        // that Bounds adds.
        canvas.Fill(Shape.Box(-50, -50, Width + 100, Height + 54), Palette.Shadow.Fade(0.34f), blur: 14);
        canvas.Fill(Shape.Box(0, 0, Width, Height), Brush.Down(Palette.LightMaple, Palette.Maple, Palette.DeepMaple));
        canvas.Fill(Shape.Box(0, Height - 6, Width, 6), Palette.DeepMapleLip.Fade(0.6f));
    }
}
