using SkiaSharp;

namespace Engine.Tests.Window;

/// <summary>A window's surface in memory that takes uploads and has a layer, as a GPU does.</summary>
sealed class MemorySurface(int width, int height) : WindowSurface
{
    readonly SKSurface surface = SKSurface.Create(new SKImageInfo(width, height));

    public override string Name => "Memory";

    /// <summary>As with a GPU, unless a test sets it.</summary>
    public override bool IsDrawnByProcessor => DrawnByProcessor;

    public bool DrawnByProcessor { get; init; }

    public override SKSurface Layer { get; } = SKSurface.Create(new SKImageInfo(width, height));

    public SKColor At(int x, int y)
    {
        using var pixels = surface.PeekPixels();
        return pixels.GetPixelColor(x, y);
    }

    public byte[] Bytes()
    {
        using var pixels = surface.PeekPixels();
        return pixels.GetPixelSpan().ToArray();
    }

    public override SKCanvas Begin(SKSizeI pixels)
    {
        surface.Canvas.Clear(SKColors.Black);
        return surface.Canvas;
    }

    public override void Show() { }

    public override bool Follow(int refreshes) => false;

    /// <summary>A copy, so that drawing from the replaced image would fail.</summary>
    public override SKImage Upload(SKImage image) => SKImage.FromPixelCopy(image.PeekPixels());

    public override void Dispose()
    {
        surface.Dispose();
        Layer.Dispose();
    }
}
