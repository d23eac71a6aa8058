/*
 * Layers a shadow, a gilt rim, a thin bronze line and a coloured field, then lights two spots on
 * the field with rays.
 */
using SkiaSharp;

namespace Quenmarsh.Collection;

/// <summary>The gold-rimmed plaque of the grand prize, with a light behind its badge and its chest.</summary>
sealed record PlaqueArt(SKColor Color) : Art
{
    public override SKSize Size => new(1032, 210);

    public override SKRect Bounds => Grown(24, below: 30);

    public override void Paint(SKCanvas canvas)
    {
        var plaque = Shape.Box(0, 0, Size.Width, Size.Height, 48);
        canvas.Shadow(plaque, 20, 12, 0.45f);
        canvas.Fill(plaque.Lower(10), Gilding.Bronze);
        canvas.Fill(plaque, Gilding.Gilt);
        // Insets of 8 and 10 leave 8 of gilt and 2 of bronze visible.
        canvas.Fill(plaque.Inset(8), Gilding.Bronze);
        canvas.Fill(plaque.Inset(10), Brush.Down(Color.Light(0.08f), Color.Dark(0.3f)));
        // Keeps the rays off the rim.
        using var clip = canvas.Within(plaque.Inset(10));
        canvas.DrawCentred(new RaysArt(240, Color.Light(0.65f), 0.4f), 116, 100);
        canvas.DrawCentred(new RaysArt(260, Palette.Glow, 0.45f), 848, 70);
    }
}
