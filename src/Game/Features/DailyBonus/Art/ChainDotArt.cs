/*
 * Paints discs of radius 40, 35 and 26 on one centre, each over the last, so that rings 5 and 9
 * units wide stay visible.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>One dot of the chain beside the linked bonuses.</summary>
public sealed record ChainDotArt(SKColor Border, SKColor Inner, bool IsCurrent) : Art
{
    const float Radius = 40;

    public override SKSize Size => new(2 * Radius, 2 * Radius);

    /// <summary>
    /// Leaves room for the current dot's glow, whose 70 is Radius plus this 30.
    /// </summary>
    public override SKRect Bounds => Grown(30);

    public override void Paint(SKCanvas canvas)
    {
        using var place = canvas.Moved(Radius, Radius);
        if (IsCurrent)
            canvas.DrawCentred(new GlowArt(70, Palette.Gold, 0.4f), 0, 0);

        canvas.Fill(Shape.Disc(0, 0, Radius), IsCurrent ? Palette.DeepGold : Palette.Track);
        canvas.Fill(Shape.Disc(0, 0, 35), Border);
        canvas.Fill(Shape.Disc(0, 0, 26), Inner);
    }
}
