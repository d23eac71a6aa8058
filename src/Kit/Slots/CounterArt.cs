/*
 * Paints a disc through StrikesArt and writes the text over it. Everything is laid out for
 * FullRadius and scaled to Radius.
 */
namespace UiKit;

/// <summary>A white-ringed disc with a number or a sign on it.</summary>
public sealed record CounterArt(string Text, SKColor Color, float Radius = CounterArt.FullRadius) : Art
{
    const float FullRadius = 36;

    /// <summary>
    /// Negative counts show as 0, and the invariant culture keeps the digits the same everywhere.
    /// </summary>
    public CounterArt(int count, SKColor color, float radius = FullRadius)
        : this(Math.Max(0, count).ToString(CultureInfo.InvariantCulture), color, radius)
    {
    }

    public override SKSize Size => new(2 * Radius, 2 * Radius);

    public override SKRect Bounds => Grown(14, below: 6);

    public override void Paint(SKCanvas canvas)
    {
        var disc = new StrikesArt(Color);
        // A Radius of 18 halves both the disc and its text.
        using var place = canvas.Moved(0, 0, Radius / FullRadius);
        disc.Paint(canvas);
        TextPainter.Draw(canvas, Text, FullRadius, FullRadius, disc.Number, maxWidth: 1.5f * FullRadius);
    }
}
