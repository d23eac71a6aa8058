using SkiaSharp;

namespace Quenmarsh.Collection;

/// <summary>Base of the pictures that have a card's shape. They are painted on a grid of 300 by 400.</summary>
public abstract record CardShapedArt(float Width) : Art
{
    public const float GridWidth = 300;
    public const float GridHeight = 400;

    public override SKSize Size => new(Width, Width * GridHeight / GridWidth);

    public override SKRect Bounds => Grown(0.11f * Width, below: 0.04f * Width);

    public sealed override void Paint(SKCanvas canvas)
    {
        using var place = canvas.Moved(0, 0, Width / GridWidth);
        PaintOnGrid(canvas);
    }

    protected abstract void PaintOnGrid(SKCanvas canvas);

    /// <summary>The stars stand on a slight arch over the card's upper edge.</summary>
    protected static IEnumerable<(float X, float Y, float Turn)> StarPlaces(int count) => Enumerable.Range(0, count)
        .Select(index => index - (count - 1) / 2f)
        .Select(offset => (150 + 47 * offset, 10 + 1.8f * offset * offset, 6 * offset));
}
