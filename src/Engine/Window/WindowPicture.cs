namespace Engine;

/// <summary>Draws the window: the game's screen and the backdrop around it.</summary>
sealed class WindowPicture : IDisposable
{
    /// <summary>Seconds a new size must be stable before cached art is repainted for it.</summary>
    const double ResizeSettleSeconds = 0.2;

    SKSizeI size;
    float paintedScale;
    double sizeChanged;
    SKImage? first;

    public ScreenPlace Place { get; private set; }

    /// <summary>Paints the first picture in software while the window opens. The GPU starts later and must compile shaders first.</summary>
    public void PaintFirst(SKSizeI pixels, Runtime runtime)
    {
        Fit(pixels, 0);
        using var surface = SKSurface.Create(new SKImageInfo(pixels.Width, pixels.Height));
        Draw(surface.Canvas, surface: null, runtime, 0);
        first = surface.Snapshot();
    }

    /// <summary>Draws a blank picture into the hidden window, so that the GPU compiles the first picture's shader while the game starts.</summary>
    public static void WarmUp(WindowSurface surface, SKSizeI pixels)
    {
        using var blank = SKSurface.Create(new SKImageInfo(pixels.Width, pixels.Height));
        using var image = blank.Snapshot();
        surface.Begin(pixels).DrawImage(image, 0, 0, SKSamplingOptions.Default);
        surface.Show();
    }

    /// <summary>Updates the size. True if the window must be redrawn.</summary>
    public bool Fit(SKSizeI pixels, double now)
    {
        if (size == pixels)
            return first is not null || (paintedScale != Place.Scale && IsSettled(now));

        DropFirst();
        size = pixels;
        Place = ScreenPlace.In(pixels);
        sizeChanged = now;
        return true;
    }

    /// <summary>False if the picture lacks art and must not be shown.</summary>
    public bool Draw(SKCanvas canvas, WindowSurface? surface, Runtime runtime, double now)
    {
        if (first is not null)
        {
            canvas.DrawImage(first, 0, 0, SKSamplingOptions.Default);
            DropFirst();
            return true;
        }

        // During a resize the cached art is stretched; repainting it every frame would stutter.
        if (IsSettled(now))
            paintedScale = Place.Scale;

        canvas.Clear(SKColors.Black);
        canvas.Save();
        canvas.Translate(Place.Left, Place.Top);
        canvas.Scale(Place.Scale / paintedScale);
        var window = Place.Around(size);
        var isWhole = runtime.Draw(canvas, paintedScale, window.Left < 0 || window.Top < 0 ? window : null, surface);
        canvas.Restore();
        return isWhole;
    }

    public void Dispose() => DropFirst();

    bool IsSettled(double now) => paintedScale == 0 || now - sizeChanged > ResizeSettleSeconds;

    void DropFirst()
    {
        first?.Dispose();
        first = null;
    }
}
