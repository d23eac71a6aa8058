namespace Engine;

/// <summary>The window's picture: the game's screen in its place, and what goes on round it.</summary>
sealed class WindowPicture : IDisposable
{
    /// <summary>How long a new size must last before everything is painted anew for it.</summary>
    const double Settling = 0.2;

    SKSizeI size;
    float paintedScale;
    double sizeChanged;
    SKImage? first;

    public ScreenPlace Place { get; private set; }

    /// <summary>
    /// Has the processor paint the first picture while the window opens. The GPU would begin later, and learn every kind of
    /// drawing before the player sees anything.
    /// </summary>
    public void PaintFirst(SKSizeI pixels, Runtime runtime)
    {
        Fit(pixels, 0);
        using var surface = SKSurface.Create(new SKImageInfo(pixels.Width, pixels.Height));
        Draw(surface.Canvas, runtime, 0);
        first = surface.Snapshot();
    }

    /// <summary>Takes note of the window's size. True if the last picture isn't right for it.</summary>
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

    public void Draw(SKCanvas canvas, Runtime runtime, double now)
    {
        if (first is not null)
        {
            canvas.DrawImage(first, 0, 0, SKSamplingOptions.Default);
            DropFirst();
            return;
        }

        // While the player drags the border, what is painted gets stretched: painting it anew each time would make it jerk.
        if (IsSettled(now))
            paintedScale = Place.Scale;

        canvas.Clear(SKColors.Black);
        canvas.Save();
        canvas.Translate(Place.Left, Place.Top);
        canvas.Scale(Place.Scale / paintedScale);
        var window = Place.Around(size);
        runtime.Draw(canvas, paintedScale, window.Left < 0 || window.Top < 0 ? window : null);
        canvas.Restore();
    }

    public void Dispose() => DropFirst();

    bool IsSettled(double now) => paintedScale == 0 || now - sizeChanged > Settling;

    void DropFirst()
    {
        first?.Dispose();
        first = null;
    }
}
