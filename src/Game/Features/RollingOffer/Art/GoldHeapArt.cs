/*
 * Passes its size and seed to the canvas's GoldHeap, and reports bounds that reach 34 beyond that
 * size.
 */
using SkiaSharp;

namespace Quenmarsh.RollingOffer;

/// <summary>A mound of loose gold.</summary>
public sealed record GoldHeapArt(float Width, float Height, int Seed) : Art
{
    public override SKSize Size => new(Width, Height);

    public override SKRect Bounds => Grown(34);

    public override void Paint(SKCanvas canvas) => canvas.GoldHeap(Width / 2, Height, Width / 2, Height, Seed);
}
