using SkiaSharp;

namespace LavaQuest;

/// <summary>Darkens the foot of the page behind its button.</summary>
public sealed record QuestFootArt(SKColor Color) : Art
{
    public override SKSize Size => new(Screen.Width, 280);

    public override float Detail => 0.25f;

    public override void Paint(SKCanvas canvas) =>
        canvas.Fill(Shape.Box(0, 0, Size.Width, Size.Height), Brush.Down((Color.Fade(0), 0), (Color.Fade(0.9f), 0.4f), (Color, 1)));
}
