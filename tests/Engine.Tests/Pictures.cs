using SkiaSharp;

namespace Engine.Tests;

/// <summary>What is seen on the screen.</summary>
static class Pictures
{
    /// <summary>A pixel of the screen, counted from the upper left corner.</summary>
    public static SKColor ColorAt(this HeadlessGame game, int x, int y)
    {
        using var picture = game.Draw();
        using var pixels = picture.PeekPixels();
        return pixels.GetPixelColor(x, y);
    }

    /// <summary>All pixels, for comparison.</summary>
    public static byte[] Pixels(this HeadlessGame game, float scale = 1)
    {
        using var picture = game.Draw(scale);
        using var pixels = picture.PeekPixels();
        return pixels.GetPixelSpan().ToArray();
    }
}
