using SDL;
using static SDL.SDL3;

namespace Engine;

/// <summary>The window on the desktop: where it stands, how large it is, and what draws in it.</summary>
sealed unsafe class NativeWindow : IDisposable
{
    /// <summary>What a new player's window takes of the desktop's height.</summary>
    const float ShareOfDesktop = 0.86f;

    const SDL_WindowFlags Flags =
        SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY | SDL_WindowFlags.SDL_WINDOW_HIDDEN;

    readonly PreferenceFile memory;
    readonly bool remembers;
    SDL_Window* window;

    public NativeWindow(WindowSettings settings, PreferenceFile memory)
    {
        SDL_SetAppMetadata(settings.Title, null, settings.Title.ToLowerInvariant());
        if (!SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO))
            throw new NoWindowException($"no screen was found ({SDL_GetError()}). On Linux, the game needs a desktop: X11 or Wayland.");

        this.memory = memory;
        remembers = settings.Size is null;
        var size = settings.Size ?? RememberedSize() ?? FirstSize();
        Surface = Open(settings.Title, size);
        SDL_SetWindowMinimumSize(window, Least.Width, Least.Height);
        if (remembers)
            Restore(size);
    }

    public WindowSurface Surface { get; }

    static SKSizeI Least => WindowSettings.LeastSize;

    public SKSizeI Pixels
    {
        get
        {
            int width, height;
            SDL_GetWindowSizeInPixels(window, &width, &height);
            return new(width, height);
        }
    }

    /// <summary>Pixels for one unit in which the system counts places in the window.</summary>
    public float Density => SDL_GetWindowPixelDensity(window);

    public double RefreshRate
    {
        get
        {
            var mode = SDL_GetCurrentDisplayMode(SDL_GetDisplayForWindow(window));
            return mode == null || mode->refresh_rate <= 0 ? 60 : mode->refresh_rate;
        }
    }

    public bool HasFocus => Has(SDL_WindowFlags.SDL_WINDOW_INPUT_FOCUS);

    /// <summary>Nothing of it can be seen, as other windows cover it.</summary>
    public bool IsCovered => Has(SDL_WindowFlags.SDL_WINDOW_OCCLUDED);

    public void Show() => SDL_ShowWindow(window);

    public void Hide() => SDL_HideWindow(window);

    /// <summary>Brings it before the player's eyes.</summary>
    public void Present()
    {
        SDL_RestoreWindow(window);
        SDL_RaiseWindow(window);
        SDL_FlashWindow(window, SDL_FlashOperation.SDL_FLASH_UNTIL_FOCUSED);
    }

    public void ToggleFullScreen() => SDL_SetWindowFullscreen(window, !Has(SDL_WindowFlags.SDL_WINDOW_FULLSCREEN));

    public void SetIcon(Art art)
    {
        const int side = 128;
        using var pixels = new SKBitmap(new SKImageInfo(side, side, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        using var canvas = new SKCanvas(pixels);
        var bounds = art.Bounds;
        canvas.Scale(side / Math.Max(bounds.Width, bounds.Height));
        canvas.Translate(-bounds.Left, -bounds.Top);
        art.Paint(canvas);

        var surface = SDL_CreateSurfaceFrom(side, side, SDL_PIXELFORMAT_RGBA32, pixels.GetPixels(), pixels.RowBytes);
        SDL_SetWindowIcon(window, surface);
        SDL_DestroySurface(surface);
    }

    /// <summary>Asks for typed text, at a place given in pixels.</summary>
    public void TypeInto(SKRect? field)
    {
        if (field is not { } place)
        {
            SDL_StopTextInput(window);
            return;
        }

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

    /// <summary>Notes place and size for the next start. A window that fills the screen keeps the place it had before.</summary>
    public void Remember()
    {
        if (!remembers)
            return;

        var isFull = Has(SDL_WindowFlags.SDL_WINDOW_FULLSCREEN);
        var isMaximised = Has(SDL_WindowFlags.SDL_WINDOW_MAXIMIZED);
        memory.SetInt("window full", isFull ? 1 : 0);
        memory.SetInt("window maximised", isMaximised ? 1 : 0);
        if (isFull || isMaximised || Has(SDL_WindowFlags.SDL_WINDOW_MINIMIZED))
            return;

        int left, top, width, height;
        SDL_GetWindowPosition(window, &left, &top);
        SDL_GetWindowSize(window, &width, &height);
        memory.SetInt("window left", left);
        memory.SetInt("window top", top);
        memory.SetInt("window width", width);
        memory.SetInt("window height", height);
    }

    public void Dispose()
    {
        Surface.Dispose();
        SDL_DestroyWindow(window);
        SDL_Quit();
    }

    bool Has(SDL_WindowFlags flag) => (SDL_GetWindowFlags(window) & flag) != 0;

    WindowSurface Open(string title, SKSizeI size)
    {
        using var quiet = new QuietDisplay();
        GpuSurface.Prepare();
        window = SDL_CreateWindow(title, size.Width, size.Height, Flags | SDL_WindowFlags.SDL_WINDOW_OPENGL);
        try
        {
            return window != null ? new GpuSurface(window) : throw new NotSupportedException(SDL_GetError());
        }
        catch (NotSupportedException error)
        {
            Log.Warning($"There is no OpenGL 3.3, so the processor draws, which is slower: {error.Message}");
        }

        if (window != null)
            SDL_DestroyWindow(window);

        // SDL would like to show what the processor drew by way of OpenGL.
        SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0"u8);
        window = SDL_CreateWindow(title, size.Width, size.Height, Flags);
        return window != null ? new SoftwareSurface(window) : throw new NoWindowException($"no window can be opened ({SDL_GetError()}).");
    }

    SKSizeI? RememberedSize()
    {
        var size = new SKSizeI(memory.GetInt("window width"), memory.GetInt("window height"));
        return size.Width >= Least.Width && size.Height >= Least.Height ? size : null;
    }

    static SKSizeI FirstSize()
    {
        SDL_Rect desktop;
        if (!SDL_GetDisplayUsableBounds(SDL_GetPrimaryDisplay(), &desktop))
            return Least;

        var height = Math.Max(Least.Height, (int)(desktop.h * ShareOfDesktop));
        return new(height * 9 / 16, height);
    }

    void Restore(SKSizeI size)
    {
        if (memory.Has("window left"))
        {
            var place = SKRectI.Create(memory.GetInt("window left"), memory.GetInt("window top"), size.Width, size.Height);
            if (IsOnDesktop(place))
                SDL_SetWindowPosition(window, place.Left, place.Top);
        }

        if (memory.GetInt("window maximised") == 1)
            SDL_MaximizeWindow(window);

        if (memory.GetInt("window full") == 1)
            SDL_SetWindowFullscreen(window, true);
    }

    /// <summary>Displays come and go: enough of the upper edge must be there to get hold of the window.</summary>
    static bool IsOnDesktop(SKRectI place)
    {
        const int grip = 80;
        using var displays = SDL_GetDisplays();
        for (var i = 0; i < (displays?.Count ?? 0); i++)
        {
            SDL_Rect bounds;
            SDL_GetDisplayUsableBounds(displays![i], &bounds);
            var isBeside = place.Right < bounds.x + grip || place.Left > bounds.x + bounds.w - grip;
            var isAbove = place.Top < bounds.y || place.Top > bounds.y + bounds.h - grip;
            if (!isBeside && !isAbove)
                return true;
        }

        return false;
    }
}

/// <summary>The machine can't show the game; the message says what it lacks.</summary>
sealed class NoWindowException(string message) : Exception(message);
