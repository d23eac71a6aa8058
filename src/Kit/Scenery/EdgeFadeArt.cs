namespace UiKit;

/// <summary>A colour that fades out downwards, to keep a title readable over what scrolls beneath it.</summary>
public sealed record EdgeFadeArt(float Width, float Height, SKColor Color) : Art
{
    public override SKSize Size => new(Width, Height);

    public override float Detail => 0.25f;

    public override void Paint(SKCanvas canvas) =>
        canvas.Fill(Shape.Box(0, 0, Width, Height), Brush.Down((Color, 0), (Color.Fade(0.92f), 0.42f), (Color.Fade(0), 1)));
}
