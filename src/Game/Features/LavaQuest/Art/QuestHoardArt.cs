/*
 * Paints half an ellipse of gold and scatters coins over it, with the origin at the middle of its
 * base. The fixed seed gives the same heap at each painting.
 */
using SkiaSharp;

namespace LavaQuest;

/// <summary>A mound of loose gold, for the foot of the winners' chest.</summary>
public sealed record QuestHoardArt(float Radius, float Height) : Art
{
    static readonly SKColor ink = SKColor.Parse("#9A4E0C");

    public override SKSize Size => new(2 * Radius, Height);

    public override SKRect Bounds => Grown(36);

    public override void Paint(SKCanvas canvas)
    {
        using var place = canvas.Moved(Radius, Height);
        using var mound = Contour.Of($"M{-Radius} 0 A{Radius} {Height} 0 0 1 {Radius} 0 Z");
        canvas.Fill(mound, Brush.Down(Palette.Gold, Palette.DeepGold));

        var dice = new Random(5);
        // One coin per 210 units of Radius * Height; the square root crowds them towards the rim.
        // Sorting runs the query once and puts high coins first, so lower ones overlap them.
        var coins = Enumerable.Range(0, (int)(Radius * Height / 210))
            .Select(_ => (Across: 2 * dice.NextSingle() - 1, Up: MathF.Sqrt(dice.NextSingle()), Turn: dice.Next(-26, 26)))
            .OrderByDescending(static coin => coin.Up);
        foreach (var (across, up, turn) in coins)
        {
            // The root is the mound's height at that place, which keeps the coin's centre inside:
            // at across 0.6 it is at most 0.8 * Height up.
            using var coin = canvas.Moved(across * Radius, -up * Height * MathF.Sqrt(1 - across * across), turn: turn);
            canvas.Fill(Shape.Oval(0, 4, 28, 19), ink);
            canvas.Fill(Shape.Oval(0, 0, 27, 17), Brush.Down(SKColor.Parse("#FFF3A0"), Palette.Gold, SKColor.Parse("#F09A14")));
            canvas.Outline(Shape.Oval(0, 0, 18, 10.5f), 2.5f, SKColor.Parse("#D07A10"));
        }
    }
}
