/*
 * Opens the window through SDL and hands its size and drawing surface to whoever waits for them.
 * Open starts the video system, picks a size, publishes the expected pixels, creates window and
 * surface, restores the former place, and only then publishes the surface. Readers of FirstPixels
 * and Surface block until that step, or get the NoWindowException that stopped Open. The other
 * members work on the window pointer that Open sets. Dispose tears things down in reverse order.
 */
using SDL;
using static SDL.SDL3;

namespace Engine;

/// <summary>The desktop window and its drawing surface.</summary>
sealed unsafe partial class NativeWindow : IDisposable
{
    /// <summary>
    /// High pixel density lets one window coordinate span several pixels, so sizes must be
    /// converted between the two.
    /// </summary>
    const SDL_WindowFlags Flags =
        SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY | SDL_WindowFlags.SDL_WINDOW_HIDDEN;

    /// <summary>
    /// Both are completed by Open, so a thread that reads FirstPixels or Surface before calling
    /// Open itself would wait forever.
    /// </summary>
    readonly TaskCompletionSource<SKSizeI> firstPixels = new();
    readonly TaskCompletionSource<WindowSurface> surface = new();
    readonly WindowSettings settings;
    readonly PreferenceFile memory;
    /// <summary>
    /// Null until OpenSurface, which replaces it if OpenGL fails.
    /// </summary>
    SDL_Window* window;
    SDL_Cursor* handCursor;
    bool showsHand;

    public NativeWindow(WindowSettings settings, PreferenceFile memory)
    {
        this.settings = settings;
        this.memory = memory;
    }

    /// <summary>Blocks until the window is open.</summary>
    public WindowSurface Surface => surface.Task.GetAwaiter().GetResult();

    /// <summary>The expected size in pixels, known shortly before the window opens.</summary>
    public SKSizeI FirstPixels => firstPixels.Task.GetAwaiter().GetResult();

    public SKSizeI Pixels
    {
        get
        {
            int width, height;
            SDL_GetWindowSizeInPixels(window, &width, &height);
            return new(width, height);
        }
    }

    /// <summary>Pixels per window coordinate.</summary>
    public float Density => SDL_GetWindowPixelDensity(window);

    public double RefreshRate
    {
        get
        {
            var mode = SDL_GetCurrentDisplayMode(SDL_GetDisplayForWindow(window));
            // Without a known rate it answers 60, so the result is always above zero.
            return mode == null || mode->refresh_rate <= 0 ? 60 : mode->refresh_rate;
        }
    }

    public bool HasFocus => Has(SDL_WindowFlags.SDL_WINDOW_INPUT_FOCUS);

    /// <summary>True if other windows cover it completely.</summary>
    public bool IsCovered => Has(SDL_WindowFlags.SDL_WINDOW_OCCLUDED);

    /// <summary>Makes the window, which stays hidden until it has something to show.</summary>
    public void Open()
    {
        try
        {
            BeginVideo();
            // A size from the settings wins, then the remembered one if it still fits a display.
            // Otherwise a usable desktop height of 1000 gives 860, and 860 * 9 / 16 gives a width
            // of 483, unless the least height is larger.
            var size = settings.Size ?? RememberedSize() ?? SizeForDesktop();
            firstPixels.SetResult(PixelsOf(size));
            var opened = OpenSurface(size);
            SDL_SetWindowMinimumSize(window, Least.Width, Least.Height);
            RestorePlace(size);
            surface.SetResult(opened);
        }
        catch (NoWindowException error)
        {
            // The size may already be published when OpenSurface fails; TrySetException then does
            // nothing instead of throwing.
            firstPixels.TrySetException(error);
            surface.TrySetException(error);
            throw;
        }
    }

    public void Show() => SDL_ShowWindow(window);

    public void Hide() => SDL_HideWindow(window);

    /// <summary>Shows and raises the window.</summary>
    public void Present()
    {
        if (Has(SDL_WindowFlags.SDL_WINDOW_MINIMIZED))
            SDL_RestoreWindow(window);

        SDL_RaiseWindow(window);
        // The desktop may refuse to give the window focus; flashing then draws attention to it.
        SDL_FlashWindow(window, SDL_FlashOperation.SDL_FLASH_UNTIL_FOCUSED);
    }

