/*
 * Fills the whole screen with a dark gradient and then covers its upper 760 units with the cave's
 * light.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The backdrop of the gold rush's page: a lit cave above, darkness below.</summary>
public sealed record MineArt : Art
{
    public const float CaveHeight = 800;

    public override SKSize Size => new(Screen.Width, Screen.Height);

    public override void Paint(SKCanvas canvas)
    {
        canvas.Fill(
            Shape.Box(0, 0, Screen.Width, Screen.Height), Brush.Down((GoldRushColors.Night, 0), (GoldRushColors.Rock, 0.3f), (GoldRushColors.Night, 0.7f)));
        // The light stops in a straight line at 760. MineEntranceArt's ground, from 676 to 800,
        // hides that edge when both start at the same point.
        canvas.Fill(Shape.Box(0, 0, Screen.Width, 760), Brush.Around(540, 440, 620,
            (SKColor.Parse("#FFE86A"), 0), (SKColor.Parse("#FFB81E"), 0.34f), (SKColor.Parse("#FF7E1E"), 0.62f),
            (SKColor.Parse("#D8383E"), 0.86f), (SKColor.Parse("#8A2458"), 1)));
    }
}
