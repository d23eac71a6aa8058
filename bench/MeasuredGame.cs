using System.Diagnostics;
using Composition;
using Quenmarsh.Vellacor;
using Quenmarsh.Vellacor.Endless;

namespace Bench;

/// <summary>The game in a full-size window, with every feature unlocked. The benchmark runs its frames.</summary>
sealed class MeasuredGame : IDisposable
{
    public const float FrameLength = 1 / 60f;
    public const int Level = 60;

    const int PaintFramesAtMost = 60;
    const int WarmUpFramesAtMost = 600;
    const string DefaultTime = "Monday 14:00";

    public static readonly SKSizeI Size = new(1080, 1920);

    static readonly PreparedSave player = new(Level, DefaultTime, Gold: 5000) { InLevel = true };

    readonly NativeWindow window;
    HeadlessHost host = new();

    public MeasuredGame()
    {
        NativeHeap.Configure();
        window = new NativeWindow(new WindowSettings("Benchmark") { Size = Size }, new PreferenceFile(host.DataFolder));
        window.Open();
        window.Surface.Follow(0);
        window.Show();
        Runtime = Start(player);

        // The window does this in its first calm seconds.
        for (var frame = 0; frame < WarmUpFramesAtMost && Surface.WarmUpSteps.Count > 0; frame++)
            Draw();
    }

    public Runtime Runtime { get; private set; }

    public WindowSurface Surface => window.Surface;

    /// <summary>False if the window kept its picture in the last frame, because art was missing.</summary>
    public bool IsShown { get; private set; }

    public int PaintCount => Runtime.Part<ScenePainter>().PaintCount;

    /// <summary>Starts another game in the same window, with nothing saved and no art painted.</summary>
    public void StartAnew(PreparedSave save)
    {
        Runtime.Quit();
        host.DeleteOwnFolder();
        host = new HeadlessHost();

        // A player's process has no previous game to collect.
        GC.Collect();
        Runtime = Start(save);
    }

    /// <summary>Runs frames without drawing them.</summary>
    public void Skip(int frames)
    {
        for (var i = 0; i < frames; i++)
            Frame();
    }

    /// <summary>Runs and draws a frame; returns the milliseconds spent on logic.</summary>
    public double Draw()
    {
        var start = Stopwatch.GetTimestamp();
        Frame();
        var logic = Stopwatch.GetElapsedTime(start);
        Show();
        return logic.TotalMilliseconds;
    }

    /// <summary>Draws the game as it is now.</summary>
    public void Show()
    {
        IsShown = Runtime.Draw(Surface.Begin(Size), 1, window: null, Surface);
        if (IsShown)
            Surface.Show();
    }

    /// <summary>Runs and draws a frame at the window's pace; returns its milliseconds without the wait for the next one.</summary>
    /// <param name="input">What the player does in this frame.</param>
    public double Play(Action? input = null)
    {
        var done = input is null ? Task.CompletedTask
            : Task.Factory.StartNew(input, CancellationToken.None, TaskCreationOptions.None, TaskScheduler.FromCurrentSynchronizationContext());
        var taken = AtWindowPace(() => Draw());
        done.GetAwaiter().GetResult();
        return taken;
    }

    /// <summary>Waits for the next frame after the work; returns the milliseconds of the work alone.</summary>
    public static double AtWindowPace(Action work)
    {
        var start = Stopwatch.GetTimestamp();
        work();
        var taken = Stopwatch.GetElapsedTime(start);
        Thread.Sleep(TimeSpan.FromSeconds(Math.Max(0, FrameLength - taken.TotalSeconds)));
        return taken.TotalMilliseconds;
    }

    /// <summary>Draws frames until no art is being painted; returns the milliseconds of each.</summary>
    public List<double> DrawUntilPainted()
    {
        var taken = new List<double>();
        do
            taken.Add(Play());
        while (Runtime.Part<ScenePainter>().IsPainting && taken.Count < PaintFramesAtMost);

        return taken;
    }

    /// <summary>Loads the scene again, on the board or on the home page.</summary>
    public void Reload(bool inLevel)
    {
        // The headless host lists its jobs until then, which would look like a leak.
        host.FinishJobs();
        Preferences.SetFlag(GlobalVariables.QuitFromInGameKey, inLevel);
        Scenes.Reload();
        Skip(40);
    }

    /// <summary>Returns the milliseconds of each run.</summary>
    public static List<double> Repeat(int times, Action work)
    {
        var taken = new List<double>(times);
        for (var i = 0; i < times; i++)
        {
            var start = Stopwatch.GetTimestamp();
            work();
            taken.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        }

        return taken;
    }

    public void Dispose()
    {
        Runtime.Quit();
        window.Dispose();
        host.DeleteOwnFolder();
    }

    Runtime Start(PreparedSave save)
    {
        host.Utc = TimeZoneInfo.ConvertTimeToUtc(PreparedSave.ParseTime(save.Time ?? DefaultTime)!.Value, host.Zone);

        // No splash screen.
        var runtime = new Runtime(host, save.ApplyTo(VellacorGame.Definition with { Scenes = [VellacorGame.Definition.Scenes[^1]] }));
        runtime.Start();
        return runtime;
    }

    /// <summary>The host's clock moves too, so that polls, countdowns and saves run as they do for a player.</summary>
    void Frame()
    {
        host.Pass(FrameLength);
        Runtime.Frame(FrameLength);
    }
}
