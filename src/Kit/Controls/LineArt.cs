namespace UiKit;

/// <summary>A plain line with round ends, to part or to strike out.</summary>
public sealed record LineArt(float Height, SKColor Color) : PillShapedArt(Height)
{
    public override void Paint(SKCanvas canvas) => canvas.Fill(Pill, Color);
}
