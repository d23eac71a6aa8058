/*
 * Keeps the colours, metal brush and lamp painting that the wheel's pictures have in common, so
 * lit and unlit lamps match in size and place.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The colours and the lamp that the spin wheel's pictures share.</summary>
static class Fairground
{
    public static readonly SKColor Night = SKColor.Parse("#4A1670");
    public static readonly SKColor Candy = SKColor.Parse("#FF4F93");
    public static readonly SKColor Shade = SKColor.Parse("#B0208E");
    public static readonly SKColor Aqua = SKColor.Parse("#5FD6DC");

    public static Brush Metal => Brush.Down(Palette.Gold.Light(0.6f), Palette.Gold, Palette.DeepGold);

    public static void PaintLamp(SKCanvas canvas, float x, float y, float radius, bool isLit)
    {
        // Painted first so the glow lies behind the lamp. At radius 14 it reaches 39.2, inside the
        // 42 that LitLampArt allows.
        if (isLit)
            canvas.DrawCentred(new GlowArt(2.8f * radius, Palette.Glow.Fade(0.9f), 0.2f), x, y);

        canvas.Fill(Shape.Disc(x, y + 1, radius + 2.5f), Palette.DeepGold);
        canvas.Fill(Shape.Disc(x, y, radius), Brush.Outwards((SKColors.White, isLit ? 0.55f : 0), (isLit ? Palette.Glow : Palette.Gold, 1)));
    }
}
