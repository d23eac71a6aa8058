namespace Engine;

/// <summary>Puts the window's picture together: the game's screen and what shows beside it.</summary>
sealed class WindowPicture(Func<SKSize, Art>? backdrop) : IDisposable
{
    /// <summary>How long a new size must last before everything is painted anew for it.</summary>
    const double Settling = 0.2;

    Art? art;
    ArtPicture? beside;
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
        DropBackdrop();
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
        canvas.Scale(Place.Scale);
        if (backdrop is not null)
            DrawBeside(canvas, backdrop);

        canvas.Scale(1 / paintedScale);
        var window = Place.Around(size);
        runtime.Draw(canvas, paintedScale, window.Left < 0 || window.Top < 0 ? window : null);
        canvas.Scale(paintedScale);
        canvas.Restore();
    }

    public void Dispose()
    {
        DropFirst();
        DropBackdrop();
    }

    bool IsSettled(double now) => paintedScale == 0 || now - sizeChanged > Settling;

    void DropFirst()
    {
        first?.Dispose();
        first = null;
    }

    void DropBackdrop()
    {
        beside?.Dispose();
        beside = null;
        art = null;
    }

    void DrawBeside(SKCanvas canvas, Func<SKSize, Art> backdrop)
    {
        var wanted = backdrop(Place.Around(size).Size);
        if (wanted != art)
        {
            DropBackdrop();
            art = wanted;
        }

        // It reaches a little under the screen, whose edge may end within a pixel.
        const float Under = 4;
        var window = Place.Around(size);
        if (window.Left < 0)
        {
            DrawPart(canvas, window with { Right = Under });
            DrawPart(canvas, window with { Left = Screen.Width - Under });
        }

        if (window.Top < 0)
        {
            DrawPart(canvas, window with { Bottom = Under });
            DrawPart(canvas, window with { Top = Screen.Height - Under });
        }
    }

    void DrawPart(SKCanvas canvas, SKRect part)
    {
        beside ??= new ArtPicture(art!, paintedScale);
        canvas.Save();
        canvas.ClipRect(part);
        canvas.Translate((Screen.Width - art!.Size.Width) / 2, (Screen.Height - art.Size.Height) / 2);
        beside.Draw(canvas);
        canvas.Restore();
    }
}
