namespace UiKit;

/// <summary>A round window that shows one picture.</summary>
public sealed record PictureWindowArt(SKColor Color, Art Picture) : RoundWindowArt(Color)
{
    /// <summary>The length that the picture should have.</summary>
    public const float PictureLength = 236;

    protected override void PaintHero(SKCanvas canvas) => canvas.DrawCentred(Picture, 0, 0);
}
