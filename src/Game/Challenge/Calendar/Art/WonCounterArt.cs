using SkiaSharp;

namespace Quenmarsh.Calendar;

/// <summary>The tag that points up at the end of the gift bar's fill.</summary>
public sealed record WonCounterArt(int Width) : Art
{
    public const float Height = 64;

    public override SKSize Size => new(Width, Height);

    public override SKRect Bounds => new(-6, -8, Width + 6, 70);

    public override void Paint(SKCanvas canvas) => canvas.FillContour(
        $"M{Width / 2} 0 l15 18 H{Width - 20} q20 0 20 20 v6 q0 20 -20 20 H20 q-20 0 -20 -20 v-6 q0 -20 20 -20 H{Width / 2 - 15} Z",
        Brush.Down(Palette.Orange.Light(0.2f), Palette.Orange.Dark(0.1f)), SKColors.White);
}
