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

    public static readonly SKSizeI Size = new(1080, 1920);

    readonly HeadlessHost host = new();
    readonly NativeWindow window;

    public MeasuredGame()
    {
        NativeHeap.LimitArenas();
        NativeHeap.ReturnFreedBlocks();
        var player = new PreparedSave(Level, Gold: 5000) { InLevel = true };
        host.Utc = DateTime.SpecifyKind(PreparedSave.ParseTime("Monday 14:00")!.Value, DateTimeKind.Utc);
        window = new NativeWindow(new WindowSettings("Benchmark") { Size = Size }, new PreferenceFile(host.DataFolder));
        window.Open();
        window.Surface.Follow(0);
        window.Show();

        // No splash screen.
        Runtime = new Runtime(host, player.ApplyTo(VellacorGame.Definition with { Scenes = [VellacorGame.Definition.Scenes[^1]] }));
        Runtime.Start();
    }

    public Runtime Runtime { get; }

    public WindowSurface Surface => window.Surface;

    public int PaintCount => Runtime.Part<ScenePainter>().PaintCount;

    /// <summary>Runs frames without drawing them.</summary>
    public void Skip(int frames)
    {
        for (var i = 0; i < frames; i++)
            Runtime.Frame(FrameLength);
    }

    /// <summary>Runs and draws a frame; returns the milliseconds spent on logic.</summary>
    public double Draw()
    {
        var start = Stopwatch.GetTimestamp();
        Runtime.Frame(FrameLength);
        var logic = Stopwatch.GetElapsedTime(start);
        Runtime.Draw(Surface.Begin(Size), 1, window: null, Surface);
        Surface.Show();
        return logic.TotalMilliseconds;
    }

    /// <summary>Loads the scene again, on the board or on the home page.</summary>
    public void Reload(bool inLevel)
    {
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
}
