/*
 * Merges a rounded box and a triangle into one path, then uses that path for the shadow, the cream
 * rim and the fill, so no seam shows where the arrow joins.
 */
namespace UiKit;

/// <summary>A dark purple tooltip bubble with an arrow pointing up or down. Its light rim sets it off from a dimmed page.</summary>
public sealed record TooltipArt(float Width, float Height, float ArrowX, bool PointsUp = false) : Art
{
    public const float ArrowLength = 28;

    /// <summary>The bubble without its arrow.</summary>
    public override SKSize Size => new(Width, Height);

    public override SKRect Bounds => Grown(24 + ArrowLength, below: 8);

    public override void Paint(SKCanvas canvas)
    {
        var bubble = Shape.Box(0, 0, Width, Height, 30);
        using var outline = Outline(bubble);
        canvas.Shadow(outline, 8, 8, 0.4f);
        // Drawn before the fill, which hides the inner half of this stroke and leaves a rim of
        // 3.5.
        canvas.Outline(outline, 7, Palette.Cream);
        canvas.Fill(outline, Brush.Down(SKColor.Parse("#5D4383"), SKColor.Parse("#43305F")));
        canvas.Outline(bubble.Inset(3), 3, Brush.Down(SKColors.White.Fade(0.4f), SKColors.White.Fade(0)));
    }

    SKPath Outline(Shape bubble)
    {
        // The arrow's base lies 4 inside the bubble so that the two overlap and unite. An ArrowX
        // from 54 to Width - 54 keeps the base clear of the rounded corners.
        var foot = PointsUp ? 4 : Height - 4;
        var tip = PointsUp ? -ArrowLength : Height + ArrowLength;
        using var outline = new SKPathBuilder();
        using var round = bubble.ToRoundRect();
        outline.AddRoundRect(round);
        // Detaching also empties the builder, so the arrow below starts as a separate path.
        using var body = outline.Detach();
        outline.MoveTo(ArrowX + 24, foot);
        outline.LineTo(ArrowX, tip);
        outline.LineTo(ArrowX - 24, foot);
        outline.Close();
        using var arrow = outline.Detach();
        return body.Op(arrow, SKPathOp.Union);
    }
}
