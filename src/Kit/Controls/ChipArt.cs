namespace Cabinet;

/// <summary>The plain pill behind a remaining time; its clock is an icon on top.</summary>
public sealed record ChipArt(float Width, float Height, SKColor Color) : Art
{
    public override SKSize Size => new(Width, Height);

    public override SKRect Middle => SKRect.Create(Height / 2, 0, Width - Height, Height);

    public override void Paint(SKCanvas canvas)
    {
        var pill = Shape.Pill(0, 0, Width, Height);
        canvas.Fill(pill, Color);
        canvas.InnerShadow(pill, 4, 4, Palette.Shadow.Fade(0.5f));
    }
}
