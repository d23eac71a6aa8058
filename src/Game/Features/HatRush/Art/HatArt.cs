/*
 * Paints a hat of any length and colour by drawing it on a grid 100 units wide around its own
 * centre.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless.HatRush;

/// <summary>A top hat, turned by some degrees.</summary>
public sealed record HatArt(float Length, SKColor Color, SKColor Band, float Turn = 0) : Art
{
    public override SKSize Size => new(Length, Length);

    /// <summary>
    /// The brim reaches 53 units from the centre, beyond the 50 of Size, and turning moves it
    /// further, so the bounds need a margin.
    /// </summary>
    public override SKRect Bounds => Grown(0.15f * Length);

    /// <summary>The hat that players collect.</summary>
    public static HatArt Token(float length) => new(length, HatRushColors.Felt, HatRushColors.Curtain, Turn: -10);

    public override void Paint(SKCanvas canvas)
    {
        // A length of 124 gives a scale of 1.24. Turn is applied around the hat's centre.
        using var place = canvas.Moved(Length / 2, Length / 2, Length / 100, Turn);
        var edge = Color.Dark(0.62f);
        canvas.Fill(Shape.Oval(0, 28, 53, 17), edge);
        canvas.Fill(Shape.Oval(0, 26, 50, 14), Brush.Down(Color.Dark(0.2f), Color.Light(0.2f)));
        // Painted from back to front: the body hides the middle of the brim, the band wraps the
        // body, and the crown's top closes it.
        canvas.FillContour("M-34 -34 Q-27 -4 -28 22 Q0 36 28 22 Q27 -4 34 -34 Z", HatRushColors.Round(Color), edge, 5);
        canvas.FillContour("M-28.5 4 Q0 17 28.5 4 L28 21 Q0 35 -28 21 Z", HatRushColors.Round(Band));
        canvas.Fill(Shape.Oval(0, -35, 36.5f, 11), edge);
        canvas.Fill(Shape.Oval(0, -34, 34, 9), Brush.Down(Color.Light(0.45f), Color.Light(0.15f)));
    }
}
