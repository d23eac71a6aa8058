namespace UiKit;

/// <summary>A golden arrow that bends down from one step of an explanation to the next.</summary>
public sealed record CurvedArrowArt(bool PointsLeft) : Art
{
    public override SKSize Size => new(140, 110);

    public override SKRect Bounds => Grown(20);

    public override void Paint(SKCanvas canvas)
    {
        using var place = canvas.Moved(PointsLeft ? Size.Width : 0, 0);
        canvas.Scale(PointsLeft ? -1 : 1, 1);
        using var arrow = Contour.Of("M4 8 C60 -6 104 16 116 56 L140 50 L108 108 L58 70 L82 64 C72 34 46 18 4 20 Z");
        canvas.Shadow(arrow, 6, 5, 0.4f);
        canvas.Outline(arrow, 9, Palette.Gold.Dark(0.5f));
        canvas.Fill(arrow, Brush.Down(Palette.Glow, Palette.Gold, Palette.Orange));
    }
}
