/*
 * Paints the board from back to front, each layer covering the middle of the one before, so the
 * order of the fills matters.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>An enamel board in a gold frame, for an event's multiplier or progress.</summary>
public sealed record EventBoardArt(float Width, float Height, SKColor Top, SKColor Foot, float Radius = 48) : Art
{
    public override SKSize Size => new(Width, Height);

    /// <summary>
    /// The shadow and the lowered edge reach past Size, so the bounds are wider than the board.
    /// </summary>
    public override SKRect Bounds => Grown(36, below: 16);

    public override void Paint(SKCanvas canvas)
    {
        var board = Shape.Box(0, 0, Width, Height, Radius);
        canvas.Shadow(board, 12, 12, 0.5f);
        canvas.Fill(board.Lower(8), Palette.Gold.Dark(0.55f));
        canvas.Fill(board, Brush.Down(Palette.Gold.Light(0.5f), Palette.Gold, Palette.DeepGold));
        // Leaves 10 of the gold visible on each side: a board 400 wide has enamel 380 wide.
        canvas.Fill(board.Inset(10), Brush.Down(Top, Foot));
    }
}
