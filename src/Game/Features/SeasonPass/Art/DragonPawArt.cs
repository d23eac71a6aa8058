/*
 * Paints an outlined oval with three toes; its colours repeat the skin, edge and cream of
 * DragonArt and have to change with them.
 */
using SkiaSharp;

namespace Quenmarsh.SeasonPass;

/// <summary>One of the dragon's paws, laid over an edge.</summary>
public sealed record DragonPawArt : Art
{
    static readonly SKColor skin = SKColor.Parse("#2FCFA4");

    public override SKSize Size => new(108, 80);

    public override SKRect Bounds => Grown(20);

    public override void Paint(SKCanvas canvas)
    {
        canvas.Fill(Shape.Oval(54, 50, 56, 40), Palette.Shadow.Fade(0.4f), 6);
        // Fills Size exactly; the skin's 49 by 35 leaves a rim of 5.
        canvas.Fill(Shape.Oval(54, 40, 54, 40), SKColor.Parse("#0C4A5E"));
        canvas.Fill(Shape.Oval(54, 40, 49, 35), Brush.Down(skin.Light(0.3f), skin));
        foreach (var toe in (int[])[26, 54, 82])
            canvas.Fill(Shape.Oval(toe, 64, 10, 11), SKColor.Parse("#FFF3CC"));
    }
}
