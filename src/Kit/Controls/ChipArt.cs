namespace UiKit;

/// <summary>The pill behind a countdown, without the clock icon.</summary>
public sealed record ChipArt(float Height, SKColor Color) : PillShapedArt(Height)
{
    public override void Paint(SKCanvas canvas)
    {
        canvas.Fill(Pill, Color);
        canvas.InnerShadow(Pill, 4, 4, Palette.Shadow.Fade(0.5f));
    }
}
