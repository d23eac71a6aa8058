/*
 * Draws one half of the cave's rock and creepers inside a mirrored call, so that both sides match
 * around x 540. Rock is shared with the art that continues the cave past the screen.
 */
using System.Collections.Immutable;
using SkiaSharp;

namespace Quenmarsh.RollingOffer;

/// <summary>The rocks on both sides of the cave and above it, with creepers.</summary>
public sealed record CaveWallsArt(TreasureColors Colors) : Art
{
    /// <summary>
    /// Left open, so that it can be stroked as a line and closed only for the fill.
    /// </summary>
    const string Edge = "M0 34 Q70 60 130 36 Q190 70 230 48 Q270 70 316 50 Q330 130 392 150 Q380 260 438 330 Q420 450 462 540 Q450 640 480 720";

    /// <summary>Their distances from the middle.</summary>
    public static readonly ImmutableArray<(float X, float Length)> Creepers = [(350, 210), (430, 320), (500, 250)];

    public override SKSize Size => new(Screen.Width, 1300);

    public static Brush Rock(TreasureColors colors) =>
        Brush.Down((colors.Ground.Top.Dark(0.12f), 0), (colors.Ground.Lower, 0.6f), (colors.Ground.Lower.Fade(0), 1));

    public override void Paint(SKCanvas canvas) => canvas.DrawMirrored(540, () =>
    {
        // Runs to 560, past the half width of 540, leaving no gap at the screen's edge.
        canvas.FillContour(Edge + " V1300 H560 V0 H0 Z", Rock(Colors).Between(0, 1300));
        canvas.StrokeContour(Edge, 7, Colors.Light.Light(0.4f).Fade(0.8f));
        foreach (var (x, length) in Creepers)
            CreepersArt.PaintOne(canvas, x, length);
    });
}
