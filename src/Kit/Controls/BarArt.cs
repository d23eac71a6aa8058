namespace Cabinet;

/// <summary>The empty track of a progress bar or slider, cut into a cream sheet.</summary>
public sealed record BarArt(float Width, float Height) : Art
{
    public override SKSize Size => new(Width, Height);

    public override SKRect Bounds => Grown(0, below: 3);

    public override SKRect Middle => SKRect.Create(Height / 2, 0, Width - Height, Height);

    public override void Paint(SKCanvas canvas)
    {
        var track = Shape.Pill(0, 0, Width, Height);
        canvas.Fill(track.Lower(3), SKColors.White.Fade(0.6f));
        canvas.Fill(track, Palette.Track);
        canvas.InnerShadow(track, 5, 4, SKColor.Parse("#8A5B3A").Fade(0.55f));
    }
}
