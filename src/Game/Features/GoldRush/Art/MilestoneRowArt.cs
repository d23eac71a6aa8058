/*
 * Paints one row of the mine in two colour schemes chosen by IsFull: the lowered edge and body
 * first, then the glow and the rails clipped to the row, and the highlight on top.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>A milestone's stretch of the mine, with rails for its cart. Gold once the cart is full.</summary>
public sealed record MilestoneRowArt(bool IsFull) : Art
{
    public const float Width = 1008;
    public const float Height = 152;

    public override SKSize Size => new(Width, Height);

    public override SKRect Bounds => Grown(0, below: 8);

    public override void Paint(SKCanvas canvas)
    {
        var row = Shape.Box(0, 0, Width, Height, 40);
        canvas.Fill(row.Lower(8), IsFull ? SKColor.Parse("#A8500E") : GoldRushColors.Night.Dark(0.3f));
        canvas.Fill(row, IsFull
            ? Brush.Down(SKColor.Parse("#FFE27A"), SKColor.Parse("#FFB52E"), SKColor.Parse("#F08A1C"))
            : Brush.Down(SKColor.Parse("#8D63CC"), SKColor.Parse("#5F3A9E"), SKColor.Parse("#4A2B84")));
        using (canvas.Within(row))
        {
            canvas.DrawCentred(new GlowArt(230, IsFull ? SKColors.White.Fade(0.75f) : SKColor.Parse("#CFA2FF").Fade(0.6f)), 104, 70);
            // Ends at 154, beyond the row's height of 152; the clip cuts it to the rounded
            // corners.
            canvas.Fill(Shape.Box(0, 124, Width, 30), (IsFull ? SKColor.Parse("#C0621A") : GoldRushColors.Night).Fade(0.55f));
            // The sleepers start at 16, 60, 104 and so on up to 984, where the clip cuts the last
            // one.
            for (var x = 16; x < Width; x += 44)
                canvas.Fill(Shape.Box(x, 130, 26, 12, 4), GoldRushColors.Timber.Dark(IsFull ? 0.25f : 0.4f));

            // Starts and ends 6 units outside the row, so the rail's ends stay hidden, and comes
            // after the sleepers to lie on them.
            canvas.Line(-6, 128, Width + 6, 128, 6, Palette.Silver.Dark(IsFull ? 0.1f : 0.3f));
        }

        canvas.Outline(row.Inset(3), 4, Brush.Down(SKColors.White.Fade(IsFull ? 0.9f : 0.35f), SKColors.White.Fade(0)));
    }
}
