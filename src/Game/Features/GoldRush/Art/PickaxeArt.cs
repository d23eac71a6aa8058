/*
 * Paints a square picture from back to front, first the glow, then the pickaxe and two nuggets, in
 * grid units measured from the centre; a Length of 260 doubles each unit.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The picture on the gold rush's home button.</summary>
public sealed record PickaxeArt(float Length) : Art
{
    const float Grid = 130;

    public override SKSize Size => new(Length, Length);

    public override void Paint(SKCanvas canvas)
    {
        using var place = canvas.Moved(Length / 2, Length / 2, Length / Grid);
        canvas.DrawCentred(new GlowArt(62, Palette.Glow.Fade(0.6f)), 0, -8);
        canvas.DrawCentred(new IconArt(Icon.Pickaxe, 116), 10, -14);
        canvas.DrawNugget(-34, 18, 0.5f);
        canvas.DrawNugget(6, 26, 0.38f, 12);
    }
}
