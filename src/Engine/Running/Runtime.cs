using System.Diagnostics;
using System.Reflection;

namespace Engine;

/// <summary>
/// One run of the program, from start to quit. It holds all mutable engine state, so a new run starts clean. A host creates it and
/// feeds it frames and window events.
/// </summary>
public sealed class Runtime
{
    /// <summary>Limits the frame time after a stall.</summary>
    const float LongestFrame = 0.1f;

    const float StepLength = 0.02f;

    /// <summary>Replaced by each new run.</summary>
    [KeepOnRestart]
    static Runtime? current;

    readonly Dictionary<Type, object> parts = [];
    readonly MainThread mainThread = new();
    float pendingStepSeconds;
    long? frameStart;
    bool isPaused;

    public Runtime(Host host, GameDefinition definition)
    {
        current = this;
        Host = host;
        Definition = definition;
        Clock = new Clock(host);
        TaskClock = new TaskClock(host);
        Screen = new ScreenState();
        Tweens = new TweenList(Clock, Screen);
        Preferences = new PreferenceFile(host.DataFolder);
        Random = new RandomSource((ulong?)host.Seed ?? (ulong)DateTime.UtcNow.Ticks);
        World = new World(this);
        Pointer = new PointerState(World);
    }

    public static Runtime Current => current ?? throw new InvalidOperationException("No game is running");

    public static bool IsRunning => current is { HasEnded: false };

    public Host Host { get; }

    public GameDefinition Definition { get; }

    /// <summary>Where progress and preferences are kept: the data folder, or another one while that can't be used.</summary>
    [AllowNull]
    public string SaveFolder { get => field ?? Host.DataFolder; private set; }

    public bool HasEnded { get; private set; }

    public RandomSource Random { get; }

    internal Clock Clock { get; }

    internal TaskClock TaskClock { get; }

    internal World World { get; }

    internal TweenList Tweens { get; }

    internal ScreenState Screen { get; }

    internal PreferenceFile Preferences { get; }

    internal PointerState Pointer { get; }

    internal TextSettings TextSettings { get; } = new();

    /// <summary>This run's instance of a class, created on first use.</summary>
    public T Part<T>() where T : class, new()
    {
        if (parts.TryGetValue(typeof(T), out var part))
            return (T)part;

        var made = new T();
        parts[typeof(T)] = made;
        return made;
    }

    /// <summary>False on worker threads. A window's game starts on another thread than it plays on, so a thread's id tells nothing.</summary>
    public bool IsOnMainThread => SynchronizationContext.Current == mainThread;

    /// <summary>Keeps progress and preferences in another folder from now on. What the old one holds stays as it is.</summary>
    /// <param name="folder">Null for the data folder.</param>
    public void MoveSaves(string? folder)
    {
        SaveFolder = folder;
        Preferences.MoveTo(SaveFolder);
    }

    /// <summary>Runs the start hooks and loads the first scene.</summary>
    public void Start()
    {
        mainThread.Enter();
        if (!Host.EndsProcess)
        {
            foreach (var assembly in Definition.Assemblies)
                StaticFields.Remember(assembly);

            StaticFields.RestoreDefaults();
        }

        RunHooks(StartMoment.First);
        RunHooks(StartMoment.BeforeFirstScene);
        World.Load(0);
        RunHooks(StartMoment.AfterFirstScene);

        // A first scene that only leads to the next one costs no frame.
        World.LoadRequested();
        World.Layouts.Settle();
    }

    /// <summary>Runs one frame. The host draws separately.</summary>
    public void Frame(float seconds)
    {
        if (isPaused || HasEnded)
            return;

        frameStart = Stopwatch.GetTimestamp();
        mainThread.Enter();
        Clock.Advance(Math.Clamp(seconds, 0, LongestFrame));
        TaskClock.FireDueTimers();
        mainThread.RunPosted();
        World.RunStarts();
        Pointer.Step();
        World.RunStarts();
        RunSteps();
        World.RunFrames();
        Screen.Waiting.Advance(Clock.UnscaledDelta);
        Tweens.Step();
        World.Sequences.Step(endOfFrame: false);
        World.RunStarts();
        World.RunLateFrames();
        World.Layouts.Settle();
        World.Sequences.Step(endOfFrame: true);
        World.RunStarts();
        World.FlushDestroyed();
        World.LoadRequested();

        // A new scene is started before anyone sees it.
        World.RunStarts();
        World.Layouts.Settle();
        Preferences.StartDueFlush(Host);

        // The first frame doesn't wait for the sound device.
        if (Clock.Frame > 1)
            Part<SoundSystem>().Advance(Clock.UnscaledDelta);
    }

