namespace UiKit;

/// <summary>Darkens what lies around a full-screen page in a wide or tall window, more so further out, so that the page stands out.</summary>
public sealed record OuterShadeArt : Art, IExtendsPastScreen
{
    /// <summary>Where the shade is at its darkest, from the page's edge.</summary>
    const float Depth = 900;

    static readonly SKColor near = Palette.Shadow.Fade(0);
    static readonly SKColor far = Palette.Shadow.Fade(0.62f);

    public SKSize Area { get; init; } = new(Screen.Width, Screen.Height);

    public override SKSize Size => Area;

    public override float Detail => 0.125f;

    public Art Around(SKSize window) => this with { Area = window };

    public override void Paint(SKCanvas canvas)
    {
        var (beside, above) = ((Area.Width - Screen.Width) / 2, (Area.Height - Screen.Height) / 2);
        var isWide = beside > above;
        using var centre = canvas.Moved(Area.Width / 2, Area.Height / 2, turn: isWide ? 0 : 90);
        var (length, side, edge) = isWide ? (Area.Height, beside, Screen.Width / 2) : (Area.Width, above, Screen.Height / 2);
        for (var turn = 0; turn < 2; turn++)
        {
            canvas.Fill(Shape.Box(edge, -length / 2, side, length), Brush.Across((near, 0), (near.Mix(far, Math.Min(1, side / Depth)), 1)));
            canvas.RotateDegrees(180);
        }
    }
}
