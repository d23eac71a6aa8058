namespace UiKit;

/// <summary>One piece of confetti, a strip or a disc.</summary>
public sealed record ConfettiArt(SKColor Color, bool Round) : Art
{
    public static readonly SKColor[] Colors =
    [
        Palette.Red, Palette.Gold, Palette.Green, Palette.Blue, Palette.Pink, Palette.Purple, Palette.Orange, Palette.Teal,
    ];

    public override SKSize Size => Round ? new(24, 24) : new(34, 19);

    /// <summary>The transparent margin keeps the edges smooth while it rotates.</summary>
    public override SKRect Bounds => Grown(1);

    public override void Paint(SKCanvas canvas) =>
        canvas.Fill(Shape.Box(0, 0, Size.Width, Size.Height, Round ? 12 : 3), Brush.Down(Color.Light(0.4f), Color, Color.Dark(0.2f)));
}
