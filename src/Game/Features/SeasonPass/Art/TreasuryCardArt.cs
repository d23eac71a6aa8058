/*
 * Paints a small treasury scene as a rounded card, using the same season looks and gold heap as
 * the full backdrop. The scene is clipped to the card, and the frame follows once the clip has
 * ended.
 */
using SkiaSharp;

namespace Quenmarsh.SeasonPass;

/// <summary>The treasury as a card, with the dragon at the left.</summary>
public sealed record TreasuryCardArt(float Width, float Height, SeasonPassThemeType Theme) : Art
{
    public override SKSize Size => new(Width, Height);

    public override SKRect Bounds => Grown(4);

    public override void Paint(SKCanvas canvas)
    {
        var look = SeasonLook.Of(Theme);
        var card = Shape.Box(0, 0, Width, Height, 40);
        using (canvas.Within(card))
        {
            canvas.Fill(card, Brush.Down(look.Wall.Middle, look.Wall.Bottom, look.Sky.Bottom));
            // These places are fixed and do not follow Width or Height, so another size changes
            // what is cut off, not the layout.
            canvas.DrawCentred(new RaysArt(560, look.Light, 0.6f, 18), 574, 166);
            canvas.DrawGoldHeap(414, 320, 1500, 160, 6);
            canvas.DrawCentred(new DragonArt(0.86f, DragonPose.HugsKey, Theme), 184, 182);
            canvas.DrawCentred(new GlowArt(190, Palette.Gold.Fade(0.9f), 0.2f), 604, 156);
        }

        // Lies 1 outside the card, where the clip would have cut it.
        canvas.Outline(card.Inset(-1), 5, Brush.Down(SKColors.White.Fade(0.9f), SKColors.White.Fade(0.3f)));
        canvas.InnerShadow(card, 6, 6, Palette.Shadow.Fade(0.35f));
    }
}
