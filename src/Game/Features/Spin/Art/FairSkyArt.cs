/*
 * Paints a vertical dusk gradient over an area that Around can match to the window.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The dusk behind the spin wheel. It fills a window of any shape.</summary>
public sealed record FairSkyArt : Art, IExtendsPastScreen
{
    public SKSize Area { get; init; } = new(Screen.Width, Screen.Height);

    public override SKSize Size => Area;

    public override float Detail => 0.125f;

    public bool IsOpaque => true;

    public Art Around(SKSize window) => this with { Area = window };

    public override void Paint(SKCanvas canvas)
    {
        // Half the height the window has beyond the page. The gradient spans just the page's
        // height from there, so its horizon stays level with the scenery: 200 extra units shift it
        // down by 100.
        var top = (Area.Height - Screen.Height) / 2;
        var sky = Brush.Down(
            (Fairground.Night, 0), (SKColor.Parse("#A82C96"), 0.3f), (Palette.Pink, 0.56f), (SKColor.Parse("#FFC48E"), 0.69f),
            (SKColor.Parse("#8E2A8E"), 0.7f), (Fairground.Night, 0.85f), (SKColor.Parse("#32125A"), 1));
        canvas.Fill(Shape.Box(0, 0, Area.Width, Area.Height), sky.Between(top, top + Screen.Height));
    }
}
