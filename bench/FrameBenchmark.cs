using System.Diagnostics;
using Quenmarsh.Vellacor;
using Quenmarsh.Vellacor.Endless;

namespace Bench;

/// <summary>Compares frames of the fullest table and home page with a bare loop that replays the same drawing.</summary>
static class FrameBenchmark
{
    /// <summary>Frames for JIT compilation and texture upload before measuring.</summary>
    const int WarmUpFrames = 120;
    const int Rounds = 30;
    const int FramesInRound = 10;
    const int Restarts = 11;

    const int SteadyFrames = 600;

    const float FrameLength = 1 / 60f;

    static readonly SKSizeI size = new(1080, 1920);

    public static void Run()
    {
        var host = new HeadlessHost();
        using var window = new NativeWindow(new WindowSettings("Benchmark") { Size = size }, new PreferenceFile(host.DataFolder));
        window.Open();
        window.Surface.Follow(0);
        window.Show();

        // The level begins at once, without the splash screen.
        var game = new Runtime(host, VellacorGame.Definition with { Scenes = [VellacorGame.Definition.Scenes[^1]] });
        game.Start();
        Repeat(WarmUpFrames, () => game.Frame(FrameLength));
        FullTable.Fill();
        Repeat(WarmUpFrames, () => game.Frame(FrameLength));
        MeasureFrames("a frame of the fullest table", game, window.Surface);
        Report.Check("  level restart", Report.Median(Repeat(Restarts, () => Restart(game, window.Surface))), "ms", 100);

        GameStateManager.Instance!.ChangeState(GameStates.MAIN_MENU);
        HomeExhibits.FillHomePage();

        // No popup may cover the page.
        MainPageEventPipelineManager.Instance!.Object.Destroy();
        Repeat(WarmUpFrames, () => game.Frame(FrameLength));
        MeasureFrames("a frame of the fullest home page", game, window.Surface);
        game.Quit();
        host.DeleteOwnFolder();
    }

    static void MeasureFrames(string name, Runtime game, WindowSurface surface)
    {
        using var drawn = Record(game);

        Repeat(WarmUpFrames, () => DrawGame(game, surface));
        Repeat(WarmUpFrames, () => DrawBare(drawn, surface));
        var (ours, bare, logic) = (new List<double>(), new List<double>(), new List<double>());

        // Alternate the two, so that background load affects both.
        for (var round = 0; round < Rounds; round++)
        {
            ours.AddRange(Repeat(FramesInRound, () => logic.Add(DrawGame(game, surface))));
            bare.AddRange(Repeat(FramesInRound, () => DrawBare(drawn, surface)));
        }

        Report.Compare(name, Report.Median(ours), Report.Median(bare), "ms", 1.3);
        Report.Check("  game logic", Report.Median(logic), "ms", 1);
        Report.Check("  allocated in a steady frame", Allocated(game, surface), "bytes", 0);
    }

    static SKPicture Record(Runtime game)
    {
        using var recorder = new SKPictureRecorder();
        game.Draw(recorder.BeginRecording(SKRect.Create(size.Width, size.Height)), 1);
        return recorder.EndRecording();
    }

    /// <summary>Runs and draws a frame; returns the milliseconds spent on logic.</summary>
    static double DrawGame(Runtime game, WindowSurface surface)
    {
        var start = Stopwatch.GetTimestamp();
        game.Frame(FrameLength);
        var logic = Stopwatch.GetElapsedTime(start);
        game.Draw(surface.Begin(size), 1);
        surface.Show();
        return logic.TotalMilliseconds;
    }

    static void DrawBare(SKPicture drawn, WindowSurface surface)
    {
        surface.Begin(size).DrawPicture(drawn);
        surface.Show();
    }

    /// <summary>The 95th percentile of bytes allocated per frame; texts change about once a second.</summary>
    static double Allocated(Runtime game, WindowSurface surface)
    {
        var bytes = new List<long>(SteadyFrames);
        for (var frame = 0; frame < SteadyFrames; frame++)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            DrawGame(game, surface);
            bytes.Add(GC.GetAllocatedBytesForCurrentThread() - before);
        }

        bytes.Sort();
        return bytes[SteadyFrames * 95 / 100];
    }

    /// <summary>Restarts the level and waits until the coins are back.</summary>
    static void Restart(Runtime game, WindowSurface surface)
    {
        RestartController.Instance!.RestartButtonClicked();
        var frames = 0;
        do
            game.Frame(FrameLength);
        while (!FullTable.IsReady && ++frames < WarmUpFrames);

        DrawGame(game, surface);
    }

    /// <summary>Returns the milliseconds of each run.</summary>
    static List<double> Repeat(int times, Action work)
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
}
