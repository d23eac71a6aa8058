using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Engine;

/// <summary>The game in its window: hears the player, gives the game its frames, and shows what it draws.</summary>
sealed unsafe class WindowGame : IDisposable
{
    /// <summary>How often a minimised program looks up, in milliseconds.</summary>
    const int MinimisedLook = 250;

    readonly Runtime runtime;
    readonly WindowHost host;
    readonly NativeWindow window;
    readonly DataFolderLock claim;
    readonly WindowPicture picture;
    readonly FocusTracker attention;
    readonly WindowInput input;
    readonly FramePace pace;
    readonly GCHandle self;

    double nextLookForStarts;
    double nextPicture;
    int drawnFrames;
    bool hasTakenInput;

    public WindowGame(Runtime runtime, WindowPicture picture, WindowHost host, NativeWindow window, DataFolderLock claim)
    {
        this.runtime = runtime;
        this.picture = picture;
        this.host = host;
        this.window = window;
        this.claim = claim;
        attention = new FocusTracker(runtime.Focus, runtime.Pause);
        input = new WindowInput(runtime.HandleInput);
        pace = new FramePace(Now);
        host.TypingChanged += field => window.TypeInto(field is { } place ? picture.Place.ToWindow(place) : null);

        // While the player drags the window's border, some systems hold the loop and call here instead.
        self = GCHandle.Alloc(this);
        SDL_AddEventWatch(&WhileResizing, GCHandle.ToIntPtr(self));
    }

    double Now => host.SecondsSinceStart;

    /// <summary>Plays until the player closes the window.</summary>
    public void Play()
    {
        FollowDisplay();

        // The first frame has run while the window opened.
        Draw(Now);
        while (!host.IsClosing)
        {
            Listen();
            if (attention.IsMinimised)
            {
                SDL_WaitEventTimeout(null, MinimisedLook);
                pace.Restart(Now);
                continue;
            }

            var wasDrawn = Frame();
            SDL_DelayNS((ulong)(pace.End(Now, wasDrawn) * 1e9));
        }
    }

    /// <summary>Closes the window at once; the game may take its time to save.</summary>
    public void End()
    {
        window.RememberPlace();
        window.Hide();
        runtime.Quit();
        Log.Info($"Closed after {runtime.Clock.Frame} frames, {drawnFrames} of them drawn");
    }

    public void Close() => host.Close();

    public void Dispose()
    {
        SDL_RemoveEventWatch(&WhileResizing, GCHandle.ToIntPtr(self));
        self.Free();
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static SDLBool WhileResizing(nint self, SDL_Event* happened)
    {
        if (happened->Type == SDL_EventType.SDL_EVENT_WINDOW_EXPOSED && happened->window.data1 != 0)
            ((WindowGame)GCHandle.FromIntPtr(self).Target!).Frame();

        return true;
    }

    void FollowDisplay()
    {
        if (!window.Surface.Follow(pace.Follow(window.RefreshRate)))
            pace.FollowClock();
    }

    bool Frame()
    {
        var now = Now;
        runtime.Frame(pace.Begin(now));
        return Draw(now);
    }

    bool Draw(double now)
    {
        var isOutdated = picture.Fit(window.Pixels, now);
        if (!isOutdated && (!runtime.NeedsDrawing || now < nextPicture) || window.IsCovered)
            return false;

        // A little early is in time: no frame begins exactly when it is due.
        nextPicture = now + 0.8 / runtime.Screen.PicturesPerSecond;

        picture.Draw(window.Surface.Begin(window.Pixels), runtime, now);
        if (drawnFrames == 0)
            window.Show();

        window.Surface.Show();
        drawnFrames++;
        NoteStart();
        return true;
    }

    /// <summary>Says how long the player waited.</summary>
    void NoteStart()
    {
        if (drawnFrames == 1)
        {
            Log.Info($"First picture after {Now * 1000:0} ms");
            window.ShowIcon();
        }

        if (hasTakenInput || !runtime.TakesInput)
            return;

        hasTakenInput = true;
        Log.Info($"First screen that takes input after {Now * 1000:0} ms");
    }

    void Listen()
    {
        SDL_Event happened;
        while (SDL_PollEvent(&happened))
            HandleInput(happened);

        input.SendPointerMove();
        attention.See(DateTime.UtcNow);
        if (window.HasFocus || Now < nextLookForStarts)
            return;

        nextLookForStarts = Now + 0.5;
        if (claim.WasAskedToShow())
            window.Present();
    }

    void HandleInput(in SDL_Event happened)
    {
        switch (happened.Type)
        {
            case SDL_EventType.SDL_EVENT_QUIT:
            case SDL_EventType.SDL_EVENT_WINDOW_CLOSE_REQUESTED:
                host.Close();
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED:
                attention.Minimised();
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_RESTORED:
            case SDL_EventType.SDL_EVENT_WINDOW_MAXIMIZED:
                attention.Restored();
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST:
                attention.FocusChanged(false);
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED:
                attention.FocusChanged(true);
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_EXPOSED:
                runtime.Screen.NeedsDrawing = true;
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_DISPLAY_CHANGED:
            case SDL_EventType.SDL_EVENT_DISPLAY_CURRENT_MODE_CHANGED:
                FollowDisplay();
                break;
            case SDL_EventType.SDL_EVENT_KEY_DOWN when happened.key.key == SDL_Keycode.SDLK_F11 && !happened.key.repeat:
                window.ToggleFullScreen();
                break;
            default:
                input.HandleInput(happened, picture.Place, window.Density);
                break;
        }
    }
}
