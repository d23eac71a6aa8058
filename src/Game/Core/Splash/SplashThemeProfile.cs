using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>What a theme changes on the splash screen.</summary>
/// <param name="Light">Falls on the whole picture; white leaves it as it is.</param>
/// <param name="Name">The dress of the game's name.</param>
public sealed record SplashThemeProfile(SKColor Light, TextStyle Name);
