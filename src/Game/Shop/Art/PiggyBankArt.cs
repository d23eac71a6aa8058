/*
 * Builds a pig from filled and outlined paths, where the order of calls decides what covers what.
 * Paint goes from back to front: coin, ground shadow, tail, one ear, legs, body, the other ear and
 * the snout. PaintPart gives these body parts the same shading and outline, and PaintDetails adds
 * the small features last.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>A piggy bank with a coin above its slot, drawn on a 100-unit grid.</summary>
public sealed record PiggyBankArt(float Length) : Art
{
    public static readonly Sign Sign = new(static (size, _) => new PiggyBankArt(size));

    static readonly SKColor skin = SKColor.Parse("#FF9DBE");
    static readonly SKColor outline = SKColor.Parse("#A82D63");

    public override SKSize Size => new(Length, Length);

    public override void Paint(SKCanvas canvas)
    {
        // Drawn before the grid is set up, so it is placed in fractions of Length. It ends at 26
        // on the grid, just behind the top of the body at 25.
        canvas.Draw(new IconArt(Icon.Coin, 0.24f * Length), 0.42f * Length, 0.02f * Length);
        using var grid = canvas.Moved(0, 0, Length / 100);
        canvas.Fill(Shape.Oval(52, 92, 34, 4), Palette.Shadow.Fade(0.35f), 1.5f);
        using (var tail = Contour.Of("M86 54 c8 2 12 -6 7 -8 c-4 -1 -4 6 4 8"))
        {
            // A wide dark line under a narrow pink one leaves an outline of 1.2 units on each
            // side.
            canvas.Outline(tail, 4.4f, outline);
            canvas.Outline(tail, 2, skin);
        }

        PaintPart(canvas, "M26 30 Q21 17 27 16 Q36 18 40 27Z", skin.Dark(0.15f));
        PaintPart(canvas, "M29 74 h14 v13 q0 5 -5 5 h-4 q-5 0 -5 -5Z M62 74 h14 v13 q0 5 -5 5 h-4 q-5 0 -5 -5Z", skin.Dark(0.12f));
        PaintPart(canvas, "M13 55 a38 30 0 1 0 76 0 a38 30 0 1 0 -76 0Z", skin);
        // The path is left open, so the outline has no line along the ear's base and the ear
        // merges into the body painted before it.
        PaintPart(canvas, "M38 38 Q38 23 45 24 Q51 29 50 39", skin.Dark(0.06f));
        PaintPart(canvas, "M5 59 a12 10 0 1 0 24 0 a12 10 0 1 0 -24 0Z", skin.Dark(0.1f));
        PaintDetails(canvas);
    }

    static void PaintPart(SKCanvas canvas, string path, SKColor color)
    {
        using var shape = Contour.Of(path);
        canvas.Fill(shape, Brush.Down(color.Light(0.4f), color, color.Dark(0.16f)));
        canvas.Outline(shape, 1.6f, outline);
    }

    /// <summary>
    /// Expects the canvas to be on the 100-unit grid still, with the body and snout already
    /// painted.
    /// </summary>
    static void PaintDetails(SKCanvas canvas)
    {
        canvas.Fill(Shape.Oval(13, 59, 1.7f, 3), outline);
        canvas.Fill(Shape.Oval(21, 59, 1.7f, 3), outline);
        canvas.Fill(Shape.Oval(42, 60, 6, 4), Palette.Red.Fade(0.3f), 1.5f);
        foreach (var x in (float[])[22, 35])
        {
            canvas.Fill(Shape.Oval(x, 45, 2.4f, 3.2f), Palette.Ink);
            canvas.Fill(Shape.Disc(x - 0.7f, 43.8f, 0.9f), SKColors.White);
        }

        using var smile = Contour.Of("M28 69 q6 4 10 -2");
        canvas.Outline(smile, 1.5f, outline);
        using var slot = Contour.Of("M54 30 q7 0.5 13 3.5");
        canvas.Outline(slot, 3, Palette.Ink);
        using var gloss = Contour.Of("M70 39 q9 5 12 14");
        canvas.Outline(gloss, 3, SKColors.White.Fade(0.6f));
    }
}
