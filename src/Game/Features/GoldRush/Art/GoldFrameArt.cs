/*
 * Paints a board in layers from back to front, so that each smaller or higher layer leaves a rim
 * of the one below; Title and Sentence differ only in the board's colours.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>A board in a gold frame, for titles, sentences and counters on a scene.</summary>
public sealed record GoldFrameArt(float Width, float Height, SKColor Top, SKColor Foot) : Art
{
    const float Frame = 10;

    public float Radius { get; init; } = 38;

    public override SKSize Size => new(Width, Height);

    /// <summary>
    /// Larger than Size, because the shadow and the lowered edge reach beyond the board.
    /// </summary>
    public override SKRect Bounds => Grown(36, below: 14);

    public static GoldFrameArt Title(float width, float height) => new(width, height, SKColor.Parse("#A63A2C"), SKColor.Parse("#6E1E3A"));

    public static GoldFrameArt Sentence(float width, float height) => new(width, height, SKColor.Parse("#6B3FA8"), SKColor.Parse("#452379"));

    public override void Paint(SKCanvas canvas)
    {
        var board = Shape.Box(0, 0, Width, Height, Radius);
        canvas.Shadow(board, 12, 12, 0.58f);
        canvas.Fill(board.Lower(8), Palette.Gold.Dark(0.55f));
        canvas.Fill(board, Brush.Down(Palette.Gold.Light(0.5f), Palette.Gold, Palette.DeepGold));
        // The inset leaves 10 units of the gold fill visible all round as the frame.
        canvas.Fill(board.Inset(Frame), Brush.Down(Top, Foot));
        canvas.InnerShadow(board.Inset(Frame), 7, 6, GoldRushColors.Night.Fade(0.45f));
    }
}
