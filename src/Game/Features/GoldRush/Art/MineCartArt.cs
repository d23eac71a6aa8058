/*
 * Scales the shared cart to a square of Length and hands DrawCart a callback that paints the gold
 * in the cart's own coordinates.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>A milestone's cart.</summary>
/// <param name="Load">In tenths: the gold rises with it, and a full cart has a heap.</param>
public sealed record MineCartArt(float Length, SKColor Metal, int Load) : Art
{
    public const int FullLoad = 10;

    /// <summary>
    /// The cart's rim is 104 wide at scale 1, so dividing by 110 leaves a small margin: a Length of
    /// 220 gives scale 2.
    /// </summary>
    const float Grid = 110;

    public override SKSize Size => new(Length, Length);

    public override void Paint(SKCanvas canvas) => canvas.DrawCart(Length / 2, 0.58f * Length, Length / Grid, Metal, () => PaintGold(canvas));

    void PaintGold(SKCanvas canvas)
    {
        if (Load == 0)
            return;

        // The float keeps the fractions: load 5 rises 6.5 and load 10 rises 13.
        var rise = 13f * Load / FullLoad;
        if (Load > FullLoad / 2)
        {
            canvas.DrawNugget(-22, -18 - rise, 0.34f, -22);
            canvas.DrawNugget(20, -18 - rise, 0.36f, 20);
        }

        // The heap needs exactly FullLoad, while the two nuggets above appear from load 6.
        if (Load == FullLoad)
        {
            foreach (var (x, y, size) in (ReadOnlySpan<(float, float, float)>)[(-12, -41, 0.32f), (14, -42, 0.34f), (0, -52, 0.27f), (-35, -25, 0.27f), (36, -25, 0.27f)])
                canvas.DrawNugget(x, y, size, 2 * x);
        }

        // Painted last, so this row lies in front of the others.
        foreach (var (x, size) in (ReadOnlySpan<(float, float)>)[(-31, 0.27f), (29, 0.28f), (-11, 0.32f), (11, 0.3f)])
            canvas.DrawNugget(x, -15 - rise, size, 3 * x);
    }
}
