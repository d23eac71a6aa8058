namespace UiKit;

/// <summary>The empty track of a progress bar or slider.</summary>
public sealed record BarArt(float Height) : PillShapedArt(Height)
{
    public override SKRect Bounds => Grown(0, below: 3);

    public override void Paint(SKCanvas canvas)
    {
        canvas.Fill(Pill.Lower(3), SKColors.White.Fade(0.6f));
        canvas.Fill(Pill, Palette.Track);
        canvas.InnerShadow(Pill, 5, 4, SKColor.Parse("#8A5B3A").Fade(0.55f));
    }
}
