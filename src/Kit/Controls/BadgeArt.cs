namespace UiKit;

/// <summary>The white-ringed pill behind a count or a short word.</summary>
public sealed record BadgeArt(float Height, SKColor Color) : PillShapedArt(Height)
{
    /// <summary>Width of the white ring.</summary>
    public float Ring { get; init; } = 3.5f;

    public override SKRect Bounds => Grown(16);

    public TextStyle Text => new("display", 0.58f * Height, SKColors.White) { Shadow = Palette.Shadow.Fade(0.35f), ShadowDrop = 1.5f };

    /// <summary>The width needed for a text. A single digit gives a circle.</summary>
    public float WidthFor(string text) => MathF.Max(Height, TextPainter.Width(text, Text) + Height / 2);

    public override void Paint(SKCanvas canvas)
    {
        canvas.Fill(Pill.Inset(-Ring), Palette.Shadow.Fade(0.35f), blur: 4);
        canvas.Fill(Pill.Inset(-Ring), SKColors.White);
        canvas.Fill(Pill, Brush.Down(Color.Light(0.2f), Color, Color.Dark(0.12f)));
    }
}
