using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless.HatRush;

/// <summary>The colours of the hat rush's magic show.</summary>
static class HatRushColors
{
    /// <summary>The feature's own colour, for its strip and its warning page.</summary>
    public static readonly SKColor Violet = SKColor.Parse("#9C48DE");
    public static readonly SKColor Orchid = SKColor.Parse("#D857E6");
    public static readonly SKColor Curtain = SKColor.Parse("#D92B4B");
    public static readonly SKColor Felt = SKColor.Parse("#4A3A8C");
    public static readonly SKColor Night = SKColor.Parse("#1E1650");

    /// <summary>The shading of an upright cylinder.</summary>
    public static Brush Round(SKColor color) =>
        Brush.Across((color.Dark(0.2f), 0), (color.Light(0.32f), 0.3f), (color, 0.6f), (color.Dark(0.4f), 1));
}
