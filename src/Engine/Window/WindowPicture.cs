namespace Engine;

/// <summary>Draws the window: the game's screen and the backdrop around it.</summary>
sealed class WindowPicture
{
    /// <summary>Seconds a new size must be stable before cached art is repainted for it.</summary>
    const double ResizeSettleSeconds = 0.2;

    SKSizeI size;
    float paintedScale;
    double sizeChanged;

    public ScreenPlace Place { get; private set; }

    /// <summary>Paints the first picture in software while the window opens. The GPU starts later and must compile shaders first.</summary>
    public SKImage PaintFirst(SKSizeI pixels, Runtime runtime)
    {
        Fit(pixels, 0);
        using var surface = SKSurface.Create(new SKImageInfo(pixels.Width, pixels.Height, SKColorType.Bgra8888));
        Draw(surface.Canvas, surface: null, runtime, 0);
        return surface.Snapshot();
    }

    /// <summary>Updates the size. True if the window must be redrawn.</summary>
    public bool Fit(SKSizeI pixels, double now)
    {
        if (size == pixels)
            return paintedScale != Place.Scale && IsSettled(now);

        size = pixels;
        Place = ScreenPlace.In(pixels);
        sizeChanged = now;
        return true;
    }

    /// <summary>False if the picture lacks art and must not be shown.</summary>
    public bool Draw(SKCanvas canvas, WindowSurface? surface, Runtime runtime, double now)
    {
        // During a resize the cached art is stretched; repainting it every frame would stutter.
        if (IsSettled(now))
            paintedScale = Place.Scale;

        canvas.Clear(SKColors.Black);
        canvas.Save();
        canvas.Translate(Place.Left, Place.Top);
        canvas.Scale(Place.Scale / paintedScale);
        var window = Place.Around;
        var isWhole = runtime.Draw(canvas, paintedScale, window.Left < 0 || window.Top < 0 ? window : null, surface);
        canvas.Restore();
        return isWhole;
    }

    bool IsSettled(double now) => paintedScale == 0 || now - sizeChanged > ResizeSettleSeconds;
}
