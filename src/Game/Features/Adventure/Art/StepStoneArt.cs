using SkiaSharp;

namespace Quenmarsh.AncientAdventure;

/// <summary>A stone coin in the water, with its number. The player's own is gold and has none.</summary>
/// <param name="Scale">Smaller towards the gate.</param>
public sealed record StepStoneArt(int Number, float Scale, bool IsCurrent = false) : Art
{
    /// <summary>The point on which its place is measured, from the upper left corner at scale 1.</summary>
    public static readonly Vector2 Centre = new(150, 130);

    const float Radius = 116;

    public override SKSize Size => new(2 * Centre.X * Scale, 200 * Scale);

    public override SKRect Bounds => Grown(90 * Scale);

    public override void Paint(SKCanvas canvas)
    {
        using var place = canvas.Moved(Centre.X * Scale, Centre.Y * Scale, Scale);
        canvas.Fill(Shape.Oval(0, 30, 1.26f * Radius, 0.48f * Radius), Temple.Deep.Fade(0.4f), 8);
        canvas.Fill(Shape.Oval(0, 16, 1.17f * Radius, 0.43f * Radius), SKColors.White.Fade(0.85f));
        canvas.Fill(Shape.Oval(0, 16, 1.1f * Radius, 0.39f * Radius), SKColor.Parse("#7FF0E6"));
        if (IsCurrent)
            canvas.DrawCentred(new GlowArt(1.7f * Radius, Palette.Glow), 0, -30);

        LyingCoins.Paint(canvas, 0, 18, Radius, 34, [10, IsCurrent ? 18 : 10], 0.36f, CoinPattern.Blocks);
        if (IsCurrent)
            return;

        using var flat = canvas.Moved(0, -52);
        canvas.Scale(1, 0.58f);
        TextPainter.Draw(canvas, $"{Number}", 0, 2, new("display", 116, SKColors.White) { Outline = Temple.Edge, OutlineWidth = 8, Depth = 7 });
    }
}

/// <summary>Rings and bubbles where a stone has sunk.</summary>
public sealed record RippleArt(float Scale) : Art
{
    const float Radius = 116;

    public override SKSize Size => new(300 * Scale, 150 * Scale);

    public override void Paint(SKCanvas canvas)
    {
        using var place = canvas.Moved(150 * Scale, 80 * Scale, Scale);
        for (var ring = 2; ring >= 0; ring--)
            canvas.Outline(Shape.Oval(0, 0, Radius * (0.62f + 0.24f * ring), Radius * (0.22f + 0.09f * ring)), 6 - ring, SKColors.White.Fade(0.75f - 0.2f * ring));

        canvas.Fill(Shape.Oval(0, 14, 0.8f * Radius, 0.27f * Radius), Temple.Deep.Fade(0.5f), 6);
        foreach (var (x, y, bubble) in new[] { (-20f, -20f, 9f), (14f, -34f, 6f), (30f, -12f, 8f) })
            canvas.Outline(Shape.Disc(x, y, bubble), 3, SKColors.White.Fade(0.9f));
    }
}
