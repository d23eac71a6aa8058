namespace Cabinet;

/// <summary>What darkens the page under a popup, a little less behind its middle. It is drawn at any size.</summary>
public sealed record DimmingArt(float Strength = 0.7f) : Art
{
    /// <summary>For wins, whose rays need a darker page.</summary>
    public const float UnderRays = 0.8f;

    public override SKSize Size => new(1080, 1920);

    public override float Detail => 0.125f;

    public override void Paint(SKCanvas canvas)
    {
        var page = Shape.Box(0, 0, Size.Width, Size.Height);
        canvas.Fill(page, Palette.Dimming.Fade(Strength));
        canvas.Fill(page, Brush.Around(540, 860, 1250,
            (SKColor.Parse("#5A3F9E").Fade(0.34f), 0), (SKColor.Parse("#120A2E").Fade(0.34f), 1)));
    }
}
