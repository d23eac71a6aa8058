using SDL;
using static SDL.SDL3;

namespace Engine;

/// <summary>Saves and restores the window's position and size.</summary>
unsafe partial class NativeWindow
{
    /// <summary>The default window height as a share of the desktop.</summary>
    const float ShareOfDesktop = 0.86f;

    static SKSizeI Least => WindowSettings.LeastSize;

    /// <summary>A size given on the command line isn't saved.</summary>
    bool Remembers => settings.Size is null;

    /// <summary>Notes place and size for the next start. A window that fills the screen keeps the place it had before.</summary>
    public void RememberPlace()
    {
        if (!Remembers || window == null)
            return;

        NotePlace();
        memory.Flush();
    }

    void NotePlace()
    {
        var isFull = Has(SDL_WindowFlags.SDL_WINDOW_FULLSCREEN);
        var isMaximised = Has(SDL_WindowFlags.SDL_WINDOW_MAXIMIZED);
        memory.SetFlag("window full", isFull);
        memory.SetFlag("window maximised", isMaximised);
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

    void RestorePlace(SKSizeI size)
    {
        if (!Remembers)
            return;

        if (memory.Has("window left") && size == RememberedSize())
        {
            var place = SKRectI.Create(memory.GetInt("window left"), memory.GetInt("window top"), size.Width, size.Height);
            if (DisplayOf(place) is { } display && place.Top >= display.Top)
            {
                var seen = MoveInto(place, display);
                SDL_SetWindowPosition(window, seen.Left, seen.Top);
            }
        }

        if (memory.GetFlag("window maximised"))
            SDL_MaximizeWindow(window);

        if (memory.GetFlag("window full"))
            SDL_SetWindowFullscreen(window, true);
    }

    SKSizeI? RememberedSize()
    {
        var size = new SKSizeI(memory.GetInt("window width"), memory.GetInt("window height"));
        return size.Width >= Least.Width && size.Height >= Least.Height && FitsADisplay(size) ? size : null;
    }

    static SKSizeI PixelsOf(SKSizeI size)
    {
        var mode = SDL_GetDesktopDisplayMode(SDL_GetPrimaryDisplay());
        var density = mode == null ? 1 : mode->pixel_density;
        return new((int)(size.Width * density), (int)(size.Height * density));
    }

    static SKSizeI SizeForDesktop()
    {
        SDL_Rect desktop;
        if (!SDL_GetDisplayUsableBounds(SDL_GetPrimaryDisplay(), &desktop))
            return Least;

        var height = Math.Max(Least.Height, (int)(desktop.h * ShareOfDesktop));
        return new(height * 9 / 16, height);
    }

    /// <summary>The usable area of the display that shows most of the place, or else the nearest one.</summary>
    static SKRectI? DisplayOf(SKRectI place)
    {
        var wanted = new SDL_Rect { x = place.Left, y = place.Top, w = place.Width, h = place.Height };
        SDL_Rect usable;
        return SDL_GetDisplayUsableBounds(SDL_GetDisplayForRect(&wanted), &usable)
            ? SKRectI.Create(usable.x, usable.y, usable.w, usable.h)
            : null;
    }

    /// <summary>Displays may have changed: moves the place as little as it takes to show the whole window, but never hides the title bar.</summary>
    internal static SKRectI MoveInto(SKRectI place, SKRectI display)
    {
        const int TitleBar = 40;
        place.Location = new(
            Math.Clamp(place.Left, display.Left, Math.Max(display.Left, display.Right - place.Width)),
            Math.Min(place.Top, Math.Max(display.Top + TitleBar, display.Bottom - place.Height)));
        return place;
    }

    /// <summary>The window may have been closed on a larger display than there is now.</summary>
    static bool FitsADisplay(SKSizeI size) => AnyDisplay(display =>
    {
        SDL_Rect bounds;
        SDL_GetDisplayBounds(display, &bounds);
        return size.Width <= bounds.w && size.Height <= bounds.h;
    });

    static bool AnyDisplay(Predicate<SDL_DisplayID> isMatch)
    {
        using var displays = SDL_GetDisplays();
        for (var i = 0; i < (displays?.Count ?? 0); i++)
        {
            if (isMatch(displays![i]))
                return true;
        }

        return false;
    }
}
