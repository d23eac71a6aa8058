using System.Reflection;

namespace Engine;

/// <summary>
/// One run of the program, from start to quit. Everything changeable in the layer lives in it, so a new run begins clean.
/// A host makes it, gives it frames and tells it what happens to the window.
/// </summary>
public sealed class Runtime
{
    /// <summary>Long pauses of the machine must not make the game jump.</summary>
    const float LongestFrame = 0.1f;

    const float StepLength = 0.02f;

    /// <summary>Each run takes it over from the last one.</summary>
    [KeepOnRestart]
    static Runtime? current;

    readonly Dictionary<Type, object> parts = [];
    readonly MainThread mainThread = new();
    float stepsOwed;
    bool isPaused;

    public Runtime(Host host, GameDefinition definition)
    {
        current = this;
        Host = host;
        Definition = definition;
        Clock = new Clock(host);
        TaskClock = new TaskClock(host);
        Screen = new ScreenState();
        Tweens = new TweenList(Clock);
        Preferences = new PreferenceFile(host.DataFolder);
        Random = new RandomSource((ulong?)host.Seed ?? (ulong)DateTime.UtcNow.Ticks);
        World = new World(this);
        Pointer = new PointerState(World);
    }

    public static Runtime Current => current ?? throw new InvalidOperationException("No game is running");

    public static bool IsRunning => current is { HasEnded: false };

    public Host Host { get; }

    public GameDefinition Definition { get; }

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

    /// <summary>The one instance of a part of the layer in this run, made when first asked for.</summary>
    public T Part<T>() where T : class, new()
    {
        if (parts.TryGetValue(typeof(T), out var part))
            return (T)part;

        var made = new T();
        parts[typeof(T)] = made;
        return made;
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

    /// <summary>One frame of the game. Drawing is the host's own affair.</summary>
    public void Frame(float seconds)
    {
        if (isPaused || HasEnded)
            return;

        mainThread.Enter();
        Clock.Advance(Math.Clamp(seconds, 0, LongestFrame));
        TaskClock.FireDueTimers();
        mainThread.RunPosted();
        World.RunStarts();
        Pointer.Step();
        World.RunStarts();
        RunSteps();
        World.RunFrames();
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

        // The first picture doesn't wait for the loudspeaker.
        if (Clock.Frame > 1)
            Part<SoundSystem>().Advance(Clock.UnscaledDelta);
    }

    /// <summary>Hands over what the player did; the next frame acts on it.</summary>
    public void HandleInput(InputEvent input) => Pointer.HandleInput(input);

    /// <summary>Whether there is anything to tap, on a page or in the world. A page that only loads takes no input.</summary>
    internal bool TakesInput => Pointer.Enabled
        && World.Instances.AllOf(typeof(IPointerClick)).Concat(World.Instances.AllOf(typeof(Collider))).Any(static taker => taker.Object.IsActive);

    /// <summary>False while the last picture is still right.</summary>
    public bool NeedsDrawing => Screen.NeedsDrawing;

    /// <summary>Draws the game's screen, its upper left corner at the canvas's origin.</summary>
    /// <param name="scale">Pixels for one unit.</param>
    /// <param name="window">What shows of the game in a window of another shape, seen from the screen's upper left corner.</param>
    public void Draw(SKCanvas canvas, float scale, SKRect? window = null)
    {
        Screen.NeedsDrawing = false;
        Part<ScenePainter>().Draw(World, canvas, scale, window);
    }

    /// <summary>The window was minimised, or came back. No frame runs in between.</summary>
    public void Pause(bool paused)
    {
        if (isPaused == paused || HasEnded)
            return;

        isPaused = paused;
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
        stepsOwed += Clock.Delta;
        while (stepsOwed >= StepLength)
        {
            stepsOwed -= StepLength;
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
