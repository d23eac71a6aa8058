/*
 * Paints a round padlock badge 70 across, deriving the lower edge, the face and the keyhole from
 * the one colour given, while ring, shackle and body stay white.
 */
using SkiaSharp;

namespace Quenmarsh.SeasonPass;

/// <summary>Purple where the golden pass is missing, pale where keys are.</summary>
public sealed record SeasonPadlockArt(SKColor Color) : Art
{
    public static readonly SKColor NeedsKeys = SKColor.Parse("#8CA8C8");

    public override SKSize Size => new(70, 70);

    /// <summary>
    /// The lowest disc ends at 35 + 4 + 35 = 74, so the picture needs more room than its 70.
    /// </summary>
    public override SKRect Bounds => Grown(6);

    public override void Paint(SKCanvas canvas)
    {
        using var place = canvas.Moved(35, 35);
        canvas.Fill(Shape.Disc(0, 4, 35), Color.Dark(0.5f));
        canvas.Fill(Shape.Disc(0, 0, 35), SKColors.White);
        canvas.Fill(Shape.Disc(0, 0, 30), Brush.Down(Color.Light(0.25f), Color, Color.Dark(0.15f)));
        canvas.StrokeContour("M-9 -3 V-8 A9 9 0 0 1 9 -8 V-3", 5, SKColors.White);
        canvas.Fill(Shape.Box(-14, -4, 28, 21, 5), SKColors.White);
        canvas.Fill(Shape.Disc(0, 5, 4), Color.Dark(0.3f));
    }
}
