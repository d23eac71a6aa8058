namespace Cabinet;

/// <summary>The white-ringed pill of a count or a short word. Red asks for attention, blue counts.</summary>
public sealed record BadgeArt(float Width, float Height, SKColor Color) : Art
{
    const float Ring = 3.5f;

    public override SKSize Size => new(Width, Height);

    public override SKRect Bounds => Grown(16);

    public override SKRect Middle => SKRect.Create(Height / 2, 0, Width - Height, Height);

    /// <summary>As wide as the text on it needs.</summary>
    public static BadgeArt For(string text, float height, SKColor color) =>
        new(MathF.Max(height, TextPainter.Width(text, Text(height)) + height / 2), height, color);

    public static TextStyle Text(float height) => new("display", 0.58f * height, SKColors.White) { Shadow = Palette.Shadow.Fade(0.35f), ShadowDrop = 1.5f };

    public override void Paint(SKCanvas canvas)
    {
        var pill = Shape.Pill(0, 0, Width, Height);
        canvas.Fill(pill.Inset(-Ring), Palette.Shadow.Fade(0.35f), blur: 4);
        canvas.Fill(pill.Inset(-Ring), SKColors.White);
        canvas.Fill(pill, Brush.Down(Color.Light(0.2f), Color, Color.Dark(0.12f)));
    }
}
