/*
 * Fills the whole Area with a vertical gradient that spans one screen height in the middle,
 * whatever window Around sets.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless.LoginReward;

/// <summary>The water behind the login reward. It fills a window of any shape.</summary>
public sealed record SeaArt : Art, IExtendsPastScreen
{
    public SKSize Area { get; init; } = new(Screen.Width, Screen.Height);

    public override SKSize Size => Area;

    public override float Detail => 0.125f;

    public bool IsOpaque => true;

    public Art Around(SKSize window) => this with { Area = window };

    public override void Paint(SKCanvas canvas)
    {
        // Where the gradient starts: a window 200 higher than the screen gives 100, a lower one a
        // negative start, so the colours stay centred.
        var top = (Area.Height - Screen.Height) / 2;
        var water = Brush.Down((SKColor.Parse("#9FF4EC"), 0), (SKColor.Parse("#2FC0E4"), 0.2f), (SKColor.Parse("#1A7CCB"), 0.5f), (SeaColors.Deep, 0.92f));
        canvas.Fill(Shape.Box(0, 0, Area.Width, Area.Height), water.Between(top, top + Screen.Height));
    }
}
