namespace UiKit;

/// <summary>
/// What a shape is painted with: a colour or a gradient. A gradient spans whatever it paints,
/// unless <see cref="Between"/> fixes its ends.
/// </summary>
public sealed record Brush
{
    readonly SKColor color = SKColors.Black;
    readonly Func<SKRect, SKShader>? shade;

    Brush(SKColor color) => this.color = color;

    Brush(Func<SKRect, SKShader> shade) => this.shade = shade;

    (float Top, float Bottom)? Ends { get; init; }

    public static implicit operator Brush(SKColor color) => new(color);

    /// <summary>From top to bottom, evenly spread.</summary>
    public static Brush Down(params SKColor[] colors) => Down(Spread(colors));

    public static Brush Down(params (SKColor Color, float At)[] stops) => new(area =>
        Linear(new(0, area.Top), new(0, area.Bottom), stops));

    /// <summary>From left to right.</summary>
    public static Brush Across(params (SKColor Color, float At)[] stops) => new(area =>
        Linear(new(area.Left, 0), new(area.Right, 0), stops));

    /// <summary>From the middle to the rim, evenly spread.</summary>
    public static Brush Outwards(params SKColor[] colors) => Outwards(Spread(colors));

    public static Brush Outwards(params (SKColor Color, float At)[] stops) => new(area =>
        Radial(new(area.MidX, area.MidY), area.Width / 2, stops));

    /// <summary>From a point outwards, whatever the shape's own middle.</summary>
    public static Brush Around(float x, float y, float radius, params (SKColor Color, float At)[] stops) => new(_ =>
        Radial(new(x, y), radius, stops));

    /// <summary>Round the middle of the canvas, like a colour wheel.</summary>
    public static Brush Wheel(params SKColor[] colors) => new(_ => SKShader.CreateSweepGradient(SKPoint.Empty, colors, null));

    /// <summary>The same gradient from one height to another, for pieces whose layers share one light.</summary>
    public Brush Between(float top, float bottom) => this with { Ends = (top, bottom) };

    /// <summary>A paint for one use; it goes together with its shader.</summary>
    internal SKPaint ToPaint(SKRect area, float blur)
    {
        if (Ends is var (top, bottom))
            area = new(area.Left, top, area.Right, bottom);

        using var shader = shade?.Invoke(area);
        using var soft = blur > 0 ? SKMaskFilter.CreateBlur(SKBlurStyle.Normal, blur) : null;
        return new() { IsAntialias = true, Color = color, Shader = shader, MaskFilter = soft };
    }

    static (SKColor, float)[] Spread(SKColor[] colors) =>
        [.. colors.Select((color, index) => (color, index / (colors.Length - 1f)))];

    static SKShader Linear(SKPoint from, SKPoint to, (SKColor Color, float At)[] stops) =>
        SKShader.CreateLinearGradient(from, to, Colors(stops), Places(stops), SKShaderTileMode.Clamp);

    static SKShader Radial(SKPoint middle, float radius, (SKColor Color, float At)[] stops) =>
        SKShader.CreateRadialGradient(middle, radius, Colors(stops), Places(stops), SKShaderTileMode.Clamp);

    static SKColor[] Colors((SKColor Color, float At)[] stops) => [.. stops.Select(stop => stop.Color)];

    static float[] Places((SKColor Color, float At)[] stops) => [.. stops.Select(stop => stop.At)];
}
