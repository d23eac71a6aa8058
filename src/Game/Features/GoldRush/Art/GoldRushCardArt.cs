/*
 * Paints the mine's glow, rays, rock and nuggets over an OfferArt card, clipped to the card's
 * rounded shape, and draws the gold rim last.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The gold rush's card in the shop and below a stuck level: the mine on the left, room for the offer on the right.</summary>
public sealed record GoldRushCardArt : Art
{
    public const float Width = 1000;
    public const float Height = 360;

    /// <summary>
    /// Follows the inner sides of the two walls filled in Paint, without the card's border. Change
    /// both together, or the bright line leaves the rock.
    /// </summary>
    const string Edges = "M430 0 L400 80 L438 170 L406 260 L446 360 M110 0 L56 60 L72 140 L0 190";

    static readonly OfferArt card = new(Width, Height, SKColor.Parse("#7A3FB8"));

    public override SKSize Size => new(Width, Height);

    public override SKRect Bounds => card.Bounds;

    public override void Paint(SKCanvas canvas)
    {
        var shape = Shape.Box(0, 0, Width, Height, 52);
        canvas.Draw(card, 0, 0);
        using (canvas.Within(shape))
        {
            canvas.Fill(shape, Brush.Around(196, 170, 470,
                (SKColor.Parse("#FFE86A"), 0), (SKColor.Parse("#FFA81E"), 0.44f), (SKColor.Parse("#E8503A"), 0.66f),
                (SKColor.Parse("#7A2F8E"), 0.86f), (GoldRushColors.Rock.Light(0.08f), 1)));
            canvas.DrawCentred(new RaysArt(330, SKColor.Parse("#FFF6B0"), 0.7f, 16), 186, 160);
            canvas.FillContour(
                "M0 0 H110 L56 60 L72 140 L0 190 Z M430 0 L400 80 L438 170 L406 260 L446 360 H1000 V0 Z", GoldRushColors.Walls);
            canvas.StrokeContour(Edges, 6, GoldRushColors.Sandstone);
            // The turn comes from x and stays between -15 and 15: x = 44 gives 14 - 15 = -1, and
            // 356 gives 26 - 15 = 11.
            foreach (var (x, y, size) in (ReadOnlySpan<(float, float, float)>)[(44, 336, 0.74f), (110, 350, 0.6f), (356, 342, 0.72f), (294, 352, 0.55f)])
                canvas.DrawNugget(x, y, size, x % 30 - 15);
        }

        // Inset by 3.5, more than half the line's width of 5, so the rim stays within the card.
        canvas.Outline(shape.Inset(3.5f), 5, Brush.Down(SKColor.Parse("#FFE9A0"), Palette.Gold, Palette.DeepGold));
    }
}
