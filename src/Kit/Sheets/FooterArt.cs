namespace UiKit;

/// <summary>The footer bar, with dividers between tabs except beside the active one.</summary>
public sealed record FooterArt(int Active, int Tabs = 5) : Art, IExtendsPastScreen
{
    public const float Height = 180;

    const float Width = 1080;
    const float ShadowHeight = 50;

    public override SKSize Size => new(Width, Height);

    public override SKRect Bounds => new(0, -ShadowHeight, Width, Height);

    public Art Around(SKSize window) => new OuterBar(window);

    public override void Paint(SKCanvas canvas)
    {
        PaintBar(canvas, Width);
        for (var tab = 1; tab < Tabs; tab++)
        {
            if (tab != Active && tab != Active + 1)
                canvas.Fill(Shape.Pill(tab * Width / Tabs - 2, 40, 4, 100), Palette.MapleLip.Fade(0.5f));
        }
    }

    static void PaintBar(SKCanvas canvas, float width)
    {
        canvas.Fill(Shape.Box(-40, -14, width + 80, 40), Palette.Shadow.Fade(0.35f), blur: 12);
        canvas.Fill(Shape.Box(0, 0, width, Height), Brush.Down(Palette.LightMaple, Palette.Maple, Palette.DeepMaple));
        canvas.Fill(Shape.Box(0, 0, width, 5), SKColors.White.Fade(0.8f));
    }

    /// <summary>Continues the bar to the sides of a wide window and to the bottom of a tall one.</summary>
    sealed record OuterBar(SKSize Area) : Art
    {
        float Top => (Area.Height + Screen.Height) / 2 - Height;

        public override SKSize Size => Area;

        public override SKRect Bounds => new(0, Top - ShadowHeight, Area.Width, Area.Height);

        public override void Paint(SKCanvas canvas)
        {
            using var place = canvas.Moved(0, Top);
            canvas.Fill(Shape.Box(0, 0, Area.Width, Area.Height - Top), Palette.DeepMaple);
            PaintBar(canvas, Area.Width);
        }
    }
}
