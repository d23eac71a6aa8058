using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless.WinStreak;

/// <summary>The colours that the win streak wears on every screen.</summary>
static class StreakColors
{
    public static readonly SKColor Ember = SKColor.Parse("#B01E52");
    public static readonly SKColor Flame = SKColor.Parse("#FF7A24");
    public static readonly SKColor Night = SKColor.Parse("#1B2460");
    public static readonly SKColor Light = SKColor.Parse("#FFFBE0");

    /// <summary>The outline of a number on the flame icon.</summary>
    public static readonly SKColor OnFlame = SKColor.Parse("#8E1A30");
}
