/*
 * Paints a smaller cave for a card of any given size: light and rays follow Width and Height,
 * while walls and nuggets keep fixed sizes and distances from the middle.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The lit cave as a card, for a popup.</summary>
public sealed record MineSceneArt(float Width, float Height) : Art
{
    public override SKSize Size => new(Width, Height);

    public override void Paint(SKCanvas canvas)
    {
        var card = Shape.Box(0, 0, Width, Height, 40);
        var axis = Width / 2;
        using (canvas.Within(card))
        {
            canvas.Fill(card, Brush.Around(axis, 0.46f * Height, 0.62f * Width,
                (SKColor.Parse("#FFE86A"), 0), (SKColor.Parse("#FFB81E"), 0.4f), (SKColor.Parse("#FF7E1E"), 0.7f), (SKColor.Parse("#8A2458"), 1)));
            canvas.DrawCentred(new RaysArt(0.6f * Width, SKColor.Parse("#FFF08A"), 0.62f, 16), axis, 0.46f * Height);
            // The walls are measured from the axis and end at 560 to the side and 400 down. They
            // therefore fill cards up to 1120 wide and meet the ground on cards up to 456 high.
            canvas.DrawMirrored(axis, () =>
            {
                canvas.FillContour("M270 0 L306 70 L284 150 L336 230 L310 320 L340 400 H560 V0 Z", GoldRushColors.Walls);
                // Repeats the wall's inner line without closing it, so no bright line runs along
                // the card's border.
                canvas.StrokeContour("M270 0 L306 70 L284 150 L336 230 L310 320 L340 400", 6, GoldRushColors.Sandstone);
            });
            canvas.Fill(Shape.Box(0, Height - 56, Width, 56), Brush.Down(SKColor.Parse("#B4503E"), SKColor.Parse("#5A2048")));
            foreach (var (x, size) in (ReadOnlySpan<(float, float)>)[(-330, 0.8f), (-250, 0.6f), (250, 0.62f), (328, 0.84f)])
                canvas.DrawNugget(axis + x, Height - 34, size, 0.1f * x);
        }

        // Drawn outside the clip, and inset by half its width to stay within the card.
        canvas.Outline(card.Inset(2.5f), 5, Brush.Down(SKColor.Parse("#FFE9A0"), Palette.Gold, Palette.DeepGold));
    }
}
