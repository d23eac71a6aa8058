namespace UiKit;

/// <summary>The plain pill behind a remaining time; its clock is an icon on top.</summary>
public sealed record ChipArt(float Height, SKColor Color) : PillShapedArt(Height)
{
    public override void Paint(SKCanvas canvas)
    {
        canvas.Fill(Pill, Color);
        canvas.InnerShadow(Pill, 4, 4, Palette.Shadow.Fade(0.5f));
    }
}
