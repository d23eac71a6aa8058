/*
 * Paints the back from the outside in, each layer over the last: shadow, rim, metal frame,
 * coloured field, dashed line and compass. Gold cards differ only in their colours.
 */
using SkiaSharp;

namespace Quenmarsh.Collection;

/// <summary>A card lying face down.</summary>
public sealed record CardBackArt(float Width, bool IsGold) : CardShapedArt(Width)
{
    protected override void PaintOnGrid(SKCanvas canvas)
    {
        var frame = Shape.Box(0, 0, 300, 400, 34);
        var color = IsGold ? Gilding.Ruby : SKColor.Parse("#3F6FD0");
        canvas.Shadow(frame, 10, 9, 0.4f);
        // A negative inset grows the shape, which leaves a rim 3 units wide around the frame.
        canvas.Fill(frame.Inset(-3), IsGold ? Gilding.Bronze : Gilding.Steel);
        canvas.Fill(frame, IsGold ? Gilding.Gilt : Gilding.Silver);
        canvas.Fill(frame.Inset(17), Brush.Outwards(color.Light(0.25f), color.Dark(0.15f)));
        canvas.Dashes(frame.Inset(34), 4, SKColors.White.Fade(0.5f));
        canvas.Compass(150, 200, 108, IsGold ? Palette.Glow : SKColors.White, IsGold ? Palette.Orange : Palette.Silver);
    }
}
