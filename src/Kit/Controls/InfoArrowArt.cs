namespace UiKit;

/// <summary>The arrow of an info tooltip, pointing down.</summary>
public sealed record InfoArrowArt(SKColor Color) : Art
{
    public override SKSize Size => new(56, 32);

    public override SKRect Bounds => Grown(2);

    public override void Paint(SKCanvas canvas)
    {
        using var arrow = Contour.Of("M0 0 H56 L32 29 Q28 34 24 29 Z");
        canvas.Fill(arrow, Color);
    }
}