    /// <summary>Queues input for the next frame.</summary>
    public void HandleInput(InputEvent input) => Pointer.HandleInput(input);

    /// <summary>How long the frame has taken so far, with its game logic.</summary>
    internal TimeSpan FrameTime => frameStart is { } start ? Stopwatch.GetElapsedTime(start) : TimeSpan.Zero;

    /// <summary>Whether there is anything to tap, on a page or in the world. A page that only loads takes no input.</summary>
    internal bool TakesInput => Pointer.Enabled
        && World.Instances.AllOf(typeof(IPointerClick)).Concat(World.Instances.AllOf(typeof(Collider))).Any(static handler => handler.Object.IsActive);

    /// <summary>False while the last drawn frame is still valid.</summary>
    public bool NeedsDrawing => Screen.NeedsDrawing || Screen.HasMovedScenery;

    /// <summary>Draws the game's screen, its upper left corner at the canvas's origin.</summary>
    /// <param name="scale">Pixels for one unit.</param>
    /// <param name="window">The visible area in a window of another aspect ratio, relative to the screen's upper left corner.</param>
    public void Draw(SKCanvas canvas, float scale, SKRect? window = null) => Draw(canvas, scale, window, surface: null);

    /// <summary>Draws into a window's surface, which doesn't wait for art. False if the window must keep its last picture.</summary>
    internal bool Draw(SKCanvas canvas, float scale, SKRect? window, WindowSurface? surface)
    {
        Screen.NeedsDrawing = Screen.HasMovedScenery = false;
        frameStart ??= Stopwatch.GetTimestamp();
        var isWhole = Part<ScenePainter>().Draw(World, canvas, scale, window, surface);
        frameStart = null;
        return isWhole;
    }

    /// <summary>The window was minimised, or came back. No frame runs in between.</summary>
    public void Pause(bool paused)
    {
        if (isPaused == paused || HasEnded)
            return;

        isPaused = paused;
        if (paused)
            Pointer.CancelPress();

        Part<SoundSystem>().Paused = paused;
        World.NotifyAll(component => component.NotifyPaused(paused), activeOnly: true);
        if (paused)
            Preferences.Flush();
    }

    public void Focus(bool focused) => World.NotifyAll(component => component.NotifyFocused(focused), activeOnly: true);

    /// <summary>Ends the run. It may take as long as a last save takes.</summary>
    public void Quit()
    {
        if (HasEnded)
            return;

        // The window is gone already.
        Part<SoundSystem>().Paused = true;
        World.NotifyAll(Component.Quitting, activeOnly: false);
        HasEnded = true;
        World.EndAll();
        Preferences.Flush();
        foreach (var part in parts.Values)
            (part as IDisposable)?.Dispose();

        mainThread.Leave();
    }

    void RunSteps()
    {
        pendingStepSeconds += Clock.Delta;
        while (pendingStepSeconds >= StepLength)
        {
            pendingStepSeconds -= StepLength;
            World.RunSteps();
        }
    }

    void RunHooks(StartMoment moment)
    {
        foreach (var assembly in Definition.Assemblies)
        {
            foreach (var hook in assembly.GetCustomAttributes<StartHookAttribute>().Where(hook => hook.Moment == moment))
            {
                var operation = hook.Type.GetMethod(hook.Operation, BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic, [])
                    ?? throw new InvalidOperationException($"{hook.Type.Name} has no start operation '{hook.Operation}'");
                operation.Invoke(null, BindingFlags.DoNotWrapExceptions, null, null, null);
            }
        }
    }
}
