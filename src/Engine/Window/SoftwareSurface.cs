using SDL;
using static SDL.SDL3;

namespace Engine;

/// <summary>Drawing by the processor, for machines on which no GPU can be had.</summary>
sealed unsafe class SoftwareSurface(SDL_Window* window) : WindowSurface
{
    SKBitmap? pixels;
    SKCanvas? canvas;
    SDL_Surface* drawn;

    public override string Name => "software";

    public override SKCanvas Begin(SKSizeI size)
    {
        if (canvas is not null && pixels!.Width == size.Width && pixels.Height == size.Height)
            return canvas;

        Dispose();
        pixels = new SKBitmap(new SKImageInfo(size.Width, size.Height, SKColorType.Bgra8888, SKAlphaType.Premul));
        drawn = SDL_CreateSurfaceFrom(size.Width, size.Height, SDL_PixelFormat.SDL_PIXELFORMAT_XRGB8888, pixels.GetPixels(), pixels.RowBytes);
        return canvas = new SKCanvas(pixels);
    }

    public override void Show()
    {
        // The window's pixel buffer moves on resize, and its format depends on the system.
        var shown = SDL_GetWindowSurface(window);
        if (shown == null)
            return;

        SDL_BlitSurface(drawn, null, shown, null);
        SDL_UpdateWindowSurface(window);
    }

    public override bool Follow(int refreshes) => SDL_SetWindowSurfaceVSync(window, refreshes);

    public override void Dispose()
    {
        SDL_DestroySurface(drawn);
        drawn = null;
        canvas?.Dispose();
        canvas = null;
        pixels?.Dispose();
    }
}
