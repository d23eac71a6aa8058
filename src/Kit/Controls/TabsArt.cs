namespace UiKit;

/// <summary>The background of a tab bar.</summary>
public sealed record TabsArt(float Width) : Art
{
    public const float Height = 88;

    public override SKSize Size => new(Width, Height);

    public override SKRect Bounds => Grown(0, below: 3);

    /// <summary>The button of the active tab; it lies 7 from the tab's left edge and 5 from the top.</summary>
    public static ButtonArt Active(float tabWidth) => new(tabWidth - 14, Height - 8, Palette.Blue) { Radius = 27, Lip = 7 };

    public override void Paint(SKCanvas canvas)
    {
        var hollow = Shape.Box(0, 0, Width, Height, 32);
        canvas.Fill(hollow.Lower(3), SKColors.White.Fade(0.8f));
        canvas.Fill(hollow, SKColor.Parse("#E2C49C"));
        canvas.InnerShadow(hollow, 5, 5, SKColor.Parse("#8A5B3A").Fade(0.4f));
    }
}