    public void ToggleFullScreen() => SDL_SetWindowFullscreen(window, !Has(SDL_WindowFlags.SDL_WINDOW_FULLSCREEN));

    public void ShowHandCursor(bool show)
    {
        if (show == showsHand)
            return;

        showsHand = show;
        // Created at first need, then kept for later changes.
        if (handCursor == null)
            handCursor = SDL_CreateSystemCursor(SDL_SystemCursor.SDL_SYSTEM_CURSOR_POINTER);

        SDL_SetCursor(show ? handCursor : SDL_GetDefaultCursor());
    }

    public void ShowIcon()
    {
        if (settings.Icon is not { } art)
            return;

        const int Side = 128;
        using var pixels = new SKBitmap(new SKImageInfo(Side, Side, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        using var canvas = new SKCanvas(pixels);
        var bounds = art.Bounds;
        // The later call applies to points first: the art moves to the origin, then grows. Bounds
        // at (10, 20) of 64 × 32 get the factor 2 and fill 128 × 64, the upper half.
        canvas.Scale(Side / Math.Max(bounds.Width, bounds.Height));
        canvas.Translate(-bounds.Left, -bounds.Top);
        art.Paint(canvas);

        // The SDL surface borrows the bitmap's memory, so it must be destroyed before the bitmap
        // is.
        var icon = SDL_CreateSurfaceFrom(Side, Side, SDL_PIXELFORMAT_RGBA32, pixels.GetPixels(), pixels.RowBytes);
        SDL_SetWindowIcon(window, icon);
        SDL_DestroySurface(icon);
    }

    /// <summary>Starts text input for a field given in pixels; null stops it.</summary>
    public void TypeInto(SKRect? field)
    {
        if (field is not { } place)
        {
            SDL_StopTextInput(window);
            return;
        }

        // SDL expects window coordinates: at density 2, a left edge of 300 pixels becomes 150.
        var density = Density;
        var area = new SDL_Rect
        {
            x = (int)(place.Left / density),
            y = (int)(place.Top / density),
            w = (int)(place.Width / density),
            h = (int)(place.Height / density),
        };
        SDL_SetTextInputArea(window, &area, 0);
        SDL_StartTextInput(window);
    }

    public void Dispose()
    {
        // Unless Open succeeded, reading Surface would block or throw. The surface goes first
        // because it still uses the window.
        if (surface.Task.IsCompletedSuccessfully)
            Surface.Dispose();

        SDL_DestroyWindow(window);
        SDL_Quit();
    }

    bool Has(SDL_WindowFlags flag) => (SDL_GetWindowFlags(window) & flag) != 0;

    void BeginVideo()
    {
        SDL_SetAppMetadata(settings.Title, null, settings.Title.ToLowerInvariant());
        if (!SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO))
        {
            throw new NoWindowException(
                SystemLibraries.TellMissingOfX11() ?? $"no screen was found ({SDL_GetError()}). On Linux, the game needs a desktop: X11 or Wayland.");
        }

        DisplayErrors.Survive();
    }

    WindowSurface OpenSurface(SKSizeI size)
    {
        // SDL reads the OpenGL attributes when it creates the window, so they must be set before.
        GpuSurface.Prepare();
        window = Create(size, Flags | SDL_WindowFlags.SDL_WINDOW_OPENGL);
        try
        {
            // A missing window throws the same exception as a failed context, so both lead to
            // drawing by the processor.
            return window != null ? new GpuSurface(window) : throw new NotSupportedException(SDL_GetError());
        }
        catch (NotSupportedException error)
        {
            Log.Warning($"There is no OpenGL 3.3, so the processor draws, which is slower: {error.Message}");
        }

        // The second window is made without the OpenGL flag; if that fails too, Open passes the
        // error on.
        if (window != null)
            SDL_DestroyWindow(window);

        // Otherwise SDL presents software-drawn frames through OpenGL.
        SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0"u8);
        window = Create(size, Flags);
        return window != null ? new SoftwareSurface(window) : throw new NoWindowException($"no window can be opened ({SDL_GetError()}).");
    }

    SDL_Window* Create(SKSizeI size, SDL_WindowFlags flags) => SDL_CreateWindow(settings.Title, size.Width, size.Height, flags);
}

/// <summary>The machine can't show the game; the message says what it lacks.</summary>
sealed class NoWindowException(string message) : Exception(message);
