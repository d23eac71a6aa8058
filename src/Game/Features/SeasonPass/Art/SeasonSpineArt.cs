using SkiaSharp;

namespace Quenmarsh.SeasonPass;

/// <summary>The line between the steps. It is gold as far as the keys have come.</summary>
public sealed record SeasonSpineArt(bool IsReached) : Art
{
    public const float Width = 24;

    public override SKSize Size => new(Width, 40);

    public override SKRect Bounds => new(-4, 0, Width + 4, 40);

    /// <summary>One short piece serves every length.</summary>
    public override SKRect Middle => SKRect.Create(0, 10, Width, 20);

    public override void Paint(SKCanvas canvas)
    {
        canvas.Fill(Shape.Box(-4, 0, Width + 8, 40), SKColors.White);
        canvas.Fill(Shape.Box(0, 0, Width, 40), IsReached
            ? Brush.Across((Palette.Orange.Dark(0.1f), 0), (Palette.Gold.Light(0.4f), 0.4f), (Palette.Orange, 1))
            : SKColor.Parse("#8E78C0"));
    }
}
