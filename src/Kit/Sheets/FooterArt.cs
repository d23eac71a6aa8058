namespace UiKit;

/// <summary>The footer bar, with dividers between tabs except beside the active one.</summary>
public sealed record FooterArt(int Active, int Tabs = 5) : Art
{
    public const float Height = 180;

    const float Width = 1080;

    public override SKSize Size => new(Width, Height);

    public override SKRect Bounds => new(0, -50, Width, Height);

    public override void Paint(SKCanvas canvas)
    {
        var bar = Shape.Box(0, 0, Width, Height);
        canvas.Fill(Shape.Box(-40, -14, Width + 80, 40), Palette.Shadow.Fade(0.35f), blur: 12);
        canvas.Fill(bar, Brush.Down(Palette.LightMaple, Palette.Maple, Palette.DeepMaple));
        canvas.Fill(Shape.Box(0, 0, Width, 5), SKColors.White.Fade(0.8f));
        for (var tab = 1; tab < Tabs; tab++)
        {
            if (tab != Active && tab != Active + 1)
                canvas.Fill(Shape.Pill(tab * Width / Tabs - 2, 40, 4, 100), Palette.MapleLip.Fade(0.5f));
        }
    }
}
