/*
 * Runs the game's frames in the window until the host is told to close. Each round of Play reads
 * SDL's waiting events, advances the runtime, draws if a picture is due, and sleeps as long as the
 * pace says. ShowFirst must come before Play, End after it, and Dispose last. During a resize SDL
 * can call Frame through an event watch, outside the normal round. Each presented picture of a new
 * scene records the scene and the time, by which HandleInput drops presses meant for the scene
 * before.
 */
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Engine;

/// <summary>The window's main loop: reads input, runs frames and presents them.</summary>
sealed unsafe class WindowGame : IDisposable
{
    /// <summary>Poll interval while minimised, in milliseconds.</summary>
    const int MinimisedPollMilliseconds = 250;

    readonly Runtime runtime;
    readonly WindowHost host;
    readonly NativeWindow window;
    readonly DataFolderLock claim;
    readonly WindowPicture picture;
    readonly FocusTracker attention;
    readonly WindowInput input;
    readonly FramePace pace;
    readonly PictureRate rate;
    readonly GCHandle self;

    double nextLookForStarts;
    int drawnFrames;
    bool hasTakenInput;

    /// <summary>The scene in the window's picture, and since when.</summary>
    Scene? shownScene;

    ulong shownSince;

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
        rate = new PictureRate(runtime.Screen, window.Surface.IsDrawnByProcessor);
        host.TypingChanged += field => window.TypeInto(field is { } place ? picture.Place.ToWindow(place) : null);

        // While the player drags the window's border, some systems hold the loop and call here instead.
        self = GCHandle.Alloc(this);
        SDL_AddEventWatch(&WhileResizing, GCHandle.ToIntPtr(self));
    }

    double Now => host.SecondsSinceStart;

    /// <summary>Shows and disposes the picture of the first frame, which has run while the window opened.</summary>
    public void ShowFirst(SKImage first)
    {
        using (first)
        {
            // The window may have another size than expected; then it is drawn again.
            if (picture.Fit(window.Pixels, Now))
            {
                // Fit has taken over the new size and may report no change next time, so this flag
                // has to ask for the picture. The window stays hidden until Draw has one.
                runtime.Screen.NeedsDrawing = true;
                return;
            }

            window.Show();
            window.Surface.BeginWith(first);
            Present();
        }
    }

    /// <summary>Plays until the player closes the window.</summary>
    public void Play()
    {
        FollowDisplay();
        while (!host.IsClosing)
        {
            Listen();
            if (attention.IsMinimised)
            {
                // Passing null leaves the event that ended the wait in the queue, for the next
                // Listen to read.
                SDL_WaitEventTimeout(null, MinimisedPollMilliseconds);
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

    /// <summary>
    /// Signal handlers call this on another thread, so it only sets the host's flag; Play ends its
    /// current round and then stops.
    /// </summary>
    public void Close() => host.Close();

    public void Dispose()
    {
        // The watch goes first, or SDL could still call it with a handle that is freed already.
        SDL_RemoveEventWatch(&WhileResizing, GCHandle.ToIntPtr(self));
        self.Free();
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static SDLBool WhileResizing(nint self, SDL_Event* sdlEvent)
    {
        // SDL sets data1 only for exposures during a live resize. Others wait in the queue for
        // HandleInput, which merely marks the picture for redrawing.
        if (sdlEvent->Type == SDL_EventType.SDL_EVENT_WINDOW_EXPOSED && sdlEvent->window.data1 != 0)
            ((WindowGame)GCHandle.FromIntPtr(self).Target!).Frame();

        return true;
    }

    void FollowDisplay()
    {
        // The pace turns the refresh rate into a swap interval. If the surface refuses it, nothing
        // waits for the display, and the pace must keep time by the clock.
        if (!window.Surface.Follow(pace.Follow(window.RefreshRate)))
            pace.FollowClock();
    }

    bool Frame()
    {
        var now = Now;
        runtime.Frame(pace.Begin(now));
        window.ShowHandCursor(runtime.Pointer.Hover.Target is not null);
        return Draw(now);
    }

    bool Draw(double now)
    {
        var isOutdated = picture.Fit(window.Pixels, now);
        // A new size is drawn at once, whether or not the rate finds a picture due, but a covered
        // window gets none in either case.
        if (!isOutdated && !rate.IsDue(now) || window.IsCovered)
            return false;

        // A picture that lacks art is dropped before NotePicture and Present, so neither the rate
        // nor drawnFrames counts it.
        if (!picture.Draw(window.Surface.Begin(window.Pixels), window.Surface, runtime, now))
            return false;

        rate.NotePicture(now);
        if (drawnFrames == 0)
            window.Show();

        Present();
        return true;
    }

    void Present()
    {
        window.Surface.Show();
        drawnFrames++;
        // The time changes only with the scene; renewing it for each picture would drop presses
        // made between two pictures. If a new scene appears at tick 5,000,000, a press stamped
        // 4,900,000 belonged to the one before and is ignored.
        if (shownScene != runtime.World.Current)
            (shownScene, shownSince) = (runtime.World.Current, SDL_GetTicksNS());

        NoteStart();
    }

    /// <summary>Logs the start-up times.</summary>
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
        SDL_Event sdlEvent;
        while (SDL_PollEvent(&sdlEvent))
            HandleInput(sdlEvent);

        input.SendPointerMove();
        attention.See(DateTime.UtcNow);
        if (Now < nextLookForStarts)
            return;

        // A wish from the time when the window had the focus must not wait until the player leaves it.
        nextLookForStarts = Now + 0.5;
        if (claim.WasAskedToShow() && !window.HasFocus)
            window.Present();
    }

    /// <summary>False for a tap that was meant for the scene before, whose picture stays in the window until the next one is drawn.</summary>
    bool HasSeenScene(in SDL_Event input) => shownScene == runtime.World.Current && input.common.timestamp >= shownSince;

    void HandleInput(in SDL_Event sdlEvent)
    {
        switch (sdlEvent.Type)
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
            case SDL_EventType.SDL_EVENT_WINDOW_MOUSE_LEAVE:
                // A move still held back would be sent after the queue is read and bring the hover
                // back to a pointer that has left.
                input.DropPointerMove();
                runtime.Pointer.Hover.MouseLeft();
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_EXPOSED:
                runtime.Screen.NeedsDrawing = true;
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_DISPLAY_CHANGED:
            case SDL_EventType.SDL_EVENT_DISPLAY_CURRENT_MODE_CHANGED:
                FollowDisplay();
                break;
            // Repeats are left out, so holding F11 switches once. This case stands before the
            // scene check, so the key works during a scene change too.
            case SDL_EventType.SDL_EVENT_KEY_DOWN when sdlEvent.key.key == SDL_Keycode.SDLK_F11 && !sdlEvent.key.repeat:
                window.ToggleFullScreen();
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN or SDL_EventType.SDL_EVENT_KEY_DOWN when !HasSeenScene(sdlEvent):
                break;
            default:
                rate.NoteInput(Now);
                input.HandleInput(sdlEvent, picture.Place, window.Density);
                break;
        }
    }
}
