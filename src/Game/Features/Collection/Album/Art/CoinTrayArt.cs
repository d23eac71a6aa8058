using SkiaSharp;

namespace Quenmarsh.Collection;

/// <summary>The velvet tray of the special coins, below the sets.</summary>
sealed record CoinTrayArt(float Width, float Height) : Art
{
    public override SKSize Size => new(Width, Height);

    public override SKRect Bounds => Grown(24, below: 36);

    public override void Paint(SKCanvas canvas)
    {
        canvas.StitchedCover(Shape.Box(0, 0, Width, Height, 44), Palette.LightVelvet);
        canvas.DrawCentred(new GlowArt(110, Palette.Gold.Fade(0.4f)), 170, Height / 2);
    }
}
