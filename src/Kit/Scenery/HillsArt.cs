namespace UiKit;

/// <summary>The hills and the meadow behind the castle of the home page.</summary>
public sealed record HillsArt : Art
{
    /// <summary>The whole home page.</summary>
    public override SKSize Size => new(1080, 1920);

    public override SKRect Bounds => new(0, 780, 1080, 1920);

    public override void Paint(SKCanvas canvas)
    {
        PaintHill(canvas, "M-10 900 C180 760 330 840 520 900 Q805 924 1090 800 V1930 H-10 Z", 760, "#A5D6C8", "#7CC0AE");
        PaintHill(canvas, "M-10 980 C260 840 620 900 800 940 Q945 956 1090 880 V1930 H-10 Z", 840, "#93D08E", "#62B377");
        PaintMeadow(canvas);

        Greenery.PaintTree(canvas, 70, 1110, 150);
        Greenery.PaintTree(canvas, 190, 1052, 120);
        Greenery.PaintTree(canvas, 1010, 1110, 156);
        Greenery.PaintTree(canvas, 892, 1050, 118);
    }

    static void PaintHill(SKCanvas canvas, string outline, float top, string upper, string lower)
    {
        using var hill = Contour.Of(outline);
        canvas.Fill(hill, Brush.Down(SKColor.Parse(upper), SKColor.Parse(lower)).Between(top, top + 420));
    }

    static void PaintMeadow(SKCanvas canvas)
    {
        using var meadow = Contour.Of("M-10 1930 V1130 C200 985 380 960 540 960 C700 960 880 985 1090 1130 V1930 Z");
        using var edge = Contour.Of("M-10 1134 C200 989 380 964 540 964 C700 964 880 989 1090 1134");
        canvas.Fill(meadow, Brush.Down(SKColor.Parse("#A6E06F"), SKColor.Parse("#6CC45C"), GardenArt.Meadow).Between(960, 1500));
        canvas.Outline(edge, 7, SKColor.Parse("#D6F7A0").Fade(0.8f));
    }
}
