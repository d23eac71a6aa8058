using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless.LoginReward;

/// <summary>The colours that the login reward's pictures share.</summary>
static class SeaColors
{
    public static readonly SKColor Coral = SKColor.Parse("#FF6F5E");
    public static readonly SKColor Deep = SKColor.Parse("#0B3C7A");
    public static readonly SKColor Night = SKColor.Parse("#0A1C4E");

    /// <summary>One for each box.</summary>
    public static readonly SKColor[] Boxes =
    [
        Palette.Red, Palette.Gold, Palette.Green, Palette.Purple, Palette.Pink, Palette.Blue, Palette.Teal, Palette.Orange, SKColor.Parse("#5468E8"),
    ];

    /// <summary>A round body, lit from the left.</summary>
    public static Brush Round(SKColor color) => Brush.Across(
        (color.Dark(0.22f), 0), (color.Light(0.12f), 0.2f), (color.Light(0.38f), 0.38f), (color, 0.68f), (color.Dark(0.38f), 1));
}
