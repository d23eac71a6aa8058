using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>What a theme changes on the splash screen.</summary>
/// <param name="Light">Tints the whole picture; white leaves it unchanged.</param>
/// <param name="Name">The text style of the game's title.</param>
public sealed record SplashThemeProfile(SKColor Light, TextStyle Name);
