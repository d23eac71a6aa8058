using SkiaSharp;

namespace LavaQuest;

/// <summary>Evening over the land, so that light words can be read on it.</summary>
public sealed record DuskArt : Art
{
    public override SKSize Size => new(Screen.Width, Screen.Height);

    public override float Detail => 0.25f;

    public override void Paint(SKCanvas canvas) => canvas.Fill(Shape.Box(0, 0, Size.Width, Size.Height), Brush.Down(
        (SKColor.Parse("#4A1F7E").Fade(0), 0.12f), (SKColor.Parse("#6A2A92").Fade(0.62f), 0.36f),
        (SKColor.Parse("#50207E").Fade(0.86f), 0.46f), (SKColor.Parse("#2C1058").Fade(0.97f), 1)));
}
