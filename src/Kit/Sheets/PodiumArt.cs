/*
 * Paints a rounded block in the colour of its rank, over a darker copy that is 6 lower and shows
 * as its bottom edge.
 */
namespace UiKit;

/// <summary>One step of a race podium.</summary>
public sealed record PodiumArt(float Width, float Height, int Rank) : Art
{
    public override SKSize Size => new(Width, Height);

    public override SKRect Bounds => Grown(0, below: 6);

    public override void Paint(SKCanvas canvas)
    {
        // Any rank other than 1 or 2 gets the last colour.
        var color = SKColor.Parse(Rank switch { 1 => "#FFC02E", 2 => "#9DB8D2", _ => "#EBA06A" });
        var step = Shape.Box(0, 0, Width, Height, 28);
        canvas.Fill(step.Lower(6), color.Mix(Palette.Ink, 0.35f));
        canvas.Fill(step, Brush.Down(color.Light(0.35f), color, color.Dark(0.06f)));
        canvas.Outline(step.Inset(3), 4, Brush.Down(SKColors.White.Fade(0.9f), SKColors.White.Fade(0.1f)));
    }
}
