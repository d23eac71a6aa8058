/*
 * Paints a maple bar across the page's width, with a light line on top and a blurred shadow above
 * it.
 */
namespace UiKit;

/// <summary>The footer bar.</summary>
public sealed record FooterArt : Art
{
    public const float Height = 180;

    const float Width = 1080;
    const float ShadowHeight = 50;

    public override SKSize Size => new(Width, Height);

    public override SKRect Bounds => new(0, -ShadowHeight, Width, Height);

    public override void Paint(SKCanvas canvas)
    {
        // Starts 40 beyond both sides, so that the blurred ends of the shadow stay off the bar.
        canvas.Fill(Shape.Box(-40, -14, Width + 80, 40), Palette.Shadow.Fade(0.35f), blur: 12);
        canvas.Fill(Shape.Box(0, 0, Width, Height), Brush.Down(Palette.LightMaple, Palette.Maple, Palette.DeepMaple));
        canvas.Fill(Shape.Box(0, 0, Width, 5), SKColors.White.Fade(0.8f));
    }
}
