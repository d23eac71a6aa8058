namespace UiKit;

/// <summary>A colour or a gradient. A gradient spans the painted shape unless <see cref="Between"/> fixes its ends.</summary>
public sealed record Brush
{
    readonly SKColor color = SKColors.Black;
    readonly Func<SKRect, SKShader>? shade;

    Brush(SKColor color) => this.color = color;

    Brush(Func<SKRect, SKShader> shade) => this.shade = shade;

    (float Top, float Bottom)? Ends { get; init; }

    public static implicit operator Brush(SKColor color) => new(color);

    /// <summary>A vertical gradient with evenly spaced colours.</summary>
    public static Brush Down(params SKColor[] colors) => Down(Spread(colors));

    public static Brush Down(params (SKColor Color, float At)[] stops) => new(area =>
        Linear(new(0, area.Top), new(0, area.Bottom), stops));

    /// <summary>A horizontal gradient.</summary>
    /// <summary>A polished surface, lit from above.</summary>
    public static Brush Metal(SKColor color) => Down(color.Light(0.55f), color, color.Dark(0.22f));

    public static Brush Across(params (SKColor Color, float At)[] stops) => new(area =>
        Linear(new(area.Left, 0), new(area.Right, 0), stops));

    /// <summary>A radial gradient with evenly spaced colours.</summary>
    public static Brush Outwards(params SKColor[] colors) => Outwards(Spread(colors));

    public static Brush Outwards(params (SKColor Color, float At)[] stops) => new(area =>
        Radial(new(area.MidX, area.MidY), area.Width / 2, stops));

    /// <summary>A radial gradient around a fixed point.</summary>
    public static Brush Around(float x, float y, float radius, params (SKColor Color, float At)[] stops) => new(_ =>
        Radial(new(x, y), radius, stops));

    /// <summary>A sweep gradient around the origin.</summary>
    public static Brush Wheel(params SKColor[] colors) => new(_ => SKShader.CreateSweepGradient(SKPoint.Empty, colors, null));

    /// <summary>This gradient with fixed top and bottom, for layers that share it.</summary>
    public Brush Between(float top, float bottom) => this with { Ends = (top, bottom) };

    /// <summary>Creates a single-use paint. Dispose of it together with its shader.</summary>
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
