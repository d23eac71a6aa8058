/*
 * Paints a row of overlapping circles joined to a rectangle, as one shape with one gradient. The
 * random seed depends only on the layer, so a repaint gives the same clouds.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless.WinStreak;

/// <summary>A sea of clouds from one edge to the other.</summary>
/// <param name="Layer">0 is the front; the banks behind it are warmer.</param>
public sealed record CloudBankArt(float Width, float Height, int Layer = 0) : Art
{
    const float Radius = 72;
    const float Crest = 120;

    /// <summary>
    /// Indexed by Layer, which must therefore be 0 to 2.
    /// </summary>
    static readonly (string Top, string Foot)[] colors = [("#FFFFFF", "#FFE3D6"), ("#FFF8F0", "#F6BDC4"), ("#FFF1E4", "#F8C6C0")];

    public override SKSize Size => new(Width, Height);

    /// <summary>
    /// Puffs near the edges are lifted by 40 and reach up to about 120 - 40 - 79 = 1, so the shadow
    /// needs room above zero.
    /// </summary>
    public override SKRect Bounds => new(0, -30, Width, Height);

    public override void Paint(SKCanvas canvas)
    {
        var random = new Random(3 - Layer);
        using var puffs = new SKPathBuilder { FillType = SKPathFillType.Winding };
        for (var x = -20f; x < Width + Radius; x += 1.15f * Radius)
            puffs.AddCircle(x, Crest + random.Next(14) - 40 * MathF.Pow(2 * x / Width - 1, 2), Radius * (0.8f + 0.3f * random.NextSingle()));

        puffs.AddRect(new(0, Crest, Width, Height));
        using var bank = puffs.Detach();
        canvas.Shadow(bank, -4, 14, 0.12f);
        canvas.Fill(bank, Brush.Down(SKColor.Parse(colors[Layer].Top), SKColor.Parse(colors[Layer].Foot)).Between(Crest - Radius, Crest + 150));
    }
}
