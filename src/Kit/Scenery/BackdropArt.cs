namespace Cabinet;

/// <summary>The calm backdrop of levels and shop, and of what the window shows beside the page.</summary>
public sealed record BackdropArt(float Width, float Height) : Art
{
    const float StepX = 128;
    const float StepY = 120;

    public override SKSize Size => new(Width, Height);

    public override float Detail => 0.5f;

    public override void Paint(SKCanvas canvas)
    {
        var page = Shape.Box(0, 0, Width, Height);
        canvas.Fill(page, Brush.Down(Palette.LightBackdrop, Palette.Backdrop, Palette.DeepBackdrop));
        for (var row = 0; row * StepY < Height; row++)
            PaintDiamonds(canvas, row);

        canvas.Fill(page, Brush.Around(Width / 2, 0.42f * Height, 0.66f * Height,
            (SKColors.White.Fade(0.1f), 0), (SKColors.White.Fade(0), 0.5f), (SKColor.Parse("#1B3B52").Fade(0.34f), 1)));
    }

    void PaintDiamonds(SKCanvas canvas, int row)
    {
        for (var x = row % 2 * StepX / 2 - 20; x < Width + 24; x += StepX)
        {
            using var place = canvas.Moved(x, row * StepY + 20, turn: 45);
            canvas.Fill(Shape.Box(-17, -17, 34, 34, 9), SKColors.White.Fade(0.045f));
        }
    }
}
