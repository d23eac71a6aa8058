/*
 * Paints a rounded board from back to front: shadow, dark lower edge, metal frame, then the
 * coloured face inset by the frame's width.
 */
using SkiaSharp;

namespace LavaQuest;

/// <summary>A dark board in a golden frame, for counters and prizes.</summary>
public sealed record QuestBoardArt(float Width, float Height, float Radius, SKColor Color) : Art
{
    public override SKSize Size => new(Width, Height);

    public override SKRect Bounds => Grown(30, below: 20);

    public override void Paint(SKCanvas canvas)
    {
        var board = Shape.Box(0, 0, Width, Height, Radius);
        // Grows with the height only between limits: a board 90 high gets 6, and from 170 upwards
        // it stays at 11.22.
        var frame = MathF.Max(6, 0.066f * MathF.Min(Height, 170));
        canvas.Shadow(board, 10, 11, 0.5f);
        canvas.Fill(board.Lower(8), Palette.Gold.Dark(0.55f));
        canvas.Fill(board, Brush.Metal(Palette.Gold));
        canvas.Fill(board.Inset(frame), Brush.Down(Color.Light(0.16f), Color));
    }
}
