using SkiaSharp;

namespace Quenmarsh.Calendar;

/// <summary>The tag that points up at the end of the gift bar's fill.</summary>
public sealed record WonCounterArt : Art
{
    public override SKSize Size => new(144, 64);

    public override SKRect Bounds => new(-6, -8, 150, 70);

    public override void Paint(SKCanvas canvas) => canvas.FillContour(
        "M72 0 L87 18 H124 q20 0 20 20 v6 q0 20 -20 20 H20 q-20 0 -20 -20 v-6 q0 -20 20 -20 H57 Z",
        Brush.Down(Palette.Orange.Light(0.2f), Palette.Orange.Dark(0.1f)), SKColors.White);
}
