/*
 * Paints the sand as a strip from Top to the screen's foot; its contour is written in screen
 * coordinates and moved up by Top.
 */
using SkiaSharp;

namespace Quenmarsh.RollingOffer;

/// <summary>The sand at the foot of the screen.</summary>
public sealed record SeaFloorArt : Art
{
    /// <summary>
    /// Both edges repeat the heights at which the contour below meets the screen's sides. SeaArt
    /// continues the sand from them.
    /// </summary>
    public const float LeftEdge = 1768;
    public const float RightEdge = 1760;

    const float Top = 1720;

    public static Brush Sand => Brush.Down(SKColor.Parse("#FFE9AE"), SKColor.Parse("#F0B868"), SKColor.Parse("#B8744E"));

    public override SKSize Size => new(Screen.Width, Screen.Height - Top);

    public override void Paint(SKCanvas canvas)
    {
        using var place = canvas.Moved(0, -Top);
        canvas.FillContour("M0 1768 Q180 1716 380 1750 T760 1744 T1080 1760 V1920 H0 Z", Sand.Between(1730, Screen.Height));
    }
}
