using SkiaSharp;

namespace Cabinet;

/// <summary>The colours of the game. Every shade of a piece comes from one of these by mixing.</summary>
public static class Palette
{
    public static readonly SKColor Green = SKColor.Parse("#4CC33B");
}
