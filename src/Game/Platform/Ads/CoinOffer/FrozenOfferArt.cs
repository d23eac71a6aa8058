/*
 * Paints the translucent ice block that OfferVudo lays over a coin offer, as tall as the stack of
 * Coins.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The block of ice around the offered coins.</summary>
public sealed record FrozenOfferArt(int Coins) : Art
{
    const float SingleCoinHeight = 152;

    static readonly SKColor ice = SKColor.Parse("#A6E2FA");

    /// <summary>
    /// One coin gives a height of 152 and each further one adds a SlotPlan.Step, so three give 152
    /// plus two steps.
    /// </summary>
    public override SKSize Size => new(SlotPlan.Width - 6, SingleCoinHeight + (Coins - 1) * SlotPlan.Step);

    public override SKRect Bounds => Grown(24);

    public override void Paint(SKCanvas canvas)
    {
        var block = Shape.Box(0, 0, Size.Width, Size.Height, 66);
        canvas.Outline(block, 10, ice.Fade(0.7f), blur: 7);
        canvas.Fill(block, Brush.Down(ice.Fade(0.6f), ice.Fade(0.2f), ice.Fade(0.45f)));
        canvas.Outline(block.Inset(3), 6, SKColors.White.Fade(0.9f));
        canvas.Line(30, 62, 66, 26, 9, SKColors.White.Fade(0.6f));
        canvas.DrawCentred(new SparkArt(22), Size.Width - 26, 24);
    }
}
