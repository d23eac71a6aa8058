using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless.LoginReward;

/// <summary>Darkens the page below the octopus's face, while the prize comes forward.</summary>
public sealed record DeepShadeArt : Art
{
    public override SKSize Size => new(Screen.Width, Screen.Height);

    public override float Detail => 0.125f;

    public override void Paint(SKCanvas canvas) => canvas.Fill(Shape.Box(0, 0, Size.Width, Size.Height), Brush.Down(
        (SeaColors.Night.Fade(0), 0.22f), (SeaColors.Night.Fade(0.26f), 0.34f), (SKColor.Parse("#060F30").Fade(0.5f), 1)));
}
