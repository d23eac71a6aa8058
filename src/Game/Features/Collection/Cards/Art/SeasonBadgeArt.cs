/*
 * Paints a round badge on a grid 240 wide with its origin in the middle. Ribbons and laurels go
 * down first, then the compass and metal rings, the landscape clipped to a window, and last the
 * emblem, gem and star over the edges. IsLoop changes the ribbon and leaf colours and sets the
 * landscape's hour to twilight.
 */
using SkiaSharp;

namespace Quenmarsh.Collection;

/// <summary>A season's badge, in the album and on profiles. The loop season's has gold laurels and purple ribbons.</summary>
public sealed record SeasonBadgeArt(float Width, string Emblem, SeasonScenery Scenery, bool IsLoop = false) : Art
{
    public override SKSize Size => new(Width, Width);

    /// <summary>
    /// Half the square is 120 units, but the compass reaches 124 and the ribbon tips 134, so the
    /// picture needs room outside its Size.
    /// </summary>
    public override SKRect Bounds => Grown(0.08f * Width, below: 0.04f * Width);

    SKColor Ribbon => IsLoop ? Palette.Purple : Palette.Red;

    public override void Paint(SKCanvas canvas)
    {
        using var place = canvas.Moved(Width / 2, Width / 2, Width / 240);
        canvas.Fill(Shape.Disc(0, 12, 92), Palette.Shadow.Fade(0.4f), 9);
        canvas.DrawMirrored(0, () => PaintRibbonAndLaurel(canvas));
        canvas.Compass(0, 0, 124, Palette.Glow, SKColor.Parse("#F0A018"), Gilding.Bronze);
        canvas.Fill(Shape.Disc(0, 2, 84), Gilding.Bronze);
        canvas.Fill(Shape.Disc(0, 0, 80), Gilding.Gilt);
        canvas.Fill(Shape.Disc(0, 0, 67), Gilding.Bronze);
        var window = Shape.Disc(0, 0, 63);
        using (canvas.Within(window))
        {
            // The landscape spans -75 to 75 across and -64 to 86 down, enough to fill the window
            // of radius 63 to its edge.
            using (canvas.Moved(-75, -64))
                new Diorama(canvas, 150, 150, Scenery.Land, IsLoop ? Hour.Twilight : Scenery.Hour, seed: 4).PaintBack();

            canvas.InnerShadow(window, 6, 4, Palette.Shadow.Fade(0.45f));
        }

        canvas.CutOut(Emblem, 0, -2, 96, rim: 1.6f);
        canvas.Gem(0, -74, 9, Ribbon);
        canvas.Star(0, 76, 21);
    }

    /// <summary>
    /// Draws the right half; Paint has DrawMirrored repeat it on the left.
    /// </summary>
    void PaintRibbonAndLaurel(SKCanvas canvas)
    {
        canvas.FillContour("M10 60 L52 46 L82 116 L54 110 L40 134 Z", Brush.Down(Ribbon.Dark(0.3f), Ribbon), Ribbon.Dark(0.55f), 6);
        canvas.Line(34, 60, 52, 106, 6, Palette.Gold);
        for (var i = 0; i < 4; i++)
        {
            // The leaves follow the rim downwards while they shrink and turn outwards: the first
            // is at (70, -8), scale 0.66, turn 36, the last at (50.2, 52), scale 0.54, turn 87.
            using var leaf = canvas.Moved(70 - i * i * 2.2f, -8 + 20 * i, 0.66f - 0.04f * i, 36 + 17 * i);
            canvas.Leaf(IsLoop ? Palette.Gold : Palette.Green.Dark(0.08f));
        }
    }
}
