using SkiaSharp;

namespace Quenmarsh.RollingOffer;

/// <summary>The rocks on both sides of the cave, with creepers.</summary>
public sealed record CaveWallsArt(TreasureColors Colors) : Art
{
    const string Edge = "M210 0 Q260 60 316 40 Q330 130 392 150 Q380 260 438 330 Q420 450 462 540 Q450 640 480 720";

    public override SKSize Size => new(Screen.Width, 1300);

    public static Brush Rock(TreasureColors colors) =>
        Brush.Down((colors.Ground.Top.Dark(0.12f), 0), (colors.Ground.Lower, 0.6f), (colors.Ground.Lower.Fade(0), 1));

    public override void Paint(SKCanvas canvas) => canvas.DrawMirrored(540, () =>
    {
        canvas.FillContour(Edge + " V1300 H560 V0 Z", Rock(Colors).Between(0, 1300));
        canvas.StrokeContour(Edge, 7, Colors.Light.Light(0.4f).Fade(0.8f));
        foreach (var (x, length) in (ReadOnlySpan<(float, float)>)[(350, 210), (430, 320), (500, 250)])
            PaintCreeper(canvas, x, length);
    });

    static void PaintCreeper(SKCanvas canvas, float x, float length)
    {
        canvas.StrokeContour(FormattableString.Invariant($"M{x} 0 Q{x - 16} {length / 2} {x + 6} {length}"), 6, SKColor.Parse("#2E8A3A"));
        for (var y = 30f; y < length; y += 44)
        {
            foreach (var side in (int[])[-1, 1])
            {
                using var leaf = canvas.Moved(x - 8 * MathF.Sin(y / length * 3), y + 9 * side, 1.15f - 0.5f * y / length, side * (54 + y % 30));
                canvas.FillContour(
                    "M0 0 C-15 -12 -13 -32 0 -44 C13 -32 15 -12 0 0Z", Brush.Down(SKColor.Parse("#B4EE62"), SKColor.Parse("#3BAA45")), SKColor.Parse("#1C6B3C"), 5);
            }
        }
    }
}
