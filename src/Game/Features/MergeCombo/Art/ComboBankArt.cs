using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The near bank of clouds at the foot of the offer.</summary>
public sealed record ComboBankArt : Art
{
    public const float Top = 1230;

    public override SKSize Size => new(Screen.Width, Screen.Height - Top);

    public override void Paint(SKCanvas canvas)
    {
        using var place = canvas.Moved(0, -Top);
        StormArt.PaintBank(canvas, 1372, 82, SKColor.Parse("#5A50CC"), SKColor.Parse("#C4BCFF"), seed: 8);
    }
}
