namespace UiKit;

/// <summary>A line with round ends, for dividers and strike-throughs.</summary>
public sealed record LineArt(float Height, SKColor Color) : PillShapedArt(Height)
{
    public override void Paint(SKCanvas canvas) => canvas.Fill(Pill, Color);
}
