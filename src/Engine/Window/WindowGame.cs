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

    readonly WindowSettings settings;
    readonly DataClaim claim;
    readonly PreferenceFile memory;
    readonly NativeWindow window;
    readonly WindowHost host;
    readonly WindowPicture picture;
    readonly Runtime runtime;
    readonly Attention attention;
    readonly WindowInput input;
    readonly FramePace pace;
    readonly GCHandle self;

    double nextLookForStarts;
    int drawnFrames;
    bool hasTakenInput;

    public WindowGame(GameDefinition definition, WindowSettings settings, DataClaim claim, string folder)
    {
        this.settings = settings;
        this.claim = claim;
        memory = new PreferenceFile(folder, "window.json");
        window = new NativeWindow(settings, memory);
        host = new WindowHost(settings, folder, window, Installation());
        picture = new WindowPicture(definition.Backdrop);
        runtime = new Runtime(host, definition);
        attention = new Attention(runtime.Focus, runtime.Pause);
        input = new WindowInput(Tell);
        pace = new FramePace(Now);
        host.TypingChanged += field => window.TypeInto(field is { } place ? picture.Place.ToWindow(place) : null);

        if (claim.Fault is not null)
            picture.Notice = new Notice($"Nothing you win can be saved: the folder\n{folder}\ncan't be written. The game goes on all the same.");

        // While the player drags the window's border, some systems hold the loop and call here instead.
        self = GCHandle.Alloc(this);
        SDL_AddEventWatch(&WhileResizing, GCHandle.ToIntPtr(self));
    }

    double Now => host.SecondsSinceStart;

    /// <summary>Plays until the player closes the window.</summary>
    public void Play()
    {
        Start();
        Log.Info($"Drawing: {window.Surface.Name}");
        FollowDisplay();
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
        KeepMemory();
        runtime.Quit();
        Log.Info($"Closed after {runtime.Clock.Frame} frames, {drawnFrames} of them drawn");
    }

    public void Close() => host.Close();

    public void Dispose()
    {
        SDL_RemoveEventWatch(&WhileResizing, GCHandle.ToIntPtr(self));
        self.Free();
        picture.Dispose();
        window.Dispose();
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static SDLBool WhileResizing(nint self, SDL_Event* happened)
    {
        if (happened->Type == SDL_EventType.SDL_EVENT_WINDOW_EXPOSED && happened->window.data1 != 0)
            ((WindowGame)GCHandle.FromIntPtr(self).Target!).Frame();

        return true;
    }

    /// <summary>Opening the window and starting the game take about as long, so they go side by side.</summary>
    void Start()
    {
        var start = Task.Factory.StartNew(StartGame, TaskCreationOptions.LongRunning);
        try
        {
            window.Open();
        }
        finally
        {
            start.GetAwaiter().GetResult();
        }
    }

    void StartGame()
    {
        runtime.Start();
        runtime.PaintAhead(ScreenPlace.In(window.FirstPixels).Scale);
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
        var isOutdated = picture.Fit(window.Pixels, now);
        if (!isOutdated && !runtime.NeedsDrawing || window.IsCovered)
            return false;

        if (drawnFrames == 0)
            window.Show();

        picture.Draw(window.Surface.Begin(window.Pixels), runtime, now);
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
            if (settings.Icon is { } icon)
                window.SetIcon(icon);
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
            Hear(happened);

        input.TellMove();
        attention.See(DateTime.UtcNow);
        if (window.HasFocus || Now < nextLookForStarts)
            return;

        nextLookForStarts = Now + 0.5;
        if (claim.WasAskedToShow())
            window.Present();
    }

    void Hear(in SDL_Event happened)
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
                input.Hear(happened, picture.Place, window.Density);
                break;
        }
    }

    void Tell(InputEvent heard)
    {
        if (heard.Kind == InputKind.Press && picture.Notice?.Covers(heard.Place) == true)
        {
            picture.Notice = null;
            runtime.Screen.NeedsDrawing = true;
            return;
        }

        runtime.Hear(heard);
    }

    string Installation()
    {
        const string key = "installation";
        if (!memory.Has(key))
        {
            memory.SetText(key, Guid.NewGuid().ToString("N"));
            KeepMemory();
        }

        return memory.GetText(key);
    }

    void KeepMemory()
    {
        if (claim.Fault is null)
            memory.Flush();
    }
}
