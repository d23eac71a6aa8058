/*
 * Paints one of two layers of the same card, chosen by IsForeground. The back layer holds the
 * card, a glow, the far sea and sparks. The front layer holds only the near sea and a light rim,
 * so what is placed between them stays visible above the waves.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The life saver's card: an evening sea in two layers, between which the buoy floats.</summary>
public sealed record SeaCardArt(bool IsForeground) : Art
{
    public const float Width = 1000;
    public const float Height = 360;

    /// <summary>
    /// With the first arc this makes 20 arcs of 60 units, or 1200, which reaches past the card's
    /// width of 1000 from either starting point.
    /// </summary>
    const int WaveCount = 19;

    public static readonly SKColor Sunset = SKColor.Parse("#FF8A3D");

    public override SKSize Size => new(Width, Height);

    public override SKRect Bounds => IsForeground ? Grown(0) : new OfferArt(Width, Height, Sunset).Bounds;

    static Shape Card => Shape.Box(0, 0, Width, Height, 52);

    public override void Paint(SKCanvas canvas)
    {
        // Drawn before the clip, so that whatever it paints outside the card is kept.
        if (!IsForeground)
            canvas.Draw(new OfferArt(Width, Height, Sunset), 0, 0);

        using var clip = canvas.Within(Card);
        if (IsForeground)
        {
            PaintSea(canvas, -60, 256, SKColor.Parse("#22A8E4"));
            canvas.Outline(Card.Inset(3.5f), 4, Brush.Down(SKColors.White.Fade(0.85f), SKColors.White.Fade(0.25f)));
            return;
        }

        canvas.Draw(new GlowArt(230, Palette.Glow, 0.2f), -62, -56);
        PaintSea(canvas, -90, 174, SKColor.Parse("#6FE0F0"));
        foreach (var (x, y, radius) in (ReadOnlySpan<(float, float, float)>)[(64, 80, 24), (260, 58, 18), (300, 108, 11)])
        {
            var spark = new SparkArt(radius);
            canvas.Draw(spark, x - spark.Size.Width / 2, y - spark.Size.Height / 2);
        }
    }

    static void PaintSea(SKCanvas canvas, int left, int top, SKColor water)
    {
        var waves = FormattableString.Invariant($"M{left} {top} q30 -20 60 0") + string.Concat(Enumerable.Repeat(" t60 0", WaveCount));
        // The sides and the bottom at 384 lie outside the card. The crest is a separate open path,
        // so its white line does not follow them.
        using var body = Contour.Of(waves + " V384 H-90Z");
        canvas.Fill(body, Brush.Down(water, water.Dark(0.24f)));
        using var crest = Contour.Of(waves);
        canvas.Outline(crest, 5, SKColors.White.Fade(0.6f));
    }
}
