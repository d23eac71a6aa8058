namespace Engine;

/// <summary>Puts the window's picture together: the game's screen, what shows beside it, and a word of the program itself.</summary>
sealed class WindowPicture(Func<SKSize, Art>? backdrop) : IDisposable
{
    /// <summary>How long a new size must last before everything is painted anew for it.</summary>
    const double Settling = 0.2;

    ArtPicture? beside;
    SKSizeI size;
    float paintedScale;
    double sizeChanged;

    public ScreenPlace Place { get; private set; }

    public Notice? Notice { get; set; }

    /// <summary>Takes note of the window's size. True if the last picture isn't right for it.</summary>
    public bool Fit(SKSizeI pixels, double now)
    {
        if (size == pixels)
            return paintedScale != Place.Scale && IsSettled(now);

        size = pixels;
        Place = ScreenPlace.In(pixels);
        sizeChanged = now;
        DropBackdrop();
        return true;
    }

    public void Draw(SKCanvas canvas, Runtime runtime, double now)
    {
        // While the player drags the border, what is painted gets stretched: painting it anew each time would make it jerk.
        if (IsSettled(now))
            paintedScale = Place.Scale;

        canvas.Clear(SKColors.Black);
        canvas.Save();
        canvas.Translate(Place.Left, Place.Top);
        canvas.Scale(Place.Scale / paintedScale);
        runtime.Draw(canvas, paintedScale);
        canvas.Scale(paintedScale);
        if (backdrop is not null)
            DrawBeside(canvas, backdrop);

        Notice?.Draw(canvas);
        canvas.Restore();
    }

    public void Dispose() => DropBackdrop();

    bool IsSettled(double now) => paintedScale == 0 || now - sizeChanged > Settling;

    void DropBackdrop()
    {
        beside?.Dispose();
        beside = null;
    }

    void DrawBeside(SKCanvas canvas, Func<SKSize, Art> backdrop)
    {
        var window = Place.Around(size);
        if (window.Left < 0)
        {
            DrawPart(canvas, backdrop, window, new(window.Left, window.Top, 0, window.Bottom));
            DrawPart(canvas, backdrop, window, new(Screen.Width, window.Top, window.Right, window.Bottom));
        }

        if (window.Top < 0)
        {
            DrawPart(canvas, backdrop, window, new(window.Left, window.Top, window.Right, 0));
            DrawPart(canvas, backdrop, window, new(window.Left, Screen.Height, window.Right, window.Bottom));
        }
    }

    void DrawPart(SKCanvas canvas, Func<SKSize, Art> backdrop, SKRect window, SKRect part)
    {
        beside ??= new ArtPicture(backdrop(window.Size), paintedScale);
        canvas.Save();
        canvas.ClipRect(part);
        canvas.Translate(window.Left, window.Top);
        beside.Draw(canvas);
        canvas.Restore();
    }
}
