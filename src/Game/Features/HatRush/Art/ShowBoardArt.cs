using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless.HatRush;

/// <summary>The violet board in a gold frame that stands at the foot of the magic stage.</summary>
public sealed record ShowBoardArt(float Width, float Height) : Art
{
    public override SKSize Size => new(Width, Height);

    public override SKRect Bounds => Grown(36, below: 16);

    public override void Paint(SKCanvas canvas)
    {
        var board = Shape.Box(0, 0, Width, Height, 48);
        canvas.Shadow(board, 12, 12, 0.5f);
        canvas.Fill(board.Lower(8), Palette.Gold.Dark(0.55f));
        canvas.Fill(board, Brush.Down(Palette.Gold.Light(0.5f), Palette.Gold, Palette.DeepGold));
        canvas.Fill(board.Inset(10), Brush.Down(SKColor.Parse("#6A3FC4"), SKColor.Parse("#45288F")));
    }
}
