/*
 * Paints the golden pass's offer card, with the glow, the gold and the dragon cut to its rounded
 * shape.
 */
using SkiaSharp;

namespace Quenmarsh.SeasonPass;

/// <summary>The golden pass's card: the dragon on its gold at the left, room for the offer at the right.</summary>
public sealed record GoldenPassCardArt(SeasonPassThemeType Theme) : Art
{
    public const float Width = 1000;
    public const float Height = 360;

    /// <summary>
    /// Shared by all themes; Bounds comes from it, so its own overhang counts.
    /// </summary>
    static readonly OfferArt card = new(Width, Height, TreasuryColors.Violet);

    public override SKSize Size => new(Width, Height);

    public override SKRect Bounds => card.Bounds;

    public override void Paint(SKCanvas canvas)
    {
        var shape = Shape.Box(0, 0, Width, Height, 52);
        canvas.Draw(card, 0, 0);
        using (canvas.Within(shape))
        {
            canvas.DrawCentred(new GlowArt(230, Palette.Gold.Fade(0.8f), 0.2f), 166, 174);
            canvas.DrawGoldHeap(166, 264, 620, 150, 4);
            // Centres the head on 156, 174; the feet end at 174 + 270 * 0.68 = 357.6, just inside
            // the card.
            canvas.DrawCentred(new DragonArt(0.68f, DragonPose.HugsKey, Theme), 156, 174);
        }

        // Follows the clipped block, so the border covers the cut edges.
        canvas.Outline(shape.Inset(3.5f), 5, Brush.Down(SKColor.Parse("#FFE9A0"), Palette.Gold, Palette.DeepGold));
        canvas.DrawCentred(new SparkArt(20), 32, 64);
        canvas.DrawCentred(new SparkArt(24), 312, 54);
    }
}
