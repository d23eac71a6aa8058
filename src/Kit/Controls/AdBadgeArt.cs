namespace UiKit;

/// <summary>The white plate with a purple play triangle that marks a rewarded ad.</summary>
public sealed record AdBadgeArt(float Length) : Art
{
    public override SKSize Size => new(1.12f * Length, 0.84f * Length);

    public override void Paint(SKCanvas canvas)
    {
        canvas.Fill(Shape.Box(0, 0, Size.Width, Size.Height, 0.2f * Length), SKColors.White);

        using var place = canvas.Moved(0.58f * Length, 0.42f * Length, 0.0042f * Length);
        using var triangle = Contour.Of("M-32 -40 L42 0 L-32 40 Z");
        var purple = SKColor.Parse("#7A3FD0");
        canvas.Fill(triangle, purple);
        canvas.Outline(triangle, 16, purple);
    }
}
