/*
 * Paints the foreground of the page in fixed page coordinates: first the optional shore, then the
 * leaves over it.
 */
using SkiaSharp;

namespace Quenmarsh.AncientAdventure;

/// <summary>The shore where the player starts, and large leaves around the page.</summary>
/// <param name="HasShore">False leaves only the leaves.</param>
public sealed record JungleFrameArt(bool HasShore = true) : Art
{
    static readonly SKColor fresh = SKColor.Parse("#35B060");

    public override SKSize Size => new(Screen.Width, Screen.Height);

    public override void Paint(SKCanvas canvas)
    {
        // The outline runs past the sides and the bottom of the page, so its white border shows
        // only along the water.
        if (HasShore)
            canvas.FillContour("M-20 1940 V1556 Q130 1500 240 1580 Q306 1640 330 1720 Q372 1856 560 1868 Q640 1873 760 1866 Q920 1856 1100 1856 V1940 Z", Brush.Down(SKColor.Parse("#FFF0C4"), SKColor.Parse("#F0CC86")), SKColors.White, 16);

        // The x values count from the middle: 574 lands at 540 + 574 = 1114, past the right edge
        // of a page 1080 wide, and its mirror image at -34.
        canvas.DrawMirrored(540, () =>
        {
            Temple.PaintLeaf(canvas, 574, 640, 250, -58, Temple.Jungle.Dark(0.25f));
            Temple.PaintLeaf(canvas, 580, 760, 230, -84, Temple.Jungle);
            Temple.PaintLeaf(canvas, 566, 520, 190, -36, fresh);
        });
        Temple.PaintLeaf(canvas, 1080, 1700, 300, -38, Temple.Jungle.Dark(0.2f));
        Temple.PaintLeaf(canvas, 1100, 1760, 280, -72, fresh);
    }
}
