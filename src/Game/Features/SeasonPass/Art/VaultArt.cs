/*
 * Draws the vault centred in a square of the given width, at a scale of 1 when the width is 208.
 */
using SkiaSharp;

namespace Quenmarsh.SeasonPass;

/// <summary>The bonus bank, closed or open.</summary>
public sealed record VaultArt(float Width, bool IsOpen = false) : Art
{
    public override SKSize Size => new(Width, Width);

    public override SKRect Bounds => Grown(0.1f * Width);

    public override void Paint(SKCanvas canvas) => canvas.DrawVault(Width / 2, Width / 2, Width / 208, IsOpen);
}
