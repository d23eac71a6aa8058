/*
 * Paints from back to front: a shadowed disc, a television icon and a red ban sign over both.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>A crossed-out television.</summary>
public sealed record NoAdsArt(float Length) : Art
{
    public override SKSize Size => new(Length, Length);

    public override SKRect Bounds => Grown(0.15f * Length);

    public override void Paint(SKCanvas canvas)
    {
        var disc = Shape.Disc(Length / 2, Length / 2, 0.42f * Length);
        canvas.Shadow(disc, 0.05f * Length, 0.04f * Length, 0.4f);
        canvas.Fill(disc, Brush.Down(SKColors.White, Palette.Glow));
        // 0.21 + 0.58 / 2 = 0.5 centres the icon across the disc, and 0.18 + 0.29 = 0.47 puts it
        // slightly above the middle.
        canvas.Draw(new IconArt(Icon.Television, 0.58f * Length), 0.21f * Length, 0.18f * Length);

        using var grid = canvas.Moved(0, 0, Length / 100);
        using var sign = Contour.Of("M9 50 a41 41 0 1 0 82 0 a41 41 0 1 0 -82 0Z M22 22 L78 78");
        canvas.Outline(sign, 10.5f, Palette.Red.Dark(0.45f));
        // The narrower line leaves 1.5 units of the dark one visible on each side.
        canvas.Outline(sign, 7.5f, Brush.Down(Palette.Red.Light(0.25f), Palette.Red));
    }
}
